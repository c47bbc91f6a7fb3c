using System.Globalization;

namespace Kessar;

// From the connection to a character.
public partial class ControllerTestGame
{
    public const string PASSWORD_VARIABLE = "KESSAR_BOT_PASSWORD";
    const string USUAL_PASSWORD = "80417";

    const string chars = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789", NAME_PREFIX = "az";
    const int RANDOM_LETTERS = 5, HAIR = 1, CLASSES = 6;

    /// <summary>Milliseconds between two requests for a character.</summary>
    const int CREATION_PAUSE = 10000;

    long timeCreated;
    bool isCharacterWanted;

    /// <summary>Logins of all bots so far.</summary>
    public static int countName;

    /// <summary>Bots log in under the tester's name and a number. It is read here, on the main thread.</summary>
    readonly string tester = Char.itMe().name;

    static string password => Environment.GetEnvironmentVariable(PASSWORD_VARIABLE) is { Length: > 0 } own ? own : USUAL_PASSWORD;

    // Threads of the connection call these three methods.

    public void onConnectOK()
    {
        int number = Interlocked.Increment(ref countName) - 1;
        setClientType();
        login(tester + number.ToString(CultureInfo.InvariantCulture), password, GameMidlet.VERSION);
    }

    public void onConnectionFail() => giveUp("onConnectionFail");

    public void onDisconnected() => giveUp("onDisconnected");

    void giveUp(string why)
    {
        Out.printLine(why);
        isDisconnect = true;
    }

    public static string randomName() => new(Util.r.GetItems(chars.AsSpan(), RANDOM_LETTERS));

    /// <summary>The bot stays connected and idle.</summary>
    static void loginRefused(Message m) => Out.printLine3("LOGIN: " + m.reader().readUTF());

    /// <summary>The message is the same after a refusal.</summary>
    void characterWanted(Message m)
    {
        bool isCreated = m.reader().available() > 0 && m.reader().readBool();
        isCharacterWanted = !isCreated;
        createWanted();
    }

    void createWanted()
    {
        if (!isCharacterWanted || now - timeCreated < CREATION_PAUSE) return;
        (isCharacterWanted, timeCreated) = (false, now);
        createChar(NAME_PREFIX + randomName(), gender: Util.rnd(2), HAIR, nClass: Util.rnd(CLASSES) + 1);
    }
}
