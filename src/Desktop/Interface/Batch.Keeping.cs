using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Desktop.Drawing;

namespace Desktop.Interface;

// Draws only the rows of pixels that have changed, if the target still shows the previous frame. Each row has a fingerprint, which is a
// hash of everything that the faces draw there. If a row's fingerprint is found at another height, the row was only scrolled, and can be
// copied.
sealed partial class Batch
{
    /// <summary>
    /// Smallest gap between changed rows, in rows, that isn't drawn again. Smaller gaps are drawn, because that is faster.
    /// </summary>
    const int WorthKeeping = 16;

    /// <summary>Shortest distance, in rows, by which content must have scrolled to be copied instead of drawn.</summary>
    const int ShortestScroll = 4;

    /// <summary>
    /// Largest number of frames in a row in which only changes are drawn. Then everything is drawn once, because the system may have
    /// cleared the window unnoticed.
    /// </summary>
    const int LongestKept = 60;

    /// <summary>Ranges of changed rows. The bottom is exclusive.</summary>
    readonly List<(int top, int bottom)> _changed = new(32);

    /// <summary>Fingerprints of all rows of the new frame.</summary>
    ulong[] _rows = [];

    /// <summary>Fingerprints of all rows that the target shows now.</summary>
    ulong[] _rowsKept = [];

    int _keptFor = LongestKept;

    /// <summary>Number of rows that were drawn in the latest frame.</summary>
    public int RowsDrawn => _changed.Sum(static rows => rows.bottom - rows.top);

    /// <summary>Makes the next frame draw everything.</summary>
    public void ForgetKept() => _keptFor = LongestKept;

    /// <summary>Finds the rows that have to be drawn. If content was scrolled, copies its rows where possible.</summary>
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
            // No row has the fingerprint 0, so all rows now count as changed.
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
        // If more than three quarters of the rows have changed, draws all rows. The target can then be cleared to the colour of a plain
        // backdrop, which is fast.
        if (count > height * 3 / 4)
        {
            _changed.Clear();
            _changed.Add((0, height));
        }
    }

    /// <summary>
    /// Calculates the fingerprint of each row from everything that the faces draw there. Heights are measured from the top of each face, so
    /// that a row keeps its fingerprint when it is scrolled.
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
            // The view of a camera may change in every frame, so its rows get a new fingerprint each time.
            if (face.Kind == Kind.Picture && face.Picture != atlas)
                print = Mixed(print, (ulong)_keptFor);
            float texels = face.Kind is Kind.Ink or Kind.Picture ? PictureAtlas.Size : 1;
            print = Mixed(print, face.A, top, texels);
            print = Mixed(print, face.B, top, texels);
            print = Mixed(print, face.C, top, texels);
            print = Mixed(print, face.D, top, texels);

            // Each row of a face counts as different, except in a backdrop, which has only one colour.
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

    /// <summary>
    /// Adds numbers to a fingerprint, rounded to an eighth of a pixel. This hides the rounding errors of positions, which are
    /// calculated with several matrices.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static ulong Mixed(ulong print, Vector4 values)
    {
        // Shifts all numbers a little. Otherwise, a sixteenth of a pixel would sometimes be rounded up and sometimes down.
        const float Aside = .137f;
        // Adding 0 turns -0 into 0. The two are equal, but have different bits.
        var eighths = Vector4.Round(values * 8 + new Vector4(Aside)) + Vector4.Zero;
        var (first, second) = Unsafe.BitCast<Vector4, (ulong, ulong)>(eighths);
        return Mixed(Mixed(print, first), second);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static ulong Mixed(ulong print, ulong value) => BitOperations.RotateLeft((print ^ value) * 0x9E3779B97F4A7C15, 29);

    /// <summary>
    /// Detects scrolling. Looks up where some of the changed rows were in the previous frame, and copies the area in which most rows have
    /// moved by the same distance.
    /// </summary>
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

    /// <summary>
    /// Finds the changed rows that were <paramref name="down"/> rows higher in the previous frame. Returns the range around all of them,
    /// and their number.
    /// </summary>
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

    /// <summary>
    /// Fills the rows from <paramref name="top"/> to <paramref name="bottom"/> (exclusive) with copies of the rows that are
    /// <paramref name="down"/> rows higher. Copies strip by strip, because a copy must not overlap its source.
    /// </summary>
    void Move(int top, int bottom, int down, int width, int height)
    {
        int count = bottom - top, most = Math.Abs(down);
        for (int done = 0; done < count; done += most)
        {
            int rows = Math.Min(most, count - done);
            // Starts at the end towards which the rows move, so that no strip is overwritten before it was copied.
            int first = down < 0 ? top + done : bottom - done - rows;
            // OpenGL counts rows from the bottom.
            int target = height - first - rows;
            Chip.CopyRows(target + down, target, rows, width);
        }
        Array.Copy(_rowsKept, top - down, _rowsKept, top, count);
    }
}
