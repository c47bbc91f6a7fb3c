/*
 * Draws the signs around a character's head and removes them again. fixUpdateNameHP either closes
 * them or calls paintLabels, which works upwards from the name: methods that take height by
 * reference draw above it and add the room they used, so the order of calls is the order of the
 * stack. Labels and sprites hang on obj, where up is negative, while the health bar and the badge
 * take the painted position. Signs are made when first needed and kept in fields; closeSigns
 * empties these, so that the next paint makes them anew.
 */
using System.Globalization;
using Kessar.Engine;

namespace Kessar;

// The stack of names and signs over a head. A height grows with each of them, from the feet up.
public partial class Char
{
    const int YELLOW = mTextMesh.TAHOMA_7_YELLOW, CYAN = mTextMesh.TAHOMA_7_BLUE1, WHITE = mTextMesh.TAHOMA_7_WHITE;
    const int BUFF_SIZE = 20, BAR_HEIGHT = 7, EFF_HERO_BURN = 56;

    /// <summary>The layer that only the small map shows.</summary>
    public const int LAYER_DOT = 11;

    /// <summary>
    /// What countdown returned last, with the prefix and seconds it was built from.
    /// </summary>
    string textSeconds, textBeforeSeconds;
    int shownSeconds;

    /// <summary>Paints only name and health, for characters of a crowd that get no body.</summary>
    public void fixUpdateNameHP()
    {
        placeRoot();
        if (objSpine != null) setEnable(false);
        if (isConcealed) closeSigns();
        else paintLabels();
    }

    /// <summary>The height from the feet of the character or the mount to the top of the head.</summary>
    public int hSeen
    {
        get
        {
            // With h = 40 this gives 40 on foot, 69 on the mounts 1119 and 1025, and 61 on others.
            if (!isThuCuoi) return h;
            return h + (idMount is 1119 or 1025 ? 29 : 21);
        }
    }

    void paintLabels()
    {
        if (!GameCanvas.isShowUI) return;

        // Example for a target on foot with h = 40, a party and a clan: the bar is at 50 and
        // raises height to 57, the name goes to -61, the party to -69 with height 65, the clan to
        // -79 with height 77.
        int height = hSeen + 10;
        if (textName == null)
        {
            textName = createLabel(PlainText.Of(name), mTextMesh.FONT_NAME_WHITE, "textName");
            // setAbleName acts only when its argument differs from this flag, so a new label must
            // not inherit the flag of a closed one.
            isAbleName = true;
        }
        bool isInFocus = itMe().shownTarget == this;
        if (isInFocus)
        {
            paintHp(painted.X, painted.Y - height);
            height += BAR_HEIGHT;
        }
        bool isNamed = me || isInFocus || paintName;
        bool isFree = !MapScr.gI().isPaintPopup() && GameCanvas.menu == null && MapScr.mayShow(isAbleName || !isNamed);
        if (me) writeOwnName();
        else if (isNamed) writeName(PlainText.Of(name), nameColor);
        if (isNamed) centre(textName, -height - 4);
        // Must come before the escort, duel and badge signs: a change here switches them along
        // with the name, and their own methods then decide by isFree, which also holds for
        // characters without a name.
        setAbleName(isNamed && isFree);
        paintBuffs(-height - 4);
        paintParty(ref height, isNamed && isFree);
        paintDot();
        paintEscort(ref height, isFree);
        // A hidden clan name still takes up its height, so the signs above don't jump while it is
        // off.
        paintClan(ref height, isNamed && isFree && !MapScr.isWaitChar);
        if (paintStatus(height)) height += 12;
        paintDuel(ref height, isFree);
        // Top of the stack, so height is passed by value and nobody needs it afterwards.
        paintBadge(height, isFree);
        paintBurn();
    }

    protected mTextMesh createLabel(string text, int font, string label)
    {
        mTextMesh made = new(obj, text, font, label);
        made.setOrder(SIGN_ORDER);
        return made;
    }

    /// <summary>
    /// Call it after the text is set, since the width of the text decides the position.
    /// </summary>
    protected static void centre(mTextMesh label, float y, float x = 0) => label.setPosition(x - label.width() / 2, y);

