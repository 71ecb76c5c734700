using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Desktop.Drawing;
using Raylib_cs;

namespace Desktop.Interface;

/// <summary>
/// Collects the faces of the interface, which are areas with four corners, and draws them. Shaders calculate what each pixel shows: a
/// rounded box, a soft glow, a letter or an image.
/// </summary>
sealed unsafe partial class Batch
{
    public enum Kind : byte
    {
        Box,
        Glow,
        Ink,
        Picture,

        /// <summary>
        /// An image that is drawn in its original size. This is faster, because each pixel is read once instead of being mixed from four.
        /// </summary>
        Stamp,

        /// <summary>The inside of a translucent box, without its edges.</summary>
        Wash,

        /// <summary>The inside of an opaque box, which is drawn without blending.</summary>
        Solid,
    }

    /// <summary>A vertex of the interface.</summary>
    /// <param name="Place">Position in the render target, in pixels with y down.</param>
    /// <param name="Picture">Position in the texture. For boxes and glows, the distance from their middle in pixels.</param>
    /// <param name="Box">
    /// For boxes, half the width, half the height, the radius of the corners and the softness of the edge. For letters, the distance that
    /// counts as the edge, and the sharpness of the edge.
    /// </param>
    /// <param name="Colour">Colour, premultiplied with alpha. With an alpha of 0, the colour only adds light.</param>
    /// <param name="Way">The <see cref="Kind"/>, and how much colour is taken away.</param>
    [StructLayout(LayoutKind.Sequential)]
    public record struct Point(Vector2 Place, Vector2 Picture, Vector4 Box, uint Colour, uint Way)
    {
        public const int Bytes = 40;

        public static Point Between(in Point a, in Point b, float share) => new(
            Vector2.Lerp(a.Place, b.Place, share), Vector2.Lerp(a.Picture, b.Picture, share), a.Box, Mix(a.Colour, b.Colour, share), a.Way);

        static uint Mix(uint a, uint b, float share)
        {
            if (a == b)
                return a;
            uint mixed = 0;
            for (int shift = 0; shift < 32; shift += 8)
                mixed |= (uint)MathF.Round(float.Lerp(a >> shift & 255, b >> shift & 255, share)) << shift;
            return mixed;
        }
    }

    /// <summary>
    /// An area of the interface with four corners, in order around it. Only the part between <c>ClipLow</c> and <c>ClipHigh</c> is visible;
    /// both are rounded to whole pixels. <c>Picture</c> is the texture to use if the area shows an image.
    /// </summary>
    readonly record struct Face(Point A, Point B, Point C, Point D, Vector2 ClipLow, Vector2 ClipHigh, uint Picture)
    {
        public Kind Kind { get; init; } = (Kind)(byte)A.Way;

        public bool IsOpaque => (A.Colour & B.Colour & C.Colour & D.Colour) >> 24 == 255;

        /// <summary>Whether this is a whole rectangle that is neither rotated nor mirrored.</summary>
        public bool IsUpright { get; init; }

        /// <summary>
        /// Whether this is a box whose left and right sides lie exactly between two pixels, so that they needn't be smoothed.
        /// </summary>
        public bool IsStraight { get; init; }

        /// <summary>The bounds of the visible part, in pixels.</summary>
        public (Vector2 low, Vector2 high) Bounds
        {
            [MethodImpl(MethodImplOptions.AggressiveInlining)]
            get => (Vector2.MaxNative(Vector2.MinNative(Vector2.MinNative(A.Place, B.Place), Vector2.MinNative(C.Place, D.Place)), ClipLow),
                Vector2.MinNative(Vector2.MaxNative(Vector2.MaxNative(A.Place, B.Place), Vector2.MaxNative(C.Place, D.Place)), ClipHigh));
        }

        /// <summary>Returns a part of this face. The face must be upright.</summary>
        public Face Part(Vector2 low, Vector2 high) => low == A.Place && high == C.Place
            ? this
            : this with { A = At(low), B = At(new(high.X, low.Y)), C = At(high), D = At(new(low.X, high.Y)) };

        public Point At(Vector2 place)
        {
            var share = (place - A.Place) / (C.Place - A.Place);
            return Point.Between(Point.Between(A, B, share.X), Point.Between(D, C, share.X), share.Y) with { Place = place };
        }
    }

    const int Room = 1 << 14;

    /// <summary>The shader programs by kind. Programs that only the lowest quality needs are created on first use.</summary>
    readonly Brush?[] _brushes = new Brush?[Enum.GetValues<Kind>().Length];

    readonly List<Face> _faces = [];
    readonly List<Point> _all = new(Room);
    uint _array, _points, _picture;
    Vector2 _clipLow, _clipHigh;
    int _room;

    /// <summary>Index of the first face that has to be drawn. All faces before it are skipped.</summary>
    int _first;

    public Batch()
    {
        for (var kind = Kind.Box; kind <= Kind.Picture; kind++)
            _brushes[(int)kind] = new(kind);
        MakeRoom(Room);
    }

    /// <summary>Number of draw calls that the latest frame needed.</summary>
    public int DrawCalls { get; private set; }

    /// <summary>Sets the visible area, in pixels with y down, and the texture for everything that is added next.</summary>
    public void Continue(Area clip, uint picture) =>
        (_clipLow, _clipHigh, _picture) = (Vector2.Round(new(clip.X, clip.Y)), Vector2.Round(new(clip.Right, clip.Top)), picture);

