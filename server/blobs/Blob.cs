using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Kessar.Server.World;

/// <summary>
/// The payload of one data-sync reply after its sub-command, and the version that the login announces for it.
/// The version comes from the content, so a changed data file reaches the clients by itself.
/// </summary>
sealed record Blob(int Version, byte[] Bytes)
{
    /// <summary>The version stands in front. It also changes with the fingerprint of what clients fetch beside this blob.</summary>
    public static Blob Of(ByteWriter content, byte[]? fingerprint = null) =>
        Of(content, fingerprint ?? [], (version, bytes) => new ByteWriter().Int(version).Raw(bytes));

    public static Blob WithVersionAtEnd(ByteWriter content) => Of(content, [], (version, bytes) => new ByteWriter().Raw(bytes).Int(version));

    static Blob Of(ByteWriter content, byte[] fingerprint, Func<int, byte[], ByteWriter> join)
    {
        byte[] bytes = content.ToArray();
        // From 1 up: clients keep -1 for what they never had.
        int version = (BinaryPrimitives.ReadInt32BigEndian(SHA256.HashData([.. bytes, .. fingerprint])) & int.MaxValue) | 1;
        return new(version, join(version, bytes).ToArray());
    }
}
