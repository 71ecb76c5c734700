using System.Runtime.InteropServices;
using Raylib_cs;

namespace Desktop.Interface;

// What the lowest quality saves by knowing what lies behind a thing.
sealed partial class Batch
{
    /// <summary>Whether a dark field is what shows at this pixel so far, letters aside.</summary>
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
    /// A field of nearly one colour that fills the open target is cleared to instead of drawn, which costs next to nothing.
    /// It is forgotten then, with all that lies behind it.
    /// </summary>
    public void FlattenBackdrop(int width, int height)
    {
        const float NearlyOne = 32;
        for (int i = _covers.Count - 1; i >= 0; i--)
        {
            var (low, high, number) = _covers[i];
            var face = _faces[number];
            Vector4 top = Channels(face.A.Colour), bottom = Channels(face.C.Colour), middle = (top + bottom) / 2;
            if (!Vector2.LessThanOrEqualAll(low, default) || !Vector2.GreaterThanOrEqualAll(high, new(width, height))
                || Vector4.Distance(top, bottom) > NearlyOne || face.A.Way != (uint)Kind.Box)
                continue;
            // Nothing here needs the depth, and clearing it would take as long again.
            Rlgl.DisableDepthMask();
            Raylib.ClearBackground(new((byte)middle.X, (byte)middle.Y, (byte)middle.Z));
            Rlgl.EnableDepthMask();
            _first = number + 1;
            return;
        }
    }

    static Vector4 Channels(uint colour) => new(colour & 255, colour >> 8 & 255, colour >> 16 & 255, colour >> 24);
}
