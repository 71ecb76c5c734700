/*
 * Checks that a save with a mythic item enhanced above level 200 is set back to 200 and repaid in
 * gold, once, when the player claims it. The game is started four times on one save folder: to
 * prepare the save, to leave without claiming, to claim, and to see that nothing is repaid again.
 */
using Tests;

namespace Game.Tests;

public sealed class EnhancementRefundTests
{
    static double Gold => Shortcut.Money(CurrencyType.Gold);

    static Item Helm => Mythic(forgeLevel: 0);

    /// <summary>
    /// Items are looked up anew because each start loads its own. Single demands exactly one match,
    /// so the forge level has to tell the two mythic helms apart.
    /// </summary>
    static Item Mythic(int forgeLevel) => MyTools.Instance.GetItemsFromInventoryWithFilter()
        .Single(item => item.Get<Rarity>("Rarity") == Rarity.Mythic && item.ForgeLevel() == forgeLevel);

    [Fact]
    public void AnOldSaveIsRefundedOnceAndNotBeforeItsClaim()
    {
        using var folder = new SaveFolder();
        double owed;
        using (RealGame.InCamp(folder))
        {
            HeroTour.Find(CharacterClass.Warrior, ItemType.Helm, Rarity.Mythic).Set("Upgrade", 203);
            // A forged item is exempt: it keeps level 204 and adds nothing to the gold owed.
            var forged = HeroTour.Find(CharacterClass.Mage, ItemType.Helm, Rarity.Mythic);
            forged.Set("ForgeLevelUpgradeLevel", 29);
            forged.Set("Upgrade", 204);
            owed = Gold + EventManager.CalculateGoldSpentUpgradingItemAbove200(Helm);
            Preferences.Delete("IsItemEnhancementLevelNerfedTo200");
        }
        // Closing the game with the popup still open must not use up the refund.
        using (RealGame.InCamp(folder))
            Assert.NotNull(Scenes.Find<Popup_Reward>());
        using (RealGame.InCamp(folder))
        {
            // Read before the claim, which lowers the level and with it the health.
            int health = Helm.Get<int>("Health");
            Hand.Tap("Claim");
            Assert.Equal((200, 204, owed), (Helm.Get<int>("Upgrade"), Mythic(forgeLevel: 29).Get<int>("Upgrade"), Gold));
            Assert.True(Helm.Get<int>("Health") < health);

            // Levels that the player adds after the refund must stay.
            Helm.Set("Upgrade", 205);
        }
        using (RealGame.InCamp(folder))
        {
            Assert.Null(Scenes.Find<Popup_Reward>());
            Assert.Equal((205, owed), (Helm.Get<int>("Upgrade"), Gold));
        }
    }
}
