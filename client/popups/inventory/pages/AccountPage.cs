/*
 * Shows the hero's account data above the general figures. The constructor builds the fixed parts
 * once: name plate, eye, captions and an empty holder for the values. showAccount then fills that
 * holder and has to be called again after isShowID or the account data changes, since nothing here
 * watches them. Clicks on the eye and the links go to the window's performPopup.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The account, masked until the player clicks on the eye, and below it the hero's figures.</summary>
public class AccountPage : Behaviour
{
    const string MASK = "********";
    const int ID = 0, NAME = 1, PHONE = 2, BIRTHDAY = 3, LINK = 0x0080FD;

    /// <summary>The account is not masked.</summary>
    public bool isShowID;

    readonly BagPopupQor window;
    readonly UIImage eye;
    readonly TextInfo[] labels;
    readonly UIObject values;

    public AccountPage(BagPopupQor window, UIObject page, Char c)
    {
        this.window = window;
        float w = window.wRect, h = window.hRect;
        bool offersDeletion = GameCanvas.isSubmit && Service.CLIENT_TYPE == Service.IOS;
        bool isClone = c.isPhanThan() && c.indexPhanThan >= 0;
        // The index counts from 0 but is shown from 1, so clone 0 reads as number 1.
        NamePlate.create(page, h, isClone ? $"{mText.phanThan} {c.indexPhanThan + 1}" : PlainText.Of(c.name));
        eye = mUILib.createButton(page, w / 2 - 10, NamePlate.y(h), LoadData.sprBtEye[0], new Call(() => window.performPopup(BagPopupQor.EYE, 0))).image;
        eye.Name = "eye";

        ScrollList area = Figures.createArea(page, w, h, offersDeletion ? ButtonPair.H : 0);
        // Takes two captions, ID and name, if isSubmit is set, otherwise all four; showAccount
        // relies on the length of the result.
        labels = Figures.show(area, c, isOwn: true, mText.dongTaiKhoan[..(GameCanvas.isSubmit ? PHONE : BIRTHDAY + 1)]);
        values = mUILib.CreatePanel(area.content, 0, 0, 0, 0, "account");
        if (offersDeletion) TextButton.ok(page, 0, (h - ButtonPair.H) / 2, mText.xoaTaiKhoan, window.clickDelAcc, PopupQor.wBut, ButtonPair.H);
        showAccount();
    }

    public void showAccount()
    {
        Char me = Char.itMe();
        eye.Sprite = LoadData.sprBtEye[isShowID ? 1 : 0];
        // The old values and links go first, or the new ones would lie on top of them.
        values.DestroyChildren();
        showValue(ID, $"{me.userID}");
        showValue(NAME, me.username);
        // Without captions for phone and birthday there are no rows to place these values in.
        if (labels.Length <= PHONE) return;
        showValue(PHONE, me.phone, BagPopupQor.VERIFY_PHONE);
        showValue(BIRTHDAY, me.bd, BagPopupQor.ASK_BIRTHDAY);
    }

    // A value that the player can still set is a link to that action.
    void showValue(int row, string value, short? idAction = null)
    {
        const float MARGIN = 6;
        mTextLib label = labels[row].mText;
        // The right edge of the caption, where the value begins.
        float x = label.x + label.width / 2;
        // A link needs the unmasked view, an empty value and an action. While masked, an empty
        // value gets the same fixed mask as any other, so neither its length nor its absence
        // shows.
        if (isShowID && string.IsNullOrEmpty(value) && idAction is { } id) createLink(x, label.y, id);
        else Label.left(values, isShowID ? PlainText.Of(value ?? "") : MASK, x, label.y, PageRows.PLAIN, Figures.VALUE, window.wRect / 2 - MARGIN - x);
    }

    void createLink(float x, float y, short idAction)
    {
        mTextLib text = Label.left(values, mText.T_CapNhat, x, y, PageRows.PLAIN, LINK);
        text.setItalic(true);
        // Placed again once the style is set, because the underline and the button below take
        // their position and width from the text.
        text.setLeft(x, y);
        mUILib.createImageColor(values, text.x, y + text.height / 2 - 1, text.width, 1, mUILib.getColor(LINK));
        mUILib.createButton(values, text.x, y, text.width, PageRows.PITCH, null, new Call(() => window.performPopup(idAction, 0))).Name = "link";
    }
}
