/*
 * Plays fights in the running game, paints them to pictures and checks them on the way. One test
 * runs for classes 1 to 10: it faces a boss three times, uses an attack skill each time, and
 * pastes crops of the screen into one bitmap, a row for each skill and a column for each still.
 * The other works the controls at three window sizes and checks the layout at each picture.
 */
using Kessar.Engine;
using SkiaSharp;

namespace Kessar.Tests;

// Saves pictures of fights in artifacts/screens: the controls in use, and a filmstrip of each class's plain attack and two skills.
public sealed class FightPictures : FightingGame
{
    // A strip: its stills, the ticks between two, and the part of the screen round the hero in pixels.
    const int STILLS = 8, TICKS_APART = 4, WIDTH = 240, HEIGHT = 170, BEHIND = 60, BELOW = 15;

    public static TheoryData<int> Classes => [.. Enumerable.Range(1, 10)];

    [Theory]
    [MemberData(nameof(Classes))]
    public void The_target_flinches_before_the_attack_animation_ends(int nClass)
    {
        enterMeadow(nClass, "/skills");
        GameCanvas.objUIGame.Active = false;
        Skill[] attacks = [.. Me.listSkillFight.Where(skill => skill.isAttack() && !skill.isSkillUseAvailableNo())];
        // Shows the first two attacks and the last, so the class needs at least two usable ones;
        // with exactly two, the second fills two rows.
        Skill[] shown = [attacks[0], attacks[1], attacks[^1]];
        using SKBitmap film = new(STILLS * WIDTH, shown.Length * HEIGHT);
        using SKCanvas canvas = new(film);
        foreach ((int row, Skill skill) in shown.Index())
        {
            MonsterGame boss = faceBoss(50, "/stun 600");
            Map.doUseSkill(skill, false);
            bool isInTime = false;
            for (int tick = 1; tick <= STILLS * TICKS_APART; tick++)
            {
                frames();
                // Looks at each of the 32 ticks, not only at the eight that become stills, and
                // keeps a hit once seen. With a long-range weapon the hero's animation doesn't
                // count: a flinch within these ticks is enough.
                isInTime |= boss.status == MonsterGame.S_DAMAGE && (Me.isAttackAnim || Me.isUseLongRangeWeapon());
                if (tick % TICKS_APART == 0) still(canvas, tick / TICKS_APART - 1, row);
            }
            Assert.True(isInTime, $"skill {skill.template.id}");
        }
        Picture.Save(film, $"fight-class-{nClass}");
    }

    static void still(SKCanvas canvas, int column, int row)
    {
        // Map position less the camera's, times the zoom, gives screen pixels. The crop then
        // reaches 155 pixels above the feet, 15 below, 60 to the left and 180 to the right.
        System.Numerics.Vector2 feet = (new System.Numerics.Vector2(Me.x, Me.y) - LoadMapgame.cm) * GameMidlet.zoomLevel;
        using SKBitmap screen = SoftwarePainter.Paint();
        canvas.DrawBitmap(screen, SKRect.Create(feet.X - BEHIND, feet.Y + BELOW - HEIGHT, WIDTH, HEIGHT),
            SKRect.Create(column * WIDTH, row * HEIGHT, WIDTH, HEIGHT), SKSamplingOptions.Default);
    }

    [Theory]
    [InlineData(640, 480)]
    [InlineData(1280, 720)]
    [InlineData(1920, 1080)]
    public void The_controls_stay_on_the_screen(int width, int height)
    {
        begin(width, height);
        enterMeadow(1, "/skills 1 4 5 7 61 79", "/item 906", "/item 907", "/item 908", "/item 909");
        faceBoss();
        pressSlot(2);
        frames(50);
        pressSlot(5);
        tap(Map.objBgQuyenTruc);
        frames(35);
        look("skills");

        ImageClickButton scroll = Map.objBgQuyenTruc.Get<ImageClickButton>();
        // The pointer stays down until the picture is taken, so the wheel is seen while it is
        // held.
        scroll.OnPointerDown(new());
        frames(40);
        look("wheel");
        scroll.OnPointerUp(new());

        tap(Map.objChangeMove);
        frames(2);
        look("jump");

        Me.aimAt(meet("Lan"));
        strike(Key.Return);
        frames(20);
        Assert.NotNull(GameCanvas.menu);
        look("player-menu");

        // Saves before it checks, so that a view that fails leaves its picture to look at.
        void look(string view)
        {
            Picture.Save($"fight-{view}-{width}");
            Assert.Empty(Faults.Find(new("map", null) { Outside = ["MsgMiniPopup", "iconRows", GameCanvas.objGame.Name] }));
        }
    }
}
