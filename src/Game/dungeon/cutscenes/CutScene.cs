namespace Game;

/// <summary>Keeps the room alive around a cut-scene while game time stands still, and leaves everything as it was when the scene ends.</summary>
public sealed class CutScene : Component
{
    public Timeline timeline;
    public FilmFrame frame;

    /// <summary>Shared by all of its cameras.</summary>
    public readonly CameraNoise noise = new() { frequencyGain = 16 };

    /// <summary>The picture stays as the last moment leaves it, because another scene follows.</summary>
    public bool isLast;

    readonly List<Action> _undo = [];

    protected override void Enabled()
    {
        frame.Open();
        // Rings tell friend from foe in a fight; a film has no need of them.
        foreach (var ring in Scenes.FindAll<DecalRenderer>(inactive: true).Where(static ring => ring.IsEnabled))
        {
            ring.IsEnabled = false;
            _undo.Add(() => ring.IsEnabled = true);
        }
        if (Clock.Scale > 0)
            return;
        foreach (var system in ParticleSystem.Active.Where(static system => system is { UsesRealTime: false }))
        {
            system.UsesRealTime = true;
            _undo.Add(() => system.UsesRealTime = false);
        }
        // Whoever was just hit would stay white.
        foreach (var surface in Scenes.FindAll<Character_Object_References>().SelectMany(static model => model.shader))
            surface.SharedMaterial?.Set("_FresnelPower", 0f);
        // Whoever has no part in it still breathes.
        foreach (var model in Scenes.FindAll<AnimatorController>())
        {
            if (model.GetInParents<Character_InGame>() is not { isDead: false } || timeline.Tracks.Exists(track => track.Binding == model.Object))
                continue;
            var extra = timeline.Add(new AnimationTrack("Extra") { Binding = model.Object }.Clip(0, timeline.Duration, "Idle", .9f + .05f * (timeline.Tracks.Count % 5)));
            _undo.Add(() => timeline.Tracks.Remove(extra));
        }
    }

    protected override void Disabled()
    {
        _undo.ForEach(static undo => undo());
        _undo.Clear();
        if (!isLast && frame.Exists())
            frame.Close();
    }

    /// <summary>An effect that plays although game time stands still.</summary>
    public SceneObject Show(string effect, Vector3 ground, Quaternion turn)
    {
        var shown = Effects.Show(effect, ground, turn);
        foreach (var system in shown.GetAllInChildren<ParticleSystem>(inactive: true))
            system.UsesRealTime = true;
        foreach (var lamp in shown.GetAllInChildren<FadingLamp>(inactive: true))
            lamp.UseRealTime();
        _undo.Add(() => Destroy(shown));
        return shown;
    }

    public void SetSeen(SceneObject model, bool isSeen)
    {
        foreach (var body in model.GetAllInChildren<FigureRenderer>())
        {
            body.IsEnabled = isSeen;
            _undo.Add(() => body.IsEnabled = true);
        }
    }

    /// <summary>Only the model turns, and only for the scene.</summary>
    public void Turn(SceneObject model, Vector3 way)
    {
        var before = model.Transform.LocalRotation;
        model.Transform.Rotation = LookRotation(way with { Y = 0 });
        _undo.Insert(0, () => model.Transform.LocalRotation = before);
    }

    public void Shake(float strength, float seconds)
    {
        if (GlobalVariables.Instance.gameSettingsData.isScreenShakeOn)
            Tweens.To(() => 0f, gain => noise.amplitudeGain = gain, 0, seconds).From(strength).On(TweenClock.Real).LivesWith(this);
    }

    /// <summary>Turns the lights of the place down to a share of what they were.</summary>
    public void Dim(float share, float seconds)
    {
        foreach (var light in Light.All.Where(light => light.GetInParents<CutScene>() is null && light.Get<FadingLamp>() is null))
        {
            var (strength, halo, mood) = (light.Intensity, (light as Lamp)?.Halo ?? default, (light as Sunlight)?.Mood);
            var dimming = Tweens.To(() => 1f, Set, share, seconds).On(TweenClock.Real).LivesWith(light);
            // Backwards, so that the first of several dimmings has the last word.
            _undo.Insert(0, () =>
            {
                dimming.Kill();
                Set(1);
            });

            void Set(float now)
            {
                light.Intensity = strength * now;
                (light as Lamp)?.Halo = halo.Cover(halo.A * now);
                (light as Sunlight)?.Mood = mood! with { Sun = mood.Sun * float.Lerp(.25f, 1, now) };
            }
        }
    }
}
