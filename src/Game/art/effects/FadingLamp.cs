namespace Game;

/// <summary>Switches a lamp on when its effect is shown, and then lets the light fade.</summary>
public sealed class FadingLamp : Component
{
    public Lamp lamp;
    public float delay, seconds = .4f, strength = 1;
    double _shownAt;
    bool _usesRealTime;

    double Now => _usesRealTime ? Clock.RealTime : Clock.Time;

    /// <summary>Lets the lamp fade even while game time stands still.</summary>
    public void UseRealTime() => (_usesRealTime, _shownAt) = (true, Clock.RealTime);

    protected override void Enabled()
    {
        _shownAt = Now;
        lamp.Intensity = 0;
        lamp.IsEnabled = true;
    }

    protected override void Frame()
    {
        float left = 1 - ((float)(Now - _shownAt) - delay) / seconds;
        lamp.Intensity = left > 1 ? 0 : strength * left * left;
        if (left <= 0)
            lamp.IsEnabled = false;
    }
}
