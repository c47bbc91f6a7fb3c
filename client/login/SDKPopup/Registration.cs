/*
 * Builds and sends three forms that share their fields: registration, account verification and
 * birth date. onXacThucTK takes the server's request, sets isRegAcc, and either asks the player
 * first or opens a form through initReg or initXacThucSDT. doReg checks the entries, and send
 * picks the request by isXacThucNgaySinh first and isRegAcc second. Success arrives in
 * onRegSuccess or onXacThucSuccess; a login held up by a verification goes on through
 * closeXacThuc. Fields are made anew for a form, then placed in the frame from createFormFrame.
 */
using System.Globalization;
using Kessar.Engine;

namespace Kessar;

// The forms with a picture code: for a new account, or to verify one.
public partial class SDKPopup
{
    const int LABEL = 0x448168, CHOICE = 0x6B8178;

    static readonly Color taken = new(219 / 255f, 219 / 255f, 219 / 255f, 0.5f);

    /// <summary>The open registration, verification or birth-date form.</summary>
    public UIObject objPopupReg;

    public TFieldQor tfQorMail, tfQorPass, tfQorPass_2, tfNameAcc, tfSDT, tfNgay, tfThang, tfNam, tfCCCD, tfIdXacThuc, tfEmailXacThuc;
    /// <summary>
    /// The fields placed in the open form; createFormFrame and returnToLogin empty the list.
    /// </summary>
    TFieldQor[] fieldsReg = [];

    public UIImage imgCheckNam, imgCheckNu;

    /// <summary>The form sends a registration, not a verification.</summary>
    public bool isRegAcc;

    /// <summary>The form asks only for the birth date.</summary>
    public bool isXacThucNgaySinh;

    /// <summary>The login continues when the open verification ends.</summary>
    public bool isXacThucAc;

    /// <summary>The code's picture while the player decides whether to open the form.</summary>
    public Sprite sprCapChaTemp;

    /// <summary>
    /// Asked anew at several steps of initReg, so both flags must stay as they are while a form is
    /// built: fields 130 wide belong to the full layout, those of 220 to the short one.
    /// </summary>
    static bool isFullForm => GameCanvas.isThamDinh || GameCanvas.isRegFull;

    /// <summary>The server asks for the code that the picture shows.</summary>
    public void onXacThucTK(sbyte[] arr, string mail, string info, bool isReg, string emailXacThuc, bool isXacThucNgaySinh)
    {
        GameCanvas.endDlg();
        Sprite picture = createPicture(arr);
        isRegAcc = isReg;
        if (!isReg && info != "")
        {
            sprCapChaTemp = picture;
            GameCanvas.startY_NDlg(info, this, OPEN_FORM, null, 0, null);
        }
        else if (isXacThucNgaySinh)
        {
            initBG();
            initXacThucSDT(picture);
            showForm();
        }
        else openForm(mail, picture, emailXacThuc);
    }

    /// <summary>
    /// Null when the bytes give no texture or a side is under 4, where the division would give 0;
    /// placeCode then leaves the frame empty. A texture of 168 by 96 gives 42 by 24.
    /// </summary>
    static Sprite createPicture(sbyte[] arr) =>
        Util.createTexture(arr, 0, arr.Length) is { Width: >= 4, Height: >= 4 } texture
            ? mSpriteRender.createSprite(texture, 0, 0, texture.Width / 4, texture.Height / 4)
            : null;

    void openForm(string mail, Sprite sprCapCha, string emailXacThuc)
    {
        initBG();
        initReg(mail, sprCapCha, emailXacThuc);
        showForm();
    }

    void showForm()
    {
        createXinCho();
        show();
    }

    public void initReg(string mail, Sprite sprCapCha, string emailXacThuc)
    {
        // Must be reset here: doReg, send and closeForm would otherwise treat this form as a
        // birth-date form opened before it.
        isXacThucNgaySinh = false;
        createAccountFields(mail, emailXacThuc);
        // The frame comes before any placing, since place puts fields into objPopupReg and adds
        // them to the fieldsReg that createFormFrame empties.
        UIImage frame = isFullForm ? createFormFrame(300, 176) : createFormFrame(240, 192);
        createTerms(frame);
        if (isFullForm) placeFullForm(sprCapCha);
        else placeShortForm(sprCapCha);
        if (!GameCanvas.isSubmit) createGenders(frame, 10 - w / 2, isFullForm ? 53 : 77);
        createButton(frame, w / 2 - 51, h / 2 - 18, 87, 21, "loginbt", mText.T_DangKy, WHITE, SUBMIT);
        if (mail != "") fix(tfQorMail);
        if (emailXacThuc != "") fix(tfEmailXacThuc);
        (mail == "" ? tfQorMail : tfQorPass).focus();

        static void fix(TFieldQor field) => (field.input.Enabled, field.objBg.Touchable, field.objBg.Color) = (false, false, taken);
    }

