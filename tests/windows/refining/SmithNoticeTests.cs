using Kessar.Engine;

namespace Kessar.Tests;

// What the player reads while he is at the smith's.
public sealed class SmithNoticeTests : SteppedGame
{
    const string Purse = "0000000000000007 0000000000000008", Refusal = "The bag is too full for what this would give back";

    static readonly int[] windows =
    [
        ItemGame.U_CUONGHOA, ItemGame.U_KHAM_NGOC, ItemGame.U_THAO_NGOC, ItemGame.U_LUYEN_NGOC, ItemGame.U_GOT_NGOC, ItemGame.U_LUYEN_TRUC, ItemGame.U_TRUC_LUYEN,
        ItemGame.U_THAN_CAP_TINH_LUYEN, ItemGame.U_TACH_HUYEN_TINH, ItemGame.U_HOAN_CHUYEN_TRANG_BI, ItemGame.UI_LUYEN_VK_FUSHION, ItemGame.U_GHEP_NGOC,
        ItemGame.U_LUYEN_THACH, ItemGame.U_TINH_LUYEN_AO, ItemGame.U_TINH_LUYEN_THU,
    ];

    static IEnumerable<ItemTextInfo> Read => InfoMeObj.infoWaitToShow.Where(line => line.rect != null);

    [Theory]
    [InlineData(640, 480)]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    public void The_last_outcome_is_told_at_once_and_covers_no_button(int width, int height)
    {
        begin(width, height);
        arrive("Mai");
        GameCanvas.closeTaskUI();
        foreach (int code in windows)
        {
            InfoMeObj.clear();
            foreach (string news in new[] { "Lan is online", "Sold: a sword", "Minh is online" }) InfoMeObj.addInfo(news);
            frames();
            Assert.Equal(3, Read.Count());

            Map.openPopup(code);
            (string message, string told)[] outcomes =
            [
                ($"15 01 00000006 {Purse}", mText.CUONGHOA_THANH_CONG[0]),
                ($"7C 00 00000006 {Purse} 00 00", mText.KHAMNGOC_THANH_CONG[1]),
                ($"E4 AA '{Refusal}'", Refusal),
            ];
            foreach ((string message, string told) in outcomes)
            {
                Wire.Receive(message);
                frames();
                ItemTextInfo line = Assert.Single(Read);
                Assert.Equal(told, line.s);
                Assert.DoesNotContain(Buttons(GameCanvas.objPopup), button => line.rect.ScreenRect.Cut(button.ScreenRect) is { Width: > 0, Height: > 0 });
            }

            GameCanvas.endPopup();
            Map.resetButton();
            frames();
            Assert.Equal(3, Read.Count());
        }
    }

    // Without what lies behind the window and takes the clicks beside them.
    static IEnumerable<UIObject> Buttons(DisplayObject o)
    {
        if (!o.Active) return [];
        IEnumerable<UIObject> inside = o.Children.SelectMany(Buttons);
        return o.Get<ImageClickButton>() != null && o.Get<Modal>() == null ? inside.Append((UIObject)o) : inside;
    }
}
