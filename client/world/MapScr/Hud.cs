using Kessar.Engine;

namespace Kessar;

/// The displays around the pads and buttons, and the bar of the target's health.
public partial class MapScr
{
    const int POTION_TIME = 3000, ICON_POTION = 961, EFF_ARMOR = 57;

    /// Builds what is missing and brings the rest up to date.
    public void createUI()
    {
        if (!GameCanvas.isShowUI) return;
        if (isPadMissing) createPad();
        if (Char.itMe().ctaskId > 1 && imgBgHP == null) createPotion();
        if (imgBgHP != null && !updatePotion()) return;
        updateFocusBar();
        if (imgControl == null) return;
        mUILib.setSprite(imgControl[0], LoadData.sprControl[keyTouch == K_LEFT ? 1 : 0]);
        mUILib.setSprite(imgControl[1], LoadData.sprControl[keyTouch == K_RIGHT ? 1 : 0]);
    }

    bool isPadMissing => typePad switch
    {
        PAD_STICK => rectAnalogTouch == null,
        PAD_BUTTONS => imgControl?[0] == null,
        _ => imgControl_3Huong?[0] == null,
    };

    void createPad()
    {
        int w = GameCanvas.w, h = GameCanvas.h;
        if (clickChangeMove == null)
        {
            clickChangeMove = mUILib.createButton(objBg, xChangeMove, yChangeMove - h / 2f - 20, LoadData.sprChangeMove, null);
            clickChangeMove.actionDown = new IActionButIcon(this, BUT_NEXT_PAD);
            objChangeMove = (UIObject)clickChangeMove.Object;
        }
        clearPads();
        LoadData.loadImageAnalog();
        switch (typePad)
        {
            case PAD_BUTTONS:
                clickControlLeft = createSide("Left", xL - w / 2f + 15, yL - h / 2f + 14);
                clickControlRight = createSide("RIGHT", xR - w / 2f + 19, yR - h / 2f + 14);
                imgControl = [createArrow(clickControlLeft.Object, 0, 0, 0), createArrow(clickControlRight.Object, 0, 0, 180)];
                break;
            case PAD_STICK:
                (xAnalog, yAnalog) = (xAna, yAna);
                rectAnalog = mUILib.CreateImage(objBg, xAna - w / 2f, yAna - h / 2f, LoadData.sprAnalog[1]);
                rectAnalog.Name = "objAna";
                rectAnalogTouch = mUILib.CreateImage(objBg, 0, 0, LoadData.sprAnalog[0]);
                rectAnalogTouch.Name = "rectAnalogTouch";
                rectAnalogTouch.Active = false;
                break;
            default:
                (xAnalog, yAnalog) = (xControl_3, yControl_3);
                float x = xAnalog - w / 2f, y = yAnalog - h / 2f;
                imgControl_3Huong = [createArrow(objBg, x - 40, y, 0), createArrow(objBg, x + 40, y, 180), createArrow(objBg, x, y - 40, 270)];
                break;
        }
        if (objCheckMove != null) objCheckMove.Active = typePad != PAD_BUTTONS;
        createFight(w, h);
        isShowUI = false;
        MsgMiniPoppupQor.gI().init();
    }

    /// The change-focus button stands elsewhere with each kind of pad, so it goes too.
    void clearPads()
    {
        clickControlLeft?.Object.Destroy();
        clickControlRight?.Object.Destroy();
        rectAnalog?.Destroy();
        rectAnalogTouch?.Destroy();
        foreach (UIImage arrow in imgControl_3Huong ?? []) arrow.Destroy();
        if (typePad != PAD_BUTTONS) objSelectSkill?[0]?.Destroy();
        objChangeFocus?.Destroy();
        clickControlLeft = clickControlRight = null;
        imgControl = imgControl_3Huong = null;
    }

    ImageClickButton createSide(string name, float x, float y)
    {
        UIImage area = mUILib.CreateImageTrans(objBg, x, y, 70, 50);
        area.Name = name;
        area.Touchable = true;
        ImageClickButton button = area.Add<ImageClickButton>();
        button.actionUp = new IActionUpKeyMove(this);
        return button;
    }

