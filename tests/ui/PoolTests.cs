/*
 * Checks how LoadData hands out effects, fires and pets from its pools and takes them back. The
 * pools are static, so the constructor loads them again before each test, at a scale of 0.8333. A
 * test then takes objects, hides or moves some of them, and compares references to tell reuse from
 * a new object.
 */
using System.Globalization;
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

public class PoolTests : GameTest
{
    const short WOLF = 443, DEER = 523;

    public PoolTests() => load(0.8333f);

    static void load(float perScale)
    {
        LoadData.init();
        GameCanvas.perScale = perScale;
        LoadData.loadEffChar();
    }

    [Theory]
    [InlineData(0.8999f, 0.8f)]
    [InlineData(1, 1)]
    [InlineData(1.37f, 1)]
    public void The_scale_of_effects_has_one_decimal_in_any_culture(float perScale, float zoomEff)
    {
        CultureInfo before = CultureInfo.CurrentCulture;
        // A decimal comma would upset a scale that is passed through text. The cases show a cut
        // instead of a rounding (0.8999 gives 0.8) and a limit of 1 (for 1.37).
        CultureInfo.CurrentCulture = new("") { NumberFormat = { NumberDecimalSeparator = "," } };
        load(perScale);
        CultureInfo.CurrentCulture = before;

        Assert.Equal(zoomEff, LoadData.loadCharEff(1).gameobject.ScaleX);
        Assert.All([LoadData.loadCharEff(9), LoadData.loadCharEff(10), LoadData.loadCharEffEye()],
            effect => Assert.Equal(zoomEff / 2, effect.gameobject.ScaleX));
    }

    [Fact]
    public void A_pool_grows_when_full_and_reuses_its_129th_entry()
    {
        Assert.Equal([false, false, false], LoadData.objEffChar.Select(e => e.gameobject.Active));
        // The pool starts with three hidden entries, so 130 requests use those and add 127.
        ObjectLoad[] taken = [.. Enumerable.Range(0, 130).Select(_ => LoadData.loadCharEff(1))];
        Assert.Equal(taken, LoadData.objEffChar);

        taken[128].show(false);
        Assert.Same(taken[128], LoadData.loadCharEff(1));
        Assert.True(taken[128].gameobject.Active);
        Assert.Equal(130, LoadData.objEffChar.Count);
    }

    [Fact]
    public void Pooled_objects_outlive_the_map()
    {
        DisplayObject map = new(Stage.World, "map");
        ObjectLoad[] effects = [LoadData.loadCharEff(1), LoadData.loadCharEff(9), LoadData.loadCharEff(10), LoadData.loadCharEffEye(), LoadData.loadCharEffAura()];
        DisplayObject[] objects = [LoadData.getEffFire(), .. effects.Select(e => e.gameobject)];
        foreach (DisplayObject o in objects) o.SetParent(map);

        // Has to run before the map is destroyed, or the objects would go with their parent.
        LoadData.resetFarentObj();
        map.Destroy();

        Assert.DoesNotContain(objects, o => o.Destroyed);
    }

    [Fact]
    public void Only_a_hidden_pet_of_the_same_kind_is_used_again()
    {
        ObjectLoad wolf = LoadData.loadThuNuoi(WOLF);
        Assert.NotSame(wolf, LoadData.loadThuNuoi(WOLF));

        LoadData.matAll.Tint = Color.Black;
        // Hides the pets as well as resetting the tint. The deer is requested first: a pool that
        // ignored the kind would hand out the wolf.
        LoadData.clearDisconnect();
        Assert.Equal(Color.White, LoadData.matAll.Tint);
        Assert.NotSame(wolf, LoadData.loadThuNuoi(DEER));
        Assert.Same(wolf, LoadData.loadThuNuoi(WOLF));
    }

    [Fact]
    public void A_fire_is_free_while_it_stands_at_the_origin()
    {
        DisplayObject first = LoadData.getEffFire();
        // One unit off the origin is enough to mark the fire as in use.
        first.Position = new(1, 0);
        Assert.NotSame(first, LoadData.getEffFire());

        (first.Position, first.Active) = (Vector2.Zero, false);
        Assert.Same(first, LoadData.getEffFire());
        Assert.True(first.Active);
    }
}
