namespace Game;

/// <summary>The tree of retire upgrades: lasting bonuses that the player buys with Medals.</summary>
public sealed partial class RetireUpgradesPanel : Component
{
    public ScrollView parallax, scrollRect;
    public BuffOverlayPanel buffOverlayPanel;
    public List<RetirePanelLinesController> lineControllers = [];

    /// <summary>Arrow beside the title. Visible while the player can buy an upgrade.</summary>
    public SceneObject upgradeAvailableObj;

    /// <summary>All nodes of the tree. Each node adds itself.</summary>
    public List<RetireUpgradeUi> retireUpgradeUis = [];

    /// <summary>Recalculates the heroes' stats once when the screen closes, and not after each purchase.</summary>
    protected override void Disabled()
    {
        EventManager.DeactivateCameraMouseControllsInMenu(false);
        foreach (var hero in GlobalVariables.Instance.allCharacters)
        {
            // The event can be null: if the game ends while this screen is open, the stat calculator may already be destroyed.
            if (hero.stats.Count > 0)
                EventManager.OnCalculateCharacterStats?.Invoke(hero);
        }
        EventManager.SetTopCurrencyPanelCurrencies(CurrencyType.Diamonds, CurrencyType.Gold, CurrencyType.Darizavare, CurrencyType.Medal);
        EventManager.UpdateHeroRatingUi();
    }

    public void Init()
    {
        IsUpgradeAvailable();
        EventManager.SetTopCurrencyPanelCurrencies(CurrencyType.Medal, CurrencyType.Gold, CurrencyType.Darizavare, CurrencyType.Medal);
        EventManager.DeactivateCameraMouseControllsInMenu(true);
        Object.SetActive(true);
    }

    public void UpdateUi()
    {
        retireUpgradeUis.ForEach(static node => node.UpdateUi());
        lineControllers.ForEach(static lines => lines.UpdateLines());
        IsUpgradeAvailable();
    }

    public void IsUpgradeAvailable() =>
        upgradeAvailableObj.SetActive(EventManager.GetRetireUpgrades().Exists(static upgrade => CanBeBought(upgrade.id)));

    public void OpenBuffOverlayPanel(int id) => buffOverlayPanel.Init(id);

    public void AddRetireUpgradeUiToList(RetireUpgradeUi ui)
    {
        if (!retireUpgradeUis.Contains(ui))
            retireUpgradeUis.Add(ui);
    }

    public void ScrollValueChanged(Vector2 position) => parallax.NormalizedPosition = position;

    internal static bool CanBeBought(int id) => EventManager.IsRetireUpgradeUpgradable(id) && EventManager.IsRetireUpgradeUnlockable(id);
}

/// <summary>Lights up the lines that lead down from each upgrade that the player has bought.</summary>
public sealed class RetirePanelLinesController : Component
{
    public sealed class LineUnlockInfo
    {
        public List<Graphic> lines = [];
        public List<RetireUpgradeUi> upgradesThatShouldBeUnlocked = [];
    }

    public List<LineUnlockInfo> lineUnlockInfos = [];

    protected override void Started() => UpdateLines();

    public void UpdateLines()
    {
        foreach (var info in lineUnlockInfos.Where(static info => IsRequiredUpgradesUnlocked(info.upgradesThatShouldBeUnlocked)))
            info.lines.ForEach(static line => line.Colour = Colour.FromHtml(Writing.Accent));
    }

    public static bool IsRequiredUpgradesUnlocked(List<RetireUpgradeUi> nodes) =>
        nodes.TrueForAll(static node => EventManager.IsRetireUpgradeUnlocked(node.upgradeID));
}