    static UIImage createArrow(DisplayObject parent, float x, float y, float angle)
    {
        UIImage arrow = mUILib.CreateImage(parent, x, y, LoadData.sprControl[0]);
        arrow.Rotation = angle;
        return arrow;
    }

    void createFight(int w, int h)
    {
        clickFight?.Object.Destroy();
        clickFight = mUILib.createButton(objBg, xF - w / 2f + 34, yF - h / 2f + 34, LoadData.sprFight[0], null);
        clickFight.actionDown = new IActionButIcon(this, BUT_FIGHT);
        (clickFight.spr, clickFight.sprClick) = (LoadData.sprFight[0], LoadData.sprFight[1]);
        imgFight = clickFight.image;
    }

    void createPotion()
    {
        imgBgHP = mUILib.createButton(objBg, xHP - GameCanvas.w / 2f, yHP - GameCanvas.h / 2f + 12,
            LoadData.sprBgSkill[0], new IActionButIcon(this, BUT_POTION)).image;
        imgBgHP.ScaleX = imgBgHP.ScaleY = 0.7f;
        imgHP = mUILib.CreateImage(imgBgHP, 0, 0, ManagerImgSmall.getSpr(ICON_POTION).spr);
        imgCoolDownHP = mUILib.CreateImage(imgBgHP, 0, 0, LoadData.sprBgSkill[0]);
        imgCoolDownHP.Mode = ImageMode.FillAround;
        imgCoolDownHP.Mirrored = true;
    }

    /// Shows the strongest potion that the player may drink. False while an open menu hides it.
    bool updatePotion()
    {
        Char me = Char.itMe();
        ItemGame best = null;
        foreach (ItemGame item in me.listItemBag ?? [])
            if (item?.template is { type: ItemGame.T_HP } potion && potion.level <= me.level && (best == null || potion.level > best.template.level))
                best = item;
        imgBgHP.Active = best != null;
        if (best == null) return true;
        if (GameCanvas.menu != null) return false;

        imgHP.Active = true;
        mUILib.setSprite(imgHP, ManagerImgSmall.getSpr(best.template.iconID).spr);
        long since = GameCanvas.getTime() - me.lastUseHP;
        imgCoolDownHP.Active = since < POTION_TIME;
        if (since < POTION_TIME) imgCoolDownHP.Fill = 1 - since * 100 / POTION_TIME / 100f;
        return true;
    }

    void updateFocusBar()
    {
        Char me = Char.itMe();
        MonsterGame monster = me.monsterFocus is { templateId: not (142 or 143) } m && m.isUpdate() ? m : null;
        mObj target = LoadMapgame.mapID == MAP_CROWD ? null : (mObj)monster ?? me.charFocus;
        if (target == null)
        {
            if (isShowNameFocus) rectBossHP?.setActive(false);
            isShowNameFocus = false;
            return;
        }
        if (imgBossPerHP == null)
        {
            if (!GameCanvas.isTestShowUI) createFocusBar();
            return;
        }
        if (isShowNameFocus) rectBossHP.setActive(true);
        isShowNameFocus = true;
        if (!imgBossPerHP.Color.SameAs(target.getHPColor())) imgBossPerHP.Color = target.getHPColor();
        int hp = target.getHP(), maxHP = target.getMaxHP();
        imgBossPerHP.Fill = (float)hp / maxHP;
        rectBossHP.setPosition(175 - GameCanvas.w / 2f, yMenu - GameCanvas.h / 2f + (LoadMapgame.mapID == MAP_NO_RETURN ? 34 : 15));
        showAmount(textBossHP, hp, maxHP);
        int level = monster?.level ?? me.charFocus.level;
        if (focusShown != target || focusLevel != level)
        {
            (focusShown, focusLevel) = (target, level);
            textNameFocus.setText($"{target.getName()} lv{level}");
        }
        updateArmor(monster == null ? me.charFocus.getEffByID(EFF_ARMOR) : null);
    }

    /// Whom the bar names now.
    mObj focusShown;
    int focusLevel;

