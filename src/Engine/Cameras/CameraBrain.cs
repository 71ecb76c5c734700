namespace Engine;

/// <summary>Sets how many seconds the blend from one virtual camera to another takes. A name that is null stands for any camera.</summary>
public sealed record CameraBlend(string? From, string? To, float Time);

/// <summary>
/// Moves the <see cref="Camera"/> on its object: picks the virtual camera to show, and blends when another one takes over.
/// </summary>
[Needs(typeof(Camera))]
public sealed class CameraBrain : Component
{
    VirtualCamera? _live, _before;
    CameraView _start, _shown;
    float _time, _length;

    /// <summary>Number that selects the virtual cameras: only those with the same channel are shown.</summary>
    public int Channel { get; set; }

    /// <summary>
    /// Seconds of a blend that has no entry in <see cref="CustomBlends"/>. Cut-scenes set the length of their blends themselves.
    /// </summary>
    public float DefaultBlend { get; set; } = 1.2f;

    /// <summary>
    /// Durations of the blends between certain cameras outside cut-scenes. The first entry that matches both cameras is used.
    /// </summary>
    public List<CameraBlend> CustomBlends { get; } = [];

    /// <summary>If true, the camera runs on real time, so it keeps moving while game time stands still.</summary>
    public bool IgnoreTimeScale { get; set; }

    public bool IsBlending => _time < _length;

    protected override void Enabled()
    {
        CameraDirector.Brains.Add(this);
        // The first view is shown at once, without a blend.
        _live = null;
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
            // During the blend, the old camera keeps moving while it is active, so that the movement doesn't stop abruptly.
            var from = _before is { IsRunning: true } before ? before.View : _start;
            view = CameraView.Blend(from, view, Smooth(_time / _length));
        }
        else
        {
            _before = null;
        }
        _shown = view;
        view = CameraDirector.WithImpulses(next.WithNoise(view));
        Transform.Position = view.Position;
        Transform.Rotation = view.Rotation;
        (camera.FieldOfView, camera.OrthographicSize) = (view.FieldOfView, view.OrthographicSize);
    }

    void Switch(VirtualCamera next)
    {
        float length = next.CutSceneBlend ?? _live?.CutSceneBlend ?? TimeBetween(_live, next);
        // In the middle of a blend there is no single old camera: the new blend starts from the view shown last.
        _before = IsBlending ? null : _live;
        (_live, _start, _time, _length) = (next, _shown, 0, _live is null ? 0 : length);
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
