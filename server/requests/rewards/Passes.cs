/*
 * Keeps the experience, the open rows and the taken rewards of two battle passes with two rows
 * each. A player's progress lies in PassProgress, while prices and rewards come from
 * World.BattlePass; levels and cell states are worked out from both whenever they are needed.
 * Experience comes from play through Gain or is bought through Buy, and turns cells from Ahead to
 * Waiting. TakeOne and TakeAll pick from the Waiting cells and pay through Take. After a change
 * the passes are sent again as a whole.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The two battle passes. A row without a price is open to everybody.</summary>
static class Passes
{
    public const int ExpALevel = 100;

    const int Count = 2, Rows = 2, ExpAGold = 10, KillsAChallenge = 10, ExpAChallenge = 3;
    const int AskPrice = 0, Price = 1, Bought = 2;

    enum Cell { Ahead, Waiting, Taken }

    static readonly Text
        highest = new("Bạn đã đạt cấp này rồi.", "You have reached this level already.", "คุณถึงเลเวลนี้แล้ว"),
        restWaits = new("Quà còn lại chờ đến khi hành trang có chỗ.", "The other gifts wait until your inventory has room.", "ของขวัญที่เหลือจะรอจนกว่ากระเป๋าจะมีที่ว่าง");

    /// <summary>
    /// The tracks lie in one array, pass after pass: row 1 of pass 1 is at 2 * 1 + 1 = 3.
    /// </summary>
    static PassTrack Track(Player player, int pass, int row) => player.Game.World.BattlePass.Tracks[Rows * pass + row];
    static PassProgress Own(Player player, int pass) => player.Self.Presents.Passes[pass];
    static int Level(Player player, int pass) => Own(player, pass).Exp / ExpALevel;
    /// <summary>
    /// The longer row decides, so the other may run out of cells before the top level.
    /// </summary>
    static int TopLevel(Player player, int pass) => Enumerable.Range(0, Rows).Max(row => Track(player, pass, row).Levels.Length);
    /// <summary>
    /// The range is tested before the index, so a number from a client may be passed in. Own and
    /// Track have no such test and rely on this one.
    /// </summary>
    static bool IsOffered(Player player, int pass) => pass < Count && player.Game.World.BattlePass.Offered[pass];
    static bool IsOpen(Player player, int pass, int row) => Track(player, pass, row).Gold == 0 || Own(player, pass).Bought.Contains(row);

    // None while the row is locked, or if the pass is over: its presents can no longer be taken.
    static Cell[] Cells(Player player, int pass, int row) => !IsOffered(player, pass) || !IsOpen(player, pass, row) ? [] :
        [.. Track(player, pass, row).Levels.Select((_, cell) =>
            Own(player, pass).Taken[row].Contains(cell) ? Cell.Taken : cell < Level(player, pass) ? Cell.Waiting : Cell.Ahead)];

    // At the top level the bar stays full.
    static ByteWriter WriteLevel(ByteWriter w, Player player, int pass)
    {
        int level = Level(player, pass);
        // 250 experience shows as level 2 with 50 of 100. Without the special case, the top level
        // would show 0 of 100.
        int exp = level < TopLevel(player, pass) ? Own(player, pass).Exp % ExpALevel : ExpALevel;
        return w.Byte(level).Short(exp).Short(ExpALevel);
    }

    public static void Send(Player player) => player.Send(FeatureCommand.BattlePass, w =>
    {
        w.Byte(Count);
        // The levels of both passes come first, then the cells by pass and row. A locked row is
        // still written, as an empty list, so that the rows after it keep their places.
        for (int pass = 0; pass < Count; pass++) WriteLevel(w, player, pass);
        for (int pass = 0; pass < Count; pass++)
            for (int row = 0; row < Rows; row++) w.List(Cells(player, pass, row), (_, cell) => w.Byte((int)cell));
    });

    public static void CountKill(Player player)
    {
        // Kills must already include this kill: the 10th, 20th and 30th each bring 3 experience.
        if (player.Self.Kills % KillsAChallenge == 0) Gain(player, ExpAChallenge);
    }

    /// <summary>Play counts for every pass on offer.</summary>
    public static void Gain(Player player, int exp)
    {
        // Passes at their top level are left out; if none is left, nothing is sent.
        int[] rising = [.. Enumerable.Range(0, Count).Where(pass => IsOffered(player, pass) && Level(player, pass) < TopLevel(player, pass))];
        if (rising.Length == 0) return;
        // The cap keeps the level within the track: with 50 levels, 4999 + 3 becomes 5000.
        foreach (int pass in rising) Own(player, pass).Exp = Math.Min(Own(player, pass).Exp + exp, TopLevel(player, pass) * ExpALevel);
        player.Send(FeatureCommand.PassExperience, w => w.Short(exp));
        Send(player);
    }

    public static void Unlock(Player player, ByteReader fields)
    {
        int row = fields.Byte();
        int pass = fields.Byte();

        // The order matters: IsOpen looks up the track and the progress, so pass and row must be
        // known to be in range first.
        if (!IsOffered(player, pass) || row >= Rows || IsOpen(player, pass, row)) player.Refuse(Notices.NothingHappens);
        else if (Pay(player, Track(player, pass, row).Gold))
        {
            Own(player, pass).Bought.Add(row);
            player.Send(FeatureCommand.UnlockBattlePass, w => w.Byte(row).Byte(pass));
            Send(player);
        }
    }

    /// <summary>
    /// If this returns true the gold is already gone, so callers make every check before they call
    /// it.
    /// </summary>
    static bool Pay(Player player, int gold)
    {
        bool hasEnough = player.Self.Gold >= gold;
        if (hasEnough) player.EarnGold(-gold);
        else player.Refuse(Notices.NotEnoughMoney);
        return hasEnough;
    }

    /// <summary>The purchase names no level: it is for that of the last price request, even if play has raised the pass since.</summary>
    public static void BuyExperience(Player player, ByteReader fields)
    {
        int step = fields.Byte();
        int pass = fields.Byte();

        if (!IsOffered(player, pass))
        {
            player.Refuse(Notices.NothingHappens);
            return;
        }
        PassProgress own = Own(player, pass);
        // Only a price request sets the level. At 250 experience it is 3; if play raises the pass
        // to 310 before the purchase, nothing is missing for level 3 and Buy refuses instead of
        // charging for level 4.
        if (step == AskPrice) own.QuotedLevel = Level(player, pass) + 1;
        Buy(player, FeatureCommand.BuyPassExperience, step, pass, own.QuotedLevel);
    }

    public static void BuyLevels(Player player, ByteReader fields)
    {
        int step = fields.Byte();
        int level = fields.Byte();
        int pass = fields.Byte();

        // Here the client names the level in both steps, and Buy works out the price anew each
        // time.
        if (!IsOffered(player, pass)) player.Refuse(Notices.NothingHappens);
        else Buy(player, FeatureCommand.BuyPassLevel, step, pass, level);
    }

    // Answers with the price of the missing experience, or sells it. Only the answers about levels contain the level.
    static void Buy(Player player, FeatureCommand command, int step, int pass, int level)
    {
        // From 255 experience to level 3, 45 are missing. The price is rounded up, (45 + 9) / 10 =
        // 5 gold, so a small rest is never free.
        int missing = level * ExpALevel - Own(player, pass).Exp;
        int gold = (missing + ExpAGold - 1) / ExpAGold;
        bool isNamed = command == FeatureCommand.BuyPassLevel;
        // This refuses levels already reached and those above the top, so a purchase cannot exceed
        // the cap that Gain keeps. Any step other than AskPrice buys.
        if (missing <= 0 || level > TopLevel(player, pass)) player.Refuse(highest);
        else if (step == AskPrice) player.Send(command, w => _ = isNamed ? Head(w, Price).Int(gold) : Head(w, Price).Short(gold));
        else if (Pay(player, gold))
        {
            // Brings the experience exactly to the start of the level. It must precede the answer,
            // which reads the new level.
            Own(player, pass).Exp += missing;
            player.Send(command, w => WriteLevel(Head(w, Bought), player, pass));
            Send(player);
        }

        ByteWriter Head(ByteWriter w, int answer) => isNamed ? w.Byte(answer).Byte(pass).Byte(level) : w.Byte(answer).Byte(pass);
    }

    /// <summary>
    /// Cells is empty for a locked row or a pass not on offer, so any pass number may be asked for
    /// here.
    /// </summary>
    static (int Row, int Cell)[] Waiting(Player player, int pass) =>
        [.. from row in Enumerable.Range(0, Rows)
            from cell in Cells(player, pass, row).Index()
            where cell.Item == Cell.Waiting
            select (row, cell.Index)];

    /// <summary>Gives as many rewards as have room. The answer tells whether these were all.</summary>
    public static void TakeAll(Player player, ByteReader fields)
    {
        int pass = fields.Byte();

        (int Row, int Cell)[] waiting = Waiting(player, pass);
        List<(int Row, int Cell)> fitting = [];
        // Each cell is tried together with those already chosen, since they share the room. One
        // that does not fit is skipped, and a later one may still fit.
        foreach ((int, int) cell in waiting)
            if (player.HasRoomFor(RewardsOf(player, pass, [.. fitting, cell]))) fitting.Add(cell);

        if (fitting.Count == 0) fitting.AddRange(waiting.Take(1)); // its refusal says how much room it needs

        bool isTaken = Take(player, pass, [.. fitting]);
        // Both flags are needed: a single reward without room counts as all, yet is not taken, and
        // with nothing waiting both counts are 0.
        bool isAll = fitting.Count == waiting.Length;
        if (isTaken && !isAll) player.Note(restWaits);
        player.Send(FeatureCommand.TakePassRewards, w => w.Bool(isTaken && isAll).Byte(pass));
        Send(player);
    }

    static Reward[] RewardsOf(Player player, int pass, IEnumerable<(int Row, int Cell)> cells) =>
        [.. cells.SelectMany(place => Track(player, pass, place.Row).Levels[place.Cell])];

    /// <summary>A second click only gets the current passes: a refusal would end the animation of the first one.</summary>
    public static void TakeOne(Player player, ByteReader fields)
    {
        int row = fields.Byte();
        int cell = fields.Byte();
        int pass = fields.Byte();

        // Only existing cells are in the list, so this also checks the range of all three numbers.
        if (Waiting(player, pass).Contains((row, cell)) && Take(player, pass, [(row, cell)]))
            player.Send(FeatureCommand.TakePassReward, w => w.Byte(row).Byte(cell).Byte(pass));
        Send(player);
    }

    static bool Take(Player player, int pass, (int Row, int Cell)[] cells)
    {
        Reward[] rewards = RewardsOf(player, pass, cells);
        if (cells.Length == 0 || !player.Receive(rewards)) return false;
        // Marked only after Receive has accepted all the rewards together; after a refusal the
        // cells go on waiting.
        foreach ((int row, int cell) in cells) Own(player, pass).Taken[row].Add(cell);
        player.Present(new($"Kessar {pass + 1}", $"Kessar {pass + 1}"), rewards);
        return true;
    }

    public static void Help(Player player) => player.Send(FeatureCommand.PassHelp, w => w.Text(player.Read(player.Game.World.BattlePass.Help)));
}
