namespace Game;

public sealed class AmbianceAudioData
{
    public Biome biome;
    public SoundClip ambiance;
}

/// <summary>Plays the background sound of the current place in a loop, and cross-fades to the next one when the place changes.</summary>
public sealed class AmbianceManager : Component
{
    public List<AmbianceAudioData> ambianceAudioDatas = [];

    /// <summary>Two background sounds: one for the camp, one for the map.</summary>
    public List<SoundClip> otherAmbiances = [];
    public List<AudioSource> audioSources = [];

    readonly Dictionary<AudioSource, Routine?> _fades = [];

    public static AmbianceManager Build(Transform parent)
    {
        var top = new SceneObject("Ambience", parent);
        return top.Add<AmbianceManager>(ambience =>
        {
            ambience.otherAmbiances = [Ambiences.Camp(), Ambiences.Map()];
            ambience.ambianceAudioDatas =
                [.. Enum.GetValues<Biome>()[1..].Select(static biome => new AmbianceAudioData { biome = biome, ambiance = Ambiences.Of(biome) })];
            ambience.audioSources = CrossFade.Sources(top.Transform, Mixing.Ambience, loops: true);
        });
    }

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnMainSceneLoaded, MainSceneLoaded, listens);
        EventManager.Listen(ref EventManager.OnDungeonGenerationFinished, DungeonGenerationFinished, listens);
        EventManager.Listen(ref EventManager.OnChangeAmbianceManually, ChangeAmbianceManually, listens);
    }

    void MainSceneLoaded() => ChangeAmbianceManually(0);

    void ChangeAmbianceManually(int id) => FadeTo(otherAmbiances.At(id));

    void DungeonGenerationFinished() =>
        FadeTo(ambianceAudioDatas.Find(static place => place.biome == GlobalVariables.Instance.currentDungeon_SO?.biome)?.ambiance);

    void FadeTo(SoundClip? clip)
    {
        var (free, old) = CrossFade.Choose(audioSources);
        free.Clip = clip;
        Fade(free, CrossFade.In(free, CrossFade.Time));
        if (old is not null)
            Fade(old, CrossFade.Out(old, CrossFade.Time));
        free.Play();
    }

    /// <summary>
    /// Starts a fade, but first stops an older fade of the same source. Otherwise, an old fade-out would end the new sound.
    /// </summary>
    void Fade(AudioSource source, IEnumerator<Wait> fade)
    {
        StopRoutine(_fades.GetValueOrDefault(source));
        _fades[source] = StartRoutine(fade);
    }
}
