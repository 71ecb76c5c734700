namespace Game;

// No code uses these types today. They are kept because public types in the game must stay.

/// <summary>Unused. Marks ground that an affix has set on fire.</summary>
public sealed class ItemBonusStatBurningGround : Component;

/// <summary>Unused. Holds the hero whose ultimates trigger an affix.</summary>
public sealed record ItemBonusStatUltimateChecker(PlayableCharacter_Base playableCharacter);

/// <summary>Unused. The amount that a passive skill adds to a stat.</summary>
public sealed record PassiveSkill(StatType statType, float amount);
