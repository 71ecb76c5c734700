using System.Runtime.CompilerServices;

namespace Desktop.Drawing;

/// <summary>An image with four bytes per pixel, starting with the lowest row. The colours are premultiplied with alpha.</summary>
sealed record Photograph(int Width, int Height, byte[] Pixels);

/// <summary>
/// Renders a shape on the processor, with light similar to that of <see cref="Painter"/>. The image is calculated at twice its size,
/// a few rows at a time, and then reduced, so that its edges are smooth.
/// </summary>
sealed class SoftCamera
{
    const int Fine = 2, Rows = 32 * Fine, ShadowSize = 512;

    /// <summary>Makes the runtime optimise a method at its first call, instead of only after many calls.</summary>
    const MethodImplOptions Fast = MethodImplOptions.AggressiveOptimization;

    static readonly Vector3 Ink = Colour.Ink.ToVector3() * 255;
    static readonly Mood Mood = Studio.IconMood;
    static readonly Vector3 ToSun = -Vector3.Normalize(Mood.Direction);

    /// <summary>
    /// Positions and colours of the lamps. The positions are relative to the middle of the image, whose longer side is two units long.
    /// </summary>
    static readonly (Vector3 place, Vector3 colour)[] Lamps =
        [(new(-1.8f, -.8f, -1.2f), new(1.15f, 1.05f, 1.6f)), (new(1.6f, 1.4f, 1.4f), new(.5f, .42f, .3f))];

    /// <summary>The colours of a triangle, with and without the sun.</summary>
    /// <param name="Steady">Colour in shadow, at the lower left corner of the image.</param>
    /// <param name="Across">Change of the colour in shadow with each pixel to the right.</param>
    /// <param name="Up">Change of the colour in shadow with each pixel upwards.</param>
    /// <param name="Sunny">Colour that the sun adds.</param>
    /// <param name="ShadowBias">
    /// Things cast a shadow on the triangle if they are nearer to the sun by more than this, in pixels of the shadow map.
    /// </param>
    readonly record struct Face(Vector3 Steady, Vector3 Across, Vector3 Up, Vector3 Sunny, float ShadowBias);

    readonly float[] _shadow = new float[ShadowSize * ShadowSize];
    float[] _depth = [], _far = [];

    /// <summary>Number of the triangle that each pixel shows, counted from 1. 0 is an empty pixel.</summary>
    int[] _seen = [];
    Vector3[] _corners = [];
    Face[] _faces = [];
    Matrix4x4 _toShadow;
    int _width, _height;

    /// <summary>Renders a shape.</summary>
    /// <param name="shape">The shape to render, seen from +z.</param>
    /// <param name="turn">Rotation of the shape. The shape is then scaled to fill the image.</param>
    /// <param name="width">Width of the image in pixels.</param>
    /// <param name="height">Height of the image in pixels.</param>
    /// <param name="outline">Width of the dark line around the shape, in pixels.</param>
    public Photograph Take(Shape shape, Matrix4x4 turn, int width, int height, float outline)
    {
        (_width, _height) = (width * Fine, height * Fine);
        Place(shape, turn, outline * Fine);
        if (_depth.Length < _width * Rows)
            (_depth, _seen) = (new float[_width * Rows], new int[_width * Rows]);
        byte[] pixels = new byte[width * height * 4];
        for (int low = 0; low < _height; low += Rows)
        {
            int high = Math.Min(low + Rows, _height);
            Array.Fill(_depth, float.MinValue);
            Array.Clear(_seen);
            for (int i = 0; i < _faces.Length; i++)
            {
                if (_faces[i] != default)
                    Fill(_corners[i * 3], _corners[i * 3 + 1], _corners[i * 3 + 2], _depth, _width, low, high, _seen, i + 1);
            }
            Develop(pixels, low, high);
        }
        if (outline > 0)
            Outline(pixels, width, height, outline);
        return new(width, height, pixels);
    }

