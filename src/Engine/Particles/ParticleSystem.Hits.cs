namespace Engine;

public sealed partial class ParticleSystem
{
    /// <summary>If a particle is slower than this after a bounce, in units per second, it stays where it is.</summary>
    const float Rest = .4f;

    /// <summary>
    /// Collisions found while particles were moved. They are reported afterwards, because a handler may change the system.
    /// </summary>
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
        // The particle is placed slightly above the surface, because the next ray could otherwise start inside the collider.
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
