/*
 * Draws polylines, rotating sunbeams, a pulsing band of light along the screen edges, and
 * particles. Each Paint method relies on the position, scale, tint and opacity that Begin has
 * stored in fields for the current graphic. Lines and most particles go through the basic shapes,
 * such as Bar, Box and Glow, while sunbeams and the screen edge build their own meshes from quads
 * and pass them to Emit. Colours pass through the Paint method that packs them, so the graphic's
 * tint and opacity apply to them too.
 */
using Kind = Desktop.Interface.Batch.Kind;

namespace Desktop.Interface;

/// <summary>Draws the lines, lights and particles of the interface.</summary>
public sealed partial class InterfacePainter
{
    static readonly Sign Star = new("Star", "M12 0 L13.8 10.2 L24 12 L13.8 13.8 L12 24 L10.2 13.8 L0 12 L10.2 10.2 Z");

    void Paint(Polyline line)
    {
        // An open line with 4 points has 3 bars. A closed one has 4, and the remainder in the loop
        // leads the last bar back to the first point. An open line without points gives -1, so
        // nothing is drawn.
        int count = line.Points.Count - (line.IsClosed ? 0 : 1);
        for (int i = 0; i < count; i++)
            Bar(line.Points[i], line.Points[(i + 1) % line.Points.Count], line.Thickness, Colour.White);
    }

    /// <summary>Draws a straight line with round ends.</summary>
    void Bar(Vector2 from, Vector2 to, float thickness, Colour colour, bool adds = false)
    {
        var place = _place;
        var way = to - from;
        // The leftmost matrix applies first: the bar lies along the x axis around the origin, is
        // turned, moved to the middle of both points, and only then placed like the graphic.
        _place = Matrix3x2.CreateRotation(MathF.Atan2(way.Y, way.X)) * Matrix3x2.CreateTranslation((from + to) / 2) * place;
        // Half the thickness is added beyond each point, so the round ends are centred on the
        // points and overlap at the joints of a polyline. From (0, 0) to (30, 40) with thickness
        // 10, the length is 60.
        float length = way.Length() + thickness;
        var half = new Vector2(length, thickness) / 2 * _scale;
        uint paint = Paint(colour, adds);
        // The area grows by one pixel on each side, and the half size by the same pixel, which
        // leaves room for the soft edge. The corner radius is half the thickness.
        Field(Kind.Box, new Area(-length / 2, -thickness / 2, length, thickness).Grow(1 / _scale),
            half + Vector2.One, new(half, half.Y, 1), paint, paint);
        // Later bars of the same graphic start from this matrix, so it must be restored.
        _place = place;
    }

    void Paint(Rays rays)
    {
        const int Steps = 5;
        // Positions of four points across a sunbeam, and the strength of the light at each point. Both edges fade out.
        ReadOnlySpan<float> across = [-1, -.5f, .5f, 1], strength = [0, 1, 1, 0];
        var area = rays.Rect.Area;
        if (rays.Glow > 0)
            Glow(area, Colour.White.Cover(rays.Glow));
        // The turn is a share of a full circle, so .25 is a quarter turn. Whole turns are dropped
        // before the conversion to float.
        float turn = (float)(Clock.RealTime * rays.Speed % 1), reach = MathF.Min(area.Width, area.Height) / 2;
        for (int i = 0; i < rays.Count; i++)
        {
            // Every second sunbeam is shorter and thinner.
            bool major = i % 2 == 0;
            // With 10 sunbeams, which are 36 degrees apart, a major one is about 25 degrees wide
            // and a minor one about 15, so gaps remain between them.
            float middle = turn + (float)i / rays.Count, half = .27f / rays.Count * (major ? 1.3f : .75f), length = reach * (major ? 1 : .8f);
            Vector2 Place(float side, int step)
            {
                var (sine, cosine) = MathF.SinCos((middle + half * side) * MathF.Tau);
                // The local function hides the method of the same name, so "this" is needed to
                // reach it. At step 0, all points fall on the middle, and the innermost quads
                // become triangles.
                return this.Place(area.Middle.X + cosine * length * step / Steps, area.Middle.Y + sine * length * step / Steps);
            }
            uint Light(int step, float share)
            {
                float left = 1 - (float)step / Steps;
                return Paint(Colour.White.Cover(share * left * (.6f + .4f * left) * .45f), adds: true);
            }
            for (int step = 0; step < Steps; step++)
            {
                for (int j = 0; j < 3; j++)
                {
                    // A box so large that its edges are never visible.
                    var box = new Vector4(1e5f, 1e5f, 0, 1);
                    uint way = Way(Kind.Box);
                    Emit(
                        new(Place(across[j], step), default, box, Light(step, strength[j]), way),
                        new(Place(across[j + 1], step), default, box, Light(step, strength[j + 1]), way),
                        new(Place(across[j + 1], step + 1), default, box, Light(step + 1, strength[j + 1]), way),
                        new(Place(across[j], step + 1), default, box, Light(step + 1, strength[j]), way));
                }
            }
        }
    }

