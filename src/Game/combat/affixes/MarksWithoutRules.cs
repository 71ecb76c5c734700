namespace Game;

// No code uses these types today. They are kept because public types in the game must stay.

/// <summary>Marks ground that an affix has set on fire. The damage comes from the affix's attack.</summary>
public sealed class ItemBonusStatBurningGround : Component;

/// <summary>Holds the hero whose ultimates an affix reacts to.</summary>
public sealed record ItemBonusStatUltimateChecker(PlayableCharacter_Base playableCharacter);

/// <summary>The amount that a passive skill adds to a stat.</summary>
public sealed record PassiveSkill(StatType statType, float amount);
