namespace Game;

// Parts that are made of particles.
partial class EffectKit
{
    /// <summary>Adds thin bright streaks that fly apart.</summary>
    public EffectKit Sparks(Tint tint, float count, float speed, Action<ParticleSystem>? more = null) =>
        Add(ParticleLook.Spark, tint.Light, count, (.22f, .5f), (.16f, .28f), system =>
        {
            (system.Shape, system.Radius, system.StartSpeed) = (ParticleShape.Sphere, .12f, (speed * .45f, speed));
            (system.Facing, system.Stretch, system.Drag, system.Gravity, system.Nearer) = (ParticleFacing.Motion, .07f, 2.5f, .5f, InFront);
        }, more);

    /// <summary>Adds solid splinters that fly up and fall.</summary>
    public EffectKit Chips(Tint tint, float count, float speed, Action<ParticleSystem>? more = null) =>
        Add(ParticleLook.Shard, tint.Body, count, (.4f, .75f), (.14f, .3f), system =>
        {
            (system.Shape, system.Radius, system.Angle, system.Way) = (ParticleShape.Cone, .2f, 58, Vector3.UnitY);
            (system.StartSpeed, system.Gravity, system.Shines, system.Nearer) = ((speed * .5f, speed), 1.5f, false, InFront);
            (system.StartTurn, system.Spin, system.SizeOverLife) = ((0, 360), (-500, 500), Shrink);
        }, more);

    /// <summary>Adds soft clouds that swell.</summary>
    public EffectKit Puffs(Tint tint, float count, float size, float radius, Action<ParticleSystem>? more = null) =>
        Add(ParticleLook.Smoke, tint.Body, count, (.5f, .9f), (size * .7f, size), system =>
        {
            (system.Shape, system.Radius, system.StartSpeed, system.Drag) = (ParticleShape.Ring, radius, (.4f, 1.1f), 2);
            (system.Gravity, system.StartTurn, system.Spin, system.StartColour) = (-.06f, (0, 360), (-40, 40), Colour.White.Cover(.8f));
            (system.Shines, system.SizeOverLife) = (false, Swell);
        }, more);

    /// <summary>Adds small lights that rise and drift about.</summary>
    public EffectKit Embers(Tint tint, float count, float radius, Action<ParticleSystem>? more = null) =>
        Add(ParticleLook.Glow, tint.Light, count, (.6f, 1.1f), (.12f, .24f), system =>
        {
            (system.Shape, system.Radius, system.Way, system.StartSpeed) = (ParticleShape.Disc, radius, Vector3.UnitY, (.5f, 1.5f));
            (system.Turbulence, system.Drag, system.Nearer) = (.25f, .6f, InFront / 2);
        }, more);

    /// <summary>Adds upright flames within a circle.</summary>
    public EffectKit Flames(Tint tint, float count, float radius, float size, Action<ParticleSystem>? more = null) =>
        Add(tint == Tint.Fire ? ParticleLook.Fire : ParticleLook.Flame, tint == Tint.Fire ? Tint.Burning : tint.Body, count,
            (.3f, .55f), (size * .6f, size), system =>
        {
            (system.Shape, system.Radius, system.Way, system.StartSpeed) = (ParticleShape.Disc, radius, Vector3.UnitY, (.3f, .8f));
            (system.Facing, system.Tall, system.StartTurn, system.Shines, system.SizeOverLife, system.Nearer) =
                (ParticleFacing.Upright, 1.5f, (-8, 8), false, Flare, InFront / 3);
        }, more);

    /// <summary>Adds symbols that pop up and rise, such as crosses, arrowheads or snowflakes.</summary>
    public EffectKit Signs(ParticleLook look, Tint tint, float count, float size, float radius, Action<ParticleSystem>? more = null) =>
        Add(look, tint.Body, count, (.6f, .95f), (size * .7f, size), system =>
        {
            (system.Shape, system.Radius, system.Way, system.StartSpeed) = (ParticleShape.Disc, radius, Vector3.UnitY, (.8f, 1.7f));
            (system.Drag, system.Shines, system.SizeOverLife, system.Nearer) = (.8f, false, Pop, InFront);
        }, more);

