using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop.Interface;

// The order of two faces only matters where they overlap. So the frames of all cards go out in one draw, then all their pictures, then all
// their words, and a whole screen needs few draws.
sealed partial class Batch
{
    /// <summary>Pixels. Faces that reach into the same square of this size count as overlapping.</summary>
    const int Square = 8;

    /// <summary>All that faces must share to be drawn together.</summary>
    readonly record struct Means(Kind Kind, Vector2 ClipLow, Vector2 ClipHigh, uint Picture);

    /// <summary>Corners that go out in one draw.</summary>
    record struct Stretch(Means Means, int First, int Count);

    readonly List<Stretch> _stretches = new(128);
    readonly List<(Point a, Point b, Point c, Point d, int stretch)> _laid = new(Room / 6);

    /// <summary>For each square, row by row: the last stretch that draws into it.</summary>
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

    /// <summary>Into the first stretch that has its means and comes after all that it overlaps.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void Lay(in Face face)
    {
        Vector2 clipLow = Vector2.MaxNative(face.ClipLow, default), clipHigh = Vector2.MinNative(face.ClipHigh, _size);
        var (low, high) = face.Bounds;
        (low, high) = (Vector2.MaxNative(low, clipLow), Vector2.MinNative(high, clipHigh));
        if (!Vector2.LessThanAll(low, high))
            return;
        // An upright face has been cut to its mask already.
        var means = new Means(face.Kind, face.IsUpright ? default : clipLow, face.IsUpright ? _size : clipHigh,
            face.Kind is Kind.Picture or Kind.Stamp ? face.Picture : 0);

        int left = (int)low.X / Square, across = (int)high.X / Square - left + 1;
        int from = (int)low.Y / Square * _squaresAcross + left, to = (int)high.Y / Square * _squaresAcross + left, number = 0;
        for (int row = from; row <= to; row += _squaresAcross)
        {
            var squares = _lastIn.AsSpan(row, across);
            while (squares.IndexOfAnyExceptInRange((ushort)0, (ushort)number) is >= 0 and var later)
                number = squares[later];
        }
        while (number < _stretches.Count && _stretches[number].Means != means)
            number++;
        if (number == _stretches.Count)
            _stretches.Add(new() { Means = means });
        for (int row = from; row <= to; row += _squaresAcross)
            _lastIn.AsSpan(row, across).Fill((ushort)number);
        CollectionsMarshal.AsSpan(_stretches)[number].Count += 6;
        _laid.Add((face.A, face.B, face.C, face.D, number));
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void EndSorting()
    {
        var stretches = CollectionsMarshal.AsSpan(_stretches);
        int points = 0;
        foreach (ref var stretch in stretches)
            (stretch.First, points, stretch.Count) = (points, points + stretch.Count, 0);
        CollectionsMarshal.SetCount(_all, points);
        foreach (ref readonly var face in CollectionsMarshal.AsSpan(_laid))
        {
            ref var stretch = ref stretches[face.stretch];
            var to = CollectionsMarshal.AsSpan(_all).Slice(stretch.First + stretch.Count, 6);
            to[0] = to[3] = face.a;
            to[1] = face.b;
            to[2] = to[4] = face.c;
            to[5] = face.d;
            stretch.Count += 6;
        }
    }
}
