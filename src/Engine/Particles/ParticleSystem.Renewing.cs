/*
 * Puts a used particle system back to its defaults, so that ParticleParts.New can attach it to a
 * renewed object. Each setting is copied from one blank instance, which keeps the defaults solely
 * in the property initializers; a setting missing from the copy would carry over into the next
 * effect.
 */
namespace Engine;

public sealed partial class ParticleSystem
{
    static readonly ParticleSystem Blank = new();

    /// <summary>Resets all settings and the state, so that the system can be reused.</summary>
    internal override void Renew()
    {
        base.Renew();
        // Copies _rate instead of Rate, whose setter would call CatchUp and simulate the old
        // particles.
        var it = Blank;
        (Duration, Loops, Delay, IsPrewarmed, PlaysWhenShown) = (it.Duration, it.Loops, it.Delay, it.IsPrewarmed, it.PlaysWhenShown);
        (UsesRealTime, ReportsStop, Speed) = (it.UsesRealTime, it.ReportsStop, it.Speed);
        (_rate, Bursts, MaxParticles, Shape, Radius, Hollow) = (it._rate, it.Bursts, it.MaxParticles, it.Shape, it.Radius, it.Hollow);
        (Angle, Box, Way, Lifetime, StartSpeed, StartSize) = (it.Angle, it.Box, it.Way, it.Lifetime, it.StartSpeed, it.StartSize);
        (StartTurn, Spin, StartColour, StartColourTo, Inherits) = (it.StartTurn, it.Spin, it.StartColour, it.StartColourTo, it.Inherits);
        (IsLocal, Gravity, Drag, Turbulence) = (it.IsLocal, it.Gravity, it.Drag, it.Turbulence);
        (CollidesWith, ReportsHits, Bounce) = (it.CollidesWith, it.ReportsHits, it.Bounce);
        (Look, Facing, Stretch, Tall, Nearer, Shines) = (it.Look, it.Facing, it.Stretch, it.Tall, it.Nearer, it.Shines);
        (ColourOverLife, SizeOverLife, Mesh) = (it.ColourOverLife, it.SizeOverLife, it.Mesh);
        (_clock, _target, _isEnding) = (0, 0, false);
        RemoveAll();
        // Reading Count or Particles can collect hits that only Step reports. Left here, they
        // would reach the next effect's components.
        _hits?.Clear();
    }
}
