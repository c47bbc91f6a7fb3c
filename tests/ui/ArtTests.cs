/*
 * Compares the names of looks and movements that the game requests with the skins and animations
 * that the loaded skeletons contain. The table cast holds the expected names for each model path,
 * many of them built by Char's own naming methods, so they follow the game's code. The model test
 * looks its path up there, loads the model and subtracts what it finds. Mounts are loaded by id
 * through LoadData, and pairs of pictures are compared by brightness alone.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// Every character and moving object has the looks and movements that the game requests.
public class ArtTests : GameTest
{
    static readonly string[] moves = ["stand", "move", "jump", "fall", "injure", "ride"], elements = ["_fire", "_water", "_wind", "_dark"];

    static readonly string[] heroMoves =
    [
        "Idle", "Run", "Walk", "Jump_Falling", "Jump_Down", "ride", "Jutsu1", "Punch_Combo", "Skill10", "Skill20", "Skill40",
        "Skill40_start", "Skill40_loop", "Skill40_end", "Skill50", "Skill80", "Skill100", "Skill100_B",
    ];

    /// <summary>
    /// Names are composed as in "M_LEG_1" or "BACK_CLOAK_1". A weapon has 14 looks: 1 to 10, and
    /// look 11 only in the variants lv0 to lv3, never as a bare "11". Empty weapon names are
    /// skipped, since they would yield a mere number.
    /// </summary>
    static readonly string[] plainLooks =
    [
        .. from sex in new[] { "M", "F" } from hair in Enumerable.Range(1, 3) select $"{sex}_HEAD_{hair}",
        .. from sex in new[] { "M", "F" } from part in new[] { "LEG", "ARMOR" } from level in Enumerable.Range(1, 10) select $"{sex}_{part}_{level}",
        .. from sex in new[] { "M", "F" } from part in new[] { "HAT", "GLOVES", "SHOES" } from level in Enumerable.Range(1, 10) select $"{sex}_{part}_{level}",
        .. from weapon in Char.NAME_WP where weapon != "" from look in Enumerable.Range(1, 10).Select(i => $"{i}").Concat(["11_lv0", "11_lv1", "11_lv2", "11_lv3"]) select weapon + look,
        .. from cloak in Enumerable.Range(1, 6) from side in new[] { "BACK", "FRONT" } select $"{side}_CLOAK_{cloak}",
    ];

    /// <summary>
    /// An id without a costume gives an empty name and is skipped; the others need one look for
    /// each body part.
    /// </summary>
    static IEnumerable<string> costumes =>
        from id in Enumerable.Range(0, 45) let name = Char.getNamePathFashion(id) where name != "" from part in Char.inspectedNameFS select part + name;

    // Lists the names that the game requests when a character uses a skill.
    static IEnumerable<string> skills(Func<Char, string> name, bool isHero) =>
        from id in Enumerable.Range(1, 146)
        let c = new Char { skillPaint = new SkillPaint { id = id } }
        where c.getNameEffHit() != null
        where isHero == id > 128
        select name(c);

    /// <summary>
    /// Passing false keeps the skill ids up to 128, and those without a hit effect drop out. The
    /// empty element keeps the plain movement beside its variants, as in "stand" and "stand_fire",
    /// so auras has 6 × 5 = 30 names.
    /// </summary>
    static readonly string[] skillNames = [.. skills(c => c.getNameEffHit(), false)], auras = [.. from move in moves from element in elements.Prepend("") select move + element];

    /// <summary>
    /// Static fields are initialised from top to bottom, so this table must stay below the lists it
    /// uses. An empty list of looks requires no skin by name, but the model test still puts on each
    /// skin it finds.
    /// </summary>
    static readonly Dictionary<string, (IEnumerable<string> Looks, IEnumerable<string> Movements)> cast = new()
    {
        ["Char/clone1"] = (plainLooks.Concat(costumes), moves.Concat(Char.NAME_ANIM_ATTACK[..8]).Concat(skills(c => c.getNameSKill(), false))),
        ["Char/headUI"] = (plainLooks.Concat(costumes), ["stand", "Idle"]),
        ["Char/cloneEff"] = ([], skillNames),
        ["Char/cloneCharEff"] = ([], skillNames.Concat(auras)),
        ["Char/cloneCharAura"] = ([], skillNames.Concat(auras)),
        ["Char/cloneEye"] = ([], elements.Select(e => "eye" + e)),
        ["Char/FXeff/clone"] = (Char.colorHeEff, ["lv1", "lv2", "lv3"]),
        ["Char/FXeff/cloneUI"] = (Char.colorHeEff, ["lv1", "lv2", "lv3"]),
        ["Char/ZorvekChar/export/cloneZorvek"] = (["Normal", Char.getNameHienNhan(9)], heroMoves),
        ["Char/ZorvekChar/export/cloneTavrix"] = (["Normal", Char.getNameHienNhan(10)], heroMoves),
        ["Char/ZorvekChar/export/Zorvek_UI"] = (["Normal", Char.getNameHienNhan(9)], ["Idle", "stand"]),
        ["Char/ZorvekChar/export/Tavrix_UI"] = (["Normal", Char.getNameHienNhan(10)], ["Idle", "stand"]),
        ["char/ZorvekChar/export/cloneEffZorvek"] = ([], ["Skill40_hit1", "Skill41_hit2", "Skill50", "Skill80", "Skill101", "Skill100"]),
        ["char/ZorvekChar/export/cloneEffTavrix"] = ([], ["Skill10", "Skill20", "Skill40", "Skill80_Velthra", "Skill100_B"]),
        ["char/ZorvekChar/eyeEff/cloneEffEye"] = ([], ["Skill"]),
    };

    /// <summary>
    /// The second argument of Range is a count: the ranges cover 1088 to 1092 and 1118 to 1122.
    /// </summary>
    static readonly int[] mounts =
        [443, 485, 523, 524, 688, 689, 841, 842, 843, 844, 1024, 1025, 1036, 1037, .. Enumerable.Range(1088, 5), .. Enumerable.Range(1118, 5)];

    public static TheoryData<string> Names => [.. cast.Keys];

    [Theory, MemberData(nameof(Names))]
    public void Each_model_has_every_look_and_movement(string path)
    {
        List<Exception> faults = [];
        // Subscribed before the model is created, so that failures reported during its creation
        // are collected too.
        GameLoop.Failed += faults.Add;
        Skeleton skeleton = (Resources.Template(path)?.Create() as ISkeletonObject)?.Skeleton;
        Assert.NotNull(skeleton);
        // Except leaves the expected names that are missing; additional skins or animations in the
        // model are allowed.
        Assert.Empty(cast[path].Looks.Except(skeleton.Data.SkinNames));
        Assert.Empty(cast[path].Movements.Except(skeleton.Data.AnimationNames));

        // Goes through all skins of the model, not just the expected ones. Finish has to run
        // before the handler is removed, or failures that it reports would be missed.
        foreach (string look in skeleton.Data.SkinNames) skeleton.Skin = skeleton.Data.FindSkin(look);
        Resources.Finish();
        GameLoop.Failed -= faults.Add;
        Assert.Empty(faults);
    }

    [Fact]
    public void Every_mount_has_all_grades_movements_and_a_window_model() => Assert.All(mounts, id =>
    {
        Skeleton mount = LoadData.loadThuNuoi((short)id).skeAnim;
        // A mount may have more skins than these five, but the next check allows exactly the four
        // animations.
        Assert.Superset(new HashSet<string> { "default", "lv1", "lv2", "lv3", "lv4" }, mount.Data.SkinNames.ToHashSet());
        Assert.Equal(["fall", "idle", "jump", "run"], mount.Data.AnimationNames.Order());
        Assert.InRange(mount.FindBone("BODY_ALL").WorldY, 0.3f, 1.5f);
        Assert.IsType<UISkeleton>(LoadData.loadThuNuoiUI((short)id));
    });

    [Theory]
    [InlineData("UI/imgGame/sprIconAuto0", "UI/imgGame/sprIconAuto1")] // auto-play: off and on
    [InlineData("ingame/imageSM/img1240", "ingame/imageSM/img1241")] // the sides of a war
    [InlineData("UI/chammap0", "UI/chammap1")] // on the small map: the hero's party and others
    public void Opposite_pictures_also_differ_in_grey(string one, string other)
    {
        const float Noticed = 0.25f, Enough = 0.2f;
        // Averaging ones and zeros gives the share of pixels that differ clearly. Of 32 × 32 =
        // 1024 pixels, at least 205 must do so to exceed a fifth.
        float different = greys(one).Zip(greys(other), (a, b) => Math.Abs(a - b) > Noticed ? 1f : 0).Average();
        Assert.True(different > Enough, $"{different:P0} of the pixels differ");

        // Both pictures are read at the same size, so Zip pairs equal positions. The weights add
        // up to 1 and the fourth value is ignored: full red gives 0.3 and full green 0.59, a
        // noticed difference, while red and blue (0.11) are too close.
        static IEnumerable<float> greys(string path)
        {
            const int Side = 32;
            return Resources.Pixels(path, Side, Side).Chunk(4).Select(p => (0.3f * p[0] + 0.59f * p[1] + 0.11f * p[2]) / byte.MaxValue);
        }
    }
}
