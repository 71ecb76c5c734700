namespace Game;

// What an attack asks of its effect.
partial class EffectKit
{
    /// <summary>The parts that follow wait for the strike; those before them go on until the effect is removed.</summary>
    bool _waits, _stays;

    Impact Blow => root.Get<Impact>() ?? root.Add<Impact>();

    /// <summary>The parts that follow are played whenever the attack strikes, however fast or slow its move is.</summary>
    public EffectKit OnHit()
    {
        (_waits, _stays) = (true, _goesOn);
        (_goesOn, _every, _delay, _seconds) = (false, 0, 0, 0);
        return this;
    }

    /// <summary>Knows who stands within so many units of it.</summary>
    public EffectKit Reaches(float radius, float ahead = 0)
    {
        root.Add<SphereCollider>(reach => (reach.IsTrigger, reach.Radius, reach.Centre) = (true, radius, new(0, -height, ahead)));
        root.Add<AoeTrigger>();
        return this;
    }

    /// <summary>Knows who stands on a strip before it.</summary>
    public EffectKit ReachesAhead(float width, float length)
    {
        root.Add<BoxCollider>(reach => (reach.IsTrigger, reach.Size, reach.Centre) = (true, new(width, 2, length), new(0, 1 - height, length / 2)));
        root.Add<AoeTrigger>();
        return this;
    }

    /// <summary>Shows on the ground where an enemy is about to strike, until he does.</summary>
    public EffectKit Warns(float radius)
    {
        var place = _place;
        At(_place.X, .07f, _place.Z);
        Warning(ParticleLook.Ring, radius * 1.1f, WarningLine);
        Warning(ParticleLook.Glow, radius * 1.25f, WarningField);
        _place = place;
        return this;
    }

    /// <summary>The same for a strip that is <see cref="ReachesAhead">reached ahead</see>.</summary>
    public EffectKit WarnsAhead(float width, float length)
    {
        var place = _place;
        for (float z = width / 2; z < length; z += width * .9f)
            At(0, 0, z).Warns(width / 2);
        _place = place;
        return this;
    }

    /// <summary>Strikes break the vases and props in its reach.</summary>
    public EffectKit Breaks()
    {
        Blow.breaker = root.Add<AoeDestructibleBreaker>(static breaker => breaker.breakOnlyOnce = false);
        return this;
    }

    /// <summary>Can shake the camera. 1 is a heavy blow.</summary>
    public EffectKit Shakes(float strength) =>
        With<CameraShakeSource>(source =>
            source.cameraShakeOptions = new() { amplitude = strength, frequency = 1.6f, duration = .2f + .2f * strength });

    /// <summary>A sound, or any of its takes: as the effect appears, or after <see cref="OnHit"/> with every strike.</summary>
    public EffectKit Sounds(string name)
    {
        var sound = root.Add<EffectSound>(sound => (sound.soundName, sound.playsWhenShown) = (name, !_waits));
        if (_waits)
            Blow.sound = sound;
        return this;
    }

    /// <summary>The other effect flies from the attacker's hand to this one, so high above the straight way, and arrives with the strike.</summary>
    public EffectKit Throws(string effect, float arc) =>
        With<Throw>(flight => (flight.impact, flight.thing, flight.arc) = (Blow, Effects.Get(effect), arc));

    /// <summary>Any component that the attack looks for, on the effect itself.</summary>
    public EffectKit With<T>(Action<T>? setUp = null) where T : Component, new()
    {
        var component = root.Add<T>();
        setUp?.Invoke(component);
        return this;
    }

    /// <summary>An empty part, for components that want a place.</summary>
    public SceneObject Spot(string name) => Child(name);

    static readonly Gradient WarningLine = new((0, Colour.Hex(0xff4c3a, .95f))), WarningField = new((0, Colour.Hex(0xff3020, .3f)));
    static readonly Curve Opening = new((0, .4f), (.04f, 1), (1, 1));

    void Warning(ParticleLook look, float radius, Gradient colour)
    {
        float end = _end;
        One(look, colour, Impact.Patience, radius * 2, static system => (system.Facing, system.SizeOverLife) = (ParticleFacing.Ground, Opening));
        _end = end;
        Blow.warnings.Add(root.Transform.Children[^1].Object);
    }
}
