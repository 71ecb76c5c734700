namespace Game;

/// <summary>The training tab: Gold for damage, health and defence, and the way to retiring.</summary>
public sealed partial class UpgradeHeroPanel : HeroTab
{
    public UpgradeHeroUi upgradeHeroUi;

    /// <summary>Each carries a row of controls: beside the party's tab bar, and in hero details.</summary>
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
