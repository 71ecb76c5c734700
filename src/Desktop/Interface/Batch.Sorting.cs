using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop.Interface;

// Sorts the faces, so that a whole screen needs few draw calls. The order of two faces only matters where they overlap. For example, the
// frames of several cards can be drawn at once, and then all their images.
sealed partial class Batch
{
    /// <summary>
    /// Width in pixels of the squares into which the screen is divided. Faces that touch the same square count as overlapping.
    /// </summary>
    const int Square = 8;

    /// <summary>Number of vertices of a face, which is drawn as two triangles.</summary>
    const int CornersOfFace = 6;

    /// <summary>What must be equal for faces to be drawn together.</summary>
    readonly record struct DrawState(Kind Kind, Vector2 ClipLow, Vector2 ClipHigh, uint Picture);

    /// <summary>Vertices that are drawn with one draw call.</summary>
    record struct Stretch(DrawState DrawState, int First, int Count);

    readonly List<Stretch> _stretches = new(128);
    readonly List<(Point a, Point b, Point c, Point d, int stretch)> _laid = new(Room / CornersOfFace);

    /// <summary>
    /// For each square of the screen, the index of the last draw call (<see cref="Stretch"/>) that draws into it. The squares are stored
    /// row by row.
    /// </summary>
    ushort[] _lastIn = [];

    Vector2 _size;
    int _squaresAcross;

    void BeginSorting(int width, int height)
    {
        (_size, _squaresAcross) = (new(width, height), width / Square + 1);
        int squares = _squaresAcross * (height / Square + 1);
        if (_lastIn.Length < squares)
            _lastIn = new ushort[squares];
        Array.Clear(_lastIn);
    }

    /// <summary>Adds a face to an existing draw call if possible. Everything that the face overlaps is still drawn before it.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Lay(in Face face)
    {
        Vector2 clipLow = Vector2.MaxNative(face.ClipLow, default), clipHigh = Vector2.MinNative(face.ClipHigh, _size);
        var (low, high) = face.Bounds;
        Vector2 shownLow = Vector2.MaxNative(low, clipLow), shownHigh = Vector2.MinNative(high, clipHigh);
        if (!Vector2.LessThanAll(shownLow, shownHigh))
            return;
        // An upright face was already cut to its visible area, so no clipping is needed when it is drawn.
        var state = new DrawState(face.Kind, face.IsUpright ? default : clipLow, face.IsUpright ? _size : clipHigh,
            face.Kind is Kind.Picture or Kind.Stamp ? face.Picture : 0);

        // A row of squares is given by the index of its first square.
        int left = (int)shownLow.X / Square, across = (int)shownHigh.X / Square - left + 1;
        int topRow = (int)shownLow.Y / Square * _squaresAcross + left, bottomRow = (int)shownHigh.Y / Square * _squaresAcross + left;
        int stretch = Display.DrawsAll ? Math.Max(0, _stretches.Count - 1) : 0;
        for (int row = topRow; row <= bottomRow; row += _squaresAcross)
            stretch = Latest(_lastIn.AsSpan(row, across), stretch);
        while (stretch < _stretches.Count && _stretches[stretch].DrawState != state)
            stretch++;
        if (stretch == _stretches.Count)
            _stretches.Add(new() { DrawState = state });
        for (int row = topRow; row <= bottomRow; row += _squaresAcross)
            _lastIn.AsSpan(row, across).Fill((ushort)stretch);
        CollectionsMarshal.AsSpan(_stretches)[stretch].Count += CornersOfFace;
        _laid.Add((face.A, face.B, face.C, face.D, stretch));
    }

    /// <summary>Returns the highest number in some squares, or <paramref name="known"/> if none is higher.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static int Latest(ReadOnlySpan<ushort> squares, int known)
    {
        while (squares.IndexOfAnyExceptInRange((ushort)0, (ushort)known) is >= 0 and var larger)
            known = squares[larger];
        return known;
    }

    /// <summary>Puts the vertices in the order of the draw calls, with two triangles for every face.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void EndSorting()
    {
        var stretches = CollectionsMarshal.AsSpan(_stretches);
        int total = 0;
        foreach (ref var stretch in stretches)
        {
            stretch.First = total;
            total += stretch.Count;
            // The vertices are counted again below, while they are written.
            stretch.Count = 0;
        }
        CollectionsMarshal.SetCount(_all, total);
        foreach (ref readonly var face in CollectionsMarshal.AsSpan(_laid))
        {
            ref var stretch = ref stretches[face.stretch];
            var corners = CollectionsMarshal.AsSpan(_all).Slice(stretch.First + stretch.Count, CornersOfFace);
            corners[0] = corners[3] = face.a;
            corners[1] = face.b;
            corners[2] = corners[4] = face.c;
            corners[5] = face.d;
            stretch.Count += CornersOfFace;
        }
    }
}
