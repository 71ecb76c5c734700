using System.Runtime.InteropServices;
using Raylib_cs;

namespace Desktop.Interface;

// Saves time at the lowest quality: skips what would hardly be visible, and aligns boxes to whole pixels.
sealed partial class Batch
{
    /// <summary>Whether the quality setting has its lowest value. The interface is then drawn without ornaments.</summary>
    public static bool IsPlain => Quality.Level == 0;

    /// <summary>Returns whether a pixel shows a dark box, judging by what was added so far. Letters are ignored.</summary>
    public bool IsDarkAt(Vector2 pixel)
    {
        const float Dark = 64, Covering = 190;
        var faces = CollectionsMarshal.AsSpan(_faces);
        for (int i = faces.Length - 1; i >= 0; i--)
        {
            ref readonly var face = ref faces[i];
            if (face.Kind == Kind.Ink || !face.IsUpright || !Vector2.GreaterThanAll(pixel, Vector2.Max(face.A.Place, face.ClipLow))
                || !Vector2.LessThanAll(pixel, Vector2.Min(face.C.Place, face.ClipHigh)))
                continue;
            var colour = Channels(face.At(pixel).Colour);
            return face.Kind == Kind.Box && colour.W >= Covering && Vector4.Dot(colour, new(.3f, .59f, .11f, 0)) < Dark;
        }
        return false;
    }

    /// <summary>
    /// Looks for a box that fills the whole target and has nearly one colour. If there is one, gives it exactly one colour, skips
    /// everything behind it, and returns the colour. Otherwise returns null.
    /// </summary>
    Color? FlattenBackdrop(int width, int height)
    {
        const float NearlyOne = 32;
        for (int i = _covers.Count - 1; i >= 0; i--)
        {
            var (low, high, number) = _covers[i];
            var face = _faces[number];
            if (!Vector2.LessThanOrEqualAll(low, default) || !Vector2.GreaterThanOrEqualAll(high, new(width, height))
                || Vector4.Distance(Channels(face.A.Colour), Channels(face.C.Colour)) > NearlyOne || face.A.Way != (uint)Kind.Box)
                continue;
            uint flat = Point.Between(face.A, face.C, .5f).Colour;
            Point At(float x, float y) => new(new(x, y), default, default, flat, (uint)Kind.Solid);
            _faces[_first = number] = face with
            {
                A = At(0, 0),
                B = At(width, 0),
                C = At(width, height),
                D = At(0, height),
                Kind = Kind.Solid,
                IsStraight = false,
            };
            return new((byte)flat, (byte)(flat >> 8), (byte)(flat >> 16));
        }
        return null;
    }

    /// <summary>Fills the target with the colour of the backdrop, which is faster than drawing the backdrop.</summary>
    void ClearTo(Color backdrop)
    {
        // Doesn't clear the depth buffer, because the interface doesn't use it.
        Rlgl.DisableDepthMask();
        Raylib.ClearBackground(backdrop);
        Rlgl.EnableDepthMask();
        _first++;
    }

    /// <summary>
    /// Moves the left and right sides of a large box to whole pixels, so that only its upper and lower ends need smoothing.
    /// </summary>
    static void Straighten(ref Face face)
    {
        var (box, middle) = (face.A.Box, (face.A.Place.X + face.C.Place.X) / 2);
        bool isStretched = Vector2.Distance(face.C.Place - face.A.Place, face.C.Picture - face.A.Picture) > .1f;
        if (isStretched || box.W is > 1 or < 0 || 4 * box.X * (box.Y - box.Z) < WorthCutting || box.X < Square)
            return;
        float left = MathF.Round(middle - box.X), right = MathF.Round(middle + box.X);
        box.X = (right - left) / 2;
        Point Moved(in Point point, float x) =>
            point with { Place = point.Place with { X = x }, Picture = point.Picture with { X = x - left - box.X }, Box = box };
        face = face with { A = Moved(face.A, left), B = Moved(face.B, right), C = Moved(face.C, right), D = Moved(face.D, left), IsStraight = true };
    }

    /// <summary>Adds a box with straight sides: its two smoothed ends, and plain colour between them.</summary>
    void LayStraight(in Face face, ReadOnlySpan<Cover> covers)
    {
        float middle = (face.A.Place.Y + face.C.Place.Y) / 2, reach = face.A.Box.Y - MathF.Max(face.A.Box.Z, .5f);
        float top = MathF.Round(middle - reach), bottom = MathF.Round(middle + reach);
        LayShown(face, face.A.Place.Y, top, covers);
        LayShown(face, bottom, face.C.Place.Y, covers);
        LayShown(face with { Kind = face.IsOpaque ? Kind.Solid : Kind.Wash }, top, bottom, covers);
    }

    static Vector4 Channels(uint colour) => new(colour & 255, colour >> 8 & 255, colour >> 16 & 255, colour >> 24);
}
