/*
 * Puts monsters, walkers and riders on a map, gives them ailments or mounts, runs some frames and
 * then measures where the signs and bodies ended up. The helpers afflicted and ride only change a
 * character's data, so frames must run before a test reads sprites, positions or ranks. Heights
 * are compared in coordinates that grow upwards, and each test saves its picture as well as
 * asserting.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// Saves pictures of the signs on monsters and riders in artifacts/screens, and fails when a sign is misplaced.
public sealed class SignPictures : Sparring
{
    const int Burning = 1, Frozen = 2, Stunned = 3, Invincible = 7, Pitch = 50;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Signs_stand_above_a_monsters_health_bar_and_its_titles(bool hasTitles)
    {
        enterMeadow();
        Stage.Canvas.Active = false;
        // Each action causes one ailment. Their order need not match that of the signs below,
        // because the sign is found by being the only one that exists.
        Action<MonsterGame>[] ailments =
        [
            monster => monster.setDisable(true), monster => monster.setWind(true), monster => monster.setAm(true),
            monster => monster.setDontAtt(true), monster => monster.setDownDie(true), monster => monster.isDownMoveQuyenTruc = true,
        ];
        foreach ((int place, Action<MonsterGame> afflict) in ailments.Index())
        {
            // Monsters stand side by side, from 50 to 300 beyond the camera's left value, so that
            // the earlier ones stay apart in the picture.
            MonsterGame monster = this.monster(LoadMapgame.cm.X + (place + 1) * Pitch);
            (monster.isTheThan, monster.levelBoss) = (hasTitles, (sbyte)(hasTitles ? 1 : 0));
            afflict(monster);
            // The sign gets 20 frames to appear before the monster is focused. The bar is a static
            // sprite shared by all monsters, so each sign must be measured while its own monster
            // has the focus.
            frames(20);
            (Me.monsterFocus, Char.isManualFocus) = (monster, true);
            frames(2);
            mSpriteRender[] signs = [monster.imgDisable, monster.imgWind, monster.imgEffAm, monster.imgDontAtt, monster.imgDownDie, monster.imgPhongAn];
            // Single also fails when an ailment shows no sign, or two of them.
            mSpriteRender sign = signs.Single(each => each != null);
            // Positions are centres: a sign at 10 with height 4 has its bottom at 8, which clears
            // a bar at 6 with height 2, whose top is 7.
            float bottom = sign.obj.WorldPosition.Y - sign.h / 2, top = MonsterGame.sprLineBgRect.obj.WorldPosition.Y + MonsterGame.sprLineBgRect.h / 2;
            Assert.True(bottom >= top, $"{sign.obj.Name}: {bottom} is below the bar's edge at {top}");
            if (hasTitles) Assert.True(bottom > monster.textLevelBoss.obj.WorldPosition.Y, $"{sign.obj.Name} lies over the title");
        }
        Picture.Save(hasTitles ? "signs-titles" : "signs");
    }

    [Fact]
    public void Effects_on_a_character_also_fit_on_a_mount()
    {
        enterMeadow();
        Stage.Canvas.Active = false;
        // Walkers take places 0 to 3 and riders 4 to 7. Both lists need the same order of effects,
        // since the checks below compare them index by index.
        Char[] walkers = [.. new[] { Stunned, Frozen, Invincible, Burning }.Select((effect, place) => afflicted(place, effect))];
        Char[] riders = [.. new[] { Stunned, Frozen, Invincible, Burning }.Select((effect, place) => afflicted(place + walkers.Length, effect))];
        foreach (Char rider in riders) ride(rider);
        frames(60);
        Picture.Save("signs-riders");

        float[] stars = [.. LoadMapgame.objMap.Children.OfType<WorldSprite>().Where(o => o.Active && o.Name == "imgRender81").Select(o => o.WorldPosition.Y)];
        // The lowest star belongs to the walker. Another must be higher by just the height at
        // which the rider sits: with the lowest at 1 and the spine at 0.5, one is expected near
        // 1.5.
        Assert.Contains(stars, height => Math.Abs(height - stars.Min() - riders[0].objSpine.Y) < 0.05f);
        Assert.Equal(aboveHead(walkers[1].imgLockAttack, walkers[1]), aboveHead(riders[1].imgLockAttack, riders[1]), 0.2f);
        Assert.Equal(aboveHead(walkers[2].imgEffBatTu, walkers[2]), aboveHead(riders[2].imgEffBatTu, riders[2]), 0.2f);

        static float aboveHead(mSpriteRender cover, Char c) => cover.obj.Y + cover.h / 2 - c.objSpine.Y;
    }

    [Fact]
    public void No_character_is_drawn_between_a_rider_and_the_mount()
    {
        enterMeadow();
        Stage.Canvas.Active = false;
        // Only 12 apart, so that neighbours overlap and their drawing order matters.
        Char[] people = [.. Enumerable.Range(0, 6).Select(place => person(LoadMapgame.cm.X + 100 + 12 * place, 1 + place))];
        ride(people[1]);
        ride(people[4]);
        frames(30);
        // Refreshing the figure after mounting checks that the rider still gets a rank next to the
        // mount.
        people[4].refreshSpine(); // another hat
        frames(2);
        Picture.Save("signs-crowd");

        long[] bodies = [.. people.Select(c => c.rank)];
        foreach (Char rider in new[] { people[1], people[4] })
        {
            long mount = ((WorldRenderer)rider.objThuNuoi.gameobject).Rank;
            Assert.True(mount < rider.rank);
            // Both bounds are strict, so the rider's own rank does not count. With the mount at 10
            // and the rider at 12, a body at 11 fails.
            Assert.DoesNotContain(bodies, body => body > mount && body < rider.rank);
        }
    }

    static Char afflicted(int place, int effect)
    {
        Char c = person(LoadMapgame.cm.X + 30 + Pitch * place, 1 + place);
        c.listEff.Add(new(effect, GameCanvas.getTimeSecond(), 100_000, 1));
        return c;
    }

    static void ride(Char c)
    {
        const int Wolf = 443;
        (c.vitaWolf, c.isThuCuoi) = (1000, true);
        c.listItemThuNuoi[4] = new() { template = new(Wolf, ItemGame.T_MON4, 2, "", "", 0, 0, 0, false), sys = 1 };
    }
}
