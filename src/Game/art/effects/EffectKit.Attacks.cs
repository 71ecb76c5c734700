namespace Game;

// The parts and components that attacks need: areas, warnings, sounds and everything that waits for the strike.
partial class EffectKit
{
    /// <summary>Whether the parts that are added next wait until the attack strikes.</summary>
    bool _waits;

    /// <summary>Whether parts that were added before <see cref="OnHit"/> go on until the effect is removed.</summary>
    bool _stays;

    Impact Impact => root.Get<Impact>() ?? root.Add<Impact>();

    /// <summary>
    /// Makes the parts that follow wait until the attack strikes, and play at every strike. Resets <see cref="After"/>,
    /// <see cref="For"/>, <see cref="Every"/> and <see cref="GoesOn"/>.
    /// </summary>
    public EffectKit OnHit()
    {
        (_waits, _stays) = (true, _goesOn);
        (_goesOn, _every, _delay, _seconds) = (false, 0, 0, 0);
        return this;
    }

    /// <summary>Makes the attack hit all opponents within this radius, in metres.</summary>
    /// <param name="ahead">Metres by which the area is moved forward from the effect.</param>
    public EffectKit Reaches(float radius, float ahead = 0)
    {
        root.Add<SphereCollider>(reach => (reach.IsTrigger, reach.Radius, reach.Centre) = (true, radius, new(0, -height, ahead)));
        root.Add<AoeTrigger>();
        return this;
    }

    /// <summary>Makes the attack hit all opponents on a strip in front of the effect.</summary>
    public EffectKit ReachesAhead(float width, float length)
    {
        root.Add<BoxCollider>(reach => (reach.IsTrigger, reach.Size, reach.Centre) = (true, new(width, 2, length), new(0, 1 - height, length / 2)));
        root.Add<AoeTrigger>();
        return this;
    }

    /// <summary>Marks the ground where an enemy is about to strike. The mark vanishes when the enemy strikes.</summary>
    public EffectKit Warns(float radius)
    {
        var place = _place;
        At(_place.X, .07f, _place.Z);
        Warning(ParticleLook.Ring, radius * 1.1f, WarningLine);
        Warning(ParticleLook.Glow, radius * 1.25f, WarningField);
        _place = place;
        return this;
    }

    /// <summary>
    /// Marks a strip on the ground in front of the effect until the enemy strikes. The size should be the same as for
    /// <see cref="ReachesAhead"/>.
    /// </summary>
    public EffectKit WarnsAhead(float width, float length)
    {
        var place = _place;
        for (float z = width / 2; z < length; z += width * .9f)
            At(0, 0, z).Warns(width / 2);
        _place = place;
        return this;
    }

    /// <summary>Makes every strike break the vases and props in the effect's area.</summary>
    public EffectKit Breaks()
    {
        Impact.breaker = root.Add<AoeDestructibleBreaker>(static breaker => breaker.breakOnlyOnce = false);
        return this;
    }

    /// <summary>Lets the attack shake the camera. A strength of 1 is a heavy blow.</summary>
    public EffectKit Shakes(float strength) =>
        With<CameraShakeSource>(source =>
            source.cameraShakeOptions = new() { amplitude = strength, frequency = 1.6f, duration = .2f + .2f * strength });

    /// <summary>Plays a sound when the effect appears or, if called after <see cref="OnHit"/>, with every strike.</summary>
    public EffectKit Sounds(string name)
    {
        var sound = root.Add<EffectSound>(sound => (sound.soundName, sound.playsWhenShown) = (name, !_waits));
        if (_waits)
            Impact.sound = sound;
        return this;
    }

    /// <summary>Makes another effect fly from the attacker's hand to this effect. The flight ends when the attack strikes.</summary>
    /// <param name="effect">The name of the flying effect.</param>
    /// <param name="arc">Greatest height of the flight above the straight line, in metres.</param>
    public EffectKit Throws(string effect, float arc) =>
        With<Throw>(flight => (flight.impact, flight.thing, flight.arc) = (Impact, Effects.Get(effect), arc));

    /// <summary>Adds a component to the effect's root object, where attacks look for it.</summary>
    public EffectKit With<T>(Action<T>? setUp = null) where T : Component, new()
    {
        var component = root.Add<T>();
        setUp?.Invoke(component);
        return this;
    }

    /// <summary>Adds an empty part that marks a place or holds components.</summary>
    public SceneObject Spot(string name) => Child(name);

    static readonly Gradient WarningLine = new((0, Colour.Hex(0xff4c3a, .95f))), WarningField = new((0, Colour.Hex(0xff3020, .3f)));
    static readonly Curve Opening = new((0, .4f), (.04f, 1), (1, 1));

    void Warning(ParticleLook look, float radius, Gradient colour)
    {
        float end = _end;
        One(look, colour, Impact.Patience, radius * 2, static system => (system.Facing, system.SizeOverLife) = (ParticleFacing.Ground, Opening));
        _end = end;
        Impact.warnings.Add(root.Transform.Children[^1].Object);
    }
}
