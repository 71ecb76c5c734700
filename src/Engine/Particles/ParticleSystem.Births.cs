namespace Engine;

public sealed partial class ParticleSystem
{
    float _rate = 10;
    long _rateSince, _round;
    int _rateBorn;
    int[] _burstsDone = [];
    uint _seed, _born;
    long _fullUntil;
    Vector3 _wasAt;

    void Begin()
    {
        CatchUp();
        IsPlaying = true;
        _isEnding = false;
        // The clock starts one tick early, so that particles that are due at the very beginning exist as soon as they are read.
        _target = -Clock.Ticks(Delay);
        _clock = _target - 1;
        for (int i = 0; i < _count; i++)
            _all[i].Dies = _clock + Clock.Ticks(_all[i].Remaining);
        _wasHandedOut = false;
        _seed = ParticleSystems.NextSeed();
        (_born, _rateBorn, _rateSince, _fullUntil) = (0, 0, 0, 0);
        _wasAt = Transform.Position;
        BeginRound(0);
        if (IsPrewarmed && Loops)
            _target += Clock.Ticks(Duration);
        _nextReport = 0;
    }

    void BeginRound(long at)
    {
        _round = at;
        Array.Clear(_burstsDone);
    }

    long RoundEnd => _round + Math.Max(Clock.Ticks(Duration), Clock.StepTicks);

    /// <summary>
    /// Creates the particles that are due up to this time, in order. Particles that are due while the system is full are left out.
    /// </summary>
    void GiveBirth(long until)
    {
        bool canFill = MostAtOnce() > MaxParticles;
        var velocity = Inherits != 0 && until > _clock ? (Transform.Position - _wasAt) * (float)(1e7 / (until - _clock)) : default;
        while (!_isEnding)
        {
            long next = NextBirth(out int burst);
            if (next >= RoundEnd)
            {
                if (RoundEnd > until)
                    break;
                if (Loops)
                    BeginRound(RoundEnd);
                else
                    _isEnding = true;
                continue;
            }
            if (next > until)
                break;
            int births = 1;
            if (burst < 0)
            {
                _rateBorn++;
            }
            else
            {
                _burstsDone[burst]++;
                births = (int)MathF.Round(Bursts[burst].Count.At(Particle.Share(_seed, _born + 0x10000)));
            }
            for (; births > 0; births--)
                Birth(next, until, velocity, canFill);
        }
        _wasAt = Transform.Position;
    }

    long NextBirth(out int burst)
    {
        burst = -1;
        long next = _rate > 0 ? _rateSince + (long)Math.Round(_rateBorn * 1e7 / _rate) : long.MaxValue;
        for (int i = 0; i < Bursts.Length; i++)
        {
            if (_burstsDone[i] >= Bursts[i].Times)
                continue;
            long due = _round + Clock.Ticks(Bursts[i].At + _burstsDone[i] * Bursts[i].Every);
            if (due < next)
                (next, burst) = (due, i);
        }
        return next;
    }

    void Birth(long at, long until, Vector3 inherited, bool canFill)
    {
        uint seed = _seed + ++_born * 0x85EBCA6B;
        float lifetime = Lifetime.At(Particle.Share(seed, 1));
        long dies = at + Clock.Ticks(lifetime);
        if (canFill && IsFull(at))
            return;
        // Skips a particle that would already be dead, unless it counts towards the limit of particles.
        if (dies <= until && !canFill)
            return;
        MakeRoom(_count + 1);
        ref var made = ref _all[_count++];
        made = new()
        {
            Seed = seed,
            Lifetime = lifetime,
            Dies = dies,
            Size = StartSize.At(Particle.Share(seed, 2)),
            Turn = Radians(StartTurn.At(Particle.Share(seed, 3))),
            Spin = Radians(Spin.At(Particle.Share(seed, 4))),
            Colour = StartColourTo is { } other ? Colour.Mix(StartColour, other, Particle.Share(seed, 5)) : StartColour,
        };
        var (place, way) = Start(seed);
        float speed = StartSpeed.At(Particle.Share(seed, 6));
        if (IsLocal)
        {
            made.Position = place;
            made.Velocity = way * speed;
        }
        else
        {
            float size = Transform.Scale.X;
            // The object may have moved since this particle was due. Spreads new particles along its path instead of putting all of them
            // at the end.
            float late = until > _clock ? (until - at) / (float)(until - _clock) : 0;
            made.Position = Transform.ToWorld(place) + (_wasAt - Transform.Position) * Math.Clamp(late, 0, 1);
            made.Velocity = Transform.DirectionToWorld(way) * (speed * size) + inherited * Inherits;
            made.Size *= size;
        }
        made.Remaining = (float)((dies - at) / 1e7);
        Move(_all.AsSpan(_count - 1, 1), at, until);
        made.Remaining = (float)((dies - _clock) / 1e7);
    }

    /// <summary>Whether the system had no room for another particle at this time. Remembers when the next particle dies.</summary>
    bool IsFull(long at)
    {
        if (_count < MaxParticles)
            return false;
        if (at < _fullUntil)
            return true;
        RemoveDead(at);
        if (_count < MaxParticles)
            return false;
        long first = long.MaxValue;
        for (int i = 0; i < _count; i++)
            first = Math.Min(first, _all[i].Dies);
        _fullUntil = first;
        return true;
    }

    /// <summary>Estimates the largest number of particles that can be alive at the same time.</summary>
    float MostAtOnce()
    {
        float bursts = 0;
        foreach (var burst in Bursts)
            bursts += burst.Count.Most * burst.Times;
        float rounds = Loops ? MathF.Ceiling(Lifetime.Most / Math.Max(Duration, Clock.StepLength)) + 1 : 1;
        float seconds = Loops ? Lifetime.Most : Math.Min(Lifetime.Most, Duration);
        return bursts * rounds + _rate * seconds + 2;
    }

    (Vector3 place, Vector3 way) Start(uint seed)
    {
        float angle = Particle.Share(seed, 7) * MathF.Tau;
        float share = Particle.Share(seed, 8), height = Particle.Share(seed, 9) * 2 - 1;
        // Distances from the middle that spread particles evenly over a disc or a ball. The hollow part stays empty.
        float onDisc = MathF.Sqrt(float.Lerp(Hollow * Hollow, 1, share));
        float inBall = MathF.Cbrt(float.Lerp(Hollow * Hollow * Hollow, 1, share));
        switch (Shape)
        {
            case ParticleShape.Sphere:
                var outwards = OnCircle(angle, MathF.Sqrt(1 - height * height), height);
                return (outwards * (Radius * inBall), outwards);
            case ParticleShape.Cone:
                var side = new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0) * onDisc;
                var (sine, cosine) = MathF.SinCos(Radians(Angle));
                return (AlongWay(side * Radius), AlongWay(Vector3.Normalize(side * sine + new Vector3(0, 0, cosine))));
            case ParticleShape.Ring:
                return (OnCircle(angle, Radius), OnCircle(angle, 1));
            case ParticleShape.Disc:
                return (OnCircle(angle, Radius * onDisc), Way);
            case ParticleShape.Box:
                return (new Vector3(Particle.Share(seed, 7) - .5f, share - .5f, height / 2) * Box, Way);
            default:
                return (default, Way);
        }
    }

    Vector3 AlongWay(Vector3 forward) => Way == Vector3.UnitZ ? forward : Vector3.Transform(forward, LookRotation(Way));
}