    /// <summary>Writes the hero's name, or in its place what the hero waits for.</summary>
    void writeOwnName()
    {
        (string text, int color) = (PlainText.Of(name), nameColor);
        // The first case that applies wins: revival, return after death, waiting, automatic fire,
        // and otherwise the plain name.
        if (MapScr.timeHoiSinh > 0) (text, color) = (countdown(mText.hoiSinhSau, MapScr.timeHoiSinh, "s"), CYAN);
        else if (MapScr.timeGoBack > 0 && statusM == S_DEAD) (text, color) = (countdown(mText.quayLaiSau, MapScr.timeGoBack, "s"), CYAN);
        else if (MapScr.timeWaitAction > 0)
        {
            // Runs through 0 to 3, eight ticks each: tick 17 gives 2. Where PLEASEWAIT_DOT has no
            // entry for the number, the name shows for those ticks.
            int dots = GameCanvas.gameTick % 32 / 8;
            if (!MapScr.isWaitChar) (text, color) = (countdown(MapScr.textWaitAction + " ", MapScr.timeWaitAction, ""), CYAN);
            else if (dots < mText.PLEASEWAIT_DOT.Length) (text, color) = (mText.PLEASEWAIT_DOT[dots], WHITE);
        }
        else if (iAutoFire > 0 && !MapPopupQor.isSealed(LoadMapgame.mapID)) (text, color) = (mText.auto, YELLOW);
        writeName(text, color);
    }

    int nameColor => iHuman ? WHITE : CYAN;

    void writeName(string text, int color)
    {
        textName.setText(text);
        textName.setColor(color);
    }

    /// <summary>
    /// Builds a new string only when the seconds or the prefix change, not at every paint. The
    /// suffix is not compared, so one prefix must go with one suffix.
    /// </summary>
    string countdown(string before, int seconds, string after)
    {
        if (seconds == shownSeconds && before == textBeforeSeconds) return textSeconds;
        (shownSeconds, textBeforeSeconds) = (seconds, before);
        return textSeconds = before + seconds.ToString(CultureInfo.InvariantCulture) + after;
    }

    /// <summary>Paints the health bar. There is only one, over the target.</summary>
    public void paintHp(float px, float py) =>
        paintHealth(ref sprLineBgRect, ref sprLine, ref wSizeHP, maxHP == 0 ? 0 : (int)(HP * 100L / maxHP), px, py);

    /// <summary>Hides the health bar, first in every paint of the map: the target may be out of view by now.</summary>
    public static void hideHP()
    {
        sprLineBgRect?.setAble(false);
        sprLine?.setAble(false);
    }

    public override Color getHPColor() => colorHe[classId switch
    {
        1 or 2 or 9 => 1,
        3 or 4 => 2,
        5 or 6 => 3,
        7 or 8 => 4,
        _ => 0,
    }];

    /// <summary>
    /// Uses the same groups of classes as getHPColor, here as 0xRRGGBB values.
    /// </summary>
    public int getClassColor() => classId switch
    {
        1 or 2 or 9 => 0xFF0000,
        3 or 4 => 0x0080FF,
        5 or 6 => 0x719563,
        7 or 8 => 0x8D6395,
        _ => 0x8B8B8B,
    };

    /// <summary>Paints all buffs at one place, left of the name.</summary>
    void paintBuffs(float top)
    {
        for (int i = 0; i < listIdRenderBuff.Length; i++)
        {
            if (listIdRenderBuff[i] == -1)
            {
                // removeEffBuff only marks the slot with -1; its sprite goes here, at the next
                // paint.
                clean(ref listRenderBuff[i]);
                continue;
            }
            mSpriteRender icon = paintSign(listRenderBuff[i], (short)listIdRenderBuff[i], 0, 0, mSpriteRender.CENTER);
            listRenderBuff[i] = icon;
            if (icon == null) continue;
            icon.fit(BUFF_SIZE, BUFF_SIZE);
            // Needs the name already written. With a name 40 wide the centre is at -30, so the
            // icon reaches from -40 to -20, where the name begins.
            icon.setPositionCenter(-(textName.width() + BUFF_SIZE) / 2, top + BUFF_SIZE / 2);
        }
    }

