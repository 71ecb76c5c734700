namespace Game;

partial class ReforgePanel
{
    /// <summary>Left edge of the text beside the item card.</summary>
    internal const float BesideCard = ItemCardUi.Width + 14;

    internal static ReforgePanel Build(Ui ui) => ui.Screen<ReforgePanel>("Reforge Tab", tab =>
    {
        tab.headerText = ui.TabHeader();
        ui.Sheet(() =>
        {
            ui.Box("Item", () =>
            {
                tab.LaySlot(ui);
                tab.DescriptionPanel = ui.Box("Description", () =>
                {
                    ui.Invitation().At(BesideCard - 3, 46, 275, 28);
                    ui.Panel(() => LayRules(ui), Pieces.Inset, gap: 2, name: "Rules").Fill(new(0, 0, ItemCardUi.Height + 9, 0));
                }).Fill().Object;
                tab.reforgePanelAffixPanel = ReforgePanelAffixPanel.Build(ui, tab.SetSelectAffixIndex).Fill();
            }).Tall();
            ui.Row(() => tab.LayButtons(ui), name: "Buttons").Tall(ForgeParts.ButtonHeight);
        }, ForgeParts.SheetHeight);
        tab.confirmPanel = ui.Popup<CanvasGroup>("Confirmation", question => tab.LayConfirmation(ui, question.Object), 364, hidden: true).Object;
        tab.reforgeLastChancePanel = ReforgeLastChancePanel.Build(ui, tab.confirmPanel);
        (tab.itemDetailsPanel, tab.ResultPanelheaderText) = ui.ResultScreen(() => tab.itemDetailsPanelObj.SetActive(false));
        tab.itemDetailsPanelObj = tab.itemDetailsPanel.Object;
    }, hidden: true);

    void LaySlot(Ui ui)
    {
        itemCardUi = ItemCardUi.Build(ui).Named("Slot").At(2, 0, ItemCardUi.Width, ItemCardUi.Height);
        itemCardUi.Get<Button>()!.Clicked.Bind(OpenInventory);
        ui.Within(itemCardUi.Transform, () =>
            cardEmptyObj = ui.Picture(Signs.Plus, colour: Theme.Gold, outline: 1.4f).At(Anchor.MiddleCenter, 0, 0, 40, 40).Object);
        itemNameText = ui.Localized(Text.Heading, alignment: Anchor.MiddleLeft).Named("Name").At(BesideCard, -5, 275, 60);
    }

    static void LayRules(Ui ui)
    {
        ui.Hint(Signs.Sparkle, Theme.Gold, () => ui.Label("Choose one affix, and the smith rerolls it.", Text.Sentence).AsHint());
        ui.Hint(Signs.Check, Theme.Better, () => ui.Label("You see both and keep the one you like.", Text.Sentence).AsHint());
        ui.Hint(Signs.Up, Theme.Spend, () => ui.Label("Each reroll costs more.", Text.Sentence).AsHint());
    }

    void LayButtons(Ui ui)
    {
        clearButton = ui.Button("Clear", OnClickClear).Wide(84).Tall(ForgeParts.ButtonHeight).Object;
        buyButton = TwoPrices(ui, "Reforge").Named("Reforge Button");
        buyButton.useStoreConfirmationPanel = buyButton.useCustomConfirmationPanel = true;
        (reforgeButton, buyButtonPriceText) = (buyButton.Object, buyButton.priceText!.Object);
        buyButtonReforgeText = buyButtonPriceText.Transform.Parent!.GetChild(0).Object;
        ui.Within(buyButton.Transform, () => reforgeButtonText = ui.Localized(Text.Value.Sized(20)).Fill(new(8, 8, 0, 3)));
    }

    void LayConfirmation(Ui ui, SceneObject question)
    {
        ui.Label("Reroll this affix?", Text.Heading.Sized(26));
        confirmPanelAffixPanel = ReforgePanelAffixMenuAffixUi.Build(ui, "Affix");
        ui.Label("You pay even if you keep the old affix. After that, no other affix of this item can be rerolled.", Text.Sentence);
        ui.Row(() =>
        {
            ClosePanelButton.On(ui.Button("Not yet", null), question).Wide(112).Tall(ForgeParts.ButtonHeight);
            confirmButton = TwoPrices(ui, "").Named("Confirm");
        }).Tall(ForgeParts.ButtonHeight);
    }

    static BuyButton TwoPrices(Ui ui, string words)
    {
        var button = BuyButton.Build(ui, words, CurrencyType.Gold, ForgeParts.ButtonHeight - 4);
        // Disabling the button needs its Button component, and can happen before Init is called.
        (button.currencyType2, button.button) = (CurrencyType.Darizavare, button.Get<Button>());
        return button.Tall(ForgeParts.ButtonHeight);
    }
}
