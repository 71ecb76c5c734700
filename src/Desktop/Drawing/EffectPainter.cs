/*
 * Turns the effect objects of the game into quads and triangles for the current frame. Things that
 * lie flat on the ground go to the painter's Under batch, other flat shapes and ribbons to its
 * Effects batch, texts to Letters, and particles with a mesh to the painter as solid shapes.
 * Pictures are cells of LookAtlas, and the cover value passed with each shape decides whether it
 * hides or brightens what is behind it. Shapes that face the camera are built from the painter's
 * View, so the view of the frame must be set before anything is added. Trails and lines share one
 * scheme: each point becomes an Edge, and neighbouring edges are joined.
 */
namespace Desktop.Drawing;

/// <summary>Adds glows, bars, texts, trails, lines, decals and particles to the picture of a <see cref="Painter"/>.</summary>
sealed class EffectPainter(Painter painter, Letters letters)
{
    /// <summary>Value of <c>cover</c> for things that hide nothing and only add light to what is behind.</summary>
    const float Adds = 0;

    /// <summary>Value of <c>cover</c> for things that hide what is behind.</summary>
    const float Covers = 1;

    /// <summary>Value of <c>cover</c> for flat glowing particles. With 0, their colours would look pale on bright ground.</summary>
    const float ParticleCover = .5f;

    /// <summary>Part of the texture for ribbons of light, which are brightest in the middle and fade out towards both sides.</summary>
    static readonly Cell SoftLine = Across(LookAtlas.Glow);

    /// <summary>
    /// Reduces a cell to its horizontal middle line: with Top .2 and Bottom .4, both become .3. The
    /// picture then varies only from left to right, so a ribbon looks the same along its whole
    /// length.
    /// </summary>
    static Cell Across(Cell whole) => whole with { Top = (whole.Top + whole.Bottom) / 2, Bottom = (whole.Top + whole.Bottom) / 2 };

    /// <summary>
    /// The size is the full width, while the batch takes vectors from the middle to the sides,
    /// hence the halves. A size of 2 gives two vectors of length 1.
    /// </summary>
    public void Glow(Vector3 place, float size, Colour colour)
    {
        if (!painter.Sees(place, size / 2))
            return;
        ref readonly var view = ref painter.View;
        var right = view.Right;
        painter.Effects.Add(place, right * (size / 2), Vector3.Cross(right, view.Forward) * (size / 2), LookAtlas.Glow, colour, Adds);
    }

    public void Patch(Vector3 place, float size, Colour colour)
    {
        // X crossed with -Z points up, so the quad faces upwards, just as the camera's right and
        // up vectors make a quad face the viewer.
        if (painter.Sees(place, size / 2))
            painter.Under.Add(place, Vector3.UnitX * (size / 2), -Vector3.UnitZ * (size / 2), LookAtlas.Glow, colour, Covers);
    }

    public void Bar(BarRenderer bar)
    {
        var place = bar.Transform.Position;
        if (!painter.Sees(place, bar.Size.X))
            return;
        // Without a material, the bar counts as full. Values outside 0 to 100 are clamped, so the
        // filling can't leave its frame.
        float full = Math.Clamp(bar.SharedMaterial?.GetFloat("_Health") ?? 100, 0, 100) / 100;
        var half = bar.Size / 2;
        const float Edge = .03f;
        // The pills lie in one plane, so they are added from back to front: frame, background,
        // filling, highlight.
        Pill(place, half + new Vector2(Edge), Colour.Ink);
        Pill(place, half, Colour.Hex(0x3a3048));
        if (full <= 0)
            return;
        // The filled part is never narrower than its height, so that a nearly empty bar still has round ends.
        float width = MathF.Max(half.Y, half.X * full);
        // Moves the filling left until its left end meets that of the background. With half sizes
        // 1 and .1 and a health of 25, width is .25 and the middle moves by .75, so the filling
        // reaches from -1 to -.5.
        var filled = place - painter.View.Right * (half.X - width);
        Pill(filled, half with { X = width }, bar.Colour);
        // Even at the smallest width, half.Y, the highlight is .5 of half.Y wide and .3 high, so
        // it remains a valid pill.
        Pill(filled + Up * (half.Y * .4f), new(width - half.Y * .5f, half.Y * .3f), bar.Colour.Lighter(.35f));
    }