    void createFocusBar()
    {
        LoadData.initHPBoss();
        UIImage frame = mUILib.CreateImage(objBg, 0, 20 - GameCanvas.h / 2f, LoadData.sprBossHP[0]);
        rectBossHP = new(frame);
        imgBossPerHP = createFill(frame, LoadData.sprBossHP[1]);
        textBossHP = mUILib.createMyText(imgBossPerHP, "", 0, 0, Color.White, mUILib.ROBOTO_BORDER, 1);
        textNameFocus = mUILib.createMyText(imgBossPerHP, "", 0, -13, Color.White, mUILib.tahoma_7b_yellow, 1);
        imgBossPerArmor = createFill(frame, LoadData.sprBossHP[2]);
        textBossArmor = mUILib.createMyText(imgBossPerArmor, "", 0, 0, Color.White, mUILib.ROBOTO_BORDER, 1);
        imgBossPerArmor.Active = false;
        focusShown = null;

        static UIImage createFill(UIImage frame, Sprite spr)
        {
            UIImage fill = mUILib.CreateImage(frame, 0, -4, spr);
            fill.Mode = ImageMode.FillLeft;
            return fill;
        }
    }

    void updateArmor(EffectGame armor)
    {
        imgBossPerArmor.Active = armor != null;
        textBossHP.setActive(armor == null);
        if (armor == null) return;
        imgBossPerArmor.Fill = (float)armor.param / armor.maxParam;
        showAmount(textBossArmor, armor.param, armor.maxParam);
    }

    /// Makes a text only when it says something new.
    static void showAmount(mTextLib text, int value, int max)
    {
        Span<char> line = stackalloc char[24];
        line.TryWrite($"{value}/{max}", out int length);
        if (!line[..length].SequenceEqual(text.strText)) text.setText(line[..length].ToString());
    }

    public void setShowUI(bool isA)
    {
        if (isA == isShowUI) return;
        show(isA, objBgAva, objListParty, objArrLeft, objQuest, objParty, rectLogo18, objChangeFocus, imgBgHP, imgSprAuto, objBgZone);
        if (isShowQuest) show(isA, objDebugInfo);
        rectArrTop?.setActive(isA);
        rectBossHP?.setActive(isA);
        isShowNameFocus = isA;
        if (clickFight != null) showControls(isA);
        if (isShowTest) MsgMiniPoppupQor.gI().setShow(isA);
        if (GameCanvas.objMiniMap != null) GameCanvas.objMiniMap.Active = isA;
        resetButtonMove();
        isShowUI = isA;
    }

    void showControls(bool isA)
    {
        if (typePad == PAD_STICK) show(isA, objCheckMove);
        show(isA, objectOf(clickControlLeft), objectOf(clickControlRight), clickFight.Object, objChangeMove);
        if (!(isShowUITest && GameCanvas.isTestShowUI)) show(isA, imgControl_3Huong ?? []);
        if (!isA) imgFight.Sprite = LoadData.sprFight[0];
        if (!isShowSelectQuyenTruc) show(isA, objBgQuyenTruc);
    }

    public void setAbleSelectSkill(bool isA)
    {
        if (objSelectSkill == null || isA == isAbleSelectSkill) return;
        isAbleSelectSkill = isA;
        show(isA, objSelectSkill);
        show(isA, imgSprAuto, objMenu, objectOf(clickFight), imgBgHP);
        if (!isA) show(false, rectFocusSkill);
        show(isA || TanThuPopupQor.isMoveAnalog, rectAnalog);
        if (!(isShowUITest && GameCanvas.isTestShowUI)) show(isA, objChangeFocus);
        if (!isShowSelectQuyenTruc) show(isA, objBgQuyenTruc);
    }

    static DisplayObject objectOf(ImageClickButton button) => button != null ? button.Object : null;

    /// Those that are there.
    static void show(bool isA, params ReadOnlySpan<DisplayObject> objects)
    {
        foreach (DisplayObject o in objects)
            if (o != null) o.Active = isA;
    }

    /// A side button was let go.
    public void upKeyMove()
    {
        clearImgAuto();
        hold[K_LEFT] = hold[K_RIGHT] = false;
    }

    class IActionUpKeyMove(MapScr me) : IActionQor
    {
        public void performAction() => me.upKeyMove();
    }
}
