namespace Game;

/// <summary>The store: one long page with several sections, and four tabs that scroll to them.</summary>
public sealed partial class InAppStorePanel : Component
{
    /// <summary>Usual distance between the upper edge of the scroll view and the anchor that the store has scrolled to.</summary>
    const float Offset = 200;

    public List<StoreInApp_Base> inAppUis = [];
    public List<InAppStoreChest> chests = [];
    public InAppStoreChest tutorialChest;

    /// <summary>The button that the tutorial points at.</summary>
    public Button tutorialChestButton;
    public StoreHeroesUi storeHeroesUi;
    public StoreItemsUi storeItemsUi;
    public StoreDailyRewardContainer storeDailyRewardContainer;
    public OffersContrainer offersContrainer;
    public ResourcesContainer resourcesContainer;
    public ScrollView scrollRect;
    public RectTransform storeTopRect, gearChestRect, heroChestRect, diamondsRect, heroesRect, gearsRect, noAdsRect;

    /// <summary>Sections that may hide themselves while the store is open. They are activated again when the store closes.</summary>
    public List<SceneObject> storeContainers = [];

    public void Init(StoreOpenState storeOpenState)
    {
        inAppUis.ForEach(static card => card.Init());
        chests.ForEach(static chest => chest.Init());
        tutorialChest.Object.SetActive(InAppStoreChest.IsChestLesson);
        storeHeroesUi.Init();
        storeItemsUi.Init();
        storeDailyRewardContainer.Init();
        offersContrainer.Init();
        resourcesContainer.Init();
        EventManager.SetTopCurrencyPanelCurrencies(CurrencyType.Diamonds, CurrencyType.Gold, CurrencyType.Darizavare, CurrencyType.Medal);
        Object.SetActive(true);
        // Scroll last, because the layout of inactive objects isn't calculated.
        SetStoreOpenStateScrollRect(storeOpenState);
    }

    public void SetStoreOpenStateScrollRect(StoreOpenState storeOpenState)
    {
        // One anchor for each value of StoreOpenState, in the same order.
        RectTransform[] anchors = [storeTopRect, gearChestRect, heroChestRect, diamondsRect, heroesRect, gearsRect, noAdsRect];
        if (Enum.IsDefined(storeOpenState))
            ScrollTo(anchors[(int)storeOpenState], Offset);
    }

    public void OnClickToggleChests(bool isSelected) => Jump(isSelected, gearChestRect, Offset);

    public void OnClickToggleResources(bool isSelected) => Jump(isSelected, diamondsRect, Offset);

    public void OnClickToggleHeroesGear(bool isSelected) => Jump(isSelected, heroesRect, Offset);

    public void OnClickToggleOther(bool isSelected) => Jump(isSelected, noAdsRect, 0);

    protected override void Enabled()
    {
        EventManager.DeactivateCameraMouseControllsInMenu(true);
        storeDailyRewardContainer.Init();
    }

    protected override void Disabled()
    {
        storeContainers.ForEach(static section => section.OrNull()?.SetActive(true));
        EventManager.SaveGame(SaveType.SaveAll);
        EventManager.DeactivateCameraMouseControllsInMenu(false);
    }

    void Jump(bool isSelected, RectTransform anchor, float offset)
    {
        if (isSelected)
            ScrollTo(anchor, offset);
    }

    void ScrollTo(RectTransform anchor, float offset)
    {
        scrollRect.SnapTo(anchor, 0, offset);
        // Don't scroll beyond the ends of the page, because the page would then spring back by itself.
        scrollRect.SetNormalized(1, Math.Clamp(scrollRect.NormalizedPosition.Y, 0, 1));
        var tabs = Get<ScrollToggleController>()!;
        tabs.UpgdateRectPositions();
        tabs.ScrollRectValueChanged(scrollRect.NormalizedPosition);
    }
}
