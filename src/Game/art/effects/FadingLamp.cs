namespace Game;

/// <summary>Lights its lamp for a moment, each time the effect is shown.</summary>
public sealed class FadingLamp : Component
{
    public Lamp lamp;
    public float delay, seconds = .4f, strength = 1;
    double _shownAt;

    protected override void Enabled()
    {
        _shownAt = Clock.Time;
        lamp.Intensity = 0;
        lamp.IsEnabled = true;
    }

    protected override void Frame()
    {
        float left = 1 - ((float)(Clock.Time - _shownAt) - delay) / seconds;
        lamp.Intensity = left > 1 ? 0 : strength * left * left;
        if (left <= 0)
            lamp.IsEnabled = false;
    }
}
