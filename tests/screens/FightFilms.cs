/*
 * Stages fights in the meadow and saves what the software painter shows, as filmstrips for the
 * classes and as single pictures of a crowd and of loot with companions. For a strip, film resets
 * the scene, strikes once and copies the same cut of the screen at rising ticks into one row of
 * the sheet. The helpers that place fighters and run frames come from Sparring.
 */
using Kessar.Engine;
using SkiaSharp;

namespace Kessar.Tests;

// Saves a filmstrip of every class in artifacts/screens: the plain attack and two skills, one a row, from the attack to the target's flinch.
public sealed class FightFilms : Sparring
{
    // The ticks of a strip that are shown.
    static readonly int[] moments = [7, 10, 13, 17, 22, 27, 33];

    // Design units.
    const int Width = 150, Height = 84, Behind = 30, Below = 8, Near = 42, Far = 88, LongReach = 140;

    [Fact]
    public void Every_class_fights_with_pictures_of_its_own()
    {
        enterMeadow();
        Stage.Canvas.Active = Me.cmtoChar = false;
        for (int classId = 1; classId <= Classes; classId++)
        {
            become(Me, classId);
            Skill[] attacks = attacksOf(classId);
            // The first, second and last attack, so a class needs at least two.
            Skill[] shown = [attacks[0], attacks[1], attacks[^1]];
            float zoomLevel = GameMidlet.zoomLevel;
            using SKBitmap sheet = new((int)(moments.Length * Width * zoomLevel), (int)(shown.Length * Height * zoomLevel));
            using SKCanvas canvas = new(sheet);
            // Lets film place its cuts in design units, whatever the zoom level.
            canvas.Scale(zoomLevel);
            for (int row = 0; row < shown.Length; row++) film(shown[row], canvas, row);
            Picture.Save(sheet, $"fight-{classId}");
        }
    }

    void film(Skill skill, SKCanvas canvas, int row)
    {
        MapScr.resetAllvector();
        // Skills reaching beyond 140 units get a target 88 units away, others one at 42; both fit
        // into the 150 units of a cut that begins 30 behind the fighter.
        MonsterGame target = monster(Me.x + (skill.dx > LongReach ? Far : Near));
        frames(45);
        // Undoes whatever the target did during the 45 frames, so that strips start from the same
        // pose and place.
        target.placeAt(target.xFirst, target.yFirst);
        (target.dir, target.status, target.timeCurrent) = (-1, MonsterGame.S_STAND_WAIT, now);
        strike(skill, target);

        // The cut ends 8 units below the fighter's position and is computed once, so the view must
        // not move during the strip.
        var corner = (new System.Numerics.Vector2(Me.x - Behind, Me.y + Below - Height) - LoadMapgame.cm) * GameMidlet.zoomLevel;
        var cut = SKRect.Create(corner.X, corner.Y, Width * GameMidlet.zoomLevel, Height * GameMidlet.zoomLevel);
        for (int column = 0; column < moments.Length; column++)
        {
            // Moments count from the strike, so only the difference is run: 7, 3, 3, 4, 5, 5 and 6
            // frames. Before the first column, ElementAtOrDefault(-1) gives 0.
            frames(moments[column] - moments.ElementAtOrDefault(column - 1));
            using SKBitmap screen = SoftwarePainter.Paint();
            using var picture = SKImage.FromBitmap(screen);
            // One unit less in width and height leaves a gap between the pictures.
            canvas.DrawImage(picture, cut, SKRect.Create(column * Width, row * Height, Width - 1, Height - 1), SKSamplingOptions.Default);
        }
    }

    [Fact]
    public void A_fight_of_a_hundred_players_can_be_drawn()
    {
        const int people = 100, strikesAFrame = 5;
        enterMeadow();
        // A fixed seed repeats the same random choices on every run.
        Random random = new(1);
        for (int i = 0; i < 20; i++) monster(LoadMapgame.cm.X + random.Next(GameCanvas.w), i);
        for (int i = 0; i < people; i++)
        {
            MonsterGame target = MapScr.listMob[i % MapScr.listMob.Count];
            Skill[] attacks = attacksOf(1 + i % Classes);
            strike(person(target.x + random.Next(-80, 80), 1 + i % Classes), attacks[random.Next(attacks.Length)], [target]);
            // Running frames after every fifth strike staggers the attacks, so the picture shows
            // them at different stages.
            if (i % strikesAFrame == 0) frames();
        }
        Picture.Save("fight-great");
    }

    [Fact]
    public void Loot_a_pet_and_a_companion_can_be_drawn()
    {
        arrive("Mai", Char.C_CUNG);
        travel(Meadow);
        foreach (string command in new[] { "/pet", "/summon" }) Service.gI().chat(command);
        until(() => Me.sumonQuyenTruc != null && Me.petMe?.isUpdate() == true, "pet and companion");
        int[] loot = [13, 18, 0, 94, 138, 254, 12];
        for (int i = 0; i < loot.Length; i++) MapScr.listItemMap.Add(new(900 + i, loot[i], Me.x + 150 + 30 * i, Me.y));
        // Icons still being requested would be missing from the picture.
        until(() => MapScr.listItemMap.TrueForAll(item => !ManagerImgSmall.getSpr(item.template.iconID).isRequest), "the icons");
        frames(150);
        Picture.Save("fight-company");
    }
}
