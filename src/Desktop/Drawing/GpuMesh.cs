using System.Collections.Concurrent;
using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>Vertices and triangles in graphics memory.</summary>
sealed unsafe class GpuMesh : IDisposable
{
    /// <summary>Buffers of meshes that are no longer used. Only the drawing thread may release them.</summary>
    static readonly ConcurrentQueue<(uint, uint, uint)> Abandoned = [];

    /// <summary>Number of drawn indices after which <see cref="Chip.HandOver"/> is called.</summary>
    const int Portion = 24_000;

    static int _waiting;

    readonly uint _array, _corners, _order;

    /// <summary>Value of <see cref="_windows"/> when this mesh was created.</summary>
    readonly int _window;

    /// <summary>Number of times that a new window has invalidated all meshes.</summary>
    static int _windows;

    /// <summary>Number of indices, three per triangle.</summary>
    public readonly int Count;

    /// <summary>Number of meshes created so far, for tests.</summary>
    public static int Made { get; private set; }

    /// <summary>Number of draw calls for meshes so far, for tests.</summary>
    public static int Drawn { get; private set; }

    public GpuMesh(ReadOnlySpan<Corner> corners, ReadOnlySpan<ushort> order)
    {
        Made++;
        _window = _windows;
        Count = order.Length;
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        fixed (Corner* first = corners)
            _corners = Rlgl.LoadVertexBuffer(first, corners.Length * Corner.Size, false);
        Chip.Attribute(0, 3, Chip.Float, Corner.Size, 0);
        Chip.Attribute(1, 4, Chip.SignedByte, Corner.Size, 12);
        Chip.Attribute(2, 4, Chip.Byte, Corner.Size, 16);
        Chip.Attribute(3, 4, Chip.Byte, Corner.Size, 20, asShare: false);
        fixed (ushort* first = order)
            _order = Rlgl.LoadVertexBufferElement(first, order.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    ~GpuMesh() => Abandon();

    /// <summary>
    /// Lets the next call of <see cref="FreeAbandoned"/> release the mesh, without waiting for the garbage collector. The mesh must not be
    /// used afterwards.
    /// </summary>
    public void Dispose()
    {
        Abandon();
        GC.SuppressFinalize(this);
    }

    void Abandon()
    {
        if (_window == _windows)
            Abandoned.Enqueue((_array, _corners, _order));
    }

    /// <summary>
    /// Whether the mesh was created for the current window. If not, its memory was released with an earlier window, and it can't be drawn.
    /// </summary>
    public bool IsValid => _window == _windows;

    /// <summary>Invalidates all meshes. Called for a new window, which starts with empty graphics memory.</summary>
    public static void ForgetAll()
    {
        _windows++;
        Abandoned.Clear();
    }

    public void Draw() => Draw(0, Count);

    public void Draw(int first, int count)
    {
        Drawn++;
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArrayElements(first, count, null);
        _waiting += count;
        if (_waiting < Portion)
            return;
        _waiting = 0;
        Chip.HandOver();
    }

    public static void FreeAbandoned()
    {
        while (Abandoned.TryDequeue(out var mesh))
        {
            Rlgl.UnloadVertexArray(mesh.Item1);
            Rlgl.UnloadVertexBuffer(mesh.Item2);
            Rlgl.UnloadVertexBuffer(mesh.Item3);
        }
    }
}
