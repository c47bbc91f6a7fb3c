/*
 * Offers what the hero can do with the player in focus and carries out the choice. doMenuChar
 * builds a command for each permitted action and attaches the player to it; performPlayerMenu
 * looks that player up again by id and translates the command into an action of doMenuAttack. That
 * method sends a request through Service, asks for confirmation first, or just flips the static
 * keep-alive state that isKeptAlive reads. A new action thus needs a number in both sets of
 * constants and a case in both switches.
 */
using Kessar.Engine;

namespace Kessar;

// The menu of another player, and its actions.
public partial class MapScr
{
    /// <summary>The commands of the menu's entries.</summary>
    const int PLAYER_TRADE = 1007, PLAYER_DUEL = 1008, PLAYER_VENDETTA = 1009, PLAYER_REVIVE = 110395, PLAYER_BEFRIEND = 110396,
        PLAYER_VIEW = 110397, PLAYER_ASK_CLAN = 110399, PLAYER_KEEP_ALIVE = 1103991;

    /// <summary>Actions of <c>doMenuAttack</c>.</summary>
    const int WITH_TRADE = 2, WITH_DUEL = 3, WITH_VENDETTA = 4, WITH_REVIVE = 5, WITH_BEFRIEND = 6, WITH_VIEW = 7, WITH_ASK_CLAN = 9,
        WITH_KEEP_ALIVE = 10;

    /// <summary>
    /// Does nothing without a player in focus. Entries appear in the order of the offers, while
    /// caption is an index into mText.CHAR_ORDER. For a fallen stranger, a hero who has neither the
    /// class C_QUAT nor a revive skill selected gets just view and befriend.
    /// </summary>
    public void doMenuChar()
    {
        const sbyte PLAIN = -1, SWITCH = -2;
        Char me = Char.itMe();
        if (me.charFocus is not { } other) return;
        bool isUp = !other.isFallen;
        bool isTradeOpen = !GameCanvas.isHideChucNangThamDinh && !GameCanvas.isLockGD;

        List<CommandGame> entries = [];
        offer(caption: 6, PLAYER_VIEW, CommandGame.ICON_VIEW);
        if (me.classId == Char.C_QUAT) offer(caption: 11, PLAYER_KEEP_ALIVE, SWITCH);
        if (!isUp && me.myskill.isRevive()) offer(caption: 5, PLAYER_REVIVE, PLAIN);
        if (isUp && isTradeOpen) offer(caption: 0, PLAYER_TRADE, CommandGame.ICON_TRADE);
        if (isUp) offer(caption: 1, PLAYER_DUEL, CommandGame.ICON_DUEL);
        if (isUp) offer(caption: 2, PLAYER_VENDETTA, CommandGame.ICON_VENDETTA);
        if (FriendListPopupQor.gI().getFriend(other.name) == null) offer(caption: 3, PLAYER_BEFRIEND, CommandGame.ICON_BEFRIEND);
        MenuQor.gI().startAt(entries, 3, isNpc: true, owner: other.name);

        void offer(int caption, int action, sbyte icon) => entries.Add(new(mText.CHAR_ORDER[caption], action, new(other)) { iconMenu = icon });
    }

    /// <summary>Performs the choice for the player named in the menu, even if the target has changed since.</summary>
    void performPlayerMenu(int idAction, mObjectQor p)
    {
        // The search by id covers the current map; if it finds nobody, the choice is dropped
        // without a message.
        if (p?.charValue is not { } named || getCharInMap(named.charID) is not { } c) return;
        switch (idAction)
        {
            case PLAYER_TRADE: doMenuAttack(WITH_TRADE, c); break;
            case PLAYER_DUEL: doMenuAttack(WITH_DUEL, c); break;
            case PLAYER_VENDETTA: doMenuAttack(WITH_VENDETTA, c); break;
            case PLAYER_REVIVE: doMenuAttack(WITH_REVIVE, c); break;
            case PLAYER_BEFRIEND: doMenuAttack(WITH_BEFRIEND, c); break;
            case PLAYER_VIEW: doMenuAttack(WITH_VIEW, c); break;
            case PLAYER_ASK_CLAN: doMenuAttack(WITH_ASK_CLAN, c); break;
            case PLAYER_KEEP_ALIVE: doMenuAttack(WITH_KEEP_ALIVE, c); break;
        }
    }

    /// <summary>The hero keeps this player alive: only one at a time.</summary>
    public static bool isKeptAlive(Char c) => Char.isAResuscitate && Char.aCID == c?.charID;

    /// <summary>Sends an invitation and confirms it to the player: the server may send nothing until the invited player agrees.</summary>
    static void invite(Char c, Action<int> send)
    {
        send(c.charID);
        InfoMeObj.addInfo(mText.daGuiLoiMoi + PlainText.Of(c.name));
    }

    /// <summary>
    /// A character for whom isPhanThan holds is refused every action, viewing included.
    /// </summary>
    public void doMenuAttack(int idAction, Char c)
    {
        if (c.isPhanThan()) return;
        switch (idAction)
        {
            case WITH_TRADE: invite(c, Service.gI().tradeInvite); break;
            case WITH_DUEL: invite(c, Service.gI().testInvite); break;
            // The request leaves only from the callback, after the player has confirmed.
            case WITH_VENDETTA: Prompt.confirm(Prompt.about(c.name, mText.hoiCuuSat), () => Service.gI().addCuuSat(c.charID)); break;
            case WITH_REVIVE:
                // checkSkillValid takes no player, so the focus moves to c before the check.
                Char.itMe().focusOnFriend(other => other == c);
                if (checkSkillValid()) doResOtherChar(c.charID);
                break;
            case WITH_BEFRIEND: Service.gI().addFriend(c.name); break;
            case WITH_ASK_CLAN: Service.gI().clanPlease(c.charID); break;
            // The right side is evaluated with the old state, so choosing the same player again
            // switches keeping off, and choosing another moves it: with 7 kept alive, 7 gives
            // (false, 7) and 9 gives (true, 9).
            case WITH_KEEP_ALIVE: (Char.isAResuscitate, Char.aCID) = (!isKeptAlive(c), c.charID); break;
            case WITH_VIEW:
                Service.gI().viewInfo(c.name, c.charID, false, 0);
                resetButton();
                break;
        }
    }
}