    void createAccountFields(string mail, string emailXacThuc)
    {
        int width = isFullForm ? 130 : 220;
        // The limit grows with the given address, so that setText below has room: one of 80
        // characters gets at least 81.
        tfQorMail = createField(mText.T_TKMail, TFieldQor.INPUT_EMAIL, Math.Max(LONG_FIELD, mail.Length + 1), width);
        tfQorPass = createField(mText.T_QorPass, TFieldQor.INPUT_TYPE_PASSWORD, SHORT_FIELD, width);
        tfQorPass_2 = createField(mText.T_QorPass2, TFieldQor.INPUT_TYPE_PASSWORD, SHORT_FIELD, width);
        tfNameAcc = createField("", TFieldQor.INPUT_TYPE_ANY, LONG_FIELD, width);
        tfSDT = createField(GameCanvas.isSubmit ? mText.T_sdtSubmit : mText.T_sdt, TFieldQor.INPUT_ALPHA_NUMBER_ONLY, SHORT_FIELD, width);
        tfCCCD = createField(mText.T_CCCD, TFieldQor.INPUT_TYPE_NUMERIC, SHORT_FIELD, width);
        tfEmailXacThuc = createField(mText.T_EMAIL, TFieldQor.INPUT_EMAIL, Math.Max(LONG_FIELD, emailXacThuc.Length + 1), width);
        // The widths line the code field up with the column above it: 86 at x -97 and 130 at x -75
        // both begin at -140; in the short form, 76 at -72 and 220 at 0 both begin at -110.
        createDateAndCode(isFullForm ? 86 : 76);
        tfQorMail.setText(mail);
        tfEmailXacThuc.setText(emailXacThuc);
    }

    void placeFullForm(Sprite sprCapCha)
    {
        place(tfQorMail, -75, -67);
        place(tfQorPass, -75, -35);
        place(tfQorPass_2, -75, -3);
        place(tfEmailXacThuc, 75, -67);
        place(tfSDT, 75, -35);
        placeDate(75, -3);
        place(tfCCCD, 75, 29);
        placeCode(sprCapCha, -97, 29);
    }

    void placeShortForm(Sprite sprCapCha)
    {
        place(tfQorMail, 0, -75);
        place(tfQorPass, 0, -43);
        place(tfQorPass_2, 0, -11);
        place(tfEmailXacThuc, 0, 21);
        placeCode(sprCapCha, -72, 53);
    }

    public void initXacThucSDT(Sprite sprCapCha)
    {
        // Makes doReg skip the account checks, as this form has no name or password fields.
        isXacThucNgaySinh = true;
        createDateAndCode(86);
        UIImage frame = createFormFrame(160, 105);
        placeDate(0, -32);
        placeCode(sprCapCha, -22, 0);
        createButton(frame, 0, 34, 87, 21, "loginbt", mText.T_CapNhat, WHITE, SUBMIT);
        tfNgay.focus();
    }

    void createDateAndCode(int wCode)
    {
        tfNgay = createField(mText.T_ngay, TFieldQor.INPUT_TYPE_NUMERIC, SHORT_FIELD, 40);
        tfThang = createField(mText.T_thang, TFieldQor.INPUT_TYPE_NUMERIC, SHORT_FIELD, 40);
        tfNam = createField(mText.T_nam, TFieldQor.INPUT_TYPE_NUMERIC, SHORT_FIELD, 40);
        tfIdXacThuc = createField(mText.T_XACNHAN, TFieldQor.INPUT_TYPE_NUMERIC, CODE_DIGITS, wCode);
    }

    UIImage createFormFrame(int w, int h)
    {
        // Only hidden, not destroyed, so that returnToLogin can show the login form again.
        if (objPopup != null) objPopup.Active = false;
        objPopupReg?.Destroy();
        fieldsReg = [];
        // Without this, send would read the ticks of an earlier form.
        imgCheckNam = imgCheckNu = null;
        UIImage frame = createForm(w, h, CLOSE_FORM);
        objPopupReg = frame;
        return frame;
    }

    /// <summary>Tab moves through the fields in the order of their placing.</summary>
    void place(TFieldQor field, float x, float y)
    {
        placeField(field, objPopupReg, x, y);
        field.myTextSug.fit(field.width - 10);
        field.myTextSug.setRect(field.width - 10, field.height);
        fieldsReg = [.. fieldsReg, field];
    }

    void placeDate(float x, float y)
    {
        // Three fields of 40 with gaps of 5 reach from x - 65 to x + 65, the width of a full-form
        // field.
        place(tfNgay, x - 45, y);
        place(tfThang, x, y);
        place(tfNam, x + 45, y);
    }

    /// <summary>The field, and beside it the framed picture. If the picture cannot be read, the frame stays empty.</summary>
    void placeCode(Sprite sprCapCha, float x, float y)
    {
        place(tfIdXacThuc, x, y);
        UIImage frame = mUILib.CreateImageSliced(objPopupReg, x + tfIdXacThuc.width / 2 + 24, y, 42, 24, sprTF[1]);
        if (sprCapCha != null) mUILib.CreateImage(frame, 0, 0, 40, 22, sprCapCha);
    }

