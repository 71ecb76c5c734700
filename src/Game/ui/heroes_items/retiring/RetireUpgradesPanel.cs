namespace Game;

/// <summary>The tree of the lasting bonuses that Medals buy.</summary>
public sealed partial class RetireUpgradesPanel : Component
{
    public ScrollView parallax, scrollRect;
    public BuffOverlayPanel buffOverlayPanel;
    public List<RetirePanelLinesController> lineControllers = [];

    /// <summary>Says that something can be bought.</summary>
    public SceneObject upgradeAvailableObj;

    /// <summary>Nodes add themselves.</summary>
    public List<RetireUpgradeUi> retireUpgradeUis = [];

    /// <summary>Only now, once for all that was bought, are the heroes' stats worked out anew.</summary>
    protected override void Disabled()
    {
        EventManager.DeactivateCameraMouseControllsInMenu(false);
        foreach (var hero in GlobalVariables.Instance.allCharacters)
        {
            // When the game closes with this screen open, nobody may be left to answer.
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

/// <summary>Lights the lines of the tree once the upgrades that they come from are bought. A lit line never darkens.</summary>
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
