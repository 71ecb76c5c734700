namespace Game;

partial class CraftingPanel
{
    /// <summary>Name of the drop list with all items that combining can give.</summary>
    public const string Loot = "Everything";

    const float BaseSize = 84, MaterialSize = 74, CaptionHeight = 18, BesideBase = BaseSize + 38;

    internal static CraftingPanel Build(Ui ui, CraftingMenu menu) => ui.Screen<CraftingPanel>("Craft Tab", tab =>
    {
        tab.craftingMenu = menu;
        tab.dropListData.dropLists.Add(Assets.Get<ItemDropList_SO>(Loot));
        tab.headerText = ui.TabHeader();
        ui.Sheet(() =>
        {
            ui.Box("Slots", () => tab.LaySlots(ui)).Tall(CaptionHeight + BaseSize + 4);
            ui.Box("Preview", () =>
            {
                tab.shownWithoutBase.Add(ui.Panel(() => LayRules(ui), Pieces.Inset, gap: 2, name: "Rules").Fill().Object);
                tab.resultsPanel = ResultsPanel.Build(ui, cap => tab.maxEnhancementLevelText = cap).Fill();
            }).Tall();
            ui.Row(() => tab.LayButtons(ui), name: "Buttons").Tall(ForgeParts.ButtonHeight);
        }, ForgeParts.SheetHeight);
        (tab.itemDetailsPanelScript, tab.ResultPanelheaderText) = ui.ResultScreen(tab.OnClickClaim);
        (tab.itemDetailsPanelObj, tab.resultsPanel.resultHeaderText) = (tab.itemDetailsPanelScript.Object, tab.ResultPanelheaderText);
    }, hidden: true);

    void LaySlots(Ui ui)
    {
        ui.Label("Base", Text.Label.Of(Theme.Gold)).At(2, 0, BaseSize, 16);
        Tile(ui, BaseSize).At(2, CaptionHeight, BaseSize, BaseSize + 2);
        shownWithoutBase.Add(Beside(ui, "Invitation", () => ui.Invitation().Fill(new(-22, 0, CaptionHeight, 0))));

        materialsPanel = Beside(ui, "Materials", () =>
        {
            ui.Picture(Signs.Plus, 18, Theme.Gold, outline: 1.2f).At(Anchor.MiddleLeft, -27, CaptionHeight / 2, 18, 18);
            materialsText = ui.Localized(Text.Label).Named("Caption").Top(16);
            ui.Row(() =>
            {
                for (int slot = 1; slot < Slots; slot++)
                    Tile(ui, MaterialSize);
            }, gap: 14).Bottom(MaterialSize + 2, up: 7);
        });

        seperatorForMythic = ui.Picture(Signs.Plus, 18, Theme.Gold, outline: 1.2f)
            .At(Anchor.MiddleLeft, BesideBase - 27, CaptionHeight / 2, 18, 18).Object;
        darizavarePanel = Beside(ui, "Darizavare", () =>
        {
            ui.Label("Costs only Darizavare", Text.Label).Top(16);
            ui.Layer(Pieces.PanelOf(Theme.Inset, Theme.Edge), "Field").Bottom(MaterialSize + 2, up: 7);
            darizavareText = ui.Label("", Text.Price.Sized(48)).Bottom(MaterialSize, up: 8, aside: 10);
        });
    }

    static SceneObject Beside(Ui ui, string name, Action build) => ui.Box(name, build).Fill(new(BesideBase, 0, 0, 0)).Object;

    EquipmentSlotButton Tile(Ui ui, float size)
    {
        int slot = equipmentSlotButtons.Count;
        var tile = EquipmentSlotButton.Build(ui, size: size).Named($"Slot {slot}");
        (tile.itemSlotIndex, tile.emptyIcon.Colour) = (slot, Theme.Gold);
        // ItemSelectClicked must run first, because the picker asks for the slot's index as soon as it opens.
        tile.Get<Button>()!.Clicked.Bind(() => ItemSelectClicked(slot));
        tile.Get<Button>()!.Clicked.Bind(tile.OpenItemSelectPanelForCraft);
        ui.Within(tile.Transform, () =>
        {
            lockMarks.Add(ui.Picture(Signs.Lock, outline: 1.2f).At(5, 6, 17, 17).Object);
            wornMarks.Add(ui.Box("Worn", () =>
            {
                ui.Layer(Pieces.Tag(Theme.Confirm), "Field");
                ui.Label("Equipped", Text.Small.Of(Theme.White).Sized(12)).Fill();
            }).At(Anchor.UpperRight, -3, -2, 42, 14).Object);
        });
        equipmentSlotButtons.Add(tile);
        return tile;
    }

    static void LayRules(Ui ui)
    {
        ui.Hint(Signs.Diamond, Theme.Rarity[(int)Rarity.Epic], () =>
            ui.Label("Common to Epic: turn four items into a new one, sometimes a rarer one.", Text.Sentence).AsHint());
        ui.Hint(Signs.Diamond, Theme.Rarity[(int)Rarity.Legendary], () =>
            ui.Label("Legendary: three materials raise the enhancement limit.", Text.Sentence).AsHint());
        ui.Hint(Signs.Diamond, Theme.Rarity[(int)Rarity.Mythic], () =>
            ui.Label("Mythic: Darizavare, an ore from island mines, raises the enhancement limit.", Text.Sentence).AsHint());
    }

    void LayButtons(Ui ui)
    {
        ui.Button("Clear", OnClickClear).Wide(84).Tall(ForgeParts.ButtonHeight);
        autoFillButton = ui.Button("Auto-fill", OnClickAutoFill, Theme.Confirm).Wide(112).Tall(ForgeParts.ButtonHeight).Object;
        var buy = BuyButtonCraftPanel.Build(ui, "", CurrencyType.Gold, "MaxedOut", ForgeParts.ButtonHeight).Named("Craft Button");
        buy.customStringOnZeroPrice = $"<sprite={Writing.SpriteOf(CurrencyType.Gold)}>0";
        ui.Within(buy.priceText!.Transform.Parent!, () => craftButtonText = ui.Localized(Text.Value.Sized(22), "Craft"));
        craftButtonText.Transform.SiblingIndex = 0;
        craftButton = buy.Get<Button>()!.SaysWhy(WhatIsLacking);
    }
}