    /// <summary>
    /// Calculates where each vertex is in the image, the light on all triangles that face the camera, and the shadow map.
    /// </summary>
    void Place(Shape shape, Matrix4x4 turn, float outline)
    {
        var (low, high) = shape.Bounds(turn);
        float margin = outline * 1.5f + Fine;
        float scale = MathF.Min((_width - 2 * margin) / (high.X - low.X), (_height - 2 * margin) / (high.Y - low.Y));
        // Depth is measured in pixels as well, so that directions aren't distorted when the light is calculated.
        var middle = new Vector3(_width / 2f, _height / 2f, 0);
        var place = turn * Move(-(low + high) / 2) * Scale(scale) * Move(middle);
        var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, ToSun));
        var up = Vector3.Cross(ToSun, side);
        var look = new Matrix4x4(side.X, up.X, ToSun.X, 0, side.Y, up.Y, ToSun.Y, 0, side.Z, up.Z, ToSun.Z, 0, 0, 0, 0, 1);
        _toShadow = Move(-middle) * look * Scale(ShadowSize / (scale * (high - low).Length())) * Move(ShadowSize / 2f, ShadowSize / 2f, 0);

        (_corners, _faces) = (new Vector3[shape.Corners.Count], new Face[shape.Triangles]);
        for (int i = 0; i < _corners.Length; i++)
            _corners[i] = Vector3.Transform(shape.Corners[i], place);
        Array.Fill(_shadow, float.MinValue);
        for (int i = 0; i < _faces.Length; i++)
        {
            Vector3 a = _corners[i * 3], b = _corners[i * 3 + 1], c = _corners[i * 3 + 2];
            Fill(Vector3.Transform(a, _toShadow), Vector3.Transform(b, _toShadow), Vector3.Transform(c, _toShadow),
                _shadow, ShadowSize, 0, ShadowSize, null, 0);
            if (Vector3.Cross(b - a, c - a).Z > 0)
                _faces[i] = Light(a, b, c, shape.Colours[i]);
        }
    }

    Face Light(Vector3 a, Vector3 b, Vector3 c, Colour colour)
    {
        var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        var surface = new Vector3(MathF.Pow(colour.R, 2.2f), MathF.Pow(colour.G, 2.2f), MathF.Pow(colour.B, 2.2f));
        Vector3 atA = Steady(a), toB = Steady(b) - atA, toC = Steady(c) - atA;
        float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        var across = (toB * (c.Y - a.Y) - toC * (b.Y - a.Y)) / area;
        var up = (toC * (b.X - a.X) - toB * (c.X - a.X)) / area;
        float facing = MathF.Max(0, Vector3.Dot(normal, ToSun));
        // The more a triangle is turned away from the sun, the more its depth changes from one pixel to the next. Without this tolerance,
        // the triangle would cast a shadow on itself.
        float shadowBias = 1.5f + 2.5f * MathF.Sqrt(1 - MathF.Min(1, facing * facing)) / MathF.Max(.12f, facing);
        return new(atA - across * a.X - up * a.Y, across, up, surface * Mood.Sun * (facing * colour.A), shadowBias);

        Vector3 Steady(Vector3 corner)
        {
            var light = Vector3.Lerp(Mood.Ground, Mood.Sky, normal.Y * .5f + .5f);
            var place = (corner - new Vector3(_width / 2f, _height / 2f, 0)) * (2f / Math.Max(_width, _height));
            foreach (var (lamp, shine) in Lamps)
            {
                var way = lamp - place;
                float far = way.LengthSquared();
                light += shine * ((MathF.Max(0, Vector3.Dot(normal, way) / MathF.Sqrt(far)) * .85f + .15f) / (.7f + far * .42f));
            }
            float edge = 1 - normal.Z;
            light += Mood.Sky * (edge * edge * edge * Mood.Rim);
            return surface * Vector3.Lerp(new(1.4f), light, colour.A);
        }
    }

    /// <summary>
    /// Draws the part of a triangle that lies between the rows <paramref name="low"/> and <paramref name="high"/> (exclusive). Skips pixels
    /// that already show something nearer. A greater depth is nearer.
    /// </summary>
    [MethodImpl(Fast)]
    static void Fill(Vector3 a, Vector3 b, Vector3 c, float[] depth, int width, int low, int high, int[]? seen, int number)
    {
        float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        int first = Math.Max(low, (int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y))), last = Math.Min(high - 1, (int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)));
        if (first > last || MathF.Abs(area) < 1e-6f)
            return;
        int left = Math.Max(0, (int)MathF.Min(a.X, MathF.Min(b.X, c.X))), right = Math.Min(width - 1, (int)MathF.Max(a.X, MathF.Max(b.X, c.X)));
        // How much the barycentric coordinates of b and c change from one pixel to the next, to the right and upwards.
        float acrossB = (c.Y - a.Y) / area, acrossC = (a.Y - b.Y) / area, upB = (a.X - c.X) / area, upC = (b.X - a.X) / area;
        for (int y = first; y <= last; y++)
        {
            float x0 = left + .5f - a.X, y0 = y + .5f - a.Y, ofB = x0 * acrossB + y0 * upB, ofC = x0 * acrossC + y0 * upC;
            for (int at = (y - low) * width + left, end = at + right - left; at <= end; at++, ofB += acrossB, ofC += acrossC)
            {
                if (ofB < 0 || ofC < 0 || ofB + ofC > 1)
                    continue;
                float z = a.Z + ofB * (b.Z - a.Z) + ofC * (c.Z - a.Z);
                if (z <= depth[at])
                    continue;
                depth[at] = z;
                if (seen is not null)
                    seen[at] = number;
            }
        }
    }

    /// <summary>Calculates the colours of some rows, and writes them into the image at its final size.</summary>
    [MethodImpl(Fast)]
    void Develop(byte[] pixels, int low, int high)
    {
        int width = _width / Fine;
        for (int y = low / Fine; y < high / Fine; y++)
        {
            for (int x = 0; x < width; x++)
            {
                var sum = Vector4.Zero;
                for (int i = 0; i < Fine * Fine; i++)
                {
                    int column = x * Fine + i % Fine, row = y * Fine + i / Fine, at = (row - low) * _width + column;
                    if (_seen[at] > 0)
                        sum += new Vector4(Shade(_faces[_seen[at] - 1], new(column + .5f, row + .5f, _depth[at])), 1);
                }
                if (sum.W > 0)
                    Set(pixels, y * width + x, sum * (255f / (Fine * Fine)));
            }
        }
    }

    [MethodImpl(Fast)]
    Vector3 Shade(in Face face, Vector3 place)
    {
        var colour = face.Steady + face.Across * place.X + face.Up * place.Y;
        if (face.Sunny != Vector3.Zero)
        {
            var seen = Vector3.Transform(place, _toShadow);
            int clear = 0;
            for (int i = 0; i < 4; i++)
            {
                int x = Math.Clamp((int)seen.X + (i & 1) * 2 - 1, 0, ShadowSize - 1), y = Math.Clamp((int)seen.Y + (i & 2) - 1, 0, ShadowSize - 1);
                clear += _shadow[y * ShadowSize + x] < seen.Z + face.ShadowBias ? 1 : 0;
            }
            colour += face.Sunny * (clear / 4f);
        }
        // Adjusts brightness and contrast like the shader of Painter.
        colour = Vector3.SquareRoot(colour / (colour + new Vector3(.9f)) * 1.75f);
        return Vector3.Clamp(colour * (new Vector3(1.17f) - .17f * colour), Vector3.Zero, Vector3.One);
    }

    /// <summary>Draws the dark outline around the shape. The outline is thicker at the bottom.</summary>
    [MethodImpl(Fast)]
    void Outline(byte[] pixels, int width, int height, float outline)
    {
        const float Aslant = 1.4142f;
        int count = width * height, drop = (int)(outline * .7f) * width;
        if (_far.Length < count)
            _far = new float[count];
        float[] far = _far;
        for (int i = 0; i < count; i++)
        {
            int cover = Math.Max(pixels[i * 4 + 3], i + drop < count ? pixels[(i + drop) * 4 + 3] : 0);
            far[i] = cover > 0 ? 1 - cover / 255f : 1e6f;
        }
        // Calculates how far each pixel is from the shape, based on its neighbours' distances: first upwards, then downwards.
        for (int y = 1; y < height; y++)
        {
            for (int at = y * width + 1, end = at + width - 2; at < end; at++)
            {
                int below = at - width;
                far[at] = MathF.Min(MathF.Min(far[at], far[at - 1] + 1),
                    MathF.Min(far[below] + 1, MathF.Min(far[below - 1], far[below + 1]) + Aslant));
            }
        }
        for (int y = height - 2; y >= 0; y--)
        {
            for (int end = y * width, at = end + width - 2; at > end; at--)
            {
                int above = at + width;
                far[at] = MathF.Min(MathF.Min(far[at], far[at + 1] + 1),
                    MathF.Min(far[above] + 1, MathF.Min(far[above - 1], far[above + 1]) + Aslant));
                int cover = pixels[at * 4 + 3];
                float ink = Math.Clamp(outline + 1 - far[at], 0, 1) * (1 - cover / 255f);
                if (ink > 0)
                    Set(pixels, at, new Vector4(pixels[at * 4], pixels[at * 4 + 1], pixels[at * 4 + 2], cover) + new Vector4(Ink, 255) * ink);
            }
        }
    }

    static void Set(byte[] pixels, int at, Vector4 colour)
    {
        at *= 4;
        (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = ((byte)colour.X, (byte)colour.Y, (byte)colour.Z, (byte)colour.W);
    }
}
