/*
 * Writes rewards as lines of text, with an amount followed by words or a coin. create turns the
 * rewards into Line records through linesOf, works out the spacing and scale from their number,
 * and has createLine place them. The returned panel belongs to the caller, who destroys it when
 * the choice changes. Rewards for which a style has no text are skipped without a gap.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>Rewards as text: a line or more for each.</summary>
public static class RewardLines
{
    /// <summary>The windows differ in how they write amounts.</summary>
    public enum Style { Centre, Gifts, Pass }

    const int FONT = mUILib.TAHOMA_WHITE;
    const int YEN = 0xD07E52, AMOUNT = 0x9F3500, NAME = 0xCE723F;
    const float COIN = 10, LEAST_PITCH = 9;

    // An amount, then a text or a coin.
    record Line(string Amount, int AmountColor, string Words = "", int WordsColor = NAME, Sprite Coin = null);

    /// <summary>Lines from <c>top</c> downwards, closer together and then smaller where they would not fit into <c>hRoom</c>.</summary>
    public static UIObject create(UIObject parent, float x, float top, float w, float hRoom, IEnumerable<RewardObj> rewards, Style style)
    {
        UIObject panel = mUILib.CreatePanel(parent, x, top, w, 0, "objTextItem");
        List<Line> lines = [.. rewards.SelectMany(reward => linesOf(reward, style))];
        // Up to the full pitch lines just move closer; below 9 the whole panel shrinks too. In a
        // room of 126, 12 lines in the Gifts style get 10.5 at full size, while 18 get 7 at a
        // scale of 7/9.
        float pitch = Math.Min(style == Style.Centre ? 10 : 12, hRoom / Math.Max(lines.Count, 1));
        float scale = Math.Min(1, pitch / LEAST_PITCH);
        panel.ScaleX = panel.ScaleY = scale;
        // Place and width are divided by the scale, because the panel multiplies them by it again.
        foreach ((int i, Line line) in lines.Index()) createLine(panel, line, pitch * (i + 0.5f) / scale, w / scale, isCentred: style == Style.Centre);
        return panel;
    }

    static IEnumerable<Line> linesOf(RewardObj reward, Style style)
    {
        string plain = $"{reward.number}", grouped = GameCanvas.getMoneys(reward.number);
        Sprite coin = RewardSlots.coinOf(reward);
        // Gold has a line in the Gifts style alone. In the others it falls through to itemOf,
        // which is null for it, and yields nothing, as does any type that is neither money,
        // experience nor a known item.
        return reward.type switch
        {
            RewardObj.T_XU => [new(style == Style.Gifts ? plain : grouped, Colors.textXuOnPaper, Coin: coin)],
            RewardObj.T_YEN => [new(grouped, YEN, Coin: coin)],
            RewardObj.T_EXP => [new(style == Style.Pass ? plain : grouped, AMOUNT, " exp")],
            BattleRewardTemplate.T_LUONG when style == Style.Gifts => [new(grouped, YEN, Coin: coin)],
            _ => RewardSlots.itemOf(reward) is { } item ? linesOf(item, reward.number, style) : [],
        };
    }

    static IEnumerable<Line> linesOf(ItemGameTemplate item, long number, Style style)
    {
        bool isCentre = style == Style.Centre;
        // In the Centre style a single item is named without its number; the others write "1 " as
        // well.
        string amount = isCentre && number < 2 ? "" : $"{number} ";
        // A long name wraps into several lines, and the amount stands before the first one only.
        return MyFontLib.splitFontArrayTahoma(item.name, isCentre ? 120 : 90).Select((words, i) =>
            new Line(i == 0 ? amount : "", isCentre ? Colors.color_grown : AMOUNT, words, isCentre ? Colors.color_grown : NAME));
    }

    static void createLine(UIObject panel, Line line, float y, float w, bool isCentred)
    {
        mTextLib amount = Label.middle(panel, line.Amount, 0, y, FONT, line.AmountColor, w - COIN);
        // Created after the amount, whose measured width limits the words.
        mTextLib words = Label.middle(panel, line.Words, 0, y, FONT, line.WordsColor, w - amount.width);
        float wCoin = line.Coin == null ? 0 : COIN + 2;
        // Both labels are measured before they are placed. An amount 20 wide with a coin takes 32,
        // so it starts at -16 and ends at 4, and the coin spans 6 to 16.
        float left = isCentred ? -(amount.width + words.width + wCoin) / 2 : -w / 2;
        amount.text.Align = TextAlign.Left;
        amount.setLeft(left, y);
        words.setLeft(left + amount.width, y);
        if (line.Coin != null) mUILib.CreateImage(panel, left + amount.width + wCoin - COIN / 2, y, COIN, COIN, line.Coin);
    }
}
