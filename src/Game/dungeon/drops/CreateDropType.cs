namespace Game;

/// <summary>Which loot to drop. Bosses of invaded dungeons have a value for each world tier.</summary>
public enum CreateDropType { NA, Normal, GoldOnly, ItemOnly, Boss, BossExtraDrop, BossInvadedT1, BossInvadedT2, BossInvadedT3 }
