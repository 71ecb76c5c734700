namespace Engine;

public sealed partial class ParticleSystem
{
    /// <summary>Units per second and second, as for a falling body.</summary>
    const float Fall = 9.81f;

    Particle[] _all = [];
    int _count;

    /// <summary>
    /// The particles are as they were at <see cref="_clock"/>; the game is already at <see cref="_target"/>.
    /// Both count from the first birth.
    /// </summary>
    long _clock, _target;

    /// <summary>Until then there is nothing to report, so nobody needs to be moved.</summary>
    long _wake;

    /// <summary>Somebody may have written to the particles.</summary>
    bool _wasHandedOut;

    bool _isEnding;

    internal void Step()
    {
        if (!IsPlaying)
            return;
        _target += (long)((UsesRealTime ? ParticleSystems.RealDelta : ParticleSystems.GameDelta) * (double)Speed);
        if (CollidesWith == 0 && !_wasHandedOut && _target < _wake)
            return;
        CatchUp();
        ReportHits();
        if (_isEnding && _count == 0)
        {
            IsPlaying = false;
            if (ReportsStop)
                Object.Tell(this, static (component, _) => component.RunParticlesStopped());
            return;
        }
        _wake = _isEnding ? LastDeath() : Loops ? long.MaxValue : RoundEnd;
    }

    /// <summary>Moves everything to the present. Long stretches cost no more than short ones.</summary>
    void CatchUp()
    {
        if (_wasHandedOut)
            ReadBack();
        if (_target <= _clock || !IsPlaying)
            return;
        if (_count > 0)
            Move(_all.AsSpan(0, _count), _clock, _target);
        if (!_isEnding)
            GiveBirth(_target);
        _clock = _target;
        Bury(_clock);
    }

    /// <summary>Takes over lifetimes that were written from outside.</summary>
    void ReadBack()
    {
        (_wasHandedOut, _fullUntil) = (false, 0);
        for (int i = 0; i < _count; i++)
        {
            ref var one = ref _all[i];
            if (one.Remaining != (float)((one.Dies - _clock) / 1e7))
                one.Dies = _clock + Clock.Ticks(one.Remaining);
        }
        Bury(_clock);
    }

    void Bury(long now)
    {
        int kept = 0;
        for (int i = 0; i < _count; i++)
        {
            if (_all[i].Dies <= now)
                continue;
            if (kept != i)
                _all[kept] = _all[i];
            _all[kept].Remaining = (float)((_all[kept].Dies - _clock) / 1e7);
            kept++;
        }
        _count = kept;
    }

    long LastDeath()
    {
        long last = 0;
        for (int i = 0; i < _count; i++)
            last = Math.Max(last, _all[i].Dies);
        return last;
    }

    /// <summary>Exact for any length of time, so that frames of any length lead to the same place.</summary>
    void Move(Span<Particle> particles, long from, long to)
    {
        float seconds = (float)((to - from) / 1e7);
        if (seconds <= 0)
            return;
        float left = MathF.Exp(-Drag * seconds);
        float way = Drag > .001f ? (1 - left) / Drag : seconds;
        float fallen = Drag > .001f ? (seconds - way) / Drag : seconds * seconds / 2;
        var pull = new Vector3(0, -Fall * Gravity, 0);
        if (IsLocal && Gravity != 0)
            pull = Transform.DirectionToLocal(pull);
        foreach (ref var one in particles)
        {
            if (one.Rests)
                continue;
            var before = one.Position;
            one.Position += one.Velocity * way + pull * fallen;
            one.Velocity = one.Velocity * left + pull * way;
            one.Turn += one.Spin * seconds;
            if (Turbulence != 0)
            {
                // Time until death is the particle's own clock, so its way doesn't depend on when it was asked for.
                float remaining = (float)((one.Dies - from) / 1e7);
                one.Position += Stray(one.Seed, remaining - seconds) - Stray(one.Seed, remaining);
            }
            if (CollidesWith != 0)
                Collide(ref one, before);
        }
    }

    Vector3 Stray(uint seed, float clock)
    {
        float x = Particle.Share(seed, 11), y = Particle.Share(seed, 12), z = Particle.Share(seed, 13);
        return Turbulence / 2 * new Vector3(
            MathF.Sin(clock * (2 + 3 * x) + y * MathF.Tau) + MathF.Sin(clock * (5 + 4 * z) + x * MathF.Tau) * .4f,
            MathF.Sin(clock * (2 + 3 * y) + z * MathF.Tau),
            MathF.Sin(clock * (2 + 3 * z) + x * MathF.Tau) + MathF.Sin(clock * (5 + 4 * y) + z * MathF.Tau) * .4f);
    }

    /// <summary>No particle gets further from the object than this.</summary>
    float Reach()
    {
        float seconds = Lifetime.Most, grown = IsLocal ? MathF.Abs(Transform.Scale.X) : 1;
        float speed = Math.Max(MathF.Abs(StartSpeed.Least), MathF.Abs(StartSpeed.Most)) * MathF.Abs(Transform.Scale.X);
        float start = Shape == ParticleShape.Box ? Box.Length() / 2 : Radius;
        float flown = Drag > .001f ? speed * (1 - MathF.Exp(-Drag * seconds)) / Drag : speed * seconds;
        float fallen = MathF.Abs(Gravity) * Fall * seconds * (Drag > .001f ? Math.Min(seconds / 2, 1 / Drag) : seconds / 2);
        return (start + StartSize.Most * MathF.Max(1, Tall)) * MathF.Abs(Transform.Scale.X) + flown + fallen
            + Turbulence * 2 * grown + MathF.Abs(Nearer);
    }

    void RemoveAll()
    {
        _count = 0;
        _wasHandedOut = false;
        (_wake, _fullUntil) = (0, 0);
    }

    const int LeastRoom = 4, MostReserved = 128;

    /// <summary>By the power of two of their length. The runtime's own pool keeps too few for a fight.</summary>
    static readonly Stack<Particle[]>[] Spare = [.. Enumerable.Range(0, 31).Select(static _ => new Stack<Particle[]>())];

    /// <summary>Before a fight, so that it finds the room of so many small systems ready. Larger ones are rarer.</summary>
    public static void Reserve(int systems)
    {
        for (int length = LeastRoom; length <= MostReserved; length *= 2, systems /= 2)
        {
            for (var spare = Spare[BitOperations.Log2((uint)length)]; spare.Count < systems;)
                spare.Push(new Particle[length]);
        }
    }

    void MakeRoom(int count)
    {
        if (count <= _all.Length)
            return;
        int length = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(count, LeastRoom));
        var larger = Spare[BitOperations.Log2((uint)length)].TryPop(out var spare) ? spare : new Particle[length];
        _all.AsSpan(0, _count).CopyTo(larger);
        GiveBackRoom();
        _all = larger;
    }

    void GiveBackRoom()
    {
        if (_all.Length > 0)
            Spare[BitOperations.Log2((uint)_all.Length)].Push(_all);
        _all = [];
    }
}
