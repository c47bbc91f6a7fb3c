/*
 * Runs worked examples of the smith's windows: a bag, a purse and touches go in, and the figures,
 * warnings, questions, refusals and bytes sent must come out as calculated. Cases maps a sentence
 * to a function that builds the Case, and Names hands these sentences to the one test. The test
 * fills the window with the helpers of SmithyTest, reads its notes through Figures and Notes, then
 * lets StartWork press the button and answer the questions. No server decides here: what is
 * checked is what the client shows and what it sends.
 */
using System.Text.RegularExpressions;
using Kessar.Engine;
using static Kessar.ItemGame;
using static Kessar.Tests.Samples;

namespace Kessar.Tests;

// The smith's prices, chances and refusals, calculated by hand from the practice server's tables.
public sealed class SmithyCases : SmithyTest
{
    /// <summary>
    /// Fragment is the first of five kinds with consecutive templates, 975 to 979. Stones have the
    /// templates 0, 1, 2 ... themselves.
    /// </summary>
    const int Sword = 291, CheapSword = 95, Shirt = 139, Ring = 199, Mask = 211, Charm = 248, Ornate = 967, Fragment = 975, TransformStone = 269, Gem = 640;
    /// <summary>
    /// Chooses the weapon and ticks one cell of each kind. Stacks of a kind add up: fragments of 8
    /// + 1 + 1 + 1 are 11, shown as 10/10. One cell for each kind is sent, and for the fragments
    /// that is 07, the last bound one.
    /// </summary>
    const string AllKinds = "weapon:0 0 1 2 3 4";

    // Touches: "slot:n" chooses the n-th candidate for a slot, a number taps that material, a name taps that piece.
    sealed record Case(int Window, ItemGame[] Bag, string Touches)
    {
        /// <summary>
        /// Enough for most works, so a case sets it only where money matters. Example: at (30, 300,
        /// 0) a price of 330 takes 300 Coin and 30 silver, and the window warns of it.
        /// </summary>
        public (long Silver, long Coin, int Gold) Purse { get; init; } = (1_000_000, 1_000_000, 100);

        // The numbers in the window's notes.
        public string Figures { get; init; }

        // What the notes warn of: silver that is taken for missing coins, and a level that may be lost.
        public string[] Warns { get; init; }

        // After the start: each question, which is answered with yes, and the refusal if there is one.
        public string[] Texts { get; init; } = [];
        /// <summary>
        /// Left at "", this demands that nothing is sent. Figures and Warns differ: left at null,
        /// they are not checked.
        /// </summary>
        public string Sends { get; init; } = "";

        // The name of the start button, where there are two. Its price counts to the figures.
        public string Pays { get; init; }
    }

    /// <summary>
    /// A bound item spares the case the question about binding, which a free one brings up when it
    /// is enhanced.
    /// </summary>
    static ItemGame Bound(int id, int upgrade = 0) => Item(id, upgrade, isLock: true);

    /// <summary>
    /// The request is 15, the VIP flag, cell 00 for the equipment, then 18 bytes for materials.
    /// Enhances(false, 1, 2) gives 15 00 00 01 02 and sixteen times FF. FF also fills the gap of a
    /// stone that was taken out, as in (false, 0xFF, 2).
    /// </summary>
    static string Enhances(bool isVip, params int[] materials) =>
        $"15{(isVip ? "01" : "00")}00" + string.Concat(materials.Select(slot => $"{slot:X2}")).PadRight(36, 'F');

    // A weapon at +1 takes 10 fragments, 2 stones of each kind, 20,000 Coin and 20 gold.
    static ItemGame[] Fashion(params int[] counts) => [Item(Ornate, 1), .. counts.Select((count, kind) => Item(Fragment + kind, quantity: count))];