    /// <summary>Adds a face. Its corners must be in order around it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Add(in Point a, in Point b, in Point c, in Point d)
    {
        // Skips invisible rectangles, such as the one that catches the pointer for a whole list.
        if ((a.Colour | b.Colour | c.Colour | d.Colour) == 0)
            return;
        // Tolerance in pixels. Even an upright rectangle is slightly uneven, because positions are calculated with several matrices.
        const float Level = .02f;
        var face = new Face(a, b, c, d, _clipLow, _clipHigh, _picture)
        {
            IsUpright = a.Place.X < c.Place.X && a.Place.Y < c.Place.Y && a.Picture != c.Picture
                && Vector2.Distance(b.Place, new(c.Place.X, a.Place.Y)) + Vector2.Distance(d.Place, new(a.Place.X, c.Place.Y)) < Level,
        };
        if (IsPlain && face is { IsUpright: true, Kind: Kind.Box })
            Straighten(ref face);
        NoteCover(face);
        _faces.Add(face);
    }

    /// <summary>Adds a convex shape with any number of corners, in order around it.</summary>
    public void Add(ReadOnlySpan<Point> corners)
    {
        for (int i = 2; i < corners.Length; i += 2)
            _faces.Add(new(corners[0], corners[i - 1], corners[i], corners[Math.Min(i + 1, corners.Length - 1)], _clipLow, _clipHigh, _picture));
    }

    /// <summary>Draws all collected faces into the open render target, then empties the batch.</summary>
    /// <param name="atlas">The texture of the picture atlas. Images in other textures may change in every frame.</param>
    /// <param name="mayKeep">
    /// Whether the target still shows the previous frame and nothing else was drawn into it. Unchanged rows can then be left as they are.
    /// </param>
    public void Draw(int width, int height, uint ink, uint atlas, bool mayKeep)
    {
        var backdrop = IsPlain ? FlattenBackdrop(width, height) : null;
        FindChanges(width, height, atlas, mayKeep);
        if (backdrop is { } colour && _changed is [(0, var end)] && end == height)
            ClearTo(colour);
        BeginSorting(width, height);
        foreach (var (top, bottom) in _changed)
            LayOut(top, bottom);
        EndSorting();
        DrawCalls = _stretches.Count;
        if (_all.Count > 0)
        {
            Begin(ink);
            foreach (ref readonly var stretch in CollectionsMarshal.AsSpan(_stretches))
                Draw(stretch, width, height);
            Rlgl.EnableColorBlend();
            Rlgl.DisableScissorTest();
            Rlgl.DisableVertexArray();
            Rlgl.DisableTexture();
            Rlgl.ActiveTextureSlot(0);
            Rlgl.DisableTexture();
            Rlgl.DisableShader();
            Raylib.EndBlendMode();
            Rlgl.EnableBackfaceCulling();
        }
        Clear();
    }

    public void Clear()
    {
        _first = 0;
        _faces.Clear();
        _covers.Clear();
        _laid.Clear();
        _all.Clear();
        _stretches.Clear();
    }

    void Begin(uint ink)
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Raylib.BeginBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(ink);
        Rlgl.ActiveTextureSlot(1);
        MakeRoom(_all.Count);
        Rlgl.EnableVertexArray(_array);
        fixed (Point* first = CollectionsMarshal.AsSpan(_all))
            Rlgl.UpdateVertexBuffer(_points, first, _all.Count * Point.Bytes, 0);
    }

    /// <summary>Makes sure that the vertex buffer is large enough. If it isn't, the new buffer has at least twice the size.</summary>
    void MakeRoom(int points)
    {
        if (points <= _room)
            return;
        if (_room > 0)
        {
            Rlgl.UnloadVertexArray(_array);
            Rlgl.UnloadVertexBuffer(_points);
        }
        _room = Math.Max(points, _room * 2);
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        _points = Rlgl.LoadVertexBuffer(null, _room * Point.Bytes, true);
        Chip.Attribute(0, 2, Chip.Float, Point.Bytes, 0);
        Chip.Attribute(1, 2, Chip.Float, Point.Bytes, 8);
        Chip.Attribute(2, 4, Chip.Float, Point.Bytes, 16);
        Chip.Attribute(3, 4, Chip.Byte, Point.Bytes, 32);
        Chip.Attribute(4, 4, Chip.Byte, Point.Bytes, 36);
        Rlgl.DisableVertexArray();
    }

    void Draw(in Stretch stretch, int width, int height)
    {
        var (kind, low, high, picture) = stretch.DrawState;
        (_brushes[(int)kind] ??= new(kind)).Use(new(width, height));
        if (kind == Kind.Solid)
            Rlgl.DisableColorBlend();
        else
            Rlgl.EnableColorBlend();
        Rlgl.EnableScissorTest();
        // OpenGL counts rows from the bottom.
        Rlgl.Scissor((int)low.X, height - (int)high.Y, (int)(high.X - low.X), (int)(high.Y - low.Y));
        if (picture != 0)
            Rlgl.EnableTexture(picture);
        Rlgl.DrawVertexArray(stretch.First, stretch.Count);
    }
}
