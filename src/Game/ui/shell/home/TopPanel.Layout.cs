namespace Game;

partial class TopPanel
{
    /// <summary>Units that other screens leave free at their top for this panel.</summary>
    public const float Height = 48;

    const float CounterWidth = 81, CounterHeight = 28;

    public static TopPanel Build(Ui ui) => ui.Screen<TopPanel>("Top Panel", top =>
    {
        // The panel is the parent of its counters, so its event handler runs before theirs: it can move a changed currency to the front
        // before a counter shows the change.
        top.currencyPanel = ui.Part<CurrencyPanel>("Currency Panel", bar => ui.Row(() =>
        {
            bar.leftCurrency = Counter(ui, bar.currentLeft);
            bar.rightCurrency = Counter(ui, bar.currentRight);
            bar.topCurrency = Counter(ui, bar.currentTop);
            bar.bottomCurrency = Counter(ui, bar.currentBottom);
        }, gap: 4.5f).Fill()).At(Theme.Margin, 12, 4 * CounterWidth + 13.5f, CounterHeight).Object;

        top.optionsButton = ui.SignButton(Signs.Cog, null, size: 35).At(Anchor.UpperRight, Theme.Margin, 8, 35, 35)
            .Named("Settings Button").Object;
        top.optionsButton.Transform.GetChild(0).At(Anchor.MiddleCenter, 0, -1.5f, 23, 23);

        top.currencyTextSetterContextual = ui.Part<ContextualCurrencyPanel>("Contextual Currency", single =>
            single.currencyTextSetter = FillCounter(ui, CurrencyType.Medal), hidden: true)
            .At(Anchor.UpperRight, Theme.Margin, Height + 4, 96, CounterHeight).currencyTextSetter;
    });

    static CurrencyTextSetter Counter(Ui ui, CurrencyType currency)
    {
        CurrencyTextSetter counter = null!;
        ui.Box("Counter", () => counter = FillCounter(ui, currency)).Wide(CounterWidth).Tall(CounterHeight);
        return counter;
    }

    static CurrencyTextSetter FillCounter(Ui ui, CurrencyType currency)
    {
        ui.Shade(Pieces.Pill).Fill(new(6, 0, 1, 1));
        var icon = ui.Picture(null).At(Anchor.MiddleLeft, -1, 0, 29, 29);
        var amount = ui.Label("", Text.Value.Sized(16)).Fill(new(28, 7, 0, 0));
        amount.Object.Add<ParticleAttractor>();
        return amount.Object.Add<CurrencyTextSetter>(counter =>
            (counter.currencyType, counter.currencyText, counter.icon, counter.increaseWithTween) = (currency, amount, icon, true));
    }
}
