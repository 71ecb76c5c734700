namespace Game;

/// <summary>A landscape that dungeons are built in.</summary>
public partial class Biome_SO : DataAsset
{
    public Biome biomeType;

    /// <summary>The kind of ground, for the sound of footsteps. Islands with their own ground replace it, unless it is stone.</summary>
    public SoundEnvironment environment;

    public DungeonFlow dungeonFlow;
    public DungeonFlow dungeonFlow_Long;

    /// <summary>Name of the scene in which dungeons of this landscape are played.</summary>
    public string sceneName;

    public Biome BiomeType => biomeType;
    public SoundEnvironment Environment => environment;
    public string SceneName => sceneName;

    /// <summary>Returns the layout for new dungeons: the long one if the remote value "DungeonLength" is 2.</summary>
    public DungeonFlow GetFlow() => (int)RemoteConfigManager.GetRemoteValue("DungeonLength", 1.0) == 2 ? dungeonFlow_Long : dungeonFlow;
}
