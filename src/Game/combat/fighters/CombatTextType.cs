namespace Game;

/// <summary>What a number above a fighter stands for. TakeDamage is damage to a hero, and Damage is damage to an enemy.</summary>
public enum CombatTextType { NA, TakeDamage, Damage, Crit, Heal, ClickDamage, Dodge }
