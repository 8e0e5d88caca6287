using System.Runtime.InteropServices;

namespace Vorlique.Engine;

/// <summary>Silence to work on. Its memory returns to the system at once, where the garbage collector would keep that of an array.</summary>
internal sealed unsafe class Scratch(int length) : IDisposable
{
    private readonly float* memory = (float*)NativeMemory.AllocZeroed((nuint)length, sizeof(float));

    public Span<float> Samples => new(memory, length);

    public void Dispose() => NativeMemory.Free(memory);
}
