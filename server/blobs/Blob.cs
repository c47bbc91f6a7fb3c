using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Kessar.Server.World;

/// <summary>
/// The payload of a data-sync reply after its sub-command, and the version that the login announces for it. That is computed from the content, so clients
/// fetch a changed data file by themselves.
/// </summary>
sealed record Blob(int Version, byte[] Bytes)
{
    /// <summary>Puts the version first. It also covers the fingerprint of data that clients fetch separately.</summary>
    public static Blob Of(ByteWriter content, byte[]? fingerprint = null) =>
        Of(content, fingerprint ?? [], (version, bytes) => new ByteWriter().Int(version).Raw(bytes));

    public static Blob WithVersionAtEnd(ByteWriter content) => Of(content, [], (version, bytes) => new ByteWriter().Raw(bytes).Int(version));

    static Blob Of(ByteWriter content, byte[] fingerprint, Func<int, byte[], ByteWriter> join)
    {
        byte[] bytes = content.ToArray();
        // At least 1: clients use -1 for data that they never had.
        int version = (BinaryPrimitives.ReadInt32BigEndian(SHA256.HashData([.. bytes, .. fingerprint])) & int.MaxValue) | 1;
        return new(version, join(version, bytes).ToArray());
    }
}
