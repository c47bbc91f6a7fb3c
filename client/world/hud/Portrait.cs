/*
 * Builds the frame with its gauges, texts and buttons once, then reads the hero's state anew on
 * each update. The face is apart from this: createPicture decides between a painted icon and a
 * skeleton's head and builds it, while update only moves it and renews its sprite through
 * placePicture. The aura has its own updateAura, which update does not call.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The top left corner: the hero's face, gauges and level, and the signs for mail and for the other characters.</summary>
class Portrait
{
    const short ICON_ZORVEK = 2713, ICON_TAVRIX = 2716, ICON_MASK = 2348, NO_ICON = -1;
    const int CLASS_TAVRIX = 10, FASHION_TALL = 707, FASHION_MASK = 832;
    const int FIRST_VERSION_WITH_CLONES = 120;
    const int GOLD = 0xFFD26B, BROWN = 0x44321A;
    const float ICON_SIZE = 26;

    // Where the head stands, by kind of costume.
    static readonly float[] xAvt = [2, 0, 0, 2], yAvt = [35, 38, 31, 40];

    public readonly UIImage root;
    public readonly HudGauge health;

    readonly MapScr screen;
    readonly UIObject window;
    readonly HudGauge mana, aura, armor;
    readonly HudText level, experience;
    readonly UIImage groove, mail, changeChar;
    UISkeleton head;
    UIImage icon;
    /// <summary>
    /// Kept from createPicture, so that placePicture can ask for the same picture again.
    /// </summary>
    short idIcon;

    /// <summary>Its lower edge, from the top of the screen.</summary>
    public static float bottom => mUILib.getHeight(LoadData.sprBgAvatar) + 0.01f * GameCanvas.h;

    /// <summary>Its right edge, from the left of the screen.</summary>
    public static float right => mUILib.getWidth(LoadData.sprBgAvatar) + 0.01f * GameCanvas.w;

    /// <summary>
    /// Null without a list or with an empty first place; a list that exists must have a first
    /// place.
    /// </summary>
    static ItemGameTemplate costume => Char.itMe().listItemFushion?[0]?.template;

    public Portrait(MapScr screen)
    {
        this.screen = screen;
        Sprite frame = LoadData.sprBgAvatar;
        // Images are placed by their middle, from the screen's centre. On a screen 400 wide this
        // leaves a gap of 4 at the left edge.
        float x = right - mUILib.getWidth(frame) / 2 - GameCanvas.w / 2f;
        float y = bottom - mUILib.getHeight(frame) / 2 - GameCanvas.h / 2f;
        root = screen.createIconButton(screen.objBg, x, y, frame, MapScr.BUT_BAG, "objBgAvatar");
        root.Active = screen.isShowUI;
        window = mUILib.CreatePanel(root, -35, 0, 40, 35, "PanelAvatar");
        window.Clips = true;
        createPicture();

        health = new HudGauge(root, 17.5f, -15, LoadData.sprPerHP, "sprPerHP").withAmount(mUILib.ROBOTO_CON_30);
        mana = new HudGauge(root, 21.5f, -4.25f, LoadData.sprPerMP, "sprPerMP").withAmount(mUILib.ROBOTO_CON_30);
        groove = mUILib.CreateImage(root, 19.25f, 4.625f, LoadData.sprPerAura);
        groove.Color = mUILib.getColor(BROWN);
        aura = new HudGauge(groove, 0, 0, LoadData.sprPerAura, "sprPerAura");
        // Shares the place of the health gauge, which update hands to cover together with the
        // armor effect.
        armor = new HudGauge(root, 17.5f, -15, LoadData.sprPerArmor, "sprPerArmor").withAmount(mUILib.ROBOTO_CON_30);
        groove.Active = armor.image.Active = false;

        level = HudText.create(root, mUILib.ROBOTO_BORDER_SMALL, GOLD, BROWN);
        level.setPosition(4, 14.75f);
        // A child of the level's text, so its place is counted from there.
        experience = HudText.create(level.text, mUILib.ROBOTO_BORDER_SMALL, GOLD, BROWN);

        changeChar = mUILib.createButton(root, 41, 14.5f, LoadData.sprChangeChar[0], screen, MapScr.DO_CHOOSE_CHAR, 0).image;
        changeChar.Name = "objChangeChar";
        mail = screen.createIconButton(root, 55, 12, LoadData.sprMail[0], MapScr.BUT_MAIL, "objMail");
    }

    public void update()
    {
        Char me = Char.itMe();
        health.set(me.HP, me.maxHP);
        mana.set(me.MP, me.maxMP);
        armor.cover(health, me.getEffByID(EffectGame.EFF_ARMOR));
        placePicture();
        updateLevel(me);

        changeChar.Active = GameMidlet.VERSIONNum >= FIRST_VERSION_WITH_CLONES && Char.iOpenPhanThan > 0;
        mail.Active = ChatManagerQor.gI().waitList.Count > 0;
        mUILib.setSprite(mail, MapScr.blinking(LoadData.sprMail));
    }

    public void updateAura()
    {
        Char me = Char.itMe();
        groove.Active = me.isAura;
        // Without the effect the gauge keeps its last amount, though the groove is shown.
        if (me.isAura && me.getEffByID(EffectGame.EFF_AURA) is { } left) aura.set(left.param, left.maxParam);
    }

    // Experience that was lost is shown in place of what was gained.
    void updateLevel(Char me)
    {
        level.setNumber(me.level);
        bool isLoss = me.expDown > 0;
        // At the highest level a word replaces the percentage, unless experience was lost.
        if (ManagerDataGame.isComplete && !isLoss)
        {
            if (experience.isStale(mText.toiDa)) experience.set(" " + mText.toiDa);
        }
        else
        {
            long whole = ManagerDataGame.getExp(me.level);
            // Whole percent, rounded down: 259 of 1000 gives 25. A level without a known amount
            // gives 0 instead of a division by zero.
            long percent = whole == 0 ? 0 : (isLoss ? me.expDown : me.cExpR) * 100 / whole;
            string sign = isLoss ? " - " : " + ";
            // The sign is part of the comparison, since a change from +5 to -5 leaves the number
            // alone.
            if (experience.isStale(sign, percent)) experience.set($"{sign}{percent}%");
        }
        // Must come after the level is set, because its width decides where the experience begins.
        experience.setLeft(level.width / 2, 0);
    }

    /// <summary>
    /// Has to be called when the hero's hair, class or costume changes, since update does not
    /// choose the face again.
    /// </summary>
    public void createPicture()
    {
        window.DestroyChildren();
        Char me = Char.itMe();
        ItemGameTemplate shown = me.isHideFS ? null : costume;
        idIcon = iconOf(me, shown);
        if (idIcon != NO_ICON) icon = mUILib.CreateImage(window, 0, 0, ICON_SIZE, ICON_SIZE, ManagerImgSmall.getSpr(idIcon).spr);
        else
        {
            // Without a costume, or with one that has no look of its own, the head shows the
            // hero's own hair.
            int look = shown == null ? -1 : ItemGame.getIDFashion(shown.id);
            string skin = look == -1 ? Heads.ofHair(me.cgender, me.hair) : Heads.ofCostume(look);
            head = Heads.create(window, skin, shown?.id == FASHION_TALL ? 1 : 1.4f);
        }
        placePicture();
    }

    // Some looks have a painted face in place of the skeleton's head.
    static short iconOf(Char me, ItemGameTemplate shown)
    {
        if (me.isZorvek()) return me.classId == CLASS_TAVRIX ? ICON_TAVRIX : ICON_ZORVEK;
        // A chosen collection look decides alone: if its template is missing the result is
        // NO_ICON, and the mask below is not considered.
        if (me.indexColectFashion != -1 && GameCanvas.isSieuTap)
            return MapScr.collectFashionTemplates?.ElementAtOrDefault(me.cgender)?.ElementAtOrDefault(me.indexColectFashion)?.idIcon ?? NO_ICON;
        return shown?.id == FASHION_MASK ? ICON_MASK : NO_ICON;
    }

    void placePicture()
    {
        // Fetched at each update, so the face follows what getSpr holds for this icon by then.
        if (icon != null) mUILib.setSprite(icon, ManagerImgSmall.getSpr(idIcon).spr);
        if (head == null) return;
        if (costume == null) mUILib.setPosition(head, 0, 35);
        else
        {
            // Serves as index into xAvt and yAvt, so it has to lie between 0 and 3.
            int kind = screen.getIndexAvt(costume.id);
            mUILib.setPosition(head, xAvt[kind], yAvt[kind]);
        }
    }
}
