using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Desktop.Drawing;

namespace Desktop.Interface;

// Where the target keeps its last picture, only the rows of pixels that differ from it are drawn. A fingerprint tells them: a number that is
// mixed from all that the faces put into a row. Rows that are found at another height have merely scrolled, and are moved.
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

    /// <summary>Notes which rows have to be drawn. What has scrolled is at its new place afterwards.</summary>
    void FindChanges(int width, int height, uint atlas, bool mayKeep)
    {
        _changed.Clear();
        if (!mayKeep || Display.DrawsAll)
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
            // No row has this fingerprint, so all have changed.
            Array.Clear(_rowsKept);
        }
        TakeFingerprints(width, atlas);
        FollowScrolling(width, height);
        CompareRows(height);
        (_rows, _rowsKept) = (_rowsKept, _rows);
    }

    void CompareRows(int height)
    {
        int count = 0;
        for (int row = 0; row < height; row++)
        {
            if (_rows[row] == _rowsKept[row])
                continue;
            count++;
            if (_changed.Count > 0 && row - _changed[^1].bottom < WorthKeeping)
                _changed[^1] = (_changed[^1].top, row + 1);
            else
                _changed.Add((row, row + 1));
        }
        // All at once can be cleared to its backdrop.
        if (count > height * 3 / 4)
        {
            _changed.Clear();
            _changed.Add((0, height));
        }
    }

    /// <summary>
    /// Of all that the faces put into a row, in their order. Heights are counted from the top of each face, so that a row has the same fingerprint
    /// wherever it lies.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void TakeFingerprints(int width, uint atlas)
    {
        Array.Fill(_rows, (ulong)width);
        foreach (ref readonly var face in CollectionsMarshal.AsSpan(_faces)[_first..])
        {
            var (low, high) = face.Bounds;
            int top = (int)MathF.Floor(face.A.Place.Y);
            ulong print = Mixed((ulong)face.Kind, face.A.Box);
            print = Mixed(print, new Vector4(low.X, high.X, face.Picture, 0));
            // What a camera sees is never the same again.
            if (face.Kind == Kind.Picture && face.Picture != atlas)
                print = Mixed(print, (ulong)_keptFor);
            float texels = face.Kind is Kind.Ink or Kind.Picture ? PictureAtlas.Size : 1;
            print = Mixed(print, face.A, top, texels);
            print = Mixed(print, face.B, top, texels);
            print = Mixed(print, face.C, top, texels);
            print = Mixed(print, face.D, top, texels);

            // Only the backdrop is alike in all its rows.
            ulong step = face.Kind == Kind.Solid ? 0ul : 1;
            int firstRow = (int)MathF.Max(low.Y, 0), end = (int)MathF.Min(MathF.Ceiling(high.Y), _rows.Length);
            for (int row = firstRow; row < end; row++)
                _rows[row] = Mixed(_rows[row], print + step * (ulong)(row - top));
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static ulong Mixed(ulong print, in Point point, int top, float texels)
    {
        print = Mixed(print, new Vector4(point.Place.X, point.Place.Y - top, point.Picture.X * texels, point.Picture.Y * texels));
        return Mixed(print, (ulong)point.Way << 32 | point.Colour);
    }

    /// <summary>To an eighth of a pixel: numbers come through several matrices, and are the same but for their rounding.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static ulong Mixed(ulong print, Vector4 values)
    {
        // Otherwise a sixteenth of a pixel would lie just where the rounding turns.
        const float Aside = .137f;
        // The zero makes 0 of -0, which has other bits.
        var eighths = Vector4.Round(values * 8 + new Vector4(Aside)) + Vector4.Zero;
        var (first, second) = Unsafe.BitCast<Vector4, (ulong, ulong)>(eighths);
        return Mixed(Mixed(print, first), second);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static ulong Mixed(ulong print, ulong value) => BitOperations.RotateLeft((print ^ value) * 0x9E3779B97F4A7C15, 29);

    /// <summary>Looks where some of the changed rows were before, and moves all rows that have come the way of most.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void FollowScrolling(int width, int height)
    {
        const int Samples = 8;
        (int top, int bottom, int count) most = default;
        int wayOfMost = 0;
        for (int row = height / Samples / 2; row < height; row += height / Samples + 1)
        {
            if (_rows[row] == _rowsKept[row])
                continue;
            int before = Array.IndexOf(_rowsKept, _rows[row]), down = row - before;
            if (before < 0 || down == wayOfMost || Math.Abs(down) < ShortestScroll)
                continue;
            var moved = FindMoved(down, height);
            if (moved.count > most.count)
                (most, wayOfMost) = (moved, down);
        }
        bool isScroll = most.count > (most.bottom - most.top) / 2;
        if (isScroll)
            Move(most.top, most.bottom, wayOfMost, width, height);
    }

    /// <summary>The changed rows that the target has so far above their place: around all of them, and how many they are.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    (int top, int bottom, int count) FindMoved(int down, int height)
    {
        int top = 0, bottom = 0, count = 0;
        for (int row = Math.Max(0, down); row < height + Math.Min(0, down); row++)
        {
            if (_rows[row] == _rowsKept[row] || _rows[row] != _rowsKept[row - down])
                continue;
            if (count == 0)
                top = row;
            bottom = row + 1;
            count++;
        }
        return (top, bottom, count);
    }

    /// <summary>Fills rows with those that lie so far above them, in strips: a copy must not overlap what it is taken from.</summary>
    void Move(int top, int bottom, int down, int width, int height)
    {
        int count = bottom - top, most = Math.Abs(down);
        for (int done = 0; done < count; done += most)
        {
            int rows = Math.Min(most, count - done);
            // Begins where the way leads, so that no strip is overwritten before it is copied.
            int first = down < 0 ? top + done : bottom - done - rows;
            // The graphics side counts rows from below.
            int target = height - first - rows;
            Chip.CopyRows(target + down, target, rows, width);
        }
        Array.Copy(_rowsKept, top - down, _rowsKept, top, count);
    }
}
