namespace Game;

/// <summary>A daily contract with its progress. Saved.</summary>
public abstract class Contract_Data_Base
{
    /// <summary>The kind of contract, 1 to 13.</summary>
    public int id;
    public bool isCompleted;
    public bool isClaimed;

    /// <summary>Accepted by the player; only then does it progress.</summary>
    public bool isActive;
    public string explanationTextID;
    public double gemRewardAmount;

    /// <summary>How often contracts of this kind had been fulfilled when this one was drawn.</summary>
    public int completedCount;
    public bool isBonusContract;
}
