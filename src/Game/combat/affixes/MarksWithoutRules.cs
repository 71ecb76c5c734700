namespace Game;

// What content may hang on a hero or an effect without any rule looking at it.

/// <summary>Marks ground that an affix has set on fire. The attack does the burning.</summary>
public sealed class ItemBonusStatBurningGround : Component;

/// <summary>Names the hero whose ultimates an affix is about.</summary>
public sealed record ItemBonusStatUltimateChecker(PlayableCharacter_Base playableCharacter);

/// <summary>So much of one stat.</summary>
public sealed record PassiveSkill(StatType statType, float amount);
