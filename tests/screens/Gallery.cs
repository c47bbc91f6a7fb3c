/*
 * Opens each chosen scene on a newly started game, runs it for the steps it asks for, and then
 * judges it in one of two ways. The first test gathers faults of layout, covers and missing
 * resources for each size and language; the second compares the objects shown with the kept lists.
 * Both go through open, which calls start and then empties the static list of missing paths, so
 * that the list holds only what the scene itself failed to find.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// Opens every scene in each size of the window and in each language, and saves pictures in artifacts/screens.
// After a change of a window, look at its pictures. SCENES=dialog opens only the scenes whose names begin so.
public sealed class Gallery : GameTest
{
    /// <summary>
    /// Indexed by the game's language number, so the order must stay that of mText.L_VN to
    /// mText.L_TH.
    /// </summary>
    static readonly string[] languages = ["vi", "en", "th"];
    static readonly string wanted = Environment.GetEnvironmentVariable("SCENES") ?? "";
    static readonly Scene[] scenes = [.. Scenes.All.Where(scene => scene.Name.StartsWith(wanted, StringComparison.Ordinal))];
    static readonly List<string> missing = [];

    /// <summary>
    /// Subscribes once for the class. The test runner makes a new instance for each case, so an
    /// instance constructor would add each path several times.
    /// </summary>
    static Gallery() => Resources.Missing += path => missing.Add("missing: " + path);

    [Theory]
    [InlineData(640, 480)]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    public void Every_window_looks_right(int width, int height)
    {
        List<string> faults = [];
        foreach (Scene scene in scenes)
            for (sbyte language = mText.L_VN; language <= (scene.Wordless ? mText.L_VN : mText.L_TH); language++)
            {
                string view = $"{scene.Name}-{width}-{languages[language]}";
                // An exception becomes a fault of this view, so that the others are still opened
                // and one run reports them all.
                try
                {
                    open(scene, width, height, language);
                    faults.AddRange(Faults.Find(scene).Concat(Modality.Faults()).Concat(missing).Select(fault => $"{view}: {fault}"));
                    Picture.Save(view);
                }
                catch (Exception e)
                {
                    faults.Add($"{view}: {e}");
                }
            }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    // One size and one language are enough.
    [Fact]
    public void Every_window_matches_its_kept_list()
    {
        Kept kept = new("windows");
        foreach (Scene scene in scenes)
        {
            open(scene, 1280, 720, mText.L_EN);
            kept.Compare(scene.Name);
        }
        // When SCENES narrows the choice, the lists of the scenes left out would look abandoned,
        // and a renewal would delete them.
        if (wanted == "") kept.ForgetOthers();
        kept.AssertUnchanged();
    }

    void open(Scene scene, int width, int height, sbyte language)
    {
        start(width, height, language);
        missing.Clear();
        scene.Open();
        for (int i = 0; i < scene.Steps; i++) step();
    }

    // Starts the game with an empty screen and no window open.
    void start(int width, int height, sbyte language)
    {
        begin(width, height);
        ManagerImgSmall.sprNew.Clear();
        mText.lang = language;
        SettingPopupQor.saveSetting(false);
        StartScene.load();
        Stage.Find("Main").Destroy();
        GameMidlet.gameCanvas = new GameCanvas();
        GameMidlet.gameCanvas.initGame();
        GameMidlet.gameCanvas.initGameCanvas();
        GameCanvas.currentScr = new mScreen();
        WorldSprite background = new(Stage.World, "background") { Sprite = LoadData.getSprBgLogin(), Order = mSpriteRender.L_BG };
        // Takes the larger of the two scales, so that the picture covers the view both ways. For a
        // view 20 wide and 10 high and a picture of 5 by 5, that is 10 * max(0.2, 0.4) = 4, which
        // makes it 20 by 20.
        background.ScaleX = background.ScaleY = 2 * Stage.Camera.HalfHeight * Math.Max(1 / background.Size.Y, Stage.Camera.Aspect / background.Size.X);
    }

    void step()
    {
        GameMidlet.gameCanvas.update();
        GameMidlet.gameCanvas.fixUpdate();
        frames();
    }
}
