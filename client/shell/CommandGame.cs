/*
 * Pairs a caption with what happens when it is chosen. The constructors store at most one kind of
 * target, and performAction later runs the first one it finds. The fields are public, so a target
 * can still be changed until then.
 */
namespace Kessar;

/// <summary>The command of a soft key, a dialog's button or a menu entry.</summary>
public class CommandGame
{
    public const sbyte ICON_TRADE = 7, ICON_RANKING = 27, ICON_REVIVAL = 33, ICON_HOME = 34, ICON_VIEW = 43, ICON_DUEL = 44, ICON_VENDETTA = 45,
        ICON_BEFRIEND = 46;

    public string caption;

    /// <summary>Icon in the ring round an NPC; -1 for none, -2 for the on/off mark.</summary>
    public sbyte iconMenu = -1;

    public IActionListenerQor actionLis;
    public PopupQor actionPopup;
    public mScreen actionScr;
    public int idAction, indexAction;
    public mObjectQor p;

    /// <summary>Wins over every other target.</summary>
    public IActionQor action;

    public CommandGame() { }

    public CommandGame(string caption, IActionListenerQor actionL, int action, mObjectQor p) : this(caption, action, p) => actionLis = actionL;

    public CommandGame(string caption, IActionListenerQor actionL, int action) : this(caption, action) => actionLis = actionL;

    public CommandGame(string caption, PopupQor actionP, int action) : this(caption, action) => actionPopup = actionP;

    public CommandGame(string caption, mScreen actionS, int action, int indexAc) : this(caption, action) =>
        (actionScr, indexAction) = (actionS, indexAc);

    /// <summary>Without a target the map screen acts.</summary>
    public CommandGame(string caption, int action, mObjectQor p) : this(caption, action) => this.p = p;

    public CommandGame(string caption, int action) => (this.caption, idAction) = (caption, action);

    public CommandGame(string caption, IActionQor action) => (this.caption, this.action) = (caption, action);

    /// <summary>
    /// With several targets set, the order of the tests decides: action object, screen, popup,
    /// listener, map screen. Screens and popups get the id as a short, so it must not exceed
    /// 32,767.
    /// </summary>
    public void performAction()
    {
        if (action != null) action.performAction();
        else if (actionScr != null) actionScr.performPopup((short)idAction, indexAction);
        else if (actionPopup != null) actionPopup.performPopup((short)idAction, 0);
        else if (idAction <= 0) return;
        else if (actionLis != null) actionLis.performAction(idAction, p);
        else MapScr.gI().actionPerform(idAction, p);
    }
}
