using Kessar.Engine;

namespace Kessar;

/// <summary>At the top of a battle map: a bar for each side, and between them the time that is left.</summary>
class BattleBars
{
    /// <summary>Their lower edge, from the top of the screen.</summary>
    public const float BOTTOM = 37;

    const int ROSE = 0xFFCECE, BROWN = 0x423316;

    // How far the bars reach under the centre piece.
    const float TUCKED = 15;

    public readonly UIObject root;

    readonly Side left, right;
    readonly HudText time;

    public static bool isWanted => LoadMapgame.mapID is MapScr.MAP_ARENA or MapScr.MAP_SUN_MOON;

    // In the arena the bars show two fighters, elsewhere two scores.
    static bool isArena => LoadMapgame.mapID == MapScr.MAP_ARENA;

    public BattleBars(UIObject parent)
    {
        root = mUILib.CreatePanel(parent, 0, -GameCanvas.h / 2f, 0, 0, "battleBars");
        left = createSide(-1);
        right = createSide(1);
        UIImage centre = mUILib.CreateImage(root, 0, 21, LoadData.sprHP111[2]);
        time = HudText.create(centre, mUILib.NUMBER_YELLOW_SMALL);
        time.setPosition(0, -2);
    }

    // On a narrow screen the bars are shorter, and end before the portrait.
    Side createSide(int direction)
    {
        float inner = mUILib.getWidth(LoadData.sprHP111[2]) / 2 - TUCKED, full = mUILib.getWidth(LoadData.sprHP111[0]);
        float width = Math.Min(full, GameCanvas.w / 2f - Portrait.right - 2 - inner);
        float x = direction * (inner + width / 2);

        UIImage frame = mUILib.CreateImage(root, x, 18, LoadData.sprHP111[0]);
        frame.Mirrored = direction > 0;
        frame.ScaleX = width / full;
        HudGauge bar = new(frame, -2, -0.5f, LoadData.sprHP111[1], direction < 0 ? "barLeft" : "barRight");

        float room = width - TUCKED, middle = x + direction * TUCKED / 2;
        HudText amount = HudText.create(root, isArena ? mUILib.ROBOTO_BORDER : mUILib.TAHOMA_BORDER, ROSE, BROWN, room);
        amount.setPosition(middle, 17.5f);
        HudText name = HudText.create(root, mUILib.tahoma_7b_yellow, ROSE, BROWN, room);
        name.setPosition(middle, 6);
        return new(bar, amount, name);
    }

    /// <summary>Without a time the centre piece is empty.</summary>
    public void update(long? secondsLeft)
    {
        time.setActive(secondsLeft != null);
        if (secondsLeft is { } seconds) time.setTime(Math.Max(seconds, 0));
        if (isArena)
        {
            left.show(lastOf(Char.T_PHE_1));
            right.show(lastOf(Char.T_PHE_2));
            return;
        }
        left.Amount.setNumber(Char.countMuaHeLeft);
        right.Amount.setNumber(Char.countMuaHeRight);
    }

    // The last character on that side: if possible another player, else the hero, else a clone.
    static Char lastOf(int side)
    {
        Char clone = null;
        for (int i = MapScr.listCharInMap.Count - 1; i >= 0; i--)
        {
            Char c = MapScr.listCharInMap[i];
            if (c.tPk != side) continue;
            if (!c.isPhanThan()) return c;
            clone ??= c;
        }
        return Char.itMe().tPk == side ? Char.itMe() : clone;
    }

    sealed record Side(HudGauge Bar, HudText Amount, HudText Name)
    {
        public void show(Char fighter)
        {
            Bar.set(fighter?.HP ?? 0, fighter?.maxHP ?? 0);
            Name.set(PlainText.Of(fighter?.getName()));
            Amount.setActive(fighter != null);
            if (fighter != null) Amount.setAmount(fighter.HP, fighter.maxHP);
        }
    }
}
