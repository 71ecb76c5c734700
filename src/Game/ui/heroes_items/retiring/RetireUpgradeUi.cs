namespace Game;

/// <summary>A node in the tree of retire upgrades. Shows one upgrade.</summary>
public sealed partial class RetireUpgradeUi : Component
{
    public int upgradeID;
    public Image image;
    public Material skillDeactive;
    public SceneObject activeOutline, deactiveOutline, lockImg, skillLevelObj, upgradeAvailableObj;
    public Label levelText;

    /// <summary>First line on the lock: the word "Chapter", or the name of a world tier.</summary>
    public CustomLocalizedText unlockCaption;

    /// <summary>Second line on the lock: the number of the chapter, or how many dungeons must be cleared in the tier.</summary>
    public Label unlockText;
    public CustomLocalizedText nameText;

    public RetireUpgrade retireUpgrade;
    public RetireUpgrade_SO retireUpgradeSO;

    RetireUpgradesPanel Tree => GetInParents<RetireUpgradesPanel>()!;

    protected override void Enabled()
    {
        SetRetireUpgrade();
        UpdateUi();
    }

    protected override void Started() => Tree.AddRetireUpgradeUiToList(this);

    public void OnClick() => Tree.OpenBuffOverlayPanel(upgradeID);

    public void SetRetireUpgrade() =>
        (retireUpgrade, retireUpgradeSO) = (EventManager.GetRetireUpgrade(upgradeID)!, EventManager.GetRetireUpgradeSO(upgradeID)!);

    public void UpdateUi()
    {
        SetImages();
        SetTexts();
    }

    public void SetImages()
    {
        bool isBought = EventManager.IsRetireUpgradeUnlocked(upgradeID), isOpen = EventManager.IsRetireUpgradeUnlockable(upgradeID);
        (image.Sprite, image.Material) = (retireUpgradeSO.img, isBought ? null : skillDeactive);
        activeOutline.SetActive(isOpen);
        deactiveOutline.SetActive(!isOpen);
        lockImg.SetActive(!isOpen);
        skillLevelObj.SetActive(isBought);
        upgradeAvailableObj.SetActive(RetireUpgradesPanel.CanBeBought(upgradeID));
        TreeLook.Shine(activeOutline, isOpen && !isBought);
    }

    public void SetTexts()
    {
        var upgrade = retireUpgradeSO;
        nameText.Apply(LocalizationTable.RetireUpgrades, upgrade.upgradeName);
        levelText.Text = $"{retireUpgrade.level}";
        unlockCaption.Apply(LocalizationTable.General, upgrade.unlockWithChapter ? "Chapter" : Writing.TierKey(upgrade.unlockTier));
        unlockText.Text = upgrade.unlockWithChapter ? $"{upgrade.unlockChapter}" : $"×{upgrade.unlockTierDungeonCompletionCount}";
    }
}
