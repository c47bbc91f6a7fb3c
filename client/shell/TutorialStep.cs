namespace Kessar;

/// <summary>The steps of <c>GameCanvas.setTaskUI</c>, one lesson in each line.</summary>
public static class TutorialStep
{
    public const int FIRST_QUEST = 9;
    public const int MENU = 0, BAG = 1, WEAPON = 2, USE_WEAPON = 3;
    public const int ICON_ROWS = 10, SHOP = 11, FOOD_TAB = 12, BUY_FOOD = 4;
    public const int CLASS_ITEM = 5, USE_CLASS_ITEM = 6, SKILL = 7, POTENTIAL = 8;
}
