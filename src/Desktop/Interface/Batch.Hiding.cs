using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop.Interface;

// Leaves out the hidden parts of upright faces. This saves a lot, because most screens consist of boxes on top of each other.
sealed partial class Batch
{
    /// <summary>
    /// Smallest number of hidden pixels that is worth cutting out. For fewer, the additional vertices would cost more than they save.
    /// </summary>
    const float WorthCutting = 2500;

    /// <summary>A rectangle of opaque pixels, and the index of the face that it belongs to.</summary>
    readonly record struct Cover(Vector2 Low, Vector2 High, int Face);

    readonly List<Cover> _covers = [];
    readonly List<(Vector2 low, Vector2 high)> _shown = [];

    /// <summary>Returns whether large opaque boxes cover the whole target, so that nothing behind the interface is visible.</summary>
    public bool Hides(int width, int height)
    {
        _shown.Clear();
        FindShown(default, new(width, height), CollectionsMarshal.AsSpan(_covers), least: 1);
        return _shown.Count == 0;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void NoteCover(in Face face)
    {
        if (Display.DrawsAll)
            return;
        if (face is { Kind: Kind.Box, IsUpright: true, IsOpaque: true } && Inside(face) is var (low, high) && Pixels(low, high) >= WorthCutting)
            _covers.Add(new(low, high, _faces.Count));
    }

    /// <summary>
    /// Returns the rectangle of whole pixels that an upright box fills completely, without its round corners and its soft edge.
    /// </summary>
    static (Vector2 low, Vector2 high) Inside(in Face face)
    {
        const float CornerShare = .3f, Rounding = .01f;
        var (box, middle) = (face.A.Box, (face.A.Place + face.C.Place) / 2);
        // Corrects the size if width and height are scaled differently, because the box was measured with the average scale.
        var stretch = (face.C.Place - face.A.Place) / (face.C.Picture - face.A.Picture);
        var half = (new Vector2(box.X, box.Y) - new Vector2(box.Z * CornerShare + box.W / 2)) * stretch + new Vector2(Rounding);
        // A pixel counts as inside if its middle is inside.
        return (Vector2.Max(Vector2.Round(middle - half), face.ClipLow), Vector2.Min(Vector2.Round(middle + half), face.ClipHigh));
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static float Pixels(Vector2 low, Vector2 high)
    {
        var size = Vector2.Max(high - low, default);
        return size.X * size.Y;
    }

    /// <summary>
    /// Finds the visible parts of a rectangle. Cuts out the largest area that is covered, then does the same with each remaining part.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void FindShown(Vector2 low, Vector2 high, ReadOnlySpan<Cover> covers, float least = WorthCutting)
    {
        float whole = Pixels(low, high), most = 0;
        if (whole == 0)
            return;
        Vector2 from = default, to = default;
        for (int i = 0; i < covers.Length && whole >= least; i++)
        {
            var (hiddenLow, hiddenHigh) = (Vector2.Max(low, covers[i].Low), Vector2.Min(high, covers[i].High));
            if (Pixels(hiddenLow, hiddenHigh) is var hidden && hidden > most)
                (most, from, to) = (hidden, hiddenLow, hiddenHigh);
        }
        if (most < least)
        {
            _shown.Add((low, high));
            return;
        }
        FindShown(low, new(high.X, from.Y), covers, least);
        FindShown(new(low.X, to.Y), high, covers, least);
        FindShown(new(low.X, from.Y), new(from.X, to.Y), covers, least);
        FindShown(new(to.X, from.Y), new(high.X, to.Y), covers, least);
    }

    /// <summary>Prepares the visible parts of all faces between two rows of pixels for drawing.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void LayOut(int top, int bottom)
    {
        var covers = CollectionsMarshal.AsSpan(_covers);
        for (int i = _first; i < _faces.Count; i++)
        {
            ref readonly var whole = ref CollectionsMarshal.AsSpan(_faces)[i];
            while (covers.Length > 0 && covers[0].Face <= i)
                covers = covers[1..];
            if (whole.Bounds is var (low, high) && (high.Y <= top || low.Y >= bottom))
                continue;
            var face = whole with
            {
                ClipLow = whole.ClipLow with { Y = MathF.Max(whole.ClipLow.Y, top) },
                ClipHigh = whole.ClipHigh with { Y = MathF.Min(whole.ClipHigh.Y, bottom) },
            };
            if (face.IsStraight)
                LayStraight(face, covers);
            else if (face.IsUpright)
                LayShown(face, face.A.Place.Y, face.C.Place.Y, covers);
            else
                Lay(face);
        }
    }

    /// <summary>Prepares the visible parts of an upright face between two heights for drawing.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void LayShown(in Face face, float top, float bottom, ReadOnlySpan<Cover> covers)
    {
        _shown.Clear();
        FindShown(Vector2.Max(new(face.A.Place.X, top), face.ClipLow), Vector2.Min(new(face.C.Place.X, bottom), face.ClipHigh), covers);
        foreach (var (low, high) in _shown)
            Lay(face.Part(low, high));
    }
}