    Vector3 Up => Vector3.Cross(painter.View.Right, painter.View.Forward);

    /// <summary>Adds a horizontal bar with round ends that faces the camera.</summary>
    void Pill(Vector3 middle, Vector2 half, Colour colour)
    {
        var (right, up) = (painter.View.Right, Up * half.Y);
        // Half the length of the part between the round ends. Expects half.X to be at least
        // half.Y. With half sizes 1 and .2 it is .8, and each end is a half disc around .9 that
        // covers .8 to 1.
        float straight = half.X - half.Y;
        var disc = LookAtlas.Disc;
        float centre = (disc.Left + disc.Right) / 2;
        var end = right * (half.Y / 2);
        painter.Effects.Add(middle - right * (straight + half.Y / 2), end, up, disc with { Right = centre }, colour, Covers);
        painter.Effects.Add(middle + right * (straight + half.Y / 2), end, up, disc with { Left = centre }, colour, Covers);
        // If the pill is as wide as it is high, the two half discs already form a full circle.
        if (straight > 0)
            painter.Effects.Add(middle, right * straight, up, LookAtlas.Solid, colour, Covers);
    }

    public void Text(TextMesh text)
    {
        var place = text.Transform.Position;
        float size = text.Size * text.Transform.Scale.X;
        // Estimates the width as one size per character and uses all of it as the radius, because
        // the anchor may put the text on either side of its place.
        if (text.Text.Length > 0 && text.Colour.A > 0 && painter.Sees(place, size * text.Text.Length))
            letters.Add(text.Text, place, size, text.Colour, text.Anchor, painter.View, text.IsOnTop);
    }

    public void Trail(TrailRenderer trail)
    {
        var points = trail.Points;
        if (points.Length < 2)
            return;
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (ref readonly var point in points)
            (low, high) = (Vector3.Min(low, point.Position), Vector3.Max(high, point.Position));
        // The box is widened because the ribbon extends beyond its points to both sides.
        if (!painter.Sees(low - new Vector3(trail.Width), high + new Vector3(trail.Width)))
            return;
        var wash = Wash(trail);
        if (trail.Blade != default)
            Cut(trail, points);
        var before = default(Edge);
        for (int i = points.Length - 1; i >= 0; i--)
        {
            // Runs from 0 at the last point to 1 at the first: with five points, index 3 gives
            // .25. The check for two points above also prevents a division by zero here.
            float share = 1 - (float)i / (points.Length - 1);
            // The direction at a point is taken from its neighbours on both sides, so that
            // adjoining parts of the ribbon share one edge at a bend. At the ends, the point
            // itself replaces the missing neighbour.
            var way = points[Math.Min(i + 1, points.Length - 1)].Position - points[Math.Max(i - 1, 0)].Position;
            var edge = EdgeAt(points[i].Position, way, trail.WidthAt(share), trail.ColourOverLength.Evaluate(share).Times(wash));
            if (i < points.Length - 1)
                Ribbon(before, edge, trail.Shines);
            before = edge;
        }
    }

    /// <summary>Draws the area through which a blade has swung. The trail of the blade's tip is drawn on top of it.</summary>
    void Cut(TrailRenderer trail, ReadOnlySpan<TrailPoint> points)
    {
        var before = default(Edge);
        for (int i = points.Length - 1; i >= 0; i--)
        {
            float taper = trail.TaperAt(1 - (float)i / (points.Length - 1));
            // Unlike in EdgeAt, the edge doesn't turn towards the camera: it follows the blade's
            // real position in space, shortened by the taper.
            var edge = new Edge(points[i].Position, points[i].Position + points[i].Across * taper, trail.BladeColour);
            if (i < points.Length - 1)
                Ribbon(before, edge, shines: false);
            before = edge;
        }
    }

