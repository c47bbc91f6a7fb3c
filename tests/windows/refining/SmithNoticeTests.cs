/*
 * Checks that the result of a work at the smith's comes at the head of the notices at once and
 * stays readable beside the open window. The first test feeds made-up answers to the client for
 * each window at several screen sizes and compares the notice's rectangle with those from Buttons.
 * The second lets the server decide a series of tries and compares the notice after each with the
 * real outcome.
 */
using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

// Notices while a window of the smith is open.
public sealed class SmithNoticeTests : SteppedGame
{
    const string Purse = "0000000000000007 0000000000000008", Refusal = "The bag is too full for what this would give back";

    static readonly int[] windows =
    [
        ItemGame.U_CUONGHOA, ItemGame.U_KHAM_NGOC, ItemGame.U_THAO_NGOC, ItemGame.U_LUYEN_NGOC, ItemGame.U_GOT_NGOC, ItemGame.U_LUYEN_TRUC, ItemGame.U_TRUC_LUYEN,
        ItemGame.U_THAN_CAP_TINH_LUYEN, ItemGame.U_TACH_HUYEN_TINH, ItemGame.U_HOAN_CHUYEN_TRANG_BI, ItemGame.UI_LUYEN_VK_FUSHION, ItemGame.U_GHEP_NGOC,
        ItemGame.U_LUYEN_THACH, ItemGame.U_TINH_LUYEN_AO, ItemGame.U_TINH_LUYEN_THU,
    ];

    [Theory]
    [InlineData(640, 480)]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    [InlineData(2560, 1080)]
    public void The_last_result_is_shown_at_once_and_covers_no_button(int width, int height)
    {
        begin(width, height);
        arrive("Mai");
        GameCanvas.closeTaskUI();
        foreach (int code in windows)
        {
            Map.openPopup(code);
            // An older notice is queued first, so the result has to get ahead of it to be at index
            // 0.
            InfoMeObj.addInfo("Lan is online");
            (string message, string told)[] outcomes =
            [
                ($"15 01 00000006 {Purse}", mText.CUONGHOA_THANH_CONG[0]),
                ($"7C 00 00000006 {Purse} 00 00", mText.KHAMNGOC_THANH_CONG[1]),
                ($"E4 AA '{Refusal}'", Refusal),
            ];
            foreach ((string message, string told) in outcomes)
            {
                Wire.Receive(message);
                frames(2);
                ItemTextInfo line = InfoMeObj.infoWaitToShow[0];
                Assert.Equal(told, line.s);
                // The upper edge may be at most the screen's height less the notice's own, so the
                // whole line is visible.
                Assert.InRange(line.rect.ScreenRect.Y, 0, Engine.Screen.Height - line.rect.ScreenRect.Height);
                // Rectangles that only touch have a cut of zero width or height and do not count
                // as covering.
                Assert.DoesNotContain(Buttons(GameCanvas.objPopup), button => line.rect.ScreenRect.Cut(button.ScreenRect) is { Width: > 0, Height: > 0 });
            }

            // The windows share one game, so popup and notices are removed before the next one.
            GameCanvas.endPopup();
            Map.resetButton();
            InfoMeObj.clear();
        }
    }

    [Fact]
    public void Each_result_in_a_series_is_shown_at_once()
    {
        const int TRIES = 8;
        arrive("Mai");
        GameCanvas.closeTaskUI();
        Array.Clear(server.Game.Players.Single().Self.Bag);
        command("/smith");
        command($"/item 455 {TRIES}");
        Map.openPopup(ItemGame.U_TINH_LUYEN_AO);
        Item sword = Array.Find(server.Game.Players.Single().Self.Bag, item => item?.Template == 97);
        HashSet<(bool, string)> told = [];
        for (int i = 0; i < TRIES; i++)
        {
            // Set back, so that each try starts from the same level and Refinement == 1 means
            // success.
            sword.Refinement = 0;
            // Called without the window's buttons, so that tries follow each other directly.
            Service.gI().tinhluyen(Me.getItemHanhTrang(97), [Me.getItemHanhTrang(455)]);
            exchange();
            frames();
            told.Add((sword.Refinement == 1, InfoMeObj.infoWaitToShow[0].s));
        }
        // The eight tries must bring two pairs of outcome and text. After one success and one
        // failure, a text left over from the try before would form a third pair.
        Assert.Equal(2, told.Count);
    }

    // The visible buttons, without the window's background, which takes the clicks beside them.
    static IEnumerable<UIObject> Buttons(DisplayObject o)
    {
        // An inactive object hides its children too, so the whole branch is left out.
        if (!o.Active) return [];
        IEnumerable<UIObject> inside = o.Children.SelectMany(Buttons);
        // A button with a Modal is skipped itself, but the buttons inside it are kept.
        return o.Get<ImageClickButton>() != null && o.Get<Modal>() == null ? inside.Append((UIObject)o) : inside;
    }
}
