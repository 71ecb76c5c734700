namespace Game;

/// <summary>The developers' switches. Nothing of them is saved, and with all of them off the game is the player's game.</summary>
public sealed partial class DebugOptions
{
    public static DebugOptions Current { get; internal set; } = new();

    public bool GodMode { get; set; }
    public bool GuaranteedMimic { get; set; }
    public bool GuaranteedSurpriseBoss { get; set; }
    public bool HeroDamageMultiplierEnabled { get; set; }
    public float HeroDamageMultiplier { get; set; } = 2;
    public bool EnemyDamageMultiplierEnabled { get; set; }
    public float EnemyDamageMultiplier { get; set; } = 2;
    public bool MobCountMultiplierEnabled { get; set; }
    public float MobCountMultiplier { get; set; } = 2;
    public bool ItemDropRateMultiplierEnabled { get; set; }
    public float ItemDropRateMultiplier { get; set; } = 2;
    public bool GoldDropRateMultiplierEnabled { get; set; }
    public float GoldDropRateMultiplier { get; set; } = 2;
    public bool AutoPlay { get; set; }
    public bool AutoNavMeshPathTesting { get; set; }
}