    public void Line(LineRenderer line)
    {
        var points = line.Points;
        var wash = Wash(line);
        var place = line.IsLocal ? line.Transform.Matrix : Matrix4x4.Identity;
        var before = default(Edge);
        for (int i = 0; i < points.Length; i++)
        {
            // Here the share grows with the index, opposite to Trail. Math.Max avoids dividing
            // zero by zero for a single point, which draws nothing.
            float share = (float)i / Math.Max(1, points.Length - 1);
            var at = Vector3.Transform(points[i], place);
            var way = Vector3.Transform(points[Math.Min(i + 1, points.Length - 1)], place) - Vector3.Transform(points[Math.Max(i - 1, 0)], place);
            var edge = EdgeAt(at, way, float.Lerp(line.StartWidth, line.EndWidth, share), line.ColourOverLength.Evaluate(share).Times(wash));
            // A positive _Dots is the distance between dots and replaces the ribbon.
            if (i > 0 && line.SharedMaterial?.GetFloat("_Dots") is > 0 and var apart)
                Dots(before, edge, apart);
            else if (i > 0)
                Ribbon(before, edge, line.Shines);
            before = edge;
        }
    }

    /// <summary>Draws an image on the ground. Each triangle is added separately, because the ground may be uneven.</summary>
    public void Decal(DecalRenderer decal)
    {
        // The pattern with bounds always matches; it only names the value, which is read once the
        // mesh is known to have triangles.
        if (decal.SharedMesh is not { Order.Length: > 0 } mesh || decal.Bounds is var bounds && !painter.Sees(bounds.Low, bounds.High))
            return;
        var corners = mesh.Corners;
        var places = mesh.PicturePlaces;
        var order = mesh.Order;
        var cell = LookAtlas.Of((ParticleLook)(int)(decal.SharedMaterial?.GetFloat("_Look") ?? 0));
        uint colour = Corner.PackColour(Wash(decal));
        var place = decal.Transform.Matrix;
        for (int i = 0; i + 2 < order.Length; i += 3)
        {
            var (a, b, c) = (order[i], order[i + 1], order[i + 2]);
            // Skips a triangle if one of its indices lies beyond the corners or the picture
            // places, which may differ in number.
            if (Math.Max(a, Math.Max(b, c)) < Math.Min(corners.Length, places.Length))
            {
                painter.Under.Add(Vector3.Transform(corners[a], place), Vector3.Transform(corners[b], place), Vector3.Transform(corners[c], place),
                    cell.At(places[a]), cell.At(places[b]), cell.At(places[c]), colour, Covers);
            }
        }
    }

    static Colour Wash(Renderer renderer) =>
        renderer.SharedMaterial is { } material && material.TryGet("_Color", out Colour colour) ? colour : Colour.White;

    /// <summary>The left and the right side of a ribbon at one of its points.</summary>
    readonly record struct Edge(Vector3 Left, Vector3 Right, Colour Colour);

    Edge EdgeAt(Vector3 place, Vector3 way, float width, Colour colour)
    {
        // Perpendicular to both the path and the line of sight, so the ribbon shows its full width
        // to the camera. If the path points straight at the eye or has no length, the cross
        // product is almost zero and can't be normalized; the ribbon then narrows to a point.
        var side = Vector3.Cross(way, painter.View.Eye - place);
        side = side.LengthSquared() > 1e-12f ? Vector3.Normalize(side) * (width / 2) : Vector3.Zero;
        return new(place - side, place + side, colour);
    }

    /// <summary>
    /// The corners go around the quad: left, right, then right, left. Swapping the last two would
    /// twist the ribbon.
    /// </summary>
    void Ribbon(in Edge from, in Edge to, bool shines) =>
        painter.Effects.Add(from.Left, from.Right, to.Right, to.Left, shines ? SoftLine : LookAtlas.Solid,
            Corner.PackColour(from.Colour), Corner.PackColour(to.Colour), shines ? Adds : Covers);

    /// <summary>Draws a part of a line as a row of dots that lie flat.</summary>
    void Dots(in Edge from, in Edge to, float apart)
    {
        Vector3 start = (from.Left + from.Right) / 2, end = (to.Left + to.Right) / 2;
        float size = Vector3.Distance(from.Left, from.Right) / 2;
        // Rounding down keeps the dots at least the given distance apart, unless the whole part is
        // shorter. A length of 1 with a distance of .3 gives 3 gaps and 4 dots, because both ends
        // get one.
        int count = Math.Max(1, (int)(Vector3.Distance(start, end) / apart));
        for (int i = 0; i <= count; i++)
        {
            float share = (float)i / count;
            painter.Under.Add(Vector3.Lerp(start, end, share), Vector3.UnitX * size, -Vector3.UnitZ * size, LookAtlas.Disc,
                Colour.Mix(from.Colour, to.Colour, share), Covers);
        }
    }

