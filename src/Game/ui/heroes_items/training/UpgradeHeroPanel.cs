namespace Game;

/// <summary>The training tab. The player pays Gold to raise damage, health and defence, or retires the hero.</summary>
public sealed partial class UpgradeHeroPanel : HeroTab
{
    public UpgradeHeroUi upgradeHeroUi;

    /// <summary>The controls if the tab was opened from the party's tab bar. Has an <see cref="UpgradeMenuButtonsAndUi"/>.</summary>
    public SceneObject upgradeMenuButtons;

    /// <summary>The controls if the tab was opened from the roster. Has an <see cref="UpgradeMenuButtonsAndUi"/>.</summary>
    public SceneObject heroDetailsMenuButton;

    protected override void Show()
    {
        upgradeHeroUi.Init(characterData, characterPanelOpenedFrom);
        upgradeMenuButtons.SetActive(IsFromParty);
        heroDetailsMenuButton.SetActive(IsFromRoster);
        if (!IsInspected)
            (IsFromParty ? upgradeMenuButtons : heroDetailsMenuButton).Get<UpgradeMenuButtonsAndUi>()!.Init(characterData, upgradeHeroUi);
    }

    protected override void Save()
    {
        EventManager.SaveGame(SaveType.SaveCurrencies);
        base.Save();
    }
}
