namespace Game;

// Each opens one screen. A layout binds its operation to a button.

public sealed class CraftingPanelButton : Component
{
    public void OpenCraftingPanel() => EventManager.OpenCraftingPanel(CraftingPanelOpenState.Normal, null);
}

public sealed class HeroesPanelButton : Component
{
    /// <summary>With the first hero of the party; with none when it is empty.</summary>
    public void OnClick() =>
        EventManager.OpenTabsPanel(GlobalVariables.Instance.selectedCharacterGroup.Find(static hero => hero is not null)!);
}

public sealed class InAppPanelButton : Component
{
    /// <summary>The two lessons about the free chest begin at its shelf.</summary>
    public void OnClick() => EventManager.OpenInAppStorePanel(InAppStoreChest.IsChestLesson ? StoreOpenState.HeroChest : StoreOpenState.Default);
}

public sealed class LegacyButton : Component
{
    public void OnClick() => EventManager.OpenRetireUpgradesPanel();
}

/// <summary>On a hero in the camp.</summary>
public sealed class OpenCharacterPanelFromClickingOnCharacter : Component
{
    public void OpenCharacterPanel() => EventManager.OpenTabsPanel(Get<PlayableCharacter_InMenu>()!.characterData);
}

public sealed class OpenCharacterPanel_Button : Component
{
    public void OnClick() => EventManager.OpenCharacterUpgradePanel(GlobalVariables.Instance.selectedCharacterGroup[0]!);
}

public sealed class OpenQuestMenuButton : Component
{
    public void OnClick() => EventManager.OpenQuestMenuPanel();
}

/// <summary>Marks a button that leads to a hero. The layout gives it its work.</summary>
public sealed class Button_OpenCharacterPanel : Component;

/// <summary>Marks a button that leads to another screen. The layout gives it its work.</summary>
public sealed class Button_OpenPanel : Component;