    // Stones 0, 1, 2 ... are worth 1, 3, 9 ... points.
    static Dictionary<string, Func<Case>> Cases => new()
    {
        // Enhancement
        ["a weapon: 30 of 70 points, and a stack counts once"] = () =>
            new(U_CUONGHOA, [Bound(Sword, 4), Item(3, quantity: 9), Item(1)], "equipment:0 0 1")
            { Figures = "1900 42", Warns = [mText.thatBaiTutCap], Sends = Enhances(false, 1, 2) },
        ["clothes: 3 of 7"] = () => new(U_CUONGHOA, [Bound(Shirt, 1), Item(1)], "equipment:0 0") { Figures = "320 42", Sends = Enhances(false, 1) },
        ["a ring: 9 of 17"] = () => new(U_CUONGHOA, [Bound(Ring, 2), Item(2)], "equipment:0 0") { Figures = "610 52", Sends = Enhances(false, 1) },
        ["a mask goes beyond +4: 27 of 94"] = () =>
            new(U_CUONGHOA, [Bound(Mask, 5), Item(3)], "equipment:0 0") { Figures = "2600 28", Sends = Enhances(false, 1) },
        ["115 % is capped"] = () => new(U_CUONGHOA, [Bound(Sword, 4), Item(4)], "equipment:0 0") { Figures = "1900 76", Sends = Enhances(false, 1) },
        ["VIP adds half to the cap of 45"] = () =>
            new(U_CUONGHOA_GOLD, [Bound(Sword, 11), Item(8)], "equipment:0 0") { Figures = "52000 18 67", Sends = Enhances(true, 1) },
        ["VIP ends at 100"] = () => new(U_CUONGHOA, [Bound(Sword, 4), Item(4)], "equipment:0 0 vip") { Figures = "1900 2 100", Sends = Enhances(true, 1) },
        ["VIP without a price has no line"] = () =>
            new(U_CUONGHOA_GOLD, [Bound(Sword), Item(1)], "equipment:0 0") { Figures = "300 75", Purse = (0, 300, 0), Warns = [], Sends = Enhances(true, 1) },
        ["VIP is switched off"] = () =>
            new(U_CUONGHOA_GOLD, [Bound(Sword, 4), Item(4)], "equipment:0 0 vip")
            { Figures = "1900 76", Purse = (900, 1000, 0), Warns = [mText.HELPCRYSTAL[0], mText.thatBaiTutCap], Sends = Enhances(false, 1) },
        ["a charm keeps the level"] = () =>
            new(U_CUONGHOA, [Bound(Sword, 4), Item(4), Item(Charm)], "equipment:0 0 1") { Warns = [], Sends = Enhances(false, 1, 2) },
        ["a charm is worth nothing, and the second replaces the first"] = () =>
            new(U_CUONGHOA, [Bound(Sword), Item(Charm), Item(0), Item(Charm)], "equipment:0 0 1 2") { Figures = "300 16", Sends = Enhances(false, 3, 2) },
        ["a charm alone shows 0 %, and the player is asked"] = () =>
            new(U_CUONGHOA, [Bound(Sword, 4), Item(Charm)], "equipment:0 0") { Figures = "1900 0", Texts = [mText.noChance], Sends = Enhances(false, 1) },
        ["so does a small stone, whose share is below one in a hundred"] = () =>
            new(U_CUONGHOA, [Item(Sword, 7), Item(1)], "equipment:0 0")
            { Figures = "8000 0", Texts = [mText.noChance, mText.CUONGHOA_TRANG_BI_SE_KHOA], Sends = Enhances(false, 1) },
        ["so does a cap of 0 %, however many stones there are"] = () =>
        {
            // Only the caps 0 to 3 remain, so a weapon at +4 has none and its chance is 0, though
            // stone 9 is worth 19,683 points. As this stands inside the function, the table is cut
            // only when this case runs.
            ManagerDataGame.maxPercents = ManagerDataGame.maxPercents[..4];
            return new(U_CUONGHOA, [Bound(Sword, 4), Item(9)], "equipment:0 0") { Figures = "1900 0", Texts = [mText.noChance], Sends = Enhances(false, 1) };
        },
        ["a stone is taken out again"] = () =>
            new(U_CUONGHOA, [Bound(Sword), Item(0), Item(1)], "equipment:0 0 1 0") { Figures = "300 50", Sends = Enhances(false, 0xFF, 2) },
        ["what is at its top or too plain is not offered"] = () =>
            new(U_CUONGHOA, [Item(CheapSword, 4), Item(280), Bound(CheapSword, 3)], "equipment:0") { Figures = "1200 0", Texts = [mText.enhanceLesson[2]] },
        ["coins are missed before gold"] = () =>
            new(U_CUONGHOA_GOLD, [Item(Sword, 4), Item(9)], "equipment:0 0") { Purse = (900, 999, 0), Texts = [mText.NOT_ENOUGH_COIN_UPGRADE] },
        ["gold is missed before any question"] = () =>
            new(U_CUONGHOA_GOLD, [Item(Sword, 4), Item(9)], "equipment:0 0") { Purse = (900, 1000, 1), Texts = [mText.NOT_ENOUGH_GOLD_UPGRADE] },
        ["250 % is no waste yet"] = () =>
            new(U_CUONGHOA, [Item(Sword), Item(2), Item(1), Item(1)], "equipment:0 0 1 2") { Texts = [mText.CUONGHOA_TRANG_BI_SE_KHOA], Sends = Enhances(false, 1, 2, 3) },
        ["waste is asked about before binding"] = () =>
            new(U_CUONGHOA, [Item(Sword), Item(3)], "equipment:0 0") { Texts = [mText.PERCENT_BIG, mText.CUONGHOA_TRANG_BI_SE_KHOA], Sends = Enhances(false, 1) },

        // Fashion weapons
        ["no weapon"] = () => new(UI_LUYEN_VK_FUSHION, Fashion(10), "0") { Figures = "", Texts = [mText.fashionWeaponMissing] },
        ["unmarked fragments count as none"] = () =>
            new(UI_LUYEN_VK_FUSHION, Fashion(99, 1, 9), "weapon:0 1 2") { Figures = "0/10 1/2 2/2 0/2 0/2 20000 20", Texts = [mText.fashionMaterialUnmarked[0]] },
        ["too few fragments"] = () => new(UI_LUYEN_VK_FUSHION, Fashion(9), "weapon:0 0") { Texts = [mText.fashionMaterialShort[0]] },
        ["a kind that is short comes before the next that is unmarked"] = () =>
            new(UI_LUYEN_VK_FUSHION, Fashion(10, 2, 1, 2, 2), "weapon:0 0 1 2") { Texts = [mText.fashionMaterialShort[2]] },
        ["the last kind is unmarked again"] = () =>
            new(UI_LUYEN_VK_FUSHION, Fashion(10, 2, 2, 2, 2), AllKinds + " 4") { Purse = (0, 0, 0), Texts = [mText.fashionMaterialUnmarked[4]] },
        ["silver is no Coin here"] = () => new(UI_LUYEN_VK_FUSHION, Fashion(10, 2, 2, 2, 2), AllKinds) { Purse = (99_999, 19_999, 0), Texts = [mText.KHONG_DU_YEN] },
        ["gold comes last"] = () => new(UI_LUYEN_VK_FUSHION, Fashion(10, 2, 2, 2, 2), AllKinds) { Purse = (0, 20_000, 19), Texts = [mText.KHONG_DU_LUONG] },
        ["stacks add up, and the last bound one is named"] = () =>
            new(UI_LUYEN_VK_FUSHION, [.. Fashion(8, 1, 2, 2, 2), Bound(Fragment), Bound(Fragment), Item(Fragment), Item(Fragment + 1)], AllKinds)
            { Figures = "10/10 2/2 2/2 2/2 2/2 20000 20", Purse = (0, 20_000, 20), Sends = "E12B000702030405" },

        // Combining: the grade counted from 1, the chance, the price
        ["exactly the next grade, sent in the bag's order"] = () =>
            new(U_GHEP_NGOC, [.. Singles(0, 3)], "2 0 1") { Pays = "payXu", Purse = (130, 0, 0), Figures = "2 100 130", Sends = "13000102" },
        ["one point more aims a grade higher, and a stack counts once"] = () =>
            new(U_GHEP_NGOC, [Bound(1), Item(0, quantity: 9, isLock: true)], "0 1")
            { Pays = "payYen", Purse = (30, 300, 0), Figures = "3 44 2 330", Warns = [mText.HELPCRYSTAL[0]], Sends = "140001" },
        ["beyond the table"] = () => new(U_GHEP_NGOC, [.. Singles(10, 4)], "0 1 2 3") { Pays = "payXu", Figures = "12 100 1800000", Texts = [mText.KHONG_DU_XU_LUYEN_DA] },
        ["one stone is too few"] = () => new(U_GHEP_NGOC, [Item(0), Item(0)], "0 1 1") { Pays = "payXu", Texts = [mText.NOT_ENOUGH_UPPEARL] },
        ["the top stone is refused before the purse"] = () => new(U_GHEP_NGOC, [Item(0), Item(11)], "0 1") { Pays = "payXu", Purse = (0, 0, 0), Texts = [mText.UP_MAX] },
        ["Coin is no silver"] = () => new(U_GHEP_NGOC_KHOA, [Bound(0), Item(0)], "0 1") { Pays = "payXu", Purse = (129, 999, 0), Texts = [mText.KHONG_DU_XU_LUYEN_DA] },
        ["both together are too little"] = () => new(U_GHEP_NGOC, [Bound(0), Item(0)], "0 1") { Pays = "payYen", Purse = (29, 100, 0), Texts = [mText.KHONG_DU_XU_LUYEN_DA] },
        ["silver warns of a bound stone"] = () => new(U_GHEP_NGOC, [Bound(0), Item(0)], "0 1") { Pays = "payXu", Texts = [mText.DA_SAU_LUYEN_SE_BI_KHOA], Sends = "130001" },
        ["Coin warns of a free stone"] = () => new(U_GHEP_NGOC, [Bound(0), Item(0)], "0 1") { Pays = "payYen", Texts = [mText.DA_SAU_LUYEN_SE_BI_KHOA], Sends = "140001" },

        // What is missing, in the order in which it is chosen
        ["no equipment to enhance"] = () => new(U_CUONGHOA, [Item(Sword), Item(1)], "0") { Texts = [mText.chuaChonTrangBi] },
        ["nothing to split"] = () => new(U_TACH_HUYEN_TINH, [Item(Sword, 4)], "") { Texts = [mText.chuaChonDoCuongHoa] },
        ["nothing to convert"] = () => new(U_HOAN_CHUYEN_TRANG_BI, Conversion, "target:0 stone:0") { Texts = [mText.chuaChonDoCuongHoa] },
        ["nothing to convert it to"] = () => new(U_HOAN_CHUYEN_TRANG_BI, Conversion, "source:0 stone:0") { Texts = [mText.chuaChonNoiChuyen] },
        ["no stone to convert with"] = () => new(U_HOAN_CHUYEN_TRANG_BI, Conversion, "source:0 target:0") { Texts = [mText.chuaChonDaChuyen] },
        ["nothing to put a gem in"] = () => new(U_KHAM_NGOC, Socketing, "gem:0 0") { Texts = [mText.chuaChonTrangBi] },
        ["no gem to put in"] = () => new(U_KHAM_NGOC, Socketing, "equipment:0 0") { Texts = [mText.chuaChonNgoc] },
        ["no stones to put it in with"] = () => new(U_KHAM_NGOC, Socketing, "equipment:0 gem:0") { Texts = [mText.enhanceLesson[2]] },
        ["stones too small for the gem"] = () =>
            new(U_KHAM_NGOC, [Bound(Sword), Gem(Gem, 8), Item(0)], "equipment:0 gem:0 0")
            { Texts = [mText.noChance, $"{Item(Gem).template.name} +8: {mText.banCoMuonKham}"], Sends = "7C0001000102" },
        ["nothing to take gems from"] = () => new(U_THAO_NGOC, [Item(Sword)], "") { Texts = [mText.chuaChonTrangBi] },
        ["no gem to polish"] = () => new(U_GOT_NGOC, [Item(Gem)], "") { Texts = [mText.chuaChonNgoc] },
        ["no gem to feed"] = () => new(U_LUYEN_NGOC, [Item(Gem)], "") { Pays = "payXu", Texts = [mText.chuaChonNgoc] },
        ["no gem to feed it with"] = () => new(U_LUYEN_NGOC, [Item(Gem), Item(Gem)], "gem:0") { Pays = "payYen", Texts = [mText.chuaDanhDauNgoc] },
        ["no recipe"] = () => new(U_LUYEN_TRUC, [], "") { Texts = [mText.chuaChonTruc] },
        ["nothing to promote"] = () => new(U_THAN_CAP_TINH_LUYEN, [Item(Sword, 14)], "") { Texts = [mText.chuaChonTrangBi] },
        ["nothing to temper"] = () => new(U_LUYEN_THACH, [Item(455)], "") { Texts = [mText.modeHints[0]] },
        ["nothing to purify"] = () => new(U_TINH_LUYEN_AO, [Item(Sword), Item(455)], "") { Texts = [mText.modeHints[1]] },
        ["nothing to purify but what is worn"] = () => new(U_TINH_LUYEN_AO, [Item(455)], "") { Texts = [mText.phaiGoRaTruoc] },
        ["nothing to transfer"] = () => new(U_TINH_LUYEN_THU, [Item(454)], "") { Texts = [mText.modeHints[2]] },
        ["no weapon to refine"] = () => new(U_TRUC_LUYEN, [Item(Sword, 14)], "") { Texts = [mText.chuaChonTrangBi] },
    };

