/*
 * Encodes the world's data when an instance is created, so later changes to the world do not show
 * in it.
 */
namespace Kessar.Server.World;

/// <summary>The data-sync replies in one language, encoded once.</summary>
sealed class DataBlobs(WorldData world, int language)
{
    /// <summary>
    /// The fingerprint changes the version when only a picture changes, though the bytes here stay
    /// the same.
    /// </summary>
    public Blob Data { get; } = Blob.Of(GeneralData.Write(world, language), world.Pictures.Fingerprint());
    public Blob Maps { get; } = Blob.Of(MapData.Write(world, language));
    public Blob Skills { get; } = Blob.Of(SkillData.Write(world, language));
    public Blob Items { get; } = Blob.Of(ItemData.Write(world, language));
    public Blob BattlePass { get; } = Blob.Of(BattlePassData.Write(world, language));
    /// <summary>
    /// Covers the separately fetched records too, so a change in them alone gives a new version.
    /// </summary>
    public Blob MapRecords { get; } = Blob.Of(MapRecordData.Write(world), fingerprint: MapRecordData.WriteFetched(world).ToArray());
    public Blob Decorations { get; } = Blob.WithVersionAtEnd(DecorationData.Write(world));
    public Blob Exits { get; } = Blob.Of(MapRecordData.WriteExits(world));
}
