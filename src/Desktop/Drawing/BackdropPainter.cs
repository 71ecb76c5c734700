using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>Paints the background of the world, and darkens the edges of the view.</summary>
static class BackdropPainter
{
    public static bool IsPlain(Backdrop backdrop) => backdrop is { Stars: 0, Moon: null, Rays: 0 } && backdrop.Top == backdrop.Bottom;

    public static void Draw(Backdrop backdrop, int width, int height)
    {
        // Stars and moon don't get larger if the window is wider than a phone's screen of the same height.
        float phone = MathF.Min(width, height * 9 / 16f);
        Fill(0, 0, width, height, backdrop.Top, backdrop.Bottom);
        Stars(backdrop.Stars, width, height, phone / 720);
        if (backdrop.Moon is { } moon)
            Moon(moon.X * width, moon.Y * height, backdrop.MoonSize * phone);
        if (backdrop.Rays > 0)
            Rays(backdrop, width, height);
    }

    public static void Draw(Colour plain, int width, int height) => Raylib.DrawRectangle(0, 0, width, height, Pixels(plain));

    /// <summary>Darkens the edges of the view with the colour and the strengths of the profile.</summary>
    public static void Draw(PostProfile profile, int width, int height)
    {
        const float TopHeight = .18f, BottomHeight = .34f, SideWidth = .15f;
        var clear = profile.Edge with { A = 0 };
        Fill(0, 0, width, (int)(height * TopHeight), profile.Edge with { A = profile.Top }, clear);
        int low = (int)(height * (1 - BottomHeight));
        Fill(0, low, width, height - low, clear, profile.Edge with { A = profile.Bottom });
        int side = (int)(width * SideWidth);
        var edge = Pixels(profile.Edge with { A = profile.Sides });
        Raylib.DrawRectangleGradientH(0, 0, side, height, edge, Pixels(clear));
        Raylib.DrawRectangleGradientH(width - side, 0, side, height, Pixels(clear), edge);
    }

    internal static Color Pixels(Colour colour)
    {
        var (r, g, b, a) = colour.ToBytes();
        return new(r, g, b, a);
    }

    static void Fill(int x, int y, int width, int height, Colour top, Colour bottom) =>
        Raylib.DrawRectangleGradientV(x, y, width, height, Pixels(top), Pixels(bottom));

    static void Stars(int count, int width, int height, float size)
    {
        for (int i = 0; i < count; i++)
        {
            // Jitter returns the same numbers for a star in every frame, so the stars don't move.
            var place = (Jitter(new(i * 7.3f, i * 1.9f, 3)) + Vector3.One) / 2;
            float down = place.Y * place.Y;
            Raylib.DrawCircleV(new(place.X * width, down * height * .5f), (.6f + .9f * place.Z) * size,
                Pixels(Colour.White.Cover(.25f + .7f * place.Z * (1 - down))));
        }
    }

    static void Moon(float x, float y, float radius)
    {
        var light = Colour.Hex(0xfdf3d2);
        Raylib.BeginBlendMode(BlendMode.Additive);
        Raylib.DrawCircleGradient((int)x, (int)y, radius * 2.6f, Pixels(Colour.Hex(0x6a78d8, .55f)), Pixels(Colour.Hex(0x6a78d8, 0)));
        Raylib.EndBlendMode();
        Raylib.DrawCircleV(new(x, y), radius, Pixels(light));
        foreach (var (aside, down, size) in
            (ReadOnlySpan<(float, float, float)>)[(-.35f, -.2f, .2f), (.3f, .35f, .27f), (.35f, -.45f, .13f), (-.25f, .45f, .12f)])
            Raylib.DrawCircleV(new(x + aside * radius, y + down * radius), size * radius, Pixels(light.Shade(.87f)));
    }

    /// <summary>Draws the sunbeams. Every second one is shorter and thinner.</summary>
    static void Rays(Backdrop backdrop, int width, int height)
    {
        const int Steps = 6;
        // Positions of four points across a sunbeam, and the strength of the light at each point. Both edges fade out.
        ReadOnlySpan<float> across = [-1, -.55f, .55f, 1], strength = [0, 1, 1, 0];
        var middle = backdrop.RayMiddle * new Vector2(width, height);
        float turn = (float)(Clock.RealTime * .015 % 1), length = height * .75f;
        Raylib.BeginBlendMode(BlendMode.Additive);
        Rlgl.Begin(DrawMode.Triangles);
        for (int i = 0; i < backdrop.Rays; i++)
        {
            bool major = i % 2 == 0;
            float half = (major ? .33f : .19f) / backdrop.Rays, reach = length * (major ? 1 : .8f);
            for (int step = 0; step < Steps; step++)
            {
                for (int j = 0; j < 3; j++)
                {
                    // The corners are in counterclockwise order, because only the front of a triangle is drawn.
                    Corner(across[j], strength[j], step);
                    Corner(across[j + 1], strength[j + 1], step);
                    Corner(across[j + 1], strength[j + 1], step + 1);
                    Corner(across[j], strength[j], step);
                    Corner(across[j + 1], strength[j + 1], step + 1);
                    Corner(across[j], strength[j], step + 1);
                }
            }

            void Corner(float side, float share, int step)
            {
                float angle = ((float)i / backdrop.Rays + half * side + turn) * MathF.Tau, out_ = (float)step / Steps;
                var (r, g, b, _) = backdrop.RayColour.ToBytes();
                Rlgl.Color4ub(r, g, b, (byte)(255 * backdrop.RayColour.A * share * (1 - out_) * (1 - .4f * out_)));
                Rlgl.Vertex2f(middle.X + MathF.Sin(angle) * reach * out_, middle.Y - MathF.Cos(angle) * reach * out_);
            }
        }
        Rlgl.End();
        Raylib.EndBlendMode();
        Raylib.DrawCircleGradient((int)middle.X, (int)middle.Y, height * .32f,
            Pixels(backdrop.RayColour.Lighter(.3f)), Pixels(backdrop.RayColour.Cover(0)));
    }
}
