namespace Game;

/// <summary>Which loot is asked for. A boss of an invaded dungeon drops by the world tier.</summary>
public enum CreateDropType { NA, Normal, GoldOnly, ItemOnly, Boss, BossExtraDrop, BossInvadedT1, BossInvadedT2, BossInvadedT3 }
