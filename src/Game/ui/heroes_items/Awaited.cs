namespace Game;

// What the router and the shared buttons call of screens that aren't built yet. Whoever brings one takes it out of here.

public sealed class TabsPanel : Component { public void Init(Character_Data character) { } }

public sealed class SkillsPanel : Component { public void Init(Character_Data character, CharacterPanelOpenedFrom openedFrom) { } }

public sealed class HeroesPanel : Component { public void Init(Character_Data characterData) { } }

static class AwaitedRoster { public static void Init(this HeroSelectPanel panel, int index, HeroSelectPanelOpenPurpose purpose, Action? closeAction) { } }

public sealed class HeroDetailsPanel : Component
{
    public void Init(HeroSelectPanel? heroSelectPanel, Character_Data characterData, int slotIndex, HeroDetailsPanelOpenPurpose purpose) { }
    public void OnClose() { }
    public void OnClickEquip() { }
    public void OnClickUnequip() { }
}

public sealed class UpgradeHeroPanel : Component { public void Init(Character_Data characterData, CharacterPanelOpenedFrom openedFrom) { } }

public sealed class EquipmentPanel : Component { public void Init(Character_Data characterData, CharacterPanelOpenedFrom openedFrom) { } }

public sealed class ItemSelectPanel : Component
{
    public void Init(EquipmentSlotType slotType, Character_Data characterData, Canvas? canvasToDisable) { }
    public void Init(Character_Data characterData, Canvas? canvasToDisable) { }
}

public sealed class ItemDetailsPanel : Component
{
    public void Init(Item? item, Character_Data selected, EquipmentSlotType slotType, Character_Data? owner, ItemDetailsPanelOpenState state) { }
    public void Init(Item item, Character_Data? selected, Character_Data? owner, ItemDetailsPanelOpenState state) { }
}

public sealed class RetireHeroPanel : Component { public void Init(Character_Data characterData) { } }

public sealed class RetireUpgradesPanel : Component { public void Init() { } }

public sealed class SkillSelectPanel : Component { public void AssignSkill(Skill_Data skillData) { } }

public sealed class SkillSelectSlotPanel : Component { public void OpenSkillSelectPanel(int skillSlotId, Skill_Data? skillData) { } }
