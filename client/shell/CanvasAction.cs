namespace Kessar;

/// <summary>The ids of the commands that <c>GameCanvas.performAction</c> carries out.</summary>
public static class CanvasAction
{
    /// <summary>The dialog and the way out of the game.</summary>
    public const int CLOSE = 8882, BACK_TO_SERVERS = 8884, QUIT = 8885, BACK_TO_LOGIN = 10002;

    /// <summary>Steps of the first quests.</summary>
    public const int CLOSE_BAG = 10001, RESUME_QUEST = 10003, POINT_AT_AVATAR = 10004;

    /// <summary>Answers to requests of other players. A refusal is not sent to them.</summary>
    public const int ACCEPT_PARTY = 8887, DECLINE_PARTY = 8888, ACCEPT_TRADE = 88810, DECLINE_TRADE = 88811,
        REFUSE = 8889, ACCEPT_DUEL = 88812, ACCEPT_DUNGEON = 88840, JOIN_CLAN = 88830,
        ADMIT_TO_CLAN = 88831, GO_TO_CLAN_WAR = 88842;

    /// <summary>Entries of the server's and the NPCs' menus. One that opens may have sub-entries.</summary>
    public const int CHOOSE_ANSWER = 88817, CHOOSE_ID = 88819, CHOOSE_OPEN = 88820, CHOOSE_SUB_ENTRY = 88821,
        CHOOSE_ENTRY = 88822, CHOOSE_FIXED = 19000000, CONFIRM = 8890;

    /// <summary>"Yes" to the trial version. It starts nothing.</summary>
    public const int START_TRIAL = 8880;

    /// <summary>Commands that read the input dialog.</summary>
    public const int SEND_TEXT_BOX = 88818, RENAME = 88829, SPLIT_STACK = 88835, SEND_CLAN_NOTICE = 88832,
        CLAN_COINS_IN = 88833, CLAN_COINS_OUT = 88834, SEND_CLAN_ITEM = 88843;
}
