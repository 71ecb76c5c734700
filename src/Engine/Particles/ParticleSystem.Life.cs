namespace Engine;

public sealed partial class ParticleSystem
{
    /// <summary>Acceleration of a falling body, in units per second squared.</summary>
    const float Fall = 9.81f;

    Particle[] _all = [];
    int _count;

    /// <summary>Time up to which the particles have been moved, in ticks since the first round began.</summary>
    long _clock;

    /// <summary>Current time of the system, in ticks since the first round began.</summary>
    long _target;

    /// <summary>
    /// Time by which <see cref="Step"/> must check whether the system has ended, in ticks since the first round began.
    /// </summary>
    long _nextReport;

    /// <summary>Whether other code may have changed the particles.</summary>
    bool _wasHandedOut;

    bool _isEnding;

    internal void Step()
    {
        if (!IsPlaying)
            return;
        _target += (long)((UsesRealTime ? ParticleSystems.RealDelta : ParticleSystems.GameDelta) * (double)Speed);
        if (CollidesWith == 0 && !_wasHandedOut && _target < _nextReport)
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
        _nextReport = _isEnding ? LastDeath() : Loops ? long.MaxValue : RoundEnd;
    }

    /// <summary>Moves all particles to the current time, creates those that are due, and removes the dead ones.</summary>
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
        RemoveDead(_clock);
    }

    /// <summary>Calculates when particles die, if other code has changed <see cref="Particle.Remaining"/>.</summary>
    void ReadBack()
    {
        (_wasHandedOut, _fullUntil) = (false, 0);
        for (int i = 0; i < _count; i++)
        {
            ref var one = ref _all[i];
            if (one.Remaining != (float)((one.Dies - _clock) / 1e7))
                one.Dies = _clock + Clock.Ticks(one.Remaining);
        }
        RemoveDead(_clock);
    }

    void RemoveDead(long now)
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

    /// <summary>Moves particles over any length of time in one step, so that their paths hardly depend on the frame rate.</summary>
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
                // The turbulence depends on the time until the particle's death, so it is the same however often the particle is moved.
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

    /// <summary>Estimates how far a particle can get from the object, if the object doesn't move.</summary>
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
        (_nextReport, _fullUntil) = (0, 0);
    }

    const int LeastRoom = 4, MostReserved = 128;

    /// <summary>Unused arrays for particles, grouped by their length: the stack at index 5 holds arrays with 2^5 elements.</summary>
    static readonly Stack<Particle[]>[] Spare = [.. Enumerable.Range(0, 31).Select(static _ => new Stack<Particle[]>())];

    /// <summary>
    /// Allocates memory for this many small particle systems and for fewer large ones in advance, so that a fight doesn't have to.
    /// </summary>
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
