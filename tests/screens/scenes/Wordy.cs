/*
 * Fills the game's windows with long and coloured texts to show how they wrap, scroll or cut them.
 * The texts come from longText, which repeats Tale up to a wanted length, and from LongCaption,
 * which stands in for names and answers. Some scenes hand them straight to a window, some send
 * them through Wire as a server message, and others first open a window with a helper of the class
 * and then replace its texts.
 */
namespace Kessar.Tests;

partial class Scenes
{
    /// <summary>
    /// The space at the end keeps the copies apart when longText repeats the tale. The first
    /// coloured span holds one word and the second two, so a line may also break inside a colour.
    /// </summary>
    const string Tale = "When the star fell, the <color=#d64c28>scarecrows</color> of the lower meadow pulled their feet out of the earth and walked. "
        + "Nobody in <color=#1f8a62>Bamboo Village</color> has slept well since, and the miller keeps his lantern lit until the morning. ";

    /// <summary>
    /// Serves wherever a window would normally get a short name, title or answer. Its coloured part
    /// comes early, so even a shortened caption has to deal with the tags.
    /// </summary>
    const string LongCaption = "Bring the <color=#d64c28>old lantern</color> back to the miller of the lower meadow";

    /// <summary>Each family of windows with long and coloured texts, as an operator may write them.</summary>
    static readonly Scene[] wordy =
    [
        new("wordy-notice", () => GameCanvas.startOKDlg(longText(400))),
        new("wordy-notice-longest", () => GameCanvas.startOKDlg(longText(2000))),
        new("wordy-question", () => Prompt.confirm(longText(600), () => { })),
        new("wordy-emoji", () => GameCanvas.startOKDlg("🎁🔥👍 Quà 🎁 cho 👩‍👩‍👧 và ❤️ <color=#d64c28>🔥 đỏ</color> 👍🏽 🇻🇳")),
        new("wordy-account", () => YesNoSDKDlg.startOKDlg(longText(400))),
        new("wordy-account-longest", () => YesNoSDKDlg.startOKDlg(longText(2000))),
        new("wordy-input", () => GameCanvas.inputDlg.show(longText(300), GameCanvas.inputDlg, 1001, 2, mText.dongY,
            TFieldQor.INPUT_TYPE_ANY, TFieldQor.INPUT_TYPE_NUMERIC, longText(80), mText.tienCuocThanhDau)),
        new("wordy-strip", () => PopupTopInfo.addInfo(longText(60) + "\nThe gates close at nine.", 150, -1)) { Steps = 100, Outside = ["PopupTopInfo"] },
        new("wordy-line", () =>
        {
            GameCanvas.currentScr = MapScr.gI();
            InfoMeObj.addInfo(longText(600));
            InfoMeObj.fixUpdate();
        }),
        new("wordy-speech", () => NpcPopupYNQor.gI().start(longText(400), answers(3), speaker())),
        new("wordy-speech-longest", () => NpcPopupYNQor.gI().start(longText(2000), answers(5), speaker())),
        new("wordy-quest", () => ChatTaskPopupQor.gI().start(longText(600), [LongCaption, mText.quayLaiSau], speaker())),
        new("wordy-ring", () => talk(("Take part in the event", 0), ("Chat", 3), ("Ask about the lantern", 10), ("Thuốc", 6))),
        new("wordy-ring-as-bar", () => talk((LongCaption, 0), ("Chat", 3), ("Take part in the event", 10))),
        new("wordy-server-question", () => Wire.Receive($"22 '{longText(120)}' 03 'Go in' 0007 '{LongCaption}' 0008 'Stay' 0009")),
        new("wordy-server-question-longest", () => Wire.Receive($"22 '{longText(1200)}' 03 'Go in' 0007 '{LongCaption}' 0008 'Stay' 0009")),
        new("wordy-handbook", () =>
        {
            // The seven texts grow by 600 letters each, from 150 to 3750, so one list holds both
            // short and very long pages.
            TanThuPopupQor.listTanThu = [.. Enumerable.Range(0, 7).Select(i => new TanThuTemplate(0, LongCaption, longText(150 + 600 * i), 0, 1, 0, 1))];
            TanThuPopupQor.gI().init();
            TanThuPopupQor.gI().clickTab(1);
        }),
        new("wordy-quest-log", () =>
        {
            Char.itMe().taskMaint = new(5, 2, LongCaption, longText(900), [LongCaption, LongCaption, LongCaption], [-1, 5, 10], 4);
            TaskListPopupQor.gI().init();
        }),
        new("wordy-pass", () =>
        {
            battlePass(tab: 0);
            // The helper comes first and the long texts replace the ones in place after it. The
            // window must then run init again to be built from them; the rewards scene follows the
            // same order.
            BattleRewardTemplate.detailUnlockPass = [.. Enumerable.Repeat($"{LongCaption}\n{LongCaption}\n{longText(300)}", 4)];
            PassBattlePopupQor.gI().init();
        }),
        new("wordy-pass-help", () =>
        {
            battlePass(tab: 0);
            PassBattlePopupQor.gI().doHelp(longText(2000));
        }),
        new("wordy-clan", () =>
        {
            openClan(ClanPopupQor.TAB_INFO, 3);
            // openClan was already given this tab before the notice changed, so the tab is
            // selected once more to take up the long text.
            Char.clan.alert = longText(600);
            ClanPopupQor.gI().changeTab(ClanPopupQor.TAB_INFO);
        }),
        new("wordy-rewards", () =>
        {
            rewardCentre(tab: 0);
            ManagerDataGame.nameDesRewardGiftTemplate = [longText(90), longText(300)];
            DiemDanhRewardPopupQor.gI().init();
        }),
        new("wordy-gifts", () =>
        {
            Samples.LoadPresents();
            MapScr.listGift = [.. ManagerDataGame.listRewardGiftTemplate[1].Take(5)];
            // The list is new but its gifts are the same objects as in listRewardGiftTemplate, so
            // the long name shows there as well.
            MapScr.listGift.ForEach(static gift => gift.name = LongCaption);
            ListGiftPopupQor.gI().init();
        }),
        new("wordy-shop", () =>
        {
            ShopItemPopup shop = openShelf(ItemGame.U_WEAPON, 194, 94, 99);
            // The template itself is changed, and this has to happen before the click that asks
            // for the description of the goods.
            ItemGameTemplate goods = ShopItemPopup.listOf(ItemGame.U_WEAPON)[1].template;
            (goods.name, goods.description) = (LongCaption, longText(300));
            shop.clickCell(0, 1);
        }),
        new("wordy-zones", () =>
        {
            (LoadMapgame.mapName, LoadMapgame.zoneID) = (LongCaption, 2);
            ZonePopupQor.gI().openZonePopup(new(CmdMsg.OPEN_UI_ZONE, Wire.Bytes($"01 02 00 '{LongCaption}' '' 00000000 00  01 '{LongCaption}' '' 00000000 01 03 14 010101010101")));
        }),
        new("wordy-banner", () => InfoDialog.show(LongCaption, mText.ZONE + " 12", 30)),
        new("wordy-item", () => describe(new()
        {
            template = new(58, ItemGame.T_AO, 0, LongCaption, longText(300), 60, RobeIcon, 0, false),
            typeUI = ItemGame.U_AONU, expires = 604800, buyCoinLock = 1250000, options = [option(0, "Phòng thủ: +#", 90)],
        })),
    ];

    /// <summary>
    /// The name carries colour tags as well, so the windows with a speaker meet markup outside
    /// their main text.
    /// </summary>
    static NpcGame speaker() => new() { template = new() { name = "<color=#d64c28>Scarecrow</color> of the lower meadow" } };

    /// <summary>
    /// Long and short answers take turns, starting with a long one: answers(3) gives long, "No",
    /// long. Buttons of unequal length thus stand side by side.
    /// </summary>
    static List<CommandGame> answers(int count) => commands([.. Enumerable.Range(0, count).Select(i => i % 2 == 0 ? LongCaption : "No")]);

    /// <summary>Returns a text of so many letters, which ends with a full stop.</summary>
    static string longText(int letters)
    {
        // The extra copy makes up for the integer division, so the joined text is never shorter
        // than the cut. Colour tags count as letters here, so the player sees fewer than were
        // asked for.
        string tale = string.Concat(Enumerable.Repeat(Tale, letters / Tale.Length + 1))[..letters];
        // Drops the last word, which the cut may have split, and the space before it. longText(60)
        // is cut after "of", goes back to "scarecrows</color>" and ends 58 characters long with
        // its full stop.
        return tale[..(tale.LastIndexOf(' ') + 1)].TrimEnd() + ".";
    }
}
