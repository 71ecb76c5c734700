namespace Game;

partial class BuyButton
{
    /// <summary>
    /// Builds a button with a price, after an optional text. By default, the player must confirm purchases with Diamonds.
    /// </summary>
    public static BuyButton Build(
        Ui ui, string text = "", CurrencyType currency = CurrencyType.Gold, float height = 44, Sign? sign = null, Colour? colour = null) =>
        Build<BuyButton>(ui, text, currency, height, sign, colour);

    private protected static T Build<T>(Ui ui, string text, CurrencyType currency, float height, Sign? sign, Colour? colour)
        where T : BuyButton, new()
    {
        Label price = null!;
        var plate = ui.Button(text, null, colour ?? Theme.Spend, sign, height, () =>
            price = ui.Localized(Text.Price.Sized(Math.Clamp(height * .42f, 15, 21))).Named("Price").tmpUi!);
        if (text == "")
            plate.Named("Buy");
        var buy = plate.Object.Add<T>(made =>
            (made.currencyType, made.priceText, made.useStoreConfirmationPanel) = (currency, price, currency == CurrencyType.Diamonds));
        plate.SaysWhy(buy.WhatIsLacking);
        return buy;
    }
}

partial class BuyButtonCraftPanel
{
    /// <param name="whyNot">Key in the UI table. This text replaces the usual text and the price while the button is disabled.</param>
    public static BuyButtonCraftPanel Build(Ui ui, string text, CurrencyType currency, string whyNot, float height = 44, Sign? sign = null)
    {
        var buy = Build<BuyButtonCraftPanel>(ui, text, currency, height, sign, null);
        buy.useCustomTextOnNotEnoughCurrency = true;
        buy.objectsToDisableIfNotEnoughCurrencyAndCustomTextForNotEnable = [buy.priceText!.Transform.Parent!.Object];
        ui.Within(buy.Transform, () => buy.customTextForNotEnoughCurrency = ui.Localized(Text.Value, whyNot).Fill(new(8, 8, 0, 3)).tmpUi!);
        buy.customTextForNotEnoughCurrency!.Object.SetActive(false);
        return buy;
    }
}
