/*
 * Builds one text dialog on first use and lays it out again for each question. The show overloads
 * lead to ask, which stores the target of the answer, empties the fields it needs and creates the
 * controls before it makes the dialog current. OK, or the return key in the last field, ends in
 * clickButton, which closes the dialog first and then calls the stored target. The typed text
 * stays in the fields after closing, so the target reads it from there. Cancelling calls no
 * target.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>The one dialog that asks for texts, with one to three fields. Its caller reads them after it has closed.</summary>
public class InputDialog : DialogGame
{
    public const sbyte t_ONE = 0, T_TWO = 1, T_Three = 2;

    const int FIELD_HEIGHT = 28, RIM = 5;

    // Between the dialog and the screen's edges, with room for a keyboard on the screen below.
    const int BELOW = 65, ABOVE = 15;

    // Sends the typed text as the answer to the server's text box.
    const int SEND_TEXT_BOX = 1001;

    public TFieldQor tfInput, tfInput2, tfInput3;
    /// <summary>
    /// Only the width is fixed: createUI sets the height anew for each question, from the number of
    /// fields and the length of the text.
    /// </summary>
    public int w0 = 200, h0 = 120;

    // OK calls one of these or the centre command.
    public PopupQor actionPop;
    public IActionQor action;
    public DialogGame actionDlg;
    public short idAction, indexAction;
    public string textAction;
    /// <summary>
    /// The index of the last field in use, 0 to 2: createUI adds 1 to get the count, and leaveField
    /// compares with it to find the last field.
    /// </summary>
    public sbyte typeIn;

    /// <summary>Darkens the screen behind the dialog.</summary>
    public bool isFrame;
    public UIObject objBg, objFrame;
    public mTextLib myTextInfo, textOk;
    LongText words;
    public string textInfo;
    public sbyte wBut = 60, hBut = 22;
    public int hText;
    public UIObject rectBg, rectClose, rectOk;

    /// <summary>
    /// The same three objects as tfInput to tfInput3, in that order, so that loops can reach them
    /// by index.
    /// </summary>
    readonly TFieldQor[] fields;

    // The caret appears only when the player uses the dialog.
    bool isWaiting;

    /// <summary>The whole number in the first field; null for any other text.</summary>
    public BigInteger? number => GameCanvas.getAmount(tfInput.text);

    public InputDialog()
    {
        fields = [tfInput = createField(), tfInput2 = createField(), tfInput3 = createField()];

        TFieldQor createField() => new() { width = w0 - 34, height = FIELD_HEIGHT, isFocus = true };
    }

    public void show(string info, PopupQor popup, int idAc, string textAc, int type) =>
        ask(info, textAc, [(type, null)], popup: popup, idAc: idAc);

    public void show(string info, PopupQor popup, int idAc, string textAc, int type, bool isFrame) =>
        ask(info, textAc, [(type, null)], popup: popup, idAc: idAc, isFrame: isFrame);

    public void show(IActionQor action, string info, string textAc, int type, bool isFrame) =>
        ask(info, textAc, [(type, null)], action: action, isFrame: isFrame);

    public void show(string info, DialogGame dialog, int idAc, int indexAc, string textAc, int type, string title1) =>
        ask(info, textAc, [(type, title1)], dialog: dialog, idAc: idAc, indexAc: indexAc);

    public void show(string info, DialogGame dialog, int idAc, int indexAc, string textAc, int type, int type2, string title1, string title2) =>
        ask(info, textAc, [(type, title1), (type2, title2)], dialog: dialog, idAc: idAc, indexAc: indexAc);

    public void show(string info, PopupQor popup, int idAc, string textAc, int type, int type2, int type3,
        string title1, string title2, string title3) =>
        ask(info, textAc, [(type, title1), (type2, title2), (type3, title3)], popup: popup, idAc: idAc);

    public void show(string info, CommandGame ok, int type, string title) => ask(info, mText.dongY, [(type, title)], ok: ok);

    public void show(string info, CommandGame ok, int type) => show(info, ok, type, null);

    /// <summary>The number, if it is at least 1. Otherwise tells the player why nothing happens.</summary>
    public BigInteger? takeAmount()
    {
        if (number is { } amount && amount >= 1) return amount;
        GameCanvas.startOKDlg(string.IsNullOrWhiteSpace(tfInput.text) ? mText.NOT_INPUT_QUANTITY : mText.INVALID_NUMSPLIT);
        return null;
    }

    /// <summary>
    /// Each overload passes one target and leaves the others null. All four are overwritten here,
    /// so no target of an earlier question remains. There must be one to three entries in asked, as
    /// there are three fields.
    /// </summary>
    void ask(string info, string textAc, ReadOnlySpan<(int Type, string Title)> asked, PopupQor popup = null, IActionQor action = null,
        DialogGame dialog = null, CommandGame ok = null, int idAc = 0, int indexAc = 0, bool isFrame = false)
    {
        makeRoom();
        (textInfo, textAction, this.isFrame, typeIn) = (info, textAc, isFrame, (sbyte)(asked.Length - 1));
        (actionPop, this.action, actionDlg, center) = (popup, action, dialog, ok);
        (idAction, indexAction) = ((short)idAc, (short)indexAc);
        // Only the fields in use are emptied; a hidden one keeps its text from an earlier
        // question.
        for (int i = 0; i < asked.Length; i++)
        {
            (fields[i].inputType, fields[i].textSug) = asked[i];
            fields[i].name = asked[i].Title;
            fields[i].setText("");
        }
        // This has to come first: on the first question it creates the modal that the lines below
        // use.
        createUI();
        show();
        if (GlobalMessage.isUnrequested) modal.protect(Guard.Question);
        isWaiting = modal.keys.waitsForDown;
        if (isWaiting) tfInput.setFocus(false);
        else tfInput.focus();
    }

    public override void show() => GameCanvas.currentDlg = this;

    public override void update()
    {
        // The focus that ask held back is given once, as soon as the keys no longer wait.
        if (isWaiting && !modal.keys.waitsForDown)
        {
            isWaiting = false;
            tfInput.focus();
        }
        foreach (TFieldQor field in fields) field.update();
    }

    public void clickButton(int t)
    {
        // The order matters: the dialog is gone before the target runs, so a dialog that the
        // target opens is not closed by this click.
        update();
        hide();
        if (t == 0) return;
        // The field is cleared before the call. If the target asks again through this dialog, the
        // new action is kept.
        if (action != null)
        {
            (IActionQor target, action) = (action, null);
            target.performAction();
        }
        else if (center != null) center.performAction();
        else if (actionPop != null) actionPop.performPopup(idAction, 0);
        else actionDlg?.performPopup(idAction, indexAction);
    }

    public void hide()
    {
        // If another dialog is current, this one closes itself here; endDlg is called in both
        // cases.
        if (GameCanvas.currentDlg != this) close();
        GameCanvas.endDlg();
    }

    public override void close()
    {
        // The controls don't exist before the first question. They are only hidden here, and used
        // again for the next one.
        if (objBg != null)
        {
            tfInput.setTextSub("");
            objBg.Active = false;
        }
        if (objFrame != null) objFrame.Active = false;
        isFrame = false;
        if (GameCanvas.currentPop is SDKPopup account) account.setLoadding(false);
    }

    public override void closeDialog() => hide();

    /// <summary>Sends the answers to the server's text boxes: a name, and for a duel the stake.</summary>
    public override void performPopup(short idAction, short indexAction)
    {
        if (idAction != SEND_TEXT_BOX) return;
        if (tfInput.text == "")
        {
            GameCanvas.startOKDlg(mText.nhapDayDu);
            return;
        }
        BigInteger? stake = GameCanvas.isHideChucNangThachDau ? 0 : GameCanvas.getAmount(tfInput2.text);
        // A stake that is no number is null, and both comparisons with null are false, so it gets
        // the message, as do -1 and 2147483648.
        if (stake >= 0 && stake <= int.MaxValue) Service.gI().textBoxId(indexAction, tfInput.text, (int)stake);
        else GameCanvas.startOKDlg(mText.INVALID_NUMSPLIT);
    }

    void createUI()
    {
        int count = typeIn + 1;
        h0 = count switch { 1 => 110, 2 => 140, _ => 190 };
        if (objBg == null) createFrame();
        if (isFrame) showShade();

        int[] y = count switch { 1 => [-1], 2 => [-19, 19], _ => [-32, 1, 34] };
        hText = h0 - hBut - count * FIELD_HEIGHT - (count == 1 ? 20 : 30);
        // The space for words above the first field. With one field it is 55 - 1 - 14 - 5 = 35
        // units. Longer words may take up the free height of the screen as well.
        int aboveFields = h0 / 2 + y[0] - FIELD_HEIGHT / 2 - RIM, room = GameCanvas.h - BELOW - ABOVE - h0;
        int hWords = (int)words.show(textInfo, aboveFields, aboveFields + room), grown = hWords - aboveFields;
        (h0, hText) = (h0 + grown, grown > 0 ? hWords : hText);

        mUILib.setSizeRect(rectBg, w0, h0);
        mUILib.setPosition(rectBg, 0, GameCanvas.h / 2 - h0 / 2 - BELOW);
        words.setPosition(0, hText / 2 - h0 / 2 + RIM);
        for (int i = 0; i < fields.Length; i++)
        {
            fields[i].rectBg.Active = i < count;
            if (i >= count) continue;
            // The box grows around its middle, so half the growth keeps the fields at the same
            // distance from the lower edge. With one field and 20 units of growth, y goes from -1
            // to 9 and the edge from 55 to 65: 56 units both times.
            mUILib.setPosition(fields[i].rectBg, 0, y[i] + grown / 2);
            fields[i].setTextSub(fields[i].textSug ?? "");
            fields[i].setType();
        }
        mUILib.setPosition(rectClose, w0 / 2 - 2, 2 - h0 / 2);
        mUILib.setPosition(rectOk, 0, h0 / 2 - hBut / 2 - 12);
        modal.show();
        modal.keys.text = words.scrolled;
        textOk.setTextFix(textAction);
    }

    void createFrame()
    {
        objBg = rectBg = mUILib.CreateImageSliced(GameCanvas.objMenu, 0, 0, w0, h0, LoadData.sprBgCell);
        objBg.Name = "InputDlg";
        rectClose = (UIObject)mUILib.createButton(objBg, 0, 0, LoadData.sprClose, new IActionButton(this, 0)).Object;
        for (int i = 0; i < fields.Length; i++)
        {
            fields[i].createUI(objBg, 0, 0);
            // Each handler needs its own copy: the loop variable is shared, and would be 3 for all
            // of them after the loop.
            int index = i;
            fields[i].onSubmit = () => leaveField(index);
        }
        rectOk = (UIObject)mUILib.createButtonSlided(objBg, 0, 0, wBut, hBut, LoadData.sprButOK, new IActionButton(this, 1)).Object;
        rectOk.Name = "ButtonOke";
        textOk = mUILib.createFont(rectOk, "", 0, -1, mUILib.TAHOMA_NO_BORDER, Colors.buttonOk, 0);
        textOk.setRect(wBut - 6, hBut - 6);
        words = new(objBg, w0 - 40, static view => mUILib.createFont(view, "", 0, 0, mUILib.TAHOMA_BROWM, 0));
        myTextInfo = words.text;
        myTextInfo.text.LineSpacing = 1;
        modal = Modal.uncovered(objBg);
        modal.setKeys(rectOk, rectClose);
        modal.keys.isSure = true;
    }

    void showShade()
    {
        // Created at the first question that wants a shade, then reused; close hides it.
        if (objFrame == null) objFrame = Modal.cover(GameCanvas.objMenu, "objFrame").root;
        objFrame.Get<Modal>().show();
    }

    // The return key moves to the next field, and from the last one presses OK.
    void leaveField(int index)
    {
        if (index < typeIn) fields[index + 1].focus();
        else clickButton(1);
    }

    /// <summary>
    /// Type 0 closes without an answer, and type 1 is OK.
    /// </summary>
    public class IActionButton(InputDialog dialog, int type) : IActionQor
    {
        public void performAction() => dialog.clickButton(type);
    }
}
