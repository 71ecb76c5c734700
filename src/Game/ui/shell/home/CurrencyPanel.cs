namespace Game;

/// <summary>Shows the player's four currencies. Each screen can choose their order.</summary>
public sealed class CurrencyPanel : Component
{
    static readonly CurrencyType[] AllCurrencies = [CurrencyType.Gold, CurrencyType.Diamonds, CurrencyType.Medal, CurrencyType.Darizavare];

    public CurrencyTextSetter leftCurrency, rightCurrency, topCurrency, bottomCurrency;

    public CurrencyType currentLeft = CurrencyType.Diamonds, currentRight = CurrencyType.Gold;
    public CurrencyType currentTop = CurrencyType.Darizavare, currentBottom = CurrencyType.Medal;

    /// <summary>
    /// Sets the order of the currencies. Does nothing while a counter is counting up or is about to start. If a currency is passed twice, a
    /// missing currency takes its second place.
    /// </summary>
    public void SetCurrencies(CurrencyType left, CurrencyType right, CurrencyType top, CurrencyType bottom)
    {
        CurrencyTextSetter[] counters = [leftCurrency, rightCurrency, topCurrency, bottomCurrency];
        if (counters.Any(static counter => counter.TweenPlaying))
            return;
        if (right == left)
            right = Other(right, top, bottom);
        if (top == left || top == right)
            top = Other(left, right, bottom);
        if (bottom == left || bottom == right || bottom == top)
            bottom = Other(left, right, top);

        CurrencyType[] before = [currentLeft, currentRight, currentTop, currentBottom], after = [left, right, top, bottom];
        double?[] shown = [.. after.Select(currency => counters.ElementAtOrDefault(Array.IndexOf(before, currency))?.LastAmount)];
        (currentLeft, currentRight, currentTop, currentBottom) = (left, right, top, bottom);
        for (int i = 0; i < counters.Length; i++)
        {
            counters[i].SetCurrencyType(after[i]);
            // Each currency keeps the amount that was shown, so that counting up starts there.
            if (shown[i] is { } amount)
                counters[i].SetText(amount);
        }
    }

    public void CurrencyAmountChanged(CurrencyType type)
    {
        if (type != currentLeft && type != currentRight)
            SetCurrencies(type, currentRight, currentTop, currentBottom);
    }

    protected override void Enabled()
    {
        EventManager.OnSetTopCurrencyPanelCurrencies += SetCurrencies;
        EventManager.OnCurrencyAmountChanged += CurrencyAmountChanged;
    }

    protected override void Disabled()
    {
        EventManager.OnSetTopCurrencyPanelCurrencies -= SetCurrencies;
        EventManager.OnCurrencyAmountChanged -= CurrencyAmountChanged;
    }

    static CurrencyType Other(params CurrencyType[] taken) => AllCurrencies.Except(taken).First();
}
