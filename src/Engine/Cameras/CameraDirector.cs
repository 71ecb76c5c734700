namespace Engine;

/// <summary>
/// Updates the virtual cameras and the camera brains once per frame, after <c>LateFrame</c> was called on all components.
/// </summary>
public static class CameraDirector
{
    record struct Impulse(Vector3 Velocity, float Length, float Time);

    internal static readonly List<CameraBrain> Brains = [];
    static readonly List<VirtualCamera> Cameras = [];
    static readonly List<Impulse> Impulses = [];
    static int _activations;

    internal static int Add(VirtualCamera camera)
    {
        Cameras.Add(camera);
        return ++_activations;
    }

    internal static void Remove(VirtualCamera camera) => Cameras.Remove(camera);

    /// <summary>
    /// Returns the camera to show: a cut-scene's camera if there is one, otherwise the camera with the highest priority. Among equals, the
    /// camera that was activated last is returned.
    /// </summary>
    internal static VirtualCamera? Pick(int channel)
    {
        VirtualCamera? best = null;
        foreach (var camera in Cameras)
        {
            if (camera.Channel == channel && (best is null || RankOf(camera).CompareTo(RankOf(best)) > 0))
                best = camera;
        }
        return best;

        static (bool, int, int) RankOf(VirtualCamera camera) => (camera.CutSceneBlend is not null, camera.Priority, camera.Activation);
    }

    internal static void AddImpulse(Vector3 velocity, float length) => Impulses.Add(new(velocity, length, 0));

    /// <summary>Returns the view, moved by the impulses that haven't faded yet.</summary>
    internal static CameraView WithImpulses(CameraView view)
    {
        const float Waves = 4, UnitsPerSpeed = .08f;
        foreach (var (velocity, length, time) in Impulses)
        {
            float share = time / length;
            view = view with
            {
                Position = view.Position + velocity * (UnitsPerSpeed * MathF.Sin(share * MathF.Tau * Waves) * (1 - share) * (1 - share)),
            };
        }
        return view;
    }

    internal static void Step()
    {
        if (Brains.Count == 0)
            return;
        for (int i = Impulses.Count - 1; i >= 0; i--)
        {
            Impulses[i] = Impulses[i] with { Time = Impulses[i].Time + Clock.Delta };
            if (Impulses[i].Time >= Impulses[i].Length)
                Impulses.RemoveAt(i);
        }
        foreach (var camera in Cameras)
        {
            var (seconds, aspect) = (Clock.Delta, Input.ScreenSize.X / MathF.Max(1, Input.ScreenSize.Y));
            foreach (var brain in Brains)
            {
                if (brain.Channel == camera.Channel)
                    (seconds, aspect) = (brain.Seconds, brain.Object.Get<Camera>()?.Aspect ?? aspect);
            }
            camera.Follow.OrNull()?.Object.Get<TargetGroup>()?.Gather();
            camera.LookAt.OrNull()?.Object.Get<TargetGroup>()?.Gather();
            camera.Step(seconds, aspect);
        }
        foreach (var brain in Brains)
            brain.Step();
    }

    internal static void Reset()
    {
        Brains.Clear();
        Cameras.Clear();
        Impulses.Clear();
        Camera.Reset();
        _activations = 0;
    }
}
