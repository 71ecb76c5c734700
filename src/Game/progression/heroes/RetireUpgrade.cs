namespace Game;

/// <summary>The level that the player has reached in a retire upgrade. Level 0 means that it isn't bought yet.</summary>
public sealed class RetireUpgrade
{
    public int id;
    public int level;
}
