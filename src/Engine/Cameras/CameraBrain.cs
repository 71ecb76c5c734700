namespace Engine;

/// <summary>Seconds of the blend between two virtual cameras. No name means any.</summary>
public sealed record CameraBlend(string? From, string? To, float Time);

/// <summary>Sits on a <see cref="Camera"/> and moves it: picks the virtual camera that counts and blends over when another takes over.</summary>
[Needs(typeof(Camera))]
public sealed class CameraBrain : Component
{
    VirtualCamera? _live, _before;
    CameraView _start, _shown;
    float _time, _length;
    bool _seen;

    /// <summary>Sees virtual cameras of this channel.</summary>
    public int Channel { get; set; }

    /// <summary>Seconds of a blend that isn't listed.</summary>
    public float DefaultBlend { get; set; } = 1.2f;

    /// <summary>The first one that fits counts.</summary>
    public List<CameraBlend> CustomBlends { get; } = [];

    /// <summary>Goes on while game time stands still.</summary>
    public bool IgnoreTimeScale { get; set; }

    public bool IsBlending => _time < _length;

    protected override void Enabled()
    {
        CameraDirector.Brains.Add(this);
        // Whoever looks for the first time sees the picture at once.
        _seen = false;
    }

    protected override void Disabled() => CameraDirector.Brains.Remove(this);

    internal float Seconds => IgnoreTimeScale ? Clock.RealDelta : Clock.Delta;

    internal void Step()
    {
        var next = CameraDirector.Pick(Channel);
        if (next is null || Object.Get<Camera>() is not { } camera)
            return;
        if (!ReferenceEquals(next, _live))
            Switch(next);
        _time += Seconds;
        var view = next.View;
        if (IsBlending)
        {
            // The camera that is left moves on for as long as it can, so nothing stops dead.
            var from = _before is { IsRunning: true } before ? before.View : _start;
            view = CameraView.Blend(from, view, Smooth(_time / _length));
        }
        else
        {
            _before = null;
        }
        _shown = view;
        view = CameraDirector.Struck(next.Shaken(view));
        Transform.Position = view.Position;
        Transform.Rotation = view.Rotation;
        (camera.FieldOfView, camera.OrthographicSize) = (view.FieldOfView, view.OrthographicSize);
    }

    void Switch(VirtualCamera next)
    {
        float length = next.Demanded ?? _live?.Demanded ?? TimeBetween(_live, next);
        // Out of the middle of a blend there is no single camera to come from.
        _before = IsBlending ? null : _live;
        (_live, _start, _time, _length) = (next, _shown, 0, _seen ? length : 0);
        _seen = true;
    }

    float TimeBetween(VirtualCamera? from, VirtualCamera to)
    {
        foreach (var blend in CustomBlends)
        {
            if ((blend.From is null || blend.From == from?.Object.Name) && (blend.To is null || blend.To == to.Object.Name))
                return blend.Time;
        }
        return DefaultBlend;
    }
}
