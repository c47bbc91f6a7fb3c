using System.Runtime.InteropServices;

namespace Kessar.Engine;

/// <summary>Large memory for a short time. An array would stay until the next full collection, and one from a pool even longer.</summary>
public readonly unsafe ref struct NativeBuffer<T>(int length) where T : unmanaged
{
    readonly void* start = NativeMemory.Alloc((nuint)length, (nuint)sizeof(T));

    public Span<T> Span => new(start, length);

    public void Dispose() => NativeMemory.Free(start);
}
