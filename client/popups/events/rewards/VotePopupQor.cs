/*
 * Asks the player to rate the game, with the rewards on offer drawn under a row of stars.
 * listReward has to be filled before init, which lays the window out once from top to bottom with
 * y as a running position. Both buttons lead to clickButton, which closes the window and, on
 * agreement, opens the rating page and tells the server.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>Asks for a rating, and shows the rewards that the server offers for it.</summary>
public class VotePopupQor : MapViewPopup
{
    const int AGREE = 0, CLOSE = 1;
    const int STARS = 5, ICON = 25, LINE = 12, ITEM_AMOUNT = 0xD4501D;

    public static VotePopupQor me;

    public static VotePopupQor gI() => me ??= new();

    public float w = 250, h = 190;
    public List<RewardObj> listReward = [];
    public UIObject objPopup;

    public void init()
    {
        // A second call while the window is open changes nothing, not even the rewards shown.
        if (objBg != null) return;
        LoadData.initVote();
        openCover("VotePopup");
        objPopup = mUILib.CreateImageSliced(objBg, 0, 0, w, h, LoadData.sprBgVote);
        float y = 20 - h / 2;
        foreach (string line in mText.textVote)
        {
            Label.middle(objPopup, line, 0, y, mUILib.TAHOMA_WHITE, Colors.textVote, w - 30);
            y += LINE;
        }
        mUILib.CreateImage(objPopup, 0, y + 10, ICON, ICON, LoadData.sprIconVote);

        float star = (int)mUILib.getWidth(LoadData.sprVoteStar0) + 2;
        y += 25 + star / 2;
        // Centres the row on the middle star: the factors run from -2 to 2.
        for (int i = 0; i < STARS; i++) mUILib.CreateImage(objPopup, star * (i - (STARS - 1) / 2f), y, LoadData.sprVoteStar1);

        // The rewards move closer together when they would not fit: eight of them get at most (250
        // - 20) / 8 = 28.75 each. An empty list counts as one, to avoid a division by zero.
        float side = mUILib.getWidth(LoadData.sprSlotSocial), pitch = Math.Min(side + 14, (w - 20) / Math.Max(listReward.Count, 1));
        y += star / 2 + 4 + side / 2;
        foreach ((int i, RewardObj reward) in listReward.Index()) createReward(reward, pitch * (i + 0.5f - listReward.Count / 2f), y, side, pitch);

        // The buttons mirror each other with a gap of 10 between them, agreement on the right.
        float x = mUILib.getWidth(LoadData.sprBtVote0) / 2 + 5;
        modal.setKeys(createButton(x, LoadData.sprBtVote1, mText.dongY, AGREE), createButton(-x, LoadData.sprBtVote0, mText.CLOSE, CLOSE));
        // A window that the player did not ask for is guarded, as it may appear in the middle of
        // other input.
        if (GlobalMessage.isUnrequested) modal.protect(Guard.Question);
    }

    void createReward(RewardObj reward, float x, float y, float side, float room)
    {
        // The full look does not show gold, so a gold reward leaves an empty slot, and it gets no
        // amount below either. Experience shows its picture without an amount.
        RewardSlots.createSlot(objPopup, x, y, side, LoadData.sprSlotSocial, reward, RewardSlots.full);
        (string amount, int color) = reward.type switch
        {
            RewardObj.T_XU => (GameCanvas.getMoneys(reward.number), Colors.textXuOnPaper),
            RewardObj.T_YEN => (GameCanvas.getMoneys(reward.number), Colors.textYen),
            RewardObj.T_ITEM or RewardObj.T_THU_CUOI => ($"x{reward.number}", ITEM_AMOUNT),
            _ => ("", 0),
        };
        Label.middle(objPopup, amount, x, y + side / 2 + 6, mUILib.TAHOMA_WHITE, color, room - 2);
    }

    UIObject createButton(float x, Sprite face, string caption, int index)
    {
        UIObject button = mUILib.createButton(objPopup, x, h / 2 - 24, face, new Call(() => clickButton(index))).rect;
        Label.middle(button, caption, 0, -1, mUILib.TAHOMA_NO_BORDER, 0xFFFFFF, mUILib.getWidth(face) - 8);
        return button;
    }

    public void clickButton(int index)
    {
        // Closes for either answer, before the browser takes over.
        closePopup();
        if (index != AGREE) return;
        Net.OpenURL(GameCanvas.linkVote);
        Service.gI().doVote();
    }
}
