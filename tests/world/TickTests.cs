/*
 * Runs MapScr.update on an empty map of 40 by 25 tiles and compares the order in which its steps
 * leave traces. PrepareWorld and PrepareScreen set up the work. Objects that the tick calls write
 * their own names through Note, and messages it sends arrive in Hear; other steps are registered
 * with Await, as a condition that turns true when the step is done. Note logs such conditions
 * before the caller's name, so a finished step stands ahead of the next object called.
 */
namespace Kessar.Tests;

// One tick with something to do in every step. Each object that is called notes what has been done since the previous one.
public class TickTests : MapTest
{
    readonly List<string> log = [];
    /// <summary>
    /// Steps that end between the same two notes are logged in the order of this list. For example,
    /// "exit arrows" and "cells" both come out at "zone asked", so their Await calls must stand in
    /// the expected order.
    /// </summary>
    readonly List<(string what, Func<bool> isDone)> awaited = [];

    [Fact]
    public void The_steps_of_a_tick_keep_their_order()
    {
        Build(40, new byte[40 * 25]);
        MapScr screen = MapScr.gI();
        MapScr.loadCamera(false);
        screen.loadGameScr();
        Service.instance = new() { session = new RecordingSession { OnSend = Hear } };
        PrepareWorld(screen);
        PrepareScreen(screen);

        InStep(screen.update);
        // No object is called after the last steps, so this note brings out what was done since
        // "zone asked".
        Note("end");

        Assert.Equal(
        [
            "death command", "ping",
            "camera", "background", "second effect", "first effect", "first effect closed",
            "projectile", "overlay", "first other", "second other", "me",
            "second of me", "second of first other", "second of second other",
            "npc", "lantern", "frame effect",
            "focus", "ticker", "viewed",
            "exit arrows", "cells", "zone asked",
            "pad", "panel", "age mark", "help", "end",
        ], log);

        log.Clear();
        // This person is now both viewed and in the map's list, so two steps could reach him; he
        // must still be updated once.
        MapScr.curCharViewInfo = MapScr.listCharInMap[0];
        InStep(screen.update);
        Assert.Single(log, "first other");
    }

    void PrepareWorld(MapScr screen)
    {
        Char.mChar = new Person(this, "me") { HP = 0 };
        Await("death command", () => screen.center == screen.cmdDead);
        // The map is 40 * 24 = 960 wide, so the camera has to move back from 9999.
        LoadMapgame.cm = LoadMapgame.cmTo = new(9999, 0);
        Await("camera", () => LoadMapgame.cm.X < 9999);
        LoadMapgame.loadBG(0);
        Await("background", () => LoadMapgame.imgBg != null);
        // The expected log names the second effect first: the list is run from its end, and the
        // removed effect is still updated before it is closed.
        MapScr.listEffectObj.AddRange([new Flash(this, "first effect") { isRemove = true }, new Flash(this, "second effect")]);
        ArrowObj.list.Add(new(Me, 0, null) { isRemove = true });
        Await("projectile", () => ArrowObj.list.Count == 0);
        LoadMapgame.countLoad = 2;
        Await("overlay", () => LoadMapgame.countLoad == 1);
        MapScr.listCharInMap.AddRange([new Person(this, "first other"), new Person(this, "second other")]);
        MapScr.listNpc.Add(new Keeper(this));
        MapScr.listLanterns.Add(new(0, 0) { y = -999 });
        Await("lantern", () => MapScr.listLanterns.Count == 0);
        Effect02.vEffect2.Add(new Puff(this));
    }

    void PrepareScreen(MapScr screen)
    {
        screen.cLastFocusID = 77;
        Await("focus", () => screen.cLastFocusID == -1);
        InfoMeObj.addInfo("hello");
        // The condition below reads entry 0 and runs from the first note on, so an entry must
        // exist before the tick.
        InfoMeObj.fixUpdate();
        Await("ticker", () => InfoMeObj.infoWaitToShow[0].isClose);
        MapScr.curCharViewInfo = new Person(this, "viewed");
        Await("exit arrows", () => screen.runArrow == 1);
        MapScr.indexSize = 0;
        Await("cells", () => MapScr.indexSize == 28);
        screen.clickCheckMove.OnPointerDown(new());
        Await("pad", () => screen.timeClickMove == -1);
        // The pad's press ends a way back.
        (screen.timeStartFindPath, MapScr.ground) = (1, new(LoadMapgame.mapID, 9, 0, 0));
        Engine.Sprite plain = new(new Engine.Texture(160, 64));
        LoadData.sprLogo18 = LoadData.sprQ_P_Button = LoadData.sprTextQuest = LoadData.sprTextParty = [plain, plain];
        screen.createPaintDebugInfo();
        screen.clickArrLeft();
        // Read after the click but before the tick, so that the panel's first move to the left is
        // seen.
        float home = screen.objDebugInfo.X;
        Await("panel", () => screen.objDebugInfo.X < home);
        MapScr.ageBadge.create(screen.objBg, 100, 0);
        MapScr.ageBadge.image.Get<ImageClickButton>().OnPointerDown(new());
        Await("age mark", () => MapScr.ageBadge.x == 20);
        screen.isShowHelp = true;
        Await("help", () => !screen.isShowHelp);
    }

    /// <summary>
    /// Runs while the tick is sending. A ping during a pending UnderWay.request leaves no note and
    /// does not touch the hero; any other message that is not a ping counts as "zone asked".
    /// </summary>
    void Hear(Message message)
    {
        bool isPing = message.command == CmdMsg.PING;
        if (isPing && UnderWay.request != null) return;
        Note(isPing ? "ping" : "zone asked");

        // Guidance needs a living hero.
        (Me.HP, Me.statusM) = (9, Char.S_STAND);
    }

    void Await(string what, Func<bool> isDone) => awaited.Add((what, isDone));

    void Note(string who)
    {
        // A step is logged once, as its name is then found in the log. ToArray checks all
        // conditions before the log grows.
        log.AddRange(awaited.Where(step => !log.Contains(step.what) && step.isDone()).Select(step => step.what).ToArray());
        log.Add(who);
    }

    class Person(TickTests test, string who) : Char
    {
        /// <summary>
        /// The overrides do not call the base class, so a person does nothing in the tick but leave
        /// his notes.
        /// </summary>
        public override void update() => test.Note(who);
        public override void updateTime() => test.Note("second of " + who);
    }

    class Keeper(TickTests test) : NpcGame
    {
        public override void update() => test.Note("npc");
    }

    class Flash(TickTests test, string who) : EffectObj
    {
        public override void update() => test.Note(who);
        public override void close() => test.Note(who + " closed");
    }

    class Puff(TickTests test) : Effect02
    {
        public override void update() => test.Note("frame effect");
    }
}
