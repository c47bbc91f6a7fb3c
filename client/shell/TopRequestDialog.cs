using Kessar.Engine;

namespace Kessar;

/// <summary>The banner: another player's request that slides in from the top edge, to accept or to refuse.</summary>
public class TopRequestDialog
{
    // Ticks, and units per tick.
    const int LIFE = 500, SPEED = 3;

    public static TopRequestDialog me;

    public static TopRequestDialog gI() => me ??= new();

    public int w = 175, h = 50, wBut = 50, hBut = 20, wText = 105;
    public string text;
    public UIObject obj;

    /// <summary>The position of the panel, and its positions when visible and hidden.</summary>
    public int y, yMax, yMin;

    /// <summary>False moves the panel back up.</summary>
    public bool isShow;
    public CommandGame cmd;

    // Smaller for a long question.
    int fontSize;

    PartyObj asker;
    public mTextLib textInfo, textOk;

    /// <summary>Ticks until the visible request disappears.</summary>
    public int time;

    /// <summary>The request that is shown, while it is unanswered.</summary>
    public PartyObj request => isShow ? asker : null;

    public void show(string text, CommandGame cmd, PartyObj asker = null)
    {
        (this.text, this.cmd, this.asker) = (text, cmd, asker);
        yMin = -GameCanvas.h / 2 - h / 2 - 5;
        yMax = -GameCanvas.h / 2 + h / 2 - 5;
        y = yMin;
        time = LIFE;
        init();
        isShow = true;
        GameCanvas.topRequestDialog = this;
    }

    public void init()
    {
        if (obj == null) createUI();
        mUILib.setPosition(obj, 0, y);
        textOk.setText(mText.dongY);
        textInfo.text.FontSize = fontSize;
        textInfo.setTextFix(text);
        textInfo.fitBox(wText - 6, h - 20);
        obj.Active = true;
        obj.SetIndex(int.MaxValue);
        obj.Get<Surface>().protect(Guard.Notice);
    }

    void createUI()
    {
        obj = mUILib.CreateImageSliced(GameCanvas.objUIGame, 0, yMin, w, h, LoadData.sprBgCell);
        obj.Name = "TopRequestDialog";
        obj.Add<TouchSink>();
        obj.Add<Surface>();
        IClickButton accept = new(this, 1);
        DisplayObject ok = mUILib.createButtonSlided(obj, w / 2 - wBut / 2 - 12, 2.5f, wBut, hBut, LoadData.sprButOK, accept).Object;
        textOk = mUILib.createFont(ok, "", 0, -2, mUILib.TAHOMA_NO_BORDER, Colors.buttonOk, 1);
        textInfo = mUILib.createFont(obj, "", -wBut / 2 - 3, 0, mUILib.TAHOMA_BROWM, 0);
        textInfo.trans.Name = "Text";
        textInfo.text.LineSpacing = 1.1f;
        fontSize = textInfo.text.FontSize;
        mUILib.createButton(obj, w / 2, h / 2, LoadData.sprClose, new IClickButton(this, 0));
    }

    /// <summary>Removes a request that is over.</summary>
    public void withdraw(Predicate<PartyObj> isSettled)
    {
        if (request is { } shown && isSettled(shown)) isShow = false;
    }

    /// <summary>Answers the request, unless it is sliding away: then it has been answered.</summary>
    public void clickButton(int index)
    {
        if (!isShow) return;
        isShow = false;
        if (index == 1) cmd.performAction();
        else if (asker != null) RefusedRequests.add(asker);
    }

    /// <summary>Moves the request into a dialog, where keys can answer it, unless a window is open that needs the keys itself.</summary>
    public void moveToDialog()
    {
        if (request == null || obj.Get<Surface>().isUnread || Modal.beneathWait != null) return;
        close();
        GameCanvas.startRequestDlg(text, cmd, asker);
        GameCanvas.msgdlg.modal.protect(Guard.Question);
    }

    public void update()
    {
        if (GameCanvas.isLoading) return;
        if (request != null && News.isBannerCovered)
        {
            (PartyObj covered, string question, CommandGame yes) = (asker, text, cmd);
            close();
            GlobalMessage.ask(covered, question, yes);
            return;
        }
        y = isShow ? Math.Min(y + SPEED, yMax) : Math.Max(y - SPEED, yMin);
        mUILib.setPosition(obj, 0, y);
        if (isShow && --time <= 0) isShow = false;
        else if (!isShow && y == yMin) close();
    }

    public void close()
    {
        if (obj != null) obj.Active = false;
        isShow = false;
        time = 0;
        GameCanvas.topRequestDialog = null;
    }

    public class IClickButton(TopRequestDialog dialog, int index) : IActionQor
    {
        public void performAction() => dialog.clickButton(index);
    }
}
