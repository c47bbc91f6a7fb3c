/*
 * Builds the account page and answers its buttons. The page is looked up afresh through shown, so
 * a call that comes while another page is open does nothing. Questions take two commands:
 * askBirthday opens a dialog whose answer returns through performPopup as SEND_BIRTHDAY, and
 * clickDelAcc leads to deleteAccount in the same way.
 */
namespace Kessar;

// The page of the hero's figures and the account.
public partial class BagPopupQor
{
    AccountPage account => shown<AccountPage>();

    /// <summary>Shows the figures that are known, and requests them: only the server knows how equipment changes them.</summary>
    void createThongTin()
    {
        newPage("ThongTin", page => new AccountPage(this, page, hero));
        Service.gI().viewInfo(hero.name, hero.charID, hero.isPhanThan(), 0);
        MapScr.indexTitle = 1;
        setLCR(TAB_ACCOUNT);
    }

    public void clickEye() => account?.showAccount();

    void toggleEye()
    {
        if (account != null) account.isShowID = !account.isShowID;
        clickEye();
    }

    void askBirthday()
    {
        const int DIGITS = TFieldQor.INPUT_TYPE_NUMERIC;
        string[] titles = mText.ngayThangNam;
        GameCanvas.inputDlg.show(mText.nhapNgaySinh, this, SEND_BIRTHDAY, mText.dongY, DIGITS, DIGITS, DIGITS, titles[0], titles[1], titles[2]);
    }

    static void sendBirthday()
    {
        InputDialog dialog = GameCanvas.inputDlg;
        // One empty field is enough to send nothing and show a message; 1, 2 and 2000 go out as
        // "1/2/2000".
        string[] date = [dialog.tfInput.text, dialog.tfInput2.text, dialog.tfInput3.text];
        if (date.Any(string.IsNullOrEmpty)) GameCanvas.startOKDlg(mText.nhapDayDu);
        else Service.gI().updateBirthDay(string.Join('/', date));
    }

    public void clickDelAcc() => Prompt.confirm(mText.hoiXoaTaiKhoan, this, DELETE_ACCOUNT);

    static void deleteAccount()
    {
        GameCanvas.endDlg();
        Service.gI().delAcc();
    }
}