    /// <summary>
    /// A source at +4, a plain target and the stone. Each of the three cases using this leaves one
    /// slot empty and expects the message for that slot.
    /// </summary>
    static ItemGame[] Conversion => [Item(Sword, 4), Item(Sword), Item(TransformStone)];
    /// <summary>
    /// Equipment, gem and stone; the stone is material 0. Each case that uses this leaves out one
    /// of them.
    /// </summary>
    static ItemGame[] Socketing => [Item(Sword), Item(Gem), Item(1)];

    /// <summary>
    /// Only the names are handed over. The test looks its case up again, so each run builds its own
    /// items.
    /// </summary>
    public static TheoryData<string> Names => [.. Cases.Keys];

    /// <summary>
    /// The expected figures come from points. A weapon at +4 needs 70: stones 3 and 1 give 27 + 3 =
    /// 30, which is 42.8 % and is shown as 42. Stone 4 gives 81, or 115 %, and is capped at 76. VIP
    /// adds half: 76 becomes 114 and ends at 100, while 45 becomes 67.
    /// </summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void The_window_shows_the_calculated_figures_and_refusals(string name)
    {
        Case worked = Cases[name]();
        (Me.xu, Me.yen, Me.luong) = worked.Purse;
        // The purse is set before the window opens, so prices and warnings rest on it from the
        // start.
        Open(worked.Window, worked.Bag);
        // A case with no touches has "", which gives no steps rather than one empty one.
        foreach (string touch in worked.Touches.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // "equipment:0" has two parts and chooses a candidate. "2" taps material 2, and a word
            // such as "vip" taps the piece of that name.
            if (touch.Split(':') is [var slot, var candidate]) Choose(slot, int.Parse(candidate));
            else if (char.IsDigit(touch[0])) Touch("materials", "item" + touch);
            else Touch(touch);
        }

        // "" demands notes without any number, as when no weapon is chosen; null skips the check.
        if (worked.Figures != null) Assert.Equal(worked.Figures, Figures(worked.Pays));
        // Other notes are dropped, and the order on the screen is kept. An empty list thus demands
        // that neither warning is shown.
        if (worked.Warns != null) Assert.Equal(worked.Warns, Notes.Intersect([mText.HELPCRYSTAL[0], mText.thatBaiTutCap]));
        // The window is read before this, because starting may open dialogs and change it.
        Assert.Equal(worked.Texts, StartWork(worked.Pays));
        // StartWork has cleared what was sent before, so these bytes come from the start alone.
        Assert.Equal(worked.Sends, session.Bytes);
    }