    /// <summary>Draws a band of light along the edges of the screen, as described at <see cref="Engine.Shader.ScreenEdge"/>.</summary>
    void Paint(Material edge, Area area)
    {
        const int Steps = 5, Bends = 6;
        float strength = edge.GetFloat("_EffectOpacity"), width = edge.GetFloat("_EdgeWidth");
        if (strength <= 0 || width <= 0)
            return;
        var reference = edge.GetVector("_ReferenceResolution");
        // Without a positive reference, the width stays as it is, which also avoids a division by
        // zero.
        if (reference is { X: > 0, Y: > 0 })
        {
            // Scales the width in the same way as a canvas with the reference resolution, then converts it to the units of this canvas.
            float match = edge.GetFloat("_MatchWidthOrHeight");
            // For a reference of 1920 x 1080 and a target of 3840 x 1620, the factor is 2 at match
            // 0, 1.5 at match 1, and about 1.73 at .5.
            width *= MathF.Pow(_width / reference.X, 1 - match) * MathF.Pow(_height / reference.Y, match) / _scale;
        }
        double time = edge.GetFloat("_PulseUseExternalTime") > .5f ? edge.GetFloat("_PulseExternalTime") : Clock.RealTime;
        // Each pulse starts at full strength, then fades.
        float beat = (float)(time * edge.GetFloat("_PulseRate") / 60 % 1), pulse = edge.GetFloat("_PulseRate") > 0 ? (1 - beat) * (1 - beat) : 0;
        // Halfway through a pulse, the pulse value is .25, which gives .925 of the width and .775
        // of the strength. Without a pulse rate, they stay at .85 and .7.
        width *= .85f + .3f * pulse;
        strength *= .7f + .3f * pulse;
        var colour = edge.TryGet("_Color", out Colour own) ? own : Colour.White;

        // The band consists of frames inside each other. Towards the middle, they get rounder and weaker.
        Vector2 Corner(int corner, int bend, int step)
        {
            // At step 0 both values are 0, so the outermost frame is exactly the area, with sharp
            // corners.
            float inset = width * step / Steps, round = inset * 1.6f;
            // Corners count anticlockwise from the upper right, a quarter turn each. The choice of
            // x and y below depends on this order.
            var (sine, cosine) = MathF.SinCos(MathF.PI / 2 * (corner + (float)bend / Bends));
            float x = corner is 0 or 3 ? area.Right - inset - round : area.X + inset + round;
            float y = corner < 2 ? area.Top - inset - round : area.Y + inset + round;
            return Place(x + cosine * round, y + sine * round);
        }
        uint Light(int step)
        {
            float left = 1 - (float)step / Steps;
            return Paint(colour.Cover(colour.A * strength * left * left));
        }
        var box = new Vector4(1e5f, 1e5f, 0, 1);
        uint way = Way(Kind.Box);
        for (int step = 0; step < Steps; step++)
        {
            uint outer = Light(step), inner = Light(step + 1);
            for (int i = 0; i < 4 * (Bends + 1); i++)
            {
                // Each corner has 7 points, so a frame has 28. Point 6 joins point 7 along the
                // straight upper edge, and point 27 joins point 0 to close the frame.
                int next = (i + 1) % (4 * (Bends + 1));
                var (corner, bend, corner2, bend2) = (i / (Bends + 1), i % (Bends + 1), next / (Bends + 1), next % (Bends + 1));
                Emit(
                    new(Corner(corner, bend, step), default, box, outer, way), new(Corner(corner2, bend2, step), default, box, outer, way),
                    new(Corner(corner2, bend2, step + 1), default, box, inner, way), new(Corner(corner, bend, step + 1), default, box, inner, way));
            }
        }
    }

