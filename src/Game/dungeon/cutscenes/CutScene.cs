namespace Game;

/// <summary>Clears and animates the surroundings during a cut-scene, and restores them at the end.</summary>
public sealed class CutScene : Component
{
    public Timeline timeline;
    public FilmFrame frame;

    /// <summary>The camera shake, shared by all cameras of the cut-scene.</summary>
    public readonly CameraNoise noise = new() { frequencyGain = 16 };

    /// <summary>If true, the black bars stay at the end, because another scene follows.</summary>
    public bool isLast;

    readonly List<Action> _undo = [];

    /// <summary>Shows the black bars and prepares the surroundings. Called by the first cue of the timeline.</summary>
    public void Begin()
    {
        frame.Open();
        ClearTheStage();
        if (Clock.Scale == 0)
            KeepAlive();
    }

    /// <summary>Hides what only helps to read a fight: numbers, marks on the ground, trails and the colours of status effects.</summary>
    void ClearTheStage()
    {
        foreach (var number in Scenes.FindAll<RisingText>())
            number.Object.SetActive(false);
        foreach (var mark in Scenes.FindAll<Renderer>(inactive: true).Where(static mark => mark is DecalRenderer or TrailRenderer && mark.IsEnabled))
        {
            mark.IsEnabled = false;
            _undo.Add(() => mark.IsEnabled = true);
        }
        foreach (var surface in Scenes.FindAll<Character_Object_References>().SelectMany(static model => model.shader)
            .Select(static body => body.Material))
        {
            surface.Set("_FresnelPower", 0f);
            if (!surface.TryGet("_StatusColor", out Colour state))
                continue;
            surface.Set("_StatusColor", Colour.Clear);
            _undo.Add(() => surface.Set("_StatusColor", state));
        }
    }

    /// <summary>Runs particles in real time and gives bystanders an idle animation, because game time stands still.</summary>
    void KeepAlive()
    {
        foreach (var system in ParticleSystem.Active.Where(static system => system is { UsesRealTime: false }))
        {
            system.UsesRealTime = true;
            _undo.Add(() => system.UsesRealTime = false);
        }
        foreach (var model in Scenes.FindAll<AnimatorController>())
        {
            if (model.GetInParents<Character_InGame>() is not { isDead: false } || timeline.Tracks.Exists(track => track.Binding == model.Object))
                continue;
            var extra = timeline.Add(new AnimationTrack("Extra") { Binding = model.Object });
            extra.Clip(0, timeline.Duration, "Idle", speed: .9f + .05f * (timeline.Tracks.Count % 5));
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

    /// <summary>Shows an effect that also plays while game time stands still.</summary>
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
        foreach (var body in model.GetAllInChildren<Renderer>().Where(static body => body is FigureRenderer or Glow))
        {
            body.IsEnabled = isSeen;
            _undo.Add(() => body.IsEnabled = true);
        }
    }

    /// <summary>Turns a model until the cut-scene ends. The fighter itself isn't turned.</summary>
    public void Turn(SceneObject model, Vector3 way)
    {
        var before = model.Transform.LocalRotation;
        model.Transform.Rotation = LookRotation(way with { Y = 0 });
        _undo.Insert(0, () => model.Transform.LocalRotation = before);
    }

    /// <summary>
    /// Moves a model forward to its current position, from a place <c>units</c> behind it. Doesn't play the walking animation.
    /// </summary>
    public void WalkUp(SceneObject model, float units, float seconds)
    {
        var (body, goal) = (model.Transform, model.Transform.Position);
        var walk = Tweens.Move(body, goal, seconds).From(goal - body.Forward * units).With(Ease.Linear).On(TweenClock.Real);
        _undo.Add(() => walk.Kill(finish: true));
    }

    public void Shake(float strength, float seconds)
    {
        if (GlobalVariables.Instance.gameSettingsData.isScreenShakeOn)
            Tweens.To(() => 0f, gain => noise.amplitudeGain = gain, 0, seconds).From(strength).On(TweenClock.Real).LivesWith(this);
    }

    /// <summary>Dims the lights of the room to a share of their brightness.</summary>
    public void Dim(float share, float seconds)
    {
        foreach (var light in Light.All.Where(light => light.GetInParents<CutScene>() is null && light.Get<FadingLamp>() is null))
        {
            var (strength, halo, mood) = (light.Intensity, (light as Lamp)?.Halo ?? default, (light as Sunlight)?.Mood);
            var dimming = Tweens.To(() => 1f, Set, share, seconds).On(TweenClock.Real).LivesWith(light);
            // Undone in reverse order, so that the first of several dimmings restores the original light at the end.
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
