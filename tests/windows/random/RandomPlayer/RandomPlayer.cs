using Kessar.Engine;
using Kessar.Server;

namespace Kessar.Tests;

/// <summary>A player who makes random moves, by mouse and keyboard alone. The seed decides all that happens.</summary>
sealed partial class RandomPlayer : SteppedGame
{
    static readonly (int W, int H)[] sizes = [(1280, 720), (640, 480), (1920, 1080)];
    static readonly sbyte[] languages = [mText.L_VN, mText.L_EN, mText.L_TH];

    readonly Random dice;
    readonly Diary diary;
    readonly Curiosity curiosity;
    readonly int errorsBefore = Out.errors;
    readonly bool isNewcomer;

    public RandomPlayer(int seed, Diary diary) : this(seed, diary, isNewcomer: seed % 4 == 3) { }

    RandomPlayer(int seed, Diary diary, bool isNewcomer)
        : base(new ServerOptions() { SteppedWithSeed = seed, Log = diary.ReadServerLog }, isNewcomer)
    {
        (this.diary, this.isNewcomer) = (diary, isNewcomer);
        dice = new(seed);
        curiosity = new(dice);
    }

    static object Window => (object)GameCanvas.currentDlg ?? (object)GameCanvas.menu ?? GameCanvas.currentPop;
    static string WindowName => (Window ?? GameCanvas.currentScr).GetType().Name;
    static bool IsInGame => GameCanvas.currentScr is MapScr;

    public void StartGame()
    {
        (int w, int h) = Any(sizes);
        begin(w, h);
        Util.r = new(dice.Next());
        // Icons fetched by an earlier game would appear sooner than in a game that runs alone.
        ManagerImgSmall.sprNew.Clear();
        arrive("Mai", dice.Next(1, server.Game.World.Classes.Length), Any(languages));
        GameCanvas.instance.isStartGame = isNewcomer;
        if (isNewcomer) return;
        foreach (string gift in new[] { $"/level {dice.Next(10, 70)}", "/money 5000000", "/skills", "/smith" }) RunCommand(gift);
    }

    public void Play(int moves)
    {
        for (int move = 0; move < moves; move++)
        {
            if (!IsInGame) ComeBack();
            if (OneIn(12)) Surprise();
            if (Modal.top == null && OneIn(20)) VisitNpc();
            if (OneIn(line.IsHeld ? 3 : 40)) HoldLine(!line.IsHeld);
            if (IsWaiting && OneIn(2)) AwaitAnswer();
            if (IsInGame) Move();
            frames(OneIn(30) ? dice.Next(2 * FRAMES_A_SECOND) : dice.Next(TURN));
        }
    }

    /// <summary>Logs out and enters the game with another hero.</summary>
    public void MakeWayFor(string name)
    {
        ReleaseKeys();
        HoldLine(false);
        // A change of channel under way would log the last hero in again.
        ServerSelectScr.cancelLogin();
        frames();
        enter(name);
        frames(FRAMES_A_SECOND * 5);
    }

    /// <summary>Restarts the program and enters the game with another hero.</summary>
    public void RestartFor(string name)
    {
        sbyte language = mText.lang;
        Session_ME.gI().close();
        exchange();
        begin(Engine.Screen.Width, Engine.Screen.Height);
        start(language);
        enter(name);
        frames(FRAMES_A_SECOND * 5);
    }

    public override void Dispose()
    {
        LetGo();
        base.Dispose();
    }

    protected override void afterFrame()
    {
        // Work on other threads must not take a number of frames that depends on the machine.
        Await(() => Resources.Pending == 0, "the pictures");
        Await(HasServerList, "the list of servers");
        if (line != null && !line.isConnected()) Await(HasLeftServer, "the logout on the server");
        base.afterFrame();

        if (Window != null) diary.Windows.Add(WindowName);
        Assert.True(Out.errors == errorsBefore, "an error was logged");
        if (diary.ServerFailure is { } failure) Assert.Fail(failure);
    }

    static void Await(Func<bool> isDone, string what) => Assert.True(SpinWait.SpinUntil(isDone, TimeSpan.FromMinutes(1)), what);

    static bool HasServerList()
    {
        MainThread.update();
        return !ServerSelectScr.isGetIP || GameCanvas.currentScr is not ServerSelectScr;
    }

    bool HasLeftServer()
    {
        bool hasLeft = false;
        server.Game.Thread.Run(() => hasLeft = !server.Game.Players.Any()).Wait();
        return hasLeft;
    }

    void Note(string move) => diary.Note($"{WindowName} on {LoadMapgame.mapID} at {Me.x:0} {Me.y:0}: {move}");

    bool OneIn(int cases) => dice.Next(cases) == 0;

    T Any<T>(params IReadOnlyList<T> choices) => choices[dice.Next(choices.Count)];
}