    /// <summary>Adds solid shapes that shoot out of the ground in a circle and shrink back.</summary>
    public EffectKit Spikes(Shape shape, float count, float radius, float size, Action<ParticleSystem>? more = null) =>
        Add(ParticleLook.Mesh, Gradient.White, count, (.75f, 1), (size * .6f, size), system =>
        {
            (system.Mesh, system.Shape, system.Radius, system.Hollow, system.StartSpeed) = (shape, ParticleShape.Disc, radius, .6f, 0);
            (system.StartTurn, system.Shines, system.SizeOverLife) = ((-24, 24), false, Sprout);
        }, more);

    /// <summary>Adds solid things that fall from the part's place to the ground within the given seconds.</summary>
    public EffectKit Falling(Shape shape, float count, float radius, float size, float seconds) =>
        Add(ParticleLook.Mesh, Gradient.White, count, seconds, (size * .7f, size), system =>
        {
            (system.Mesh, system.Shape, system.Radius, system.Way) = (shape, ParticleShape.Disc, radius, -Vector3.UnitY);
            (system.StartSpeed, system.StartTurn, system.Spin, system.Shines) = ((_place.Y + height) / seconds, (0, 360), (-200, 200), false);
        }, null);

    /// <summary>Adds streaks that fall from the part's place to the ground.</summary>
    public EffectKit Rain(Tint tint, float count, float radius, Action<ParticleSystem>? more = null) =>
        Add(ParticleLook.Spark, tint.Body, count, _place.Y / 13, (.3f, .42f), system =>
        {
            (system.Shape, system.Radius, system.Way, system.StartSpeed) = (ParticleShape.Disc, radius, -Vector3.UnitY, 13);
            (system.Facing, system.Stretch, system.Shines) = (ParticleFacing.Motion, .06f, false);
        }, more);

    /// <summary>Adds small rings on the ground, like ripples from raindrops.</summary>
    public EffectKit Splashes(Tint tint, float count, float radius, Action<ParticleSystem>? more = null) =>
        Add(ParticleLook.Ring, tint.Body, count, .32f, (.5f, .9f), system =>
        {
            (system.Shape, system.Radius, system.StartSpeed, system.Facing) = (ParticleShape.Disc, radius, 0, ParticleFacing.Ground);
            (system.Shines, system.SizeOverLife) = (false, Spread);
        }, more);

    /// <summary>Adds small particles that stay near the place where they appear. A flying effect leaves them behind.</summary>
    public EffectKit Add(ParticleLook look, Tint tint, float count, float seconds, float size, Action<ParticleSystem>? more = null) =>
        Add(look, tint.Body, count, (seconds * .7f, seconds), (size * .7f, size), static system =>
        {
            (system.Shape, system.Radius, system.StartSpeed) = (ParticleShape.Sphere, .1f, (0, .4f));
            (system.StartTurn, system.Shines, system.SizeOverLife, system.Nearer) = ((0, 360), false, Shrink, InFront);
        }, more);

    /// <summary>Adds a symbol that circles the place set by <see cref="At"/>.</summary>
    /// <param name="share">Where on the circle the symbol starts, from 0 to 1.</param>
    public EffectKit Circling(ParticleLook look, Tint tint, float size, float radius, float share)
    {
        Sign(look, tint, size, .5f);
        root.Transform.Children[^1].Object.Add<CirclingPart>(part => (part.middle, part.radius, part.share) = (_place, radius, share));
        return this;
    }

    // ------------------------------------------------------------ parts with a single large particle

