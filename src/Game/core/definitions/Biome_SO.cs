namespace Game;

/// <summary>A landscape that dungeons are built in.</summary>
public partial class Biome_SO : DataAsset
{
    public Biome biomeType;

    /// <summary>What steps sound like.</summary>
    public SoundEnvironment environment;

    public DungeonFlow dungeonFlow;
    public DungeonFlow dungeonFlow_Long;

    /// <summary>The scene of its dungeons.</summary>
    public string sceneName;

    public Biome BiomeType => biomeType;
    public SoundEnvironment Environment => environment;
    public string SceneName => sceneName;

    /// <summary>How long dungeons are is decided remotely.</summary>
    public DungeonFlow GetFlow() => (int)RemoteConfigManager.GetRemoteValue("DungeonLength", 1.0) == 2 ? dungeonFlow_Long : dungeonFlow;
}
