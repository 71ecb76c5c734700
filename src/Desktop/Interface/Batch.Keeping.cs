using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Desktop.Drawing;

namespace Desktop.Interface;

// Where the target keeps its last picture, only the rows of pixels that differ from it are drawn. Rows that have merely scrolled are moved.
sealed partial class Batch
{
    /// <summary>Rows. Fewer that have stayed are drawn along with their neighbours, and a shorter way would take too many copies.</summary>
    const int WorthKeeping = 16, ShortestScroll = 4;

    /// <summary>Frames after which all is drawn anyway: the system may have taken the picture away without a word.</summary>
    const int LongestKept = 60;

    /// <summary>From the first row to the one after the last.</summary>
    readonly List<(int top, int bottom)> _changed = new(32);

    /// <summary>A fingerprint of every row: as it shall be, and as the target has it.</summary>
    ulong[] _rows = [], _rowsKept = [];

    int _keptFor = LongestKept;

    /// <summary>Of the last time that it was drawn.</summary>
    public int RowsDrawn => _changed.Sum(static rows => rows.bottom - rows.top);

    /// <summary>The next picture is drawn whole.</summary>
    public void ForgetKept() => _keptFor = LongestKept;

    void FindChanges(int width, int height, uint atlas, bool mayKeep)
    {
        _changed.Clear();
        if (!mayKeep)
        {
            ForgetKept();
            _changed.Add((0, height));
            return;
        }
        if (_rows.Length != height)
            (_rows, _rowsKept) = (new ulong[height], new ulong[height]);
        if (++_keptFor > LongestKept)
        {
            _keptFor = 0;
            Array.Clear(_rowsKept);
        }
        TakeFingerprints(width, atlas);
        FollowScrolling(width, height);
        int rows = 0;
        for (int row = 0; row < height; row++)
        {
            if (_rows[row] == _rowsKept[row])
                continue;
            rows++;
            if (_changed.Count > 0 && row - _changed[^1].bottom < WorthKeeping)
                _changed[^1] = (_changed[^1].top, row + 1);
            else
                _changed.Add((row, row + 1));
        }
        // All at once can be cleared to its backdrop.
        if (rows > height * 3 / 4)
        {
            _changed.Clear();
            _changed.Add((0, height));
        }
        (_rows, _rowsKept) = (_rowsKept, _rows);
    }

    /// <summary>Of all that the faces put into a row, in their order, wherever the row lies.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void TakeFingerprints(int width, uint atlas)
    {
        Array.Fill(_rows, (ulong)width);
        foreach (ref readonly var face in CollectionsMarshal.AsSpan(_faces)[_first..])
        {
            var (low, high) = face.Bounds;
            int top = (int)MathF.Floor(face.A.Place.Y), from = (int)MathF.Max(low.Y, 0), to = (int)MathF.Min(MathF.Ceiling(high.Y), _rows.Length);
            ulong print = Mixed(Mixed((ulong)face.Kind, face.A.Box), new Vector4(low.X, high.X, face.Picture, 0));
            // What a camera sees is never the same again.
            if (face.Kind == Kind.Picture && face.Picture != atlas)
                print = Mixed(print, (ulong)_keptFor);
            float texels = face.Kind is Kind.Ink or Kind.Picture ? PictureAtlas.Size : 1;
            print = Mixed(Mixed(Mixed(Mixed(print, face.A, top, texels), face.B, top, texels), face.C, top, texels), face.D, top, texels);
            // Only the backdrop is alike in all its rows.
            ulong step = face.Kind == Kind.Solid ? 0ul : 1;
            for (int row = from; row < to; row++)
                _rows[row] = Mixed(_rows[row], print + step * (ulong)(row - top));
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static ulong Mixed(ulong print, in Point point, int top, float texels) => Mixed(
        Mixed(print, new Vector4(point.Place.X, point.Place.Y - top, point.Picture.X * texels, point.Picture.Y * texels)),
        (ulong)point.Way << 32 | point.Colour);

    /// <summary>To an eighth of a pixel: numbers come through several matrices, and are the same but for their rounding.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static ulong Mixed(ulong print, Vector4 values)
    {
        var eighths = Vector4.Round(values * 8 + new Vector4(.137f)) + Vector4.Zero;
        var (first, second) = Unsafe.BitCast<Vector4, (ulong, ulong)>(eighths);
        return Mixed(Mixed(print, first), second);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static ulong Mixed(ulong print, ulong value) => BitOperations.RotateLeft((print ^ value) * 0x9E3779B97F4A7C15, 29);

    /// <summary>Looks where some of the changed rows were before, and takes the way that most others have come too.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void FollowScrolling(int width, int height)
    {
        const int Samples = 8;
        (int down, int top, int bottom, int gain) best = default;
        for (int sample = height / Samples / 2; sample < height; sample += height / Samples + 1)
        {
            int was = _rows[sample] == _rowsKept[sample] ? -1 : Array.IndexOf(_rowsKept, _rows[sample]), down = sample - was;
            if (was < 0 || down == best.down || Math.Abs(down) < ShortestScroll)
                continue;
            var way = (down, top: -1, bottom: 0, gain: 0);
            for (int row = Math.Max(0, down); row < height + Math.Min(0, down); row++)
            {
                if (_rows[row] != _rowsKept[row] && _rows[row] == _rowsKept[row - down])
                    way = (down, way.top < 0 ? row : way.top, row + 1, way.gain + 1);
            }
            if (way.gain > best.gain)
                best = way;
        }
        if (best.gain > (best.bottom - best.top) / 2)
            Move(best.top, best.bottom, best.down, width, height);
    }

    /// <summary>Fills rows with those that lie so far above them, in strips: a copy must not overlap what it is taken from.</summary>
    void Move(int top, int bottom, int down, int width, int height)
    {
        for (int done = 0; done < bottom - top; done += Math.Abs(down))
        {
            int rows = Math.Min(Math.Abs(down), bottom - top - done), first = down < 0 ? top + done : bottom - done - rows;
            // The graphics side counts rows from below.
            int to = height - first - rows;
            Chip.CopyRows(to + down, to, rows, width);
        }
        Array.Copy(_rowsKept, top - down, _rowsKept, top, bottom - top);
    }
}
