/*
 * Builds the store screen: an awning, a close button, a row of tabs and one long scrolling page.
 * LayTabs and LayPage each return their parts in the same order, and Build pairs them so that
 * every tab belongs to one section of the page. LayPage also fills the panel's fields with the
 * containers, chests and scroll anchors, so whatever uses these fields has to come after it.
 */
namespace Game;

partial class InAppStorePanel
{
    const float HeadTop = 64, PageTop = HeadTop + ScreenParts.TabsHeight, ShelfGap = 16;

    /// <summary>Creates a stripe of the awning, with a round lower end.</summary>
    static Piece Stripe(uint top, uint bottom) => new("Stripe",
        new(new(-1, -1, -30, -3), 17, Theme.Ink), new(new(0, 0, -30, 0), 16, Colour.Hex(top), Colour.Hex(bottom)));

    static readonly Piece[] Stripes = [Stripe(0x6c1c2c, 0xd0463c), Stripe(0x8c7480, 0xffe9c4)];

    public static InAppStorePanel Build(Ui ui) => ui.Screen<InAppStorePanel>("Store", store =>
    {
        ui.WideBackdrop();
        Awning(ui);
        ClosePanelButton.Build(ui, store.Object, size: 37).At(Theme.Margin, HeadTop - 1, 40, 37);
        var tabs = store.LayTabs(ui);
        ui.Shade(Pieces.Sheet).Fill(new(0, 0, PageTop, 0));
        var parts = new List<RectTransform>();
        // LayPage runs inside this call and fills both parts and the store's fields. The steps
        // below depend on that, so they can't be moved above it.
        store.scrollRect = ui.Scroll(() => parts = store.LayPage(ui, StoreCatalogue.Instance), ShelfGap, new(Theme.Margin, Theme.Margin, 10, 18))
            .Fill(new(0, 0, PageTop + 1.5f, 0));
        store.Object.Add<ScrollToggleController>(lit =>
        {
            lit.scrollRect = store.scrollRect;
            // Zip pairs by position and silently drops what has no partner, so a new tab needs a
            // new section at the same place in the list returned by LayPage.
            lit.scrollToggles = [.. tabs.Zip(parts, (tab, part) =>
                new ScrollToggleController.ScrollToggleData { toggle = tab, rectTransforms = [part], image = ui.Underline(tab) })];
        });
        // The offers container exists only since LayPage ran. The detail panel is built out here,
        // so it belongs to the screen and doesn't scroll with the page.
        store.offersContrainer.storeInApp_Bundle.storeItemDetailPanel = StoreItemDetailPanel.Build(ui);
    }, hidden: true);

    /// <summary>
    /// Lays 43 stripes of 36 units side by side, 1548 units in all, with stripe 0 in the middle.
    /// The colours alternate by the lowest bit, which also works left of the middle: -21 &amp; 1 is
    /// 1, whereas -21 % 2 would be -1 and no valid index.
    /// </summary>
    static void Awning(Ui ui) => ui.Box("Awning", () =>
    {
        // Enough stripes for a wide window.
        for (int stripe = -21; stripe <= 21; stripe++)
            ui.Picture(Stripes[stripe & 1]).At(Anchor.UpperCenter, stripe * 36, 0, 36, 55);
    }).Top(55);

    Toggle[] LayTabs(Ui ui)
    {
        var tabs = ui.PageTabs(
            (Signs.Star, "Chests", OnClickToggleChests), (Signs.Diamond, "Diamonds", OnClickToggleResources),
            (Signs.Helm, "Market", OnClickToggleHeroesGear), (Signs.Plus, "Other", OnClickToggleOther));
        // Places the whole row through the parent of the first tab, because only the toggles
        // themselves are at hand.
        tabs[0].Transform.Parent!.At(56, HeadTop, 334, ScreenParts.TabsHeight);
        return tabs;
    }

    /// <returns>One section of the store for each tab, in the order of the tabs.</returns>
    List<RectTransform> LayPage(Ui ui, StoreCatalogue wares)
    {
        // Both are assigned inside the nested columns, whose callbacks run before ui.Column
        // returns, so they are set when the anchors are made below.
        RectTransform gearChests = null!, heroChests = null!;
        var first = ui.Column(() =>
        {
            storeDailyRewardContainer = StoreDailyRewardContainer.Build(ui);
            offersContrainer = OffersContrainer.Build(ui, wares.offerDatas);
            gearChests = ui.Column(() =>
            {
                ui.ShelfSign("Shelf_GearChests");
                LayChests<Pack_Item_Random_SO>(ui, wares);
            }, gap: 9, name: "Gear Chests");
            heroChests = ui.Column(() =>
            {
                ui.ShelfSign("Shelf_HeroChests");
                // The free chest joins the list after the gear chests and before the other hero
                // chests, so the order of the list follows the order on the page.
                chests.Add(tutorialChest = InAppStoreChest.BuildFree(ui, wares.tutorialPack));
                tutorialChestButton = tutorialChest.singleBuy!.Get<Button>()!;
                LayChests<Pack_Character_Random_SO>(ui, wares);
            }, gap: 9, name: "Hero Chests");
        }, ShelfGap, name: "Gifts and Chests");
        // Has to be built before the last section, which copies this container's products into
        // inAppUis and adds the one against ads.
        resourcesContainer = ResourcesContainer.Build(ui, wares.diamondPacks);
        var market = ui.Column(() => (storeHeroesUi, storeItemsUi) = (StoreHeroesUi.Build(ui), StoreItemsUi.Build(ui)), ShelfGap, name: "Wares");
        var noAds = ui.Column(() =>
        {
            ui.ShelfSign("Product_no_ads");
            inAppUis = [.. resourcesContainer.inAppUis, StoreInApp_NoAds.Build(ui)];
        }, gap: 9, name: "No Ads");

        storeContainers = [storeDailyRewardContainer.Object, offersContrainer.Object];
        (storeTopRect, gearChestRect, heroChestRect) = (Anchored(first), Anchored(gearChests), Anchored(heroChests));
        (diamondsRect, heroesRect, gearsRect) = (Anchored(resourcesContainer), Anchored(storeHeroesUi), Anchored(storeItemsUi));
        noAdsRect = Anchored(noAds);
        // A tab stands for a whole section, while the anchors are finer: the first section also
        // has anchors for gear and hero chests, and the market has one each for heroes and gear.
        return [first, resourcesContainer.Object.Rect, market, noAds];

        // Adds the anchor to which the store scrolls for a section. The anchor is about Offset below the top of the section, so that
        // scrolling usually brings this top to the upper edge of the scroll view.
        RectTransform Anchored(EngineObject section)
        {
            RectTransform anchor = null!;
            ui.Within(Placing.RectOf(section), () => anchor = ui.Box("Anchor", static () => { }).Top(0, down: Offset - 10));
            return anchor;
        }
    }

    /// <summary>
    /// Picks the wares by the type of their pack and keeps the order of the catalogue. A ware whose
    /// pack is of neither type used above appears on no shelf.
    /// </summary>
    void LayChests<T>(Ui ui, StoreCatalogue wares) where T : Pack_Random_SO =>
        chests.AddRange(wares.chests.Where(static ware => ware.pack is T).Select(ware => InAppStoreChest.Build(ui, ware)));
}