    /// <summary>
    /// Adds a short flash of soft light. If the ground would cut off a large flash in the air, this flash is made smaller, and a second one
    /// of full size is added on the ground.
    /// </summary>
    public EffectKit Flash(Tint tint, float size, float seconds = .25f)
    {
        float inAir = MathF.Max(.9f, 2.5f * (_place.Y + height));
        if (size > inAir)
        {
            var place = _place;
            At(_place.X, .05f, _place.Z).One(ParticleLook.Glow, tint.Light, seconds, size,
                static system => (system.Facing, system.Shines, system.SizeOverLife) = (ParticleFacing.Ground, true, Burst));
            _place = place;
        }
        return One(ParticleLook.Glow, tint.Light, seconds, MathF.Min(size, inAir),
            static system => (system.Shines, system.SizeOverLife) = (true, Burst));
    }

    /// <summary>Adds a ring that runs outwards over the ground.</summary>
    public EffectKit Wave(Tint tint, float radius, float seconds = .45f, Action<ParticleSystem>? more = null) =>
        One(ParticleLook.Ring, tint.Body, seconds, radius * 2.2f,
            system => (system.Facing, system.SizeOverLife) = (ParticleFacing.Ground, Spread), more);

    /// <summary>Adds a mark that lies on the ground for a while.</summary>
    public EffectKit Mark(ParticleLook look, Tint tint, float radius, float seconds, Action<ParticleSystem>? more = null) =>
        One(look, tint.Steady, seconds, radius * 2, system => system.Facing = ParticleFacing.Ground, more);

    /// <summary>
    /// Adds the trace of a blade that is swung horizontally around the effect. Use <see cref="Turned"/> to tilt the trace.
    /// </summary>
    public EffectKit Slash(Tint tint, float radius, float seconds = .26f, Action<ParticleSystem>? more = null)
    {
        void Swing(ParticleSystem system) =>
            (system.Facing, system.StartTurn, system.Spin, system.SizeOverLife) = (ParticleFacing.Ground, 55, -85 / seconds, Widen);
        One(ParticleLook.Slash, tint.Body, seconds, radius * 2, Swing, more);
        return One(ParticleLook.Slash, tint.Hot, seconds, radius * 1.86f, Swing, more);
    }

    /// <summary>Adds a straight cut through a body. The angle is measured on the screen: 0 degrees is vertical, 90 horizontal.</summary>
    public EffectKit Cut(Tint tint, float length, float degrees, float seconds = .22f)
    {
        const float Thin = 2.2f;
        void Through(ParticleSystem system) => (system.StartTurn, system.Tall, system.SizeOverLife, system.Nearer) = (degrees, Thin, Rip, InFront);
        One(ParticleLook.Spark, tint.Body, seconds, length / Thin, Through);
        return One(ParticleLook.Spark, tint.Hot, seconds * .8f, length * .7f / Thin, Through);
    }

    /// <summary>Adds a bolt of lightning from the sky.</summary>
    public EffectKit Bolt(Tint tint, float high, float seconds = .2f, Action<ParticleSystem>? more = null) =>
        One(ParticleLook.Bolt, tint.Hot, seconds, high / 2.4f,
            system => (system.Facing, system.Tall, system.StartTurn, system.Nearer) = (ParticleFacing.Upright, 2.4f, (-9, 9), InFront), more);

    /// <summary>Adds a pillar of light.</summary>
    public EffectKit Beam(Tint tint, float width, float high, float seconds)
    {
        One(ParticleLook.Beam, tint.Steady, seconds, width, system => (system.Facing, system.Tall) = (ParticleFacing.Upright, high / width));
        return One(ParticleLook.Beam, tint.Light, seconds, width * .45f,
            system => (system.Facing, system.Tall, system.Shines) = (ParticleFacing.Upright, high * 1.9f / width, true));
    }

    /// <summary>Adds a symbol or ball in the air that faces the camera.</summary>
    public EffectKit Sign(ParticleLook look, Tint tint, float size, float seconds, Action<ParticleSystem>? more = null) =>
        One(look, tint.Steady, seconds, size, static system => system.Nearer = InFront, more);
}
