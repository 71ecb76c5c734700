namespace Game;

// The numbers are kept in saved files and in posted parties: never change them, add at the end.

public enum Rarity { Common, Rare, Epic, Legendary, Mythic }

public enum CharacterClass { NA, Warrior, Mage, Rogue }

public enum CurrencyType { Gold, Diamonds, Medal, Darizavare }

/// <summary>What kind of thing an item is. Capes are <see cref="Misc"/>.</summary>
public enum ItemType { NA, Helm, Gloves, Chest, Boots, Weapon, Shield, Misc }

/// <summary>Where a hero wears an item. A mage's second hand shows the staff of the first.</summary>
public enum EquipmentSlotType { NA, Helm, Gloves, Chest, Boots, Weapon, Shield, TwoHandedSecondHand, Offhand, Misc, OffhandWeapon }

public enum StatType { Damage, Defence, Health, CriticalStrikeChance, CriticalStrikeDamage, AttackSpeed, BlockChance, DodgeChance }

/// <summary>What a hero trains.</summary>
public enum UpgradeType { DamageIncrease, HealthIncrease, DefenseIncrease }

public enum StatusEffect { None, Bleed, Stun, Poison, ReduceArmor, Taunt, Fire, Lightning, Slow }

public enum ElementType { NA, Normal, Fire, Cold, Lightning, Poison }

public enum SkillType { Melee, Ranged, Buff, Heal, Passive, Ultimate }

/// <summary>An enemy's rank.</summary>
public enum EnemyType { NA, Minion, Elite, MiniBoss, Boss }

/// <summary>An enemy's people. There is no value for none: a fresh field says human.</summary>
public enum EnemyRacialType { Human, Dwarf, Skeleton, Zombie, Goblin, Spider, Ghost, Giant, Bear, Boar, Wolf, Golem, Troll, Misc }

public enum EnemyAttackType { NA, Melee, Ranged, Magic }

public enum Biome { NA, Deep_Dungeons, Grasslands, OfflineEarnings, Test, Cemetery }

/// <summary>The ground underfoot, for the sound of steps.</summary>
public enum SoundEnvironment { NA, Dirt, Grass, Mud, Sand, Snow, Stone }

/// <summary>What entering a dungeon costs.</summary>
public enum TicketType { NA, OfflineEarnings }

public enum PackType { NA, NormalPack, PremiumPack }

/// <summary>What dropped the loot.</summary>
public enum DropFrom { General, Chest, Enemy_Normal, Enemy_Elite, Enemy_MiniBoss, Enemy_Boss }

public enum DailyRewardType { NA, Currency, ItemSpecific, ItemRandom, HeroSpecific, HeroRandom }

/// <summary>There is no value for none: a fresh field says timed.</summary>
public enum CommunityEventRewardType { Timed, Currency, Chest, Item }

public enum CommunityEventRewardTypeTimed { Diamond, Darizavare, Gold, Exp }

/// <summary>How a value grows with its level.</summary>
public enum CalculationFormula
{
    NA, Addition, Multiplication, Multiplicative_Multiplication, Percentage, Multiplicative_Percentage, Exponential, Diminishing,
}

/// <summary>
/// Which records are to be written. What must agree comes along: with the inventory the heroes and the wallet, with the heroes the items.
/// </summary>
public enum SaveType
{
    SaveAll, SaveInventory, SaveCharacters, SaveCurrencies, SaveMainQuestData, SaveContractData, SaveNotification, SaveTutorial,
    SaveGeneral, SavePlayerPrefs, SaveInvasion, SaveRetire,
}

/// <summary>Which scene the game is in, or on its way to.</summary>
public enum GameState { NA, LoadingMainScene, LoadingGameScene, InMainScene, InGameScene }

/// <summary>What covers the main scene. Popups wait while it isn't <see cref="Normal"/>.</summary>
public enum MainMenuState { NA, Normal, Map, ItemClaim }

/// <summary>How a request to an online service ended.</summary>
public enum Status { Success, Fail }

/// <summary>When a queued popup may show.</summary>
public enum PopupType { NA, GameOpen, MainMenuOpen, InGameOpen, MainMenuUiOpen, WhenReady }
