namespace Engine;

public sealed partial class ParticleSystem
{
    /// <summary>Slower than this, a particle that touches something stays there.</summary>
    const float Rest = .4f;

    /// <summary>Found while particles move, reported afterwards: whoever hears of it may change the system.</summary>
    List<ParticleHit>? _hits;

    void Collide(ref Particle one, Vector3 before)
    {
        var (from, to) = IsLocal ? (Transform.ToWorld(before), Transform.ToWorld(one.Position)) : (before, one.Position);
        var way = to - from;
        float far = way.Length();
        if (far < 1e-5f || !Space.Ray(from, way / far, out var hit, far, CollidesWith))
            return;
        if (ReportsHits)
            (_hits ??= []).Add(new(hit.Collider.Object, hit.Point));
        // A hair above the surface, or the next ray would start inside.
        var place = hit.Point + hit.Normal * .01f;
        var velocity = IsLocal ? Transform.DirectionToWorld(one.Velocity) : one.Velocity;
        velocity = (velocity - 2 * Vector3.Dot(velocity, hit.Normal) * hit.Normal) * Bounce;
        one.Rests = velocity.LengthSquared() < Rest * Rest;
        velocity = one.Rests ? default : velocity;
        (one.Position, one.Velocity) = IsLocal ? (Transform.ToLocal(place), Transform.DirectionToLocal(velocity)) : (place, velocity);
    }

    void ReportHits()
    {
        if (_hits is null)
            return;
        foreach (var hit in _hits)
        {
            Object.Tell(hit, static (component, hit) => component.RunParticlesHit(hit));
            hit.Other.Tell(hit with { Other = Object }, static (component, hit) => component.RunParticlesHit(hit));
        }
        _hits.Clear();
    }
}
