namespace Game;

/// <summary>How far the player has brought a retire upgrade. Level 0 is not bought yet.</summary>
public sealed class RetireUpgrade
{
    public int id;
    public int level;
}
