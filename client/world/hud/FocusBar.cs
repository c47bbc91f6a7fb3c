using Kessar.Engine;

namespace Kessar;

/// <summary>Name, health and armour of the target.</summary>
class FocusBar(MapScr screen)
{
    // Its middle from the left of the screen, and how far it reaches from there: sideways, and up with the name.
    const float X = 172, HALF_WIDTH = 50, ABOVE = 21, BELOW = 7;

    // The same if it stands below other displays: right of the buffs, the quests and their hand.
    const float X_ASIDE = 245;

    UIImage frame;
    HudGauge health, armor;
    HudText name;

    /// <summary>The lower edge of its place, from the top of the screen, whether it is shown or not.</summary>
    public float bottom { get; private set; }

    public void hide()
    {
        if (frame != null) frame.Active = false;
    }

    public void update(IconRows icons)
    {
        float taken = takenAbove(icons);
        bool isCrowdedOut = taken > 0;
        float y = isCrowdedOut ? taken + ABOVE + 1 : screen.yMenu + PopupTopInfo.hTop + 15;
        bottom = y + BELOW;

        Char me = Char.itMe();
        MonsterGame monster = hasBar(me.monsterFocus) ? me.monsterFocus : null;
        mObj target = me.shownTarget == null ? null : (mObj)monster ?? me.charFocus;
        if (target == null || LoadMapgame.mapID == MapScr.MAP_ARENA) hide();
        else if (frame != null || !GameCanvas.isTestShowUI)
        {
            if (frame == null) build();
            if (frame == null) return;
            frame.Active = true;
            mUILib.setPosition(frame, (isCrowdedOut ? X_ASIDE : X) - GameCanvas.w / 2f, y - GameCanvas.h / 2f);
            write(target, monster?.level ?? me.charFocus.level);
            armor.cover(health, monster == null ? me.charFocus.getEffByID(EffectGame.EFF_ARMOR) : null);
        }
    }

    // The lower edge of what stands in its place: the battle bars, or on a narrow screen the icons. 0 when the place is free.
    static float takenAbove(IconRows icons)
    {
        if (BattleBars.isWanted) return BattleBars.BOTTOM;
        return icons.left < X + HALF_WIDTH ? icons.bottom : 0;
    }

    static bool hasBar(MonsterGame monster) => monster is { templateId: not (142 or 143) } && monster.isUpdate();

    void write(mObj target, int level)
    {
        health.image.Color = target.getHPColor();
        health.set(target.getHP(), target.getMaxHP());
        // Colour marks count only in names that the server gives, not in those of players.
        string who = target is Char ? PlainText.Of(target.getName()) : target.getName();
        if (name.isStale(who, level)) name.set(who, 2 * HALF_WIDTH, $" lv{level}");
    }

    void build()
    {
        LoadData.initHPBoss();
        // The bar is built once: wait for pictures that could not be read yet.
        if (LoadData.sprBossHP.Contains(null) && Resources.HasGaps) return;
        frame = mUILib.CreateImage(screen.objBg, 0, 0, LoadData.sprBossHP[0]);
        frame.Name = "focusBar";
        health = new HudGauge(frame, 0, -4, LoadData.sprBossHP[1], "focusHP").withAmount(mUILib.ROBOTO_BORDER);
        armor = new HudGauge(frame, 0, -4, LoadData.sprBossHP[2], "focusArmor").withAmount(mUILib.ROBOTO_BORDER);
        armor.image.Active = false;
        name = HudText.create(frame, mUILib.tahoma_7b_yellow, 0xFFFFFF, HudText.INK);
        name.setPosition(0, -16);
    }
}
