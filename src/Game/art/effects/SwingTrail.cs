namespace Game;

/// <summary>
/// Draws the trail that a weapon leaves in the air, in the shape of a crescent: a white edge, followed by the weapon's colour. The trail
/// grows while the sparks at the weapon's tip are played.
/// </summary>
public sealed class SwingTrail : Component
{
    static readonly Curve Crescent = new((0, .15f), (.35f, 1), (1, 0));

    ParticleSystem _sparks;
    TrailRenderer _ribbon;

    /// <param name="tip">Place of the tip, relative to the weapon.</param>
    /// <param name="grip">Place of the grip, relative to the weapon. The coloured part covers 40 % of the way from tip to grip.</param>
    public void Fit(Vector3 tip, Vector3 grip, Colour colour)
    {
        Transform.LocalPosition = tip;
        _sparks = GetInChildren<ParticleSystem>(inactive: true)!;
        _ribbon = Object.Add<TrailRenderer>(ribbon =>
        {
            (ribbon.Width, ribbon.WidthOverLength, ribbon.ColourOverLength) =
                ((.1f + Vector3.Distance(tip, grip) * .05f) * Transform.Scale.X, Crescent, Gradient.White);
            (ribbon.Blade, ribbon.BladeColour) = ((grip - tip) * .4f, colour.Cover(.65f));
            (ribbon.Lifetime, ribbon.Shines, ribbon.IsEmitting, ribbon.IsEnabled) = (.2f, false, false, false);
        });
    }

    protected override void LateFrame()
    {
        if (_sparks.IsEmitting && !_ribbon.IsEmitting)
        {
            // A new swing starts at the blade's current place, not where the previous swing ended.
            _ribbon.Clear();
            _ribbon.IsEnabled = true;
        }
        else if (!_ribbon.IsEmitting && _ribbon.Points.IsEmpty)
        {
            _ribbon.IsEnabled = false;
        }
        _ribbon.IsEmitting = _sparks.IsEmitting;
    }
}
