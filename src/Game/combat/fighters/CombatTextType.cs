namespace Game;

/// <summary>What a number that rises from a fighter tells. Heroes take damage, enemies are damaged.</summary>
public enum CombatTextType { NA, TakeDamage, Damage, Crit, Heal, ClickDamage, Dodge }