    static IEnumerable<string> Notes => TextsOf(Piece("notes"));

    /// <summary>
    /// Takes only the texts directly below the piece, not those deeper inside.
    /// </summary>
    static IEnumerable<string> TextsOf(UIObject piece) => piece.Children.OfType<UIText>().Select(line => line.Text);

    static string Figures(string button)
    {
        // The button's text goes last, so its price ends the figures: "2 100 130" is grade 2, 100
        // % and a price of 130.
        string notes = string.Join(' ', Notes.Concat(button == null ? [] : TextsOf(Piece(button))));
        // Dots and commas are removed first, so that a price with separators stays one number. The
        // slash is kept within a number: "1/2" means one marked of two needed.
        return string.Join(' ', Regex.Matches(Regex.Replace(notes, "[.,]", ""), @"\d[\d/]*"));
    }

    List<string> StartWork(string button)
    {
        List<string> texts = [];
        // Old notices are removed, so that a notice found at the end belongs to this start.
        InfoMeObj.clear();
        session.Sent.Clear();
        // Windows with one start button show BEGIN; the others need the name of the button, payXu
        // or payYen.
        if (button == null) press(mText.BEGIN);
        else Touch(button);
        while (shown(mText.YES) != null)
        {
            // The text is read before the answer, since pressing YES can already bring up the next
            // question. Waste, for example, is listed before binding.
            texts.Add(Dialog);
            press(mText.YES);
        }
        // A dialog or notice counts as a refusal only if nothing was sent; after a request it is
        // ignored. The dialog comes before the notice, and an empty text is not listed.
        if (session.Bytes == "" && (Dialog ?? Notice) is { Length: > 0 } refusal) texts.Add(refusal);
        return texts;
    }
}
