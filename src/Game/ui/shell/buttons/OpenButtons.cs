namespace Game;

// Components that open a screen, mostly when a button is clicked.

public sealed class CraftingPanelButton : Component
{
    public void OpenCraftingPanel() => EventManager.OpenCraftingPanel(CraftingPanelOpenState.Normal, null);
}

public sealed class HeroesPanelButton : Component
{
    /// <summary>Opens the hero screens with the first hero of the party, or with null if the party is empty.</summary>
    public void OnClick() =>
        EventManager.OpenTabsPanel(GlobalVariables.Instance.selectedCharacterGroup.Find(static hero => hero is not null)!);
}

public sealed class InAppPanelButton : Component
{
    /// <summary>Opens the store. While the tutorial explains the free chest, the store opens at that chest.</summary>
    public void OnClick() => EventManager.OpenInAppStorePanel(InAppStoreChest.IsChestLesson ? StoreOpenState.HeroChest : StoreOpenState.Default);
}

public sealed class LegacyButton : Component
{
    public void OnClick() => EventManager.OpenRetireUpgradesPanel();
}

/// <summary>Opens the screen of a hero who is clicked in the camp.</summary>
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

/// <summary>Empty component that no button uses.</summary>
public sealed class Button_OpenCharacterPanel : Component;

/// <summary>Empty component that no button uses.</summary>
public sealed class Button_OpenPanel : Component;
