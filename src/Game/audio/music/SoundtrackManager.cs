namespace Game;

public sealed class SoundtrackData
{
    public SoundClip audio;
    public bool shouldFade;

    /// <summary>Seconds that the track takes to fade in. Only used if <see cref="shouldFade"/> is set.</summary>
    public float fadeInTime;

    /// <summary>Seconds that the track takes to fade out. Only used if <see cref="shouldFade"/> is set.</summary>
    public float fadeOutTime;
}

public sealed class MainSceneAudioData
{
    /// <summary>The tracks of the main scene. The first track is played when the game starts.</summary>
    public List<SoundtrackData> soundtracks = [];
}

public sealed class EnvironmentAudioData
{
    public Biome biome;
    public List<SoundtrackData> soundtracks = [];
}

/// <summary>Plays the music of the current place. After each track, there is a pause, and then a random track follows.</summary>
public sealed class SoundtrackManager : Component
{
    /// <summary>Shortest random pause between two tracks, in seconds of game time.</summary>
    const float ShortestPause = 5;

    /// <summary>Longest random pause between two tracks, in seconds of game time.</summary>
    const float LongestPause = 15;

    public MainSceneAudioData mainSceneAudioData = new();
    public List<EnvironmentAudioData> environmentAudioDatas = [];
    public List<AudioSource> audioSourcesSoundtrack = [];
    public bool isPlayingForFirstTime = true;

    /// <summary>Whether the opening track was started and should go on when the next scene is loaded.</summary>
    public bool isPlayingFromStart;

    static Biome Here => GlobalVariables.Instance.currentDungeon_SO?.biome ?? Biome.NA;

    public static SoundtrackManager Build(Transform parent)
    {
        var top = new SceneObject("Music", parent);
        return top.Add<SoundtrackManager>(music =>
        {
            music.mainSceneAudioData.soundtracks = Playlist(Biome.NA);
            music.environmentAudioDatas =
                [.. Enum.GetValues<Biome>()[1..].Select(static biome => new EnvironmentAudioData { biome = biome, soundtracks = Playlist(biome) })];
            music.audioSourcesSoundtrack = CrossFade.Sources(top.Transform, Mixing.Music, loops: false);
        });

        // No fades are set, because the last chord of every track fades by itself.
        static List<SoundtrackData> Playlist(Biome place) => Music.Of(place).ConvertAll(static tune => new SoundtrackData { audio = tune.ToClip() });
    }

    protected override void Enabled()
    {
        EventManager.OnMainSceneLoaded += MainSceneLoaded;
        EventManager.OnDungeonGenerationFinished += DungeonGenerationFinished;
    }

    protected override void Disabled()
    {
        EventManager.OnMainSceneLoaded -= MainSceneLoaded;
        EventManager.OnDungeonGenerationFinished -= DungeonGenerationFinished;
    }

    /// <summary>Starts the opening track. The parameter is ignored, because new players hear the same track.</summary>
    public void Init(bool isTutorialSceneLoading)
    {
        PlayAudio(Opening, fade: false);
        isPlayingFromStart = true;
    }

    public void PlayAudio(SoundtrackData? track, bool fade)
    {
        if (track is null)
            return;
        isPlayingForFirstTime = false;
        var (free, old) = CrossFade.Choose(audioSourcesSoundtrack);
        free.Clip = track.audio;
        if (track.shouldFade)
            StartRoutine(FadeAtTheEnd(free, track));
        if (fade || track.shouldFade)
            StartRoutine(CrossFade.In(free, fade ? CrossFade.Time : track.fadeInTime));
        else
            free.Volume = 1;
        if (old is not null && fade)
            StartRoutine(CrossFade.Out(old, CrossFade.Time));
        free.Play();
        StartRoutine(GoOnAfter(free));
    }

    /// <summary>Returns a random track of a place. The same track may come twice in a row.</summary>
    public SoundtrackData? GetRandomAudio(Biome biome)
    {
        var tracks = biome == Biome.NA ? mainSceneAudioData.soundtracks : environmentAudioDatas.Find(place => place.biome == biome)?.soundtracks;
        return tracks is [_, ..] ? tracks[Dice.Range(0, tracks.Count)] : null;
    }

    SoundtrackData? Opening => mainSceneAudioData.soundtracks.FirstOrDefault();

    void MainSceneLoaded()
    {
        if (!KeepsOpeningTrack())
            Change(isPlayingForFirstTime ? Opening : GetRandomAudio(Biome.NA), fade: !isPlayingForFirstTime);
    }

    void DungeonGenerationFinished()
    {
        if (!KeepsOpeningTrack())
            Change(GlobalVariables.Instance.isFirstFightScene ? Opening : GetRandomAudio(Here), fade: true);
    }

    bool KeepsOpeningTrack()
    {
        bool keeps = isPlayingFromStart;
        isPlayingFromStart = false;
        return keeps;
    }

    void Change(SoundtrackData? track, bool fade)
    {
        StopAllRoutines();
        PlayAudio(track, fade);
    }

    IEnumerator<Wait> FadeAtTheEnd(AudioSource source, SoundtrackData track)
    {
        do
            yield return Wait.PhysicsStep;
        while (source.IsPlaying && source.PlayPosition < track.audio.Length - track.fadeOutTime);
        StartRoutine(CrossFade.Out(source, track.fadeOutTime));
    }

    IEnumerator<Wait> GoOnAfter(AudioSource source)
    {
        while (source.IsPlaying)
            yield return Wait.PhysicsStep;
        yield return Wait.Seconds(Dice.Range(ShortestPause, LongestPause));
        PlayAudio(GetRandomAudio(Here), fade: false);
    }
}
