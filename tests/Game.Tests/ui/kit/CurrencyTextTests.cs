/*
 * Checks how a counter on the screen follows the purse: increases are counted up after a wait,
 * decreases appear at once. The constructor builds a small game with a purse of 100 medals and one
 * medal counter. The tests then change the amount through EventManager, let time pass with
 * World.Advance and read the counter's text or LastAmount. xUnit makes a new instance for each
 * test, so each starts from 100 medals.
 */
namespace Game.Tests;

public sealed class CurrencyTextTests : IDisposable
{
    readonly CoreGame _game = new();
    readonly CurrencyTextSetter _counter;

    public CurrencyTextTests()
    {
        _game.Tables.currencyImages = [new() { currencyType = CurrencyType.Medal, currencyTextSpriteNumber = 2 }];
        new SceneObject("Wallet").Add<CurrencyManager>();
        // The purse must exist before this event, and the counter is made after it, so that it
        // begins with 100 and has nothing to count.
        EventManager.IncreaseCurrency(CurrencyType.Medal, 100);
        _counter = Ui.Canvas("Canvas").Wallet(CurrencyType.Medal);
        World.Step(.01);
    }

    public void Dispose() => _game.Dispose();

    string Shown => _counter.currencyText.Text;

    [Fact]
    public void MoreMedalsAreCountedUpAfterAWhileAndFewerAreShownAtOnce()
    {
        Assert.Equal("<sprite index=2>100", Shown);
        EventManager.IncreaseCurrency(CurrencyType.Medal, 100);
        World.Advance(2.4);
        Assert.Equal("<sprite index=2>100", Shown);
        World.Advance(.6);
        // The wait ends somewhere between 2.4 and 3 seconds after the increase. Here the count is
        // under way, and .6 seconds later it is over.
        Assert.InRange(_counter.LastAmount, 101, 199);
        // The type can't be changed while a count runs, or medals would be shown as gold.
        _counter.SetCurrencyType(CurrencyType.Gold);
        Assert.Equal(CurrencyType.Medal, _counter.currencyType);
        World.Advance(.6);
        Assert.Equal("<sprite index=2>200", Shown);

        // The purse goes 200, 300, 10. The decrease must end the waiting count, which would
        // otherwise climb to 300 later.
        EventManager.IncreaseCurrency(CurrencyType.Medal, 100);
        EventManager.DecreaseCurrency(CurrencyType.Medal, 290);
        World.Advance(4);
        Assert.Equal("<sprite index=2>10", Shown);
    }

    [Fact]
    public void ASecondIncreaseFinishesTheFirstCount()
    {
        EventManager.IncreaseCurrency(CurrencyType.Medal, 50);
        World.Advance(1);
        EventManager.IncreaseCurrency(CurrencyType.Medal, 50);
        // Here 1 second has passed, so the first count was still waiting. The new increase makes
        // it show its final amount.
        Assert.Equal("<sprite index=2>150", Shown);
        World.Advance(2.52);
        // The second count starts from the amount that was shown when it began.
        Assert.InRange(_counter.LastAmount, 100, 110);
        World.Advance(1.1);
        Assert.Equal(200, _counter.LastAmount);
    }

    [Fact]
    public void ACountThatWasHiddenDoesNotBringBackAnOldAmount()
    {
        EventManager.IncreaseCurrency(CurrencyType.Medal, 100);
        // Hidden with a count to 200 still waiting. The purse then falls to 50, and that is what
        // must be shown after the return.
        _counter.Object.SetActive(false);
        EventManager.DecreaseCurrency(CurrencyType.Medal, 150);
        _counter.Object.SetActive(true);
        World.Advance(4);
        Assert.Equal("<sprite index=2>50", Shown);
    }

    [Fact]
    public void LargeWholeAmountsAndTheSizeOfThePictureAreWrittenOut()
    {
        (_counter.showCurrencyTextWithFormat, _counter.useSpriteSizeOffset) = (false, true);
        // The fraction is cut off, since rounding would end in 1, and the number is larger than an
        // int can hold.
        _counter.SetText(3_000_000_000.9);
        Assert.Equal("<voffset=0.1em><size=75%><sprite index=2></voffset></size>3,000,000,000", Shown);
    }

    [Fact]
    public void ACounterCanOpenForAShortTime()
    {
        var panel = _counter.Transform.Parent!.Object;
        panel.SetActive(false);
        _counter.ActivateExternally(CurrencyType.Medal);
        World.Advance(3);
        // Starts the time of about four seconds again. At 6.9 seconds in all the panel is still
        // open, and at 7.1 it is closed.
        _counter.ActivateExternally(CurrencyType.Medal);
        World.Advance(3.9);
        Assert.True(panel.ActiveSelf);
        World.Advance(.2);
        Assert.False(panel.ActiveSelf);
    }

    [Fact]
    public void RewardParticlesFlyToTheirCounter()
    {
        var reward = new SceneObject("Reward");
        var coins = new SceneObject("Coins", reward.Transform).Add<ParticleSystem>();
        EventManager.RewardParticleCreated(reward, CurrencyType.Gold);
        // The reward is announced to every counter by its currency, so a medal counter must leave
        // gold particles alone.
        Assert.Null(_counter.Get<ParticleAttractor>()!.System);
        EventManager.RewardParticleCreated(reward, CurrencyType.Medal);
        Assert.Same(coins, _counter.Get<ParticleAttractor>()!.System);
    }
}
