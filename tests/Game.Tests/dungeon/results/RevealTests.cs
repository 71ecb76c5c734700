/*
 * Plays the reveal of acquired loot on a canvas of its own in the camp and reads after given times
 * which cards are open. All rounds in the test share one panel, the same lists and one counter of
 * endings, so their order matters: a complete reveal, a skipped one, one without items or heroes,
 * and an empty one.
 */
namespace Game.Tests;

public sealed class RevealTests
{
    [Fact]
    public void CardsTurnOneByOneAndTheEndIsToldOnce()
    {
        using var game = RealGame.InCamp();
        var reveal = ShowAcquiredLootsUi.Build(Ui.Canvas("Reveal", order: 900)).Bottom(200, up: 100);
        var loot = new PackItemResult
        {
            selectedItems = [.. Assets.All<ItemDefinition>().Take(3).Select(static kind => new ItemCreator().CreateItem(kind.Name)!)],
            currencyDroppedAmounts = [.. Enum.GetValues<CurrencyType>()
                .Select(static type => new CurrencyDroppedAmount { currencyType = type, amount = type == CurrencyType.Gold ? 70 : 0 })],
        };
        var heroes = new PackCharacterResult { characters = [Fight.Record(CharacterClass.Mage), Fight.Record(CharacterClass.Rogue)] };
        (heroes.characters[0].characterRarity, heroes.characters[1].characterRarity) = (Rarity.Legendary, Rarity.Mythic);
        int ends = 0;
        // Hiding the panel first ends the previous round. Each round adds a handler, so the totals
        // 1, 2, 3 and 4 also prove that the older handlers are gone.
        void Begin(PackItemResult? items, PackCharacterResult? characters)
        {
            reveal.Object.SetActive(false);
            World.Advance(.02);
            reveal.Init(items, characters);
            reveal.onAllCardsOpened += () => ends++;
        }

        // Returns a letter for each open card, and a dot for each closed one.
        string Strip() =>
            string.Concat(reveal.cardContainerParent.Children.Select(static card => card.GetChild(0).Object.ActiveSelf ? card.Object.Name[0] : '.'));

        Begin(loot, heroes);
        Assert.Equal("H..........", Strip());
        // Nine of eleven cards are open after 4.4 seconds and all after 4.65. The end is told
        // later, between 5.3 and 5.6 seconds.
        World.Advance(4.4);
        Assert.Equal("HSHSISISI..", Strip());
        World.Advance(.25);
        Assert.Equal(("HSHSISISISC", 0), (Strip(), ends));
        World.Advance(.65);
        Assert.Equal(0, ends);
        World.Advance(.3);
        Assert.Equal((1, 1, false), (ends, MathF.Round(reveal.scollRect.NormalizedPosition.X, 3), reveal.skipButton.ActiveSelf));
        Assert.Equal([true, false], reveal.GetAllInChildren<HeroCardContainer>().Select(static card => card.legendaryGlare.ActiveSelf));

        // Shows the same lists again. The first time must not have changed them.
        Begin(loot, heroes);
        World.Advance(1);
        Hand.Tap("Skip");
        World.Advance(1);
        Assert.Equal(("HSHSISISISC", 2, 1), (Strip(), ends, MathF.Round(reveal.scollRect.NormalizedPosition.X, 3)));
        // The player pulls the strip back. It must stay there, and six seconds are longer than a
        // whole reveal, so a leftover timer would show up as a third ending.
        Hand.Drag(Hand.PixelOf(reveal.scollRect.Object), new(150, 0));
        World.Advance(6);
        Assert.InRange(reveal.scollRect.NormalizedPosition.X, -.01f, .7f);
        Assert.Equal(2, ends);

        loot.selectedItems.Clear();
        Begin(loot, null);
        World.Advance(1);
        Assert.Equal(("SC", 3), (Strip(), ends));
        Begin(null, null);
        // Even with nothing to show, the end is told, and only after Init has returned, since the
        // handler is added after it.
        World.Advance(.02);
        Assert.Equal(("", 4), (Strip(), ends));
        Assert.Empty(game.Errors);
    }
}
