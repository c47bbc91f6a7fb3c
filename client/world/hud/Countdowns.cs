using Kessar.Engine;

namespace Kessar;

/// <summary>The large numbers at the top centre: the map's time, the start of a match, the start of a fight.</summary>
class Countdowns
{
    const int PITCH = 18, LAST_SECONDS = 5, PEACH = 0xFDB690;
    const float POP = 3;

    readonly HudText map, match, fight;

    public Countdowns(UIObject parent)
    {
        map = HudText.create(parent, mUILib.NUMBER_YELLOW_BORDER_BIG);
        map.text.Name = "textTimeStartMap";
        match = HudText.create(parent, mUILib.NUMBER_YELLOW_BORDER_BIG);
        fight = HudText.create(parent, mUILib.NUMBER_YELLOW_BORDER_BIG);
        fight.text.Color = mUILib.getColor(PEACH);
    }

    public void hideMapTime() => map.setActive(false);

    /// <summary>Shows the running countdowns one below the other, from the height y on.</summary>
    public void update(float y, long secondsOfMap, int secondsToMatch, int secondsToFight)
    {
        y += PITCH / 2 - GameCanvas.h / 2f;
        write(map, "", secondsOfMap);
        write(match, "", secondsToMatch);

        bool isClose = secondsToFight <= LAST_SECONDS;
        bool isNewSecond = write(fight, isClose ? "" : mText.batDauSau, secondsToFight);
        fight.text.ScaleX = fight.text.ScaleY = isClose && isNewSecond ? POP : Drawer.ease(fight.text.ScaleX, 1);

        bool write(HudText line, string prefix, long seconds)
        {
            line.setActive(seconds > 0);
            if (seconds <= 0) return false;
            line.setPosition(0, y);
            y += PITCH;
            bool isNew = line.isStale(prefix, seconds);
            if (isNew) line.set(prefix + GameCanvas.getTextTimeFull(seconds));
            return isNew;
        }
    }
}
