using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Desktop.Drawing;
using Raylib_cs;

namespace Desktop.Interface;

/// <summary>
/// Everything flat is a rectangle, and the pixel works out what it sees of it: a plain field, a rounded box, a soft glow, a letter or a
/// picture. A processor works through every line of a shader for every pixel, so each kind has a shader of its own.
/// </summary>
sealed unsafe partial class Batch
{
    public enum Kind : byte
    {
        Box,
        Glow,
        Ink,
        Picture,

        /// <summary>A picture whose pixels are those of the window, so that none has to be mixed from four.</summary>
        Stamp,

        /// <summary>The part of a box that has no edge.</summary>
        Wash,

        /// <summary>The same where nothing shows through.</summary>
        Solid,
    }

    /// <summary>
    /// Place in pixels, y down. For boxes and glows, the picture place is measured in pixels from the middle and the box holds half its size,
    /// its radius and the softness of its edge. For ink the box holds where the edge lies and how fast the distance grows.
    /// Colours are multiplied with their cover already; colour without cover adds light.
    /// </summary>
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

    /// <summary>Four corners, one after the other around it; where it may be seen, in whole pixels; and the texture of its picture.</summary>
    readonly record struct Face(Point A, Point B, Point C, Point D, Vector2 ClipLow, Vector2 ClipHigh, uint Picture)
    {
        public Kind Kind { get; init; } = (Kind)(byte)A.Way;

        public bool IsOpaque => (A.Colour & B.Colour & C.Colour & D.Colour) >> 24 == 255;

        /// <summary>A whole rectangle that is neither turned nor mirrored.</summary>
        public bool IsUpright { get; init; }

        /// <summary>A box whose sides lie between two columns of pixels.</summary>
        public bool IsStraight { get; init; }

        /// <summary>Around all that its mask lets through.</summary>
        public (Vector2 low, Vector2 high) Bounds
        {
            [MethodImpl(MethodImplOptions.AggressiveInlining)]
            get => (Vector2.MaxNative(Vector2.MinNative(Vector2.MinNative(A.Place, B.Place), Vector2.MinNative(C.Place, D.Place)), ClipLow),
                Vector2.MinNative(Vector2.MaxNative(Vector2.MaxNative(A.Place, B.Place), Vector2.MaxNative(C.Place, D.Place)), ClipHigh));
        }

        /// <summary>Of an upright one.</summary>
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

    /// <summary>By kind. Those of the lowest quality are made when it first needs them.</summary>
    readonly Brush?[] _brushes = new Brush?[Enum.GetValues<Kind>().Length];

    readonly List<Face> _faces = [];
    readonly List<Point> _all = new(Room);
    uint _array, _points, _picture;
    Vector2 _clipLow, _clipHigh;
    int _room;

    /// <summary>The faces before this one are not drawn.</summary>
    int _first;

    public Batch()
    {
        for (var kind = Kind.Box; kind <= Kind.Picture; kind++)
            _brushes[(int)kind] = new(kind);
        MakeRoom(Room);
    }

    /// <summary>Of the last time that it was drawn.</summary>
    public int DrawCalls { get; private set; }

    /// <summary>What follows is only seen here, in pixels with y down, and its pictures come from this texture.</summary>
    public void Continue(Area clip, uint picture) =>
        (_clipLow, _clipHigh, _picture) = (Vector2.Round(new(clip.X, clip.Y)), Vector2.Round(new(clip.Right, clip.Top)), picture);

    /// <summary>Four corners, one after the other around the rectangle.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Add(in Point a, in Point b, in Point c, in Point d)
    {
        // Such as the field that catches the pointer for a whole list.
        if ((a.Colour | b.Colour | c.Colour | d.Colour) == 0)
            return;
        // Places come through several matrices, and are level but for their rounding.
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

    /// <summary>Any part of a rectangle that bends outwards everywhere.</summary>
    public void Add(ReadOnlySpan<Point> corners)
    {
        for (int i = 2; i < corners.Length; i += 2)
            _faces.Add(new(corners[0], corners[i - 1], corners[i], corners[Math.Min(i + 1, corners.Length - 1)], _clipLow, _clipHigh, _picture));
    }

    /// <summary>Draws all into the open target and forgets it.</summary>
    /// <param name="atlas">The one texture whose pictures never change.</param>
    /// <param name="mayKeep">The target still has the last picture, and nothing else is drawn into it.</param>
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

    /// <summary>The buffer only ever grows, to twice its size.</summary>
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
        var (kind, low, high, picture) = stretch.Means;
        (_brushes[(int)kind] ??= new(kind)).Use(new(width, height));
        if (kind == Kind.Solid)
            Rlgl.DisableColorBlend();
        else
            Rlgl.EnableColorBlend();
        Rlgl.EnableScissorTest();
        // The graphics side counts rows from below.
        Rlgl.Scissor((int)low.X, height - (int)high.Y, (int)(high.X - low.X), (int)(high.Y - low.Y));
        if (picture != 0)
            Rlgl.EnableTexture(picture);
        Rlgl.DrawVertexArray(stretch.First, stretch.Count);
    }
}
