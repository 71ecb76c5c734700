/*
 * Checks the training screen and the developers' window by tapping their buttons and comparing
 * price, level and stats with the hero and the purse. Every test makes its HeroCamp first and sets
 * or notes the gold, because the results depend on exact amounts.
 */
using static Game.Tests.HeroCamp;
using static Tests.Shortcut;

namespace Game.Tests;

public sealed class TrainingScreenTests
{
    /// <summary>
    /// Searched for at each use, so it also fits after the tabs have been changed.
    /// </summary>
    static UpgradeMenuButtonsAndUi Controls => Screens.upgradeHeroPanel.GetInChildren<UpgradeMenuButtonsAndUi>()!;

    [Fact]
    public void TrainingCostsWhatItShowsUpToTheCapOfTheHerosLevelAndIsSavedOnLeaving()
    {
        using var camp = new HeroCamp();
        SetMoney(CurrencyType.Gold, 1000);
        Open("Training");
        var saves = Saves();
        var damage = Screens.upgradeHeroPanel.upgradeHeroUi.damageText;
        Assert.Equal(("<sprite=0>42", "1/6"), (Controls.upgradePriceText.tmpUi!.Text, Controls.sliderText.Text));
        foreach (double price in (double[])[42, 45, 49, 53, 59])
        {
            (double before, string promised) = (Money(CurrencyType.Gold), damage.PlainText.Split(' ')[^1]);
            Tap("Train Button");
            Assert.Equal((price, promised), (before - Money(CurrencyType.Gold), $"{Starter.GetStatValue(StatType.Damage)}"));
        }
        // Five trainings lead from level 1 to 6, the cap for the hero's present level. Gold is
        // left over, 1000 - 248 = 752, so the cap alone stops the button.
        Assert.Equal(("6/6", false, "Hero level too low"),
            (Controls.sliderText.Text, Controls.upgradeButton.Interactable, Hand.Read("Train Button")));
        Assert.Empty(saves);

        // One more hero level raises the cap from 6 to 12. What this saves is cleared from the
        // list, so that only leaving the tab is measured.
        EventManager.AddXp(Starter, Starter.levelData.requiredXpAmountToLevelUp);
        saves.Clear();
        Tap("Tabs/Skills");
        Assert.Equal([SaveType.SaveCurrencies, SaveType.SaveCharacters], saves);
        Tap("Tabs/Training");
        Assert.Equal(("<sprite=0>65", "6/12"), (Controls.upgradePriceText.tmpUi!.Text, Controls.sliderText.Text));
    }

    [Fact]
    public void HoldingTheButtonTrainsUntilTheGoldIsGoneButTheLessonIsFree()
    {
        using var camp = new HeroCamp();
        // The fourth training costs 53, so this is one coin short. Three are paid for, which makes
        // level 4 and leaves 52.
        SetMoney(CurrencyType.Gold, 42 + 45 + 49 + 52);
        Open("Training");
        Hand.Hold("Train Button", seconds: 3);
        Assert.Equal((4, 52), (Training.Level(Starter), Money(CurrencyType.Gold)));
        Assert.False(Controls.retireButton.Interactable, "The only hero can't retire.");

        InTutorialStep(Lesson.Train);
        Tap("Tabs/Skills", "Tabs/Training", "Free");
        // The 52 coins would not pay for this level, and they are still there afterwards.
        Assert.Equal((5, 52), (Training.Level(Starter), Money(CurrencyType.Gold)));
    }

    [Fact]
    public void TheDevelopersTrainForNothingAndWithoutACap()
    {
        using var camp = new HeroCamp();
        double gold = Money(CurrencyType.Gold);
        EventManager.OpenCharacterUpgradePanel(Starter);
        World.Advance(seconds: .1);
        // Seven trainings lead from level 1 to 8, past the cap of 6 that the players' screen keeps
        // for this hero.
        Tap([.. Enumerable.Repeat("Window/Train", 7)]);
        Assert.StartsWith("Level : 8 Price : ", Hand.Read("Window/Train"));
        Assert.Equal(gold, Money(CurrencyType.Gold));
    }
}