    /// <summary>
    /// Takes the sprite of the last paint; the caller must store the result, which can be null.
    /// </summary>
    mSpriteRender paintSign(mSpriteRender sign, short icon, float x, float y, int anchor) =>
        mSpriteRender.paintSetPosition(obj, sign, x, y, icon, SIGN_ORDER, "sign", anchor, -1);

    public void addEffBuff(int idEff)
    {
        // With no free slot the buff gets no icon. An id added twice takes two slots, and
        // removeEffBuff frees one of them per call.
        int free = Array.IndexOf(listIdRenderBuff, -1);
        if (free >= 0) listIdRenderBuff[free] = idEff;
    }

    public void removeEffBuff(int idEff)
    {
        int slot = Array.IndexOf(listIdRenderBuff, idEff);
        if (slot >= 0) listIdRenderBuff[slot] = -1;
    }

    void paintParty(ref int height, bool isShown)
    {
        if (TeamListPopupQor.listParty.Count == 0 || !TeamListPopupQor.isTeam(this))
        {
            clean(ref textPartyName);
            return;
        }
        if (textPartyName == null) textPartyName = createLabel("", mTextMesh.FONT_NAME_BLUE, "textPartyName");
        // Each member carries the name of the first entry in the list, rewritten at every paint
        // because that entry may change.
        textPartyName.setText(PlainText.Of(TeamListPopupQor.listParty[0].name));
        centre(textPartyName, -height - 12);
        textPartyName.setAble(isShown);
        height += 8;
    }

    /// <summary>Paints a dot for the small map's own camera.</summary>
    void paintDot()
    {
        // Picture 0 is for the hero and the party, 1 for the rest.
        Sprite dot = LoadData.sprDotChar?[me || TeamListPopupQor.isTeam(this) ? 0 : 1];
        imgDotMiniMap = mSpriteRender.paintSetPosition(obj, imgDotMiniMap, 0, -20, dot, SIGN_ORDER, "imgDotMiniMap",
            mSpriteRender.TOP_CENTER, mSpriteRender.TRANS_NONE);
        if (imgDotMiniMap != null) imgDotMiniMap.obj.Layer = LAYER_DOT;
    }

    /// <summary>Writes the hero's name over a character whom the hero escorts.</summary>
    void paintEscort(ref int height, bool isFree)
    {
        // An escorted character has the negated id of its hero: -512 belongs to hero 512. Without
        // the test for 0, two ids of 0 would match.
        bool isEscorted = !me && charID != 0 && itMe().charID == -charID;
        // True without labels, but also when the first label has lost its object, so both are made
        // again.
        if (isEscorted && textPROTECT?[0].obj == null)
            textPROTECT =
            [
                createLabel(PlainText.Of(itMe().name), mTextMesh.FONT_NAME_YELLOW, "textPROTECT"),
                createLabel(mText.hoTong, mTextMesh.FONT_NAME_WHITE, "textPROTECT"),
            ];
        if (textPROTECT == null) return;
        foreach (mTextMesh label in textPROTECT) label.setAble(isEscorted && isFree);
        // When the escort ends, the labels are only hidden; closeSigns closes them.
        if (!isEscorted) return;
        centre(textPROTECT[0], -height - 20);
        centre(textPROTECT[1], -height - 12);
        height += 22;
    }

    void paintClan(ref int height, bool isShown)
    {
        if (string.IsNullOrEmpty(cClanName))
        {
            clean(ref textClanName);
            clean(ref imgPaintClan);
            return;
        }
        if (textClanName == null) textClanName = createLabel("", mTextMesh.FONT_NAME_YELLOW, "textClanName");
        textClanName.setText(PlainText.Of(cClanName));
        float top = -height - 14, wIcon = 0;
        short rank = ctypeClan switch { 2 => 1217, 3 => 1215, 4 => 1216, _ => -1 };
        if (rank == -1) clean(ref imgPaintClan);
        else imgPaintClan = paintSign(imgPaintClan, rank, -1 - textClanName.width() / 2, top + textClanName.height() / 2, mSpriteRender.CENTER);
        if (imgPaintClan != null) wIcon = imgPaintClan.getWidth();
        // Moves the text right by half the icon, so that the pair is centred. With a text 40 wide
        // and an icon 12 wide, the icon covers -27 to -15 and the text -14 to 26.
        centre(textClanName, top, wIcon / 2);
        textClanName.setAble(isShown);
        imgPaintClan?.setAble(isShown);
        height += 12;
    }

