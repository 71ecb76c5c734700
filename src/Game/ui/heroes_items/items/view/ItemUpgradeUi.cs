namespace Game;

/// <summary>Enhances an item by one level with each press. The item is saved when these controls are closed.</summary>
public sealed partial class ItemUpgradeUi : Component
{
    public SceneObject statDamage, statHealth, statDefence;
    public Label currentDamageText, nextDamageText, currentHealthText, nextHealthText, currentDefenceText, nextDefenceText;
    public SceneObject upgradeMaxedOutText;

    /// <summary>Takes the price, and then calls <see cref="OnClickUpgrade"/>.</summary>
    public BuyButton _buyButton;
    public Label upgradeStageText;
    public Slider upgradeSlider;
    public List<SceneObject> gameobjectsToCloseWhenItemIsMaxLevel = [];

    public Item item;

    /// <summary>Whether an item was enhanced since these controls were opened.</summary>
    public bool isUpgraded;

    /// <summary>Gold that was spent since these controls were opened.</summary>
    public double totalSpent;

    Action? itemUpgradedAction;
    double _price;

    int Level => item.Get<int>("Upgrade");

    int Cap => GameConstants.Instance.GetItemMaxEnhanceLevel(item);

    bool IsMaxedOut => Level >= Cap;

    /// <summary>Updates the price when a tutorial step ends, because enhancing is free in some steps.</summary>
    protected override void Enabled() => EventManager.OnTutorialStepFinished += OfferAgain;

    protected override void Disabled()
    {
        EventManager.OnTutorialStepFinished -= OfferAgain;
        if (isUpgraded)
        {
            EventManager.SaveGame(SaveType.SaveCurrencies);
            EventManager.SaveGame(SaveType.SaveInventory);
        }
        AnalyticsManager.Instance.ResourceSink(CurrencyType.Gold, totalSpent, "Item", "ItemUpgrade");
        (isUpgraded, totalSpent) = (false, 0);
    }

    /// <param name="itemUpgradedAction">Called each time the item was enhanced.</param>
    public void Init(Item item, Action? itemUpgradedAction)
    {
        (this.item, this.itemUpgradedAction) = (item, itemUpgradedAction);
        Offer();
    }

    public void OnClickUpgrade()
    {
        if (IsMaxedOut)
            return;
        totalSpent += _price;
        isUpgraded = true;
        EventManager.UpgradeItemLevel(item);
        item.TellWearer();
        MainSceneAudioManager.Instance?.PlayItemUpgrade();
        itemUpgradedAction?.Invoke();
        Offer();
    }

    public void SetButton()
    {
        upgradeMaxedOutText.SetActive(IsMaxedOut);
        _buyButton.OverrideInteractableFalse(IsMaxedOut);
        foreach (var part in gameobjectsToCloseWhenItemIsMaxLevel)
            part.SetActive(!IsMaxedOut);
        upgradeStageText.Text = $"{Level}/{Cap}";
        upgradeSlider.Value = (float)Level / Cap;
    }

    public void SetStats()
    {
        SetStat(StatType.Damage, statDamage, currentDamageText, nextDamageText);
        SetStat(StatType.Health, statHealth, currentHealthText, nextHealthText);
        SetStat(StatType.Defence, statDefence, currentDefenceText, nextDefenceText);
    }

    void OfferAgain()
    {
        if (item is not null)
            Offer();
    }

    void Offer()
    {
        // Enhancing is free while the tutorial explains it.
        bool isLesson = EventManager.GetCurrentTutorialStep()?.tutorialId is Lesson.TheWeapon or Lesson.Enhance;
        _price = isLesson ? 0 : EventManager.GetUpgradeItemLevelPrice(item);
        _buyButton.Init(_price, OnClickUpgrade);
        SetButton();
        SetStats();
    }

    void SetStat(StatType stat, SceneObject row, Label current, Label next)
    {
        row.SetActive(!IsMaxedOut && item.Stat(stat) > 0);
        if (item.Stat(stat) <= 0)
            return;
        string icon = $"<voffset=0.06em><size=82%><sprite={Writing.SpriteOf(stat)} color={Writing.ColourOf(stat)}></size></voffset> ";
        var (before, after) = (item.Stat(stat), EventManager.GetItemStatValuesForNextLevelUpgrade(item, stat));
        current.Say(() => icon + before.ToStringWithThousandSeperators());
        next.Say(() => icon + after.ToStringWithThousandSeperators());
    }
}
