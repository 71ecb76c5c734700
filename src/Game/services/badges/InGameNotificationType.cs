namespace Game;

/// <summary>What a badge stands for. New items have a badge for each class and slot, except for capes, which share one.</summary>
public enum InGameNotificationType
{
    NA,
    Warrior_Helm, Warrior_Chest, Warrior_Gloves, Warrior_Boots, Warrior_Weapon, Warrior_Shield,
    Mage_Helm, Mage_Chest, Mage_Gloves, Mage_Boots, Mage_Weapon,
    Rogue_Helm, Rogue_Chest, Rogue_Gloves, Rogue_Boots, Rogue_Weapon,
    Cape,
    QuestComplete, ContractComplete, FreePack, NewDeal, SkillPointAvailable, NewCharacter, ForgeAvailable, ExpeditionComplete,
}