    void paintDuel(ref int height, bool isFree)
    {
        short icon = getIconDuel();
        if (icon == -1)
        {
            // Only hidden, so the sprite can be used again, and no height is added.
            imgTyThy?.setAble(false);
            return;
        }
        imgTyThy = paintSign(imgTyThy, icon, 0, -height - 17, mSpriteRender.TOP_CENTER);
        imgTyThy?.setAble(isFree);
        height += 12;
    }

    /// <summary>
    /// Order decides: a resultTest within a range beats everything, then negative ids get no icon,
    /// then killCharId beats the PK mode, and testCharId comes last. Values between the ranges,
    /// such as 30 or 60, fall through to the later cases.
    /// </summary>
    short getIconDuel() => resultTest switch
    {
        >= 1 and <= 29 => 1117,
        >= 31 and <= 59 => 1126,
        >= 61 and <= 89 => 1118,
        _ when charID < 0 => -1,
        _ when killCharId >= 0 => 1122,
        _ => tPk switch
        {
            T_PK_NHOM => 1123,
            T_PK_BANG => 1124,
            T_PK_DOSAT => 1121,
            T_PHE_1 => 1240,
            T_PHE_2 => 1241,
            _ => testCharId >= 1 ? (short)1116 : (short)-1,
        },
    };

    void paintBadge(int height, bool isFree)
    {
        if (typeHuyHieu == -1 || ManagerDataGame.getHuyHieuTemplate(typeHuyHieu) is not { } badge)
        {
            closeBadge();
            return;
        }
        effHuyHieu ??= new SmallEff(badge.idEff) { loopCount = -1 };
        (effHuyHieu.x, effHuyHieu.y) = (painted.X, painted.Y - height - 18);
        // The effect is updated here only while it may show.
        if (isFree) effHuyHieu.fixUpdate();
        else effHuyHieu.setAble(false);
    }

    void closeBadge()
    {
        effHuyHieu?.close();
        effHuyHieu = null;
    }

    void paintBurn()
    {
        // Reached at every paint, so the flame is created only if there is none yet; death ends it
        // even if the effect is still listed.
        if (!isFallen && getEffByID(EFF_HERO_BURN) != null) effThieuDotTavrix ??= EffectCharHitObj.burn(obj);
        else closeBurn();
    }

    void closeBurn()
    {
        effThieuDotTavrix?.closeObject();
        effThieuDotTavrix = null;
    }

    public void setAbleName(bool isA)
    {
        if (isA == isAbleName || textName == null) return;
        isAbleName = isA;
        textName.setAble(isA);
        effHuyHieu?.setAble(isA);
        imgTyThy?.setAble(isA);
        setAbleEscort(isA);
    }

    public void setAbleClanName(bool isA)
    {
        // Unlike setAbleName, this keeps no flag and sets the signs at every call, but does
        // nothing without a clan label.
        if (textClanName == null) return;
        textClanName.setAble(isA);
        imgPaintClan?.setAble(isA);
        effHuyHieu?.setAble(isA);
        setAbleEscort(isA);
    }

    void setAbleEscort(bool isA)
    {
        if (textPROTECT == null) return;
        foreach (mTextMesh label in textPROTECT) label.setAble(isA);
    }

    void closeSigns()
    {
        closeFlyText();
        clean(ref textName);
        clean(ref textPartyName);
        clean(ref textClanName);
        if (textPROTECT != null)
            foreach (mTextMesh label in textPROTECT) label.close();
        textPROTECT = null;
        clean(ref imgPaintClan);
        clean(ref imgTyThy);
        clean(ref imgDotMiniMap);
        clean(ref imgLockAttack);
        // The ids in listIdRenderBuff stay, so the icons return with the next paintLabels.
        for (int i = 0; i < listRenderBuff.Length; i++) clean(ref listRenderBuff[i]);
        closeStatus();
        closeBadge();
        closeBurn();
    }
}
