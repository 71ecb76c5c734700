using System.Collections.Concurrent;
using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>Corners and triangles in the memory of the graphics chip.</summary>
sealed unsafe class GpuMesh : IDisposable
{
    /// <summary>Meshes that nobody holds any more. Only the thread that draws may give their memory back.</summary>
    static readonly ConcurrentQueue<(uint, uint, uint)> Abandoned = [];

    /// <summary>Corners that are drawn between two calls of <see cref="Chip.HandOver"/>.</summary>
    const int Portion = 24_000;

    static int _waiting;

    readonly uint _array, _corners, _order;

    /// <summary>Which window it was made for.</summary>
    readonly int _window;
    static int _windows;

    /// <summary>Three per triangle.</summary>
    public readonly int Count;

    /// <summary>Meshes made so far, for a test that nothing is made twice.</summary>
    public static int Made { get; private set; }

    /// <summary>Draws so far, for a test that nobody draws what isn't seen.</summary>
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

    /// <summary>For a mesh with one owner, who knows when it is no longer needed. Others wait for the collector.</summary>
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

    /// <summary>False once another window has opened: the memory went with the old one.</summary>
    public bool IsValid => _window == _windows;

    /// <summary>A new window begins with empty memory.</summary>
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
