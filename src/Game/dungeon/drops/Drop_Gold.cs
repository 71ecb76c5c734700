namespace Game;

/// <summary>Loot that can be seen in a dungeon.</summary>
public abstract class Drop_Base : Component;

/// <summary>A pile of gold: it springs up, lies there, and flies to the heroes coin by coin.</summary>
public class Drop_Gold : Drop_Base
{
    /// <summary>Tells when the pile has sprung up.</summary>
    public ParticleStopListener particleStopListener;

    /// <summary>The coins that lie there, then those that fly. Both are hidden until their time.</summary>
    public SceneObject goldObj, goldCollectParticle;

    /// <summary>Shown on a hero for every coin that arrives.</summary>
    public Template goldCollectParticleOnPlayer;
    public double amount;
}
