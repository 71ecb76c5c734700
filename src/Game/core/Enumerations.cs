namespace Game;

// Saved games and leaderboard entries contain many of these values as numbers: never reorder them, and add new ones at the end.

public enum Rarity { Common, Rare, Epic, Legendary, Mythic }

public enum CharacterClass { NA, Warrior, Mage, Rogue }

public enum CurrencyType { Gold, Diamonds, Medal, Darizavare }

/// <summary>The type of an item. Capes are <see cref="Misc"/>.</summary>
public enum ItemType { NA, Helm, Gloves, Chest, Boots, Weapon, Shield, Misc }

/// <summary>
/// The slots in which heroes wear items. TwoHandedSecondHand is a mage's second hand and shows the same staff as the slot Weapon.
/// </summary>
public enum EquipmentSlotType { NA, Helm, Gloves, Chest, Boots, Weapon, Shield, TwoHandedSecondHand, Offhand, Misc, OffhandWeapon }

public enum StatType { Damage, Defence, Health, CriticalStrikeChance, CriticalStrikeDamage, AttackSpeed, BlockChance, DodgeChance }

/// <summary>The kinds of training for heroes.</summary>
public enum UpgradeType { DamageIncrease, HealthIncrease, DefenseIncrease }

public enum StatusEffect { None, Bleed, Stun, Poison, ReduceArmor, Taunt, Fire, Lightning, Slow }

public enum ElementType { NA, Normal, Fire, Cold, Lightning, Poison }

public enum SkillType { Melee, Ranged, Buff, Heal, Passive, Ultimate }

/// <summary>The rank of an enemy.</summary>
public enum EnemyType { NA, Minion, Elite, MiniBoss, Boss }

/// <summary>An enemy's race. There is no value for "none": the default is Human.</summary>
public enum EnemyRacialType { Human, Dwarf, Skeleton, Zombie, Goblin, Spider, Ghost, Giant, Bear, Boar, Wolf, Golem, Troll, Misc }

public enum EnemyAttackType { NA, Melee, Ranged, Magic }

public enum Biome { NA, Deep_Dungeons, Grasslands, OfflineEarnings, Test, Cemetery }

/// <summary>The kind of ground in a dungeon, which decides how steps sound.</summary>
public enum SoundEnvironment { NA, Dirt, Grass, Mud, Sand, Snow, Stone }

/// <summary>The kind of ticket that entering a dungeon costs.</summary>
public enum TicketType { NA, OfflineEarnings }

public enum PackType { NA, NormalPack, PremiumPack }

/// <summary>The source of dropped loot, which affects the chances of gold and items.</summary>
public enum DropFrom { General, Chest, Enemy_Normal, Enemy_Elite, Enemy_MiniBoss, Enemy_Boss }

public enum DailyRewardType { NA, Currency, ItemSpecific, ItemRandom, HeroSpecific, HeroRandom }

/// <summary>The kinds of rewards for community events. There is no value for "none": the default is Timed.</summary>
public enum CommunityEventRewardType { Timed, Currency, Chest, Item }

public enum CommunityEventRewardTypeTimed { Diamond, Darizavare, Gold, Exp }

/// <summary>The formula by which a value grows with its level.</summary>
public enum CalculationFormula
{
    NA, Addition, Multiplication, Multiplicative_Multiplication, Percentage, Multiplicative_Percentage, Exponential, Diminishing,
}

/// <summary>
/// Which records to save. Records that must agree are saved together: SaveInventory includes heroes and currencies, SaveCharacters includes
/// items.
/// </summary>
public enum SaveType
{
    SaveAll, SaveInventory, SaveCharacters, SaveCurrencies, SaveMainQuestData, SaveContractData, SaveNotification, SaveTutorial,
    SaveGeneral, SavePlayerPrefs, SaveInvasion, SaveRetire,
}

/// <summary>The scene that the game is in or loading.</summary>
public enum GameState { NA, LoadingMainScene, LoadingGameScene, InMainScene, InGameScene }

/// <summary>
/// What the player sees in the main scene: the camp with its screens (<see cref="Normal"/>), the map, or a reward that is being revealed
/// (<see cref="ItemClaim"/>).
/// </summary>
public enum MainMenuState { NA, Normal, Map, ItemClaim }

/// <summary>How a request to an online service ended.</summary>
public enum Status { Success, Fail }

/// <summary>The moments at which a queued popup can open.</summary>
public enum PopupType { NA, GameOpen, MainMenuOpen, InGameOpen, MainMenuUiOpen, WhenReady }