    public void Particles(ParticleSystem system)
    {
        var (middle, radius) = system.Bounds;
        if (!painter.Sees(middle, radius))
            return;
        if (system.Look != ParticleLook.Mesh)
            FlatParticles(system);
        else if (system.Mesh is { } mesh)
            SolidParticles(system, Packed.Of(mesh));
    }

    /// <summary>
    /// Returns the rotation and the scale that particles take over from their object. Only particles that move with the object do so.
    /// </summary>
    static (Quaternion level, float scale) OrientationOf(ParticleSystem system) =>
        system.IsLocal ? (system.Transform.Rotation, system.Transform.Scale.X) : (Quaternion.Identity, 1);

    void SolidParticles(ParticleSystem system, Packed shape)
    {
        var place = system.ToWorld;
        var (level, scale) = OrientationOf(system);
        var turn = Matrix4x4.CreateFromQuaternion(level);
        foreach (ref readonly var particle in system.Particles)
        {
            var colour = system.ColourOf(particle);
            float size = system.SizeOf(particle) * scale;
            if (size <= 0 || colour.A <= 0)
                continue;
            // The order matters: size, the particle's own spin, the object's rotation, then the
            // position. The position is already in world space, so the object's rotation must be
            // applied to the shape separately.
            var turned = Scale(size) * Matrix4x4.CreateFromAxisAngle(particle.Axis, particle.Turn) * turn
                * Move(Vector3.Transform(particle.Position, place));
            // The alpha is passed on as Opacity, so the wash itself gets an alpha of 1.
            var look = new Look { Wash = colour with { A = 1 }, Opacity = colour.A, Adds = system.Shines, Bright = system.Shines ? 1 : 0 };
            painter.Add(shape, turned, look, system.Shines ? ShadowMode.Off : ShadowMode.On);
        }
    }

    void FlatParticles(ParticleSystem system)
    {
        var place = system.ToWorld;
        var (level, scale) = OrientationOf(system);
        var eye = painter.View.Eye;
        var (viewRight, viewUp) = (painter.View.Right, Up);
        // The axes of a particle without a turn. Particles that follow their motion start with the
        // camera's axes too, which they need when they are almost still.
        var (right, up) = system.Facing switch
        {
            ParticleFacing.Ground => (Vector3.Transform(-Vector3.UnitX, level), Vector3.Transform(Vector3.UnitZ, level)),
            ParticleFacing.Upright => (viewRight, Vector3.UnitY),
            _ => (viewRight, viewUp),
        };
        var cell = LookAtlas.Of(system.Look);
        float cover = system.Shines ? ParticleCover : Covers;

        foreach (ref readonly var particle in system.Particles)
        {
            var at = Vector3.Transform(particle.Position, place);
            var colour = system.ColourOf(particle);
            float half = system.SizeOf(particle) * scale / 2;
            if (half <= 0 || colour.A <= 0)
                continue;
            if (system.Nearer != 0)
                at += Vector3.Normalize(eye - at) * system.Nearer;
            // Below a speed of .001 the velocity gives no useful direction, so the particle is
            // drawn facing the camera by the code after this block.
            if (system.Facing == ParticleFacing.Motion && particle.Velocity.LengthSquared() > 1e-6f)
            {
                var way = Vector3.TransformNormal(particle.Velocity, place);
                var side = Vector3.Cross(way, eye - at);
                side = side.LengthSquared() > 1e-10f ? Vector3.Normalize(side) * half : viewRight * half;
                // Half the length is half the distance covered in Stretch seconds plus half the
                // size. A speed of 4 with a Stretch of .1 and a half size of .05 gives .2 + .05 =
                // .25.
                painter.Effects.Add(at, side, way * (system.Stretch / 2) + Vector3.Normalize(way) * half, cell, colour, cover);
                continue;
            }
            var (sine, cosine) = MathF.SinCos(particle.Turn);
            // Turns both axes by the same angle, so they stay perpendicular. Tall stretches only
            // this one.
            var high = (up * cosine - right * sine) * (half * system.Tall);
            // Raises the particle by half its height, so that it stands on its position instead of
            // being centred there.
            if (system.Facing == ParticleFacing.Upright)
                at += high;
            painter.Effects.Add(at, (right * cosine + up * sine) * half, high, cell, colour, cover);
        }
    }
}
