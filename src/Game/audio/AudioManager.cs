namespace Game;

public sealed class BiomeSnapshots
{
    public Biome biome;
    public MixerSnapshot snapshot;
}

/// <summary>Sets the echo of the current place: halls have an echo, meadows don't.</summary>
public sealed class AudioManager : Component
{
    /// <summary>Seconds of real time in which the echo changes.</summary>
    const float Transition = .3f;

    /// <summary>The echo of each landscape. <see cref="Biome.NA"/> stands for camp and map.</summary>
    public List<BiomeSnapshots> biomeSnapshots = [];

    public static AudioManager Build(Transform parent) => new SceneObject("Mixer", parent).Add<AudioManager>(static audio => audio.biomeSnapshots =
    [
        Place(Biome.NA, echo: 0), Place(Biome.Grasslands, echo: 0), Place(Biome.OfflineEarnings, echo: 0),
        Place(Biome.Cemetery, echo: .12f), Place(Biome.Deep_Dungeons, echo: .35f), Place(Biome.Test, echo: .35f),
    ]);

    static BiomeSnapshots Place(Biome biome, float echo) => new() { biome = biome, snapshot = new() { Echo = echo } };

    protected override void Enabled()
    {
        EventManager.OnMainSceneLoaded += MainSceneLoaded;
        EventManager.OnStartDungeonGameplay += DungeonStarted;
    }

    protected override void Disabled()
    {
        EventManager.OnMainSceneLoaded -= MainSceneLoaded;
        EventManager.OnStartDungeonGameplay -= DungeonStarted;
    }

    void MainSceneLoaded() => ChangeTo(Biome.NA);

    void DungeonStarted() => ChangeTo(GlobalVariables.Instance.currentDungeon_SO?.biome ?? Biome.NA);

    void ChangeTo(Biome biome) => biomeSnapshots.Find(place => place.biome == biome)?.snapshot.TransitionTo(Transition);
}