    void createGenders(UIImage frame, float x, float top)
    {
        float size = mUILib.getWidth(sprCheck[0]), y = top + size / 2;
        write(mText.T_GioiTinh, LABEL, 10);
        // write runs first, being an argument, and moves x past the caption; tick then places its
        // box from there. From x 0, a caption 20 wide and a size of 10 put the box from 22 to 32
        // and the next caption at 42.
        imgCheckNam = tick(MALE, write(mText.T_GioiTinhName, CHOICE, 2), 10);
        imgCheckNu = tick(FEMALE, write(mText.T_GioiTinhNu, CHOICE, 2), 0);
        chooseGender(true);

        mTextLib write(string caption, int color, int gap)
        {
            mTextLib text = mUILib.createFont(frame, caption, 0, 0, mUILib.tahoma_7_blue, color, 1);
            text.setLeft(x, y);
            x += text.width + gap;
            return text;
        }

        UIImage tick(int idAction, mTextLib words, int gap)
        {
            x += size + gap;
            return createTick(frame, x - gap - size / 2, y, idAction, words);
        }
    }

    void chooseGender(bool isMale) => (imgCheckNam.Active, imgCheckNu.Active) = (isMale, !isMale);

    void doReg()
    {
        string fault = isXacThucNgaySinh ? null : findAccountFault();
        // Digits only, with no sign or blank, up to 32767: "0042" gives 42, while an empty field
        // or "40000" counts as no code.
        bool hasCode = short.TryParse(text(tfIdXacThuc), NumberStyles.None, CultureInfo.InvariantCulture, out short code);

        if (fault != null) YesNoSDKDlg.startOKDlg(fault);
        else if (!hasCode) YesNoSDKDlg.startOKDlg(mText.T_VuiLongDienMaXacThuc);
        else send(code);
    }

    /// <summary>The fault in name or password; null if there is none.</summary>
    string findAccountFault()
    {
        // Tested first, so two empty passwords pass here and are caught by the next test.
        if (text(tfQorPass) != text(tfQorPass_2)) return mText.T_XacNhanMKChuaDung;
        if (text(tfQorMail) == "" || text(tfQorPass) == "") return mText.T_VuiLongDienDuThongTin;
        return null;
    }

    void send(short code)
    {
        // Keeps askAgain from repeating an earlier login while this request is under way; it ends
        // the waiting instead.
        login = null;
        setLoadding(true);
        // 5, 3 and 2001 give "5/3/2001"; a form without date fields gives "//".
        string date = $"{text(tfNgay)}/{text(tfThang)}/{text(tfNam)}";
        // 0 for male, 1 for female, and also 1 when the form shows no gender choice.
        int gender = imgCheckNam != null && imgCheckNam.Active ? 0 : 1;
        ServiceSDK service = ServiceSDK.gI();
        if (isXacThucNgaySinh) service.doXacThuc(code, "", "", "", "", date, "", 0, "");
        else if (isRegAcc) service.doReg(text(tfQorMail), text(tfQorPass), tfNameAcc.text, text(tfSDT), date, "", gender, text(tfEmailXacThuc));
        else service.doXacThuc(code, text(tfQorMail), text(tfQorPass), tfNameAcc.text, text(tfSDT), date, "", gender, text(tfEmailXacThuc));
    }

    /// <summary>The field's current text; empty for a field that the form does not show.</summary>
    static string text(TFieldQor field) => field.input != null ? field.input.Text : field.text;

    public void onRegSuccess(string userName, string pass)
    {
        // Comes before the return below, so the account is kept even if the player has left the
        // form.
        saveAccount(T_Qor, userName, pass);
        loginEventVerifi();
        // A player who has left the form may be typing another login by now, or logging in.
        if (objPopupReg == null && (isLoadding || InputField.Current != null)) return;

        returnToLogin();
        // A form that the server has opened has no login form behind it.
        if (objPopup != null) fillLogin();
        else if (objBg != null) close();
    }

    public void onXacThucSuccess(string name, string pass)
    {
        // An answer without name or password leaves the saved account as it is.
        if (name != "" && pass != "") saveAccount(T_Qor, name, pass);
        closeXacThuc();
        loginEventVerifi();
    }

    void returnToLogin()
    {
        setLoadding(false);
        objPopupReg?.Destroy();
        fieldsReg = [];
        if (objPopup != null) objPopup.Active = true;
    }

    /// <summary>A closed registration returns to the login form. A login continues without an answer to its verification; only the birth date is required.</summary>
    void closeForm()
    {
        returnToLogin();
        // Without a login form behind it, a registration ends like a verification and the window
        // closes.
        bool isBackAtLogin = isRegAcc && objPopup != null;
        if (isBackAtLogin) return;
        if (isXacThucNgaySinh) close();
        else closeXacThuc();
    }

    public void closeXacThuc()
    {
        close();
        if (!isXacThucAc) return;
        // Cleared before the login goes on, so that a second call only closes the window.
        isXacThucAc = false;
        ManagerDataGame.loadWaypointTemplate();
        DownloadPopupQor.gI().init();
    }
}
