/*
 * Tests how the wallet books income, debits and saved amounts. The tests raise events, which the
 * CurrencyManager in the scene answers, and read the balance back through the same events. All
 * announced changes are collected in a list, which is cleared before the step under test.
 */
using Tests;

namespace Game.Tests;

public sealed class WalletTests : IDisposable
{
    readonly CoreGame _game = new();
    readonly CurrencyManager _wallet = new SceneObject("Wallet").Add<CurrencyManager>();
    readonly List<CurrencyType> _changes = [];

    public WalletTests() => EventManager.OnCurrencyAmountChanged += _changes.Add;

    public void Dispose() => _game.Dispose();

    static double Gold => Shortcut.Money(CurrencyType.Gold);

    [Fact]
    public void ADebitNeverLeavesLessThanNothing()
    {
        EventManager.IncreaseCurrency(CurrencyType.Gold, 100);
        _changes.Clear();
        EventManager.DecreaseCurrency(CurrencyType.Gold, 150);
        Assert.Equal(0, Gold);
        Assert.Equal([CurrencyType.Gold], _changes);
    }

    [Fact]
    public void ADebtIsForgottenWithTheNextIncome()
    {
        EventManager.IncreaseCurrency(CurrencyType.Gold, -20);
        Assert.Equal(-20, Gold);
        // The debt of 20 is not set off against the income: the balance becomes 5, not -15.
        EventManager.IncreaseCurrency(CurrencyType.Gold, 5);
        Assert.Equal(5, Gold);
    }

    [Fact]
    public void ASaveReplacesOnlyWhatItHolds()
    {
        EventManager.IncreaseCurrency(CurrencyType.Gold, 7);
        EventManager.IncreaseCurrency(CurrencyType.Diamonds, 30);
        var before = EventManager.GetCurrency(CurrencyType.Diamonds);
        _changes.Clear();
        _wallet.SetCurrenciesFromSave([new(CurrencyType.Diamonds) { amount = -3 }]);
        // Gold isn't in the save and keeps its 7, while the saved -3 diamonds are raised to 0.
        Assert.Equal([7, 0, 0, 0], _wallet.Currencies.Select(currency => currency.amount));
        Assert.Equal(Enum.GetValues<CurrencyType>(), _changes);
        // The object that was read earlier keeps its 30, so loading must not write into it.
        Assert.Equal(30, before.amount);
    }
}