    void Paint(CanvasParticles graphic)
    {
        var systems = graphic.Systems;
        for (int i = 0; i < systems.Count; i++)
        {
            var system = systems[i];
            if (!system.IsPlaying)
                continue;
            var place = system.ToWorld * graphic.FromCanvas;
            foreach (ref readonly var particle in system.Particles)
            {
                var at = Vector3.Transform(particle.Position, place);
                // The velocity is turned and scaled, but not moved, because it is a direction.
                var way = Vector3.TransformNormal(particle.Velocity, place);
                float size = system.SizeOf(particle);
                // With a picture, the particle's own colour, turn and look aren't used, only its
                // position and size.
                if (graphic.Picture is { } picture)
                    Paint(picture, new(at.X - size / 2, at.Y - size / 2, size, size));
                else
                    Paint(system, particle, new(at.X, at.Y), new(way.X, way.Y));
            }
        }
    }

    void Paint(ParticleSystem system, in Particle particle, Vector2 at, Vector2 way)
    {
        var colour = system.ColourOf(particle);
        float size = system.SizeOf(particle);
        if (size <= 0 || colour.A <= 0)
            return;
        var square = new Area(at.X - size / 2, at.Y - size / 2, size, size);
        switch (system.Look)
        {
            case ParticleLook.Glow:
                Glow(square, colour);
                break;
            case ParticleLook.Smoke:
                // A radius of half the size makes a circle. At size 20, the blur is 12 units wide
                // and reaches 6 units beyond the circle.
                Box(square, size / 2, colour, colour, size * .6f);
                break;
            case ParticleLook.Spark:
                Bar(at - way * system.Stretch / 2, at + way * system.Stretch / 2, size, colour, system.Shines);
                break;
            case ParticleLook.Coin:
                Coin(at, size / 2, MathF.Abs(MathF.Cos(particle.Turn)), colour.A);
                break;
            case ParticleLook.Star:
                Stroke(_ink.Sign(Star), at, size, InkAtlas.SignPixels, colour, colour, 0);
                break;
            default:
                // All other particles are drawn as short lines that tumble, so their thickness changes.
                var side = new Vector2(MathF.Cos(particle.Turn), MathF.Sin(particle.Turn)) * size * .3f;
                // The thickness varies between .12 and .52 of the size. The seed shifts the
                // rhythm, so particles with the same turn can differ.
                float thickness = size * (.12f + .4f * MathF.Abs(MathF.Sin(particle.Turn * 1.7f + particle.Seed % 7)));
                Bar(at - side, at + side, thickness, colour, system.Shines);
                break;
        }
    }

    void Coin(Vector2 at, float radius, float seen, float alpha)
    {
        void Disc(float share, Colour colour, float down = 0)
        {
            // A coin seen from its edge keeps 18% of its width, so it never vanishes while it
            // spins.
            float wide = MathF.Max(.18f, seen) * radius * share, high = radius * share;
            var shade = colour with { A = alpha };
            Box(new(at.X - wide, at.Y - high - down * radius, wide * 2, high * 2), MathF.Min(wide, high), shade, shade);
        }
        // Later discs cover earlier ones, so the order runs from the outline to the centre. The
        // first two are shifted down, which leaves a dark rim visible below the face.
        Disc(1.1f, Colour.Ink, .05f);
        Disc(1, Colour.Hex(0x9c6414), .1f);
        Disc(.92f, Colour.Hex(0xffd050));
        Disc(.62f, Colour.Hex(0xf0a82c));
    }
}
