namespace Game;

/// <summary>The training tab. The player pays Gold to raise damage, health and defence, or retires the hero.</summary>
public sealed partial class UpgradeHeroPanel : HeroTab
{
    public UpgradeHeroUi upgradeHeroUi;

    /// <summary>
    /// The two versions of the tab's controls: for the party's tab bar, and for hero details. Both have an
    /// <see cref="UpgradeMenuButtonsAndUi"/>.
    /// </summary>
    public SceneObject upgradeMenuButtons, heroDetailsMenuButton;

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
