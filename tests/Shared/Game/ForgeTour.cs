using Game;

namespace Tests;

/// <summary>The taps that lead from the camp to each screen of the forge, and the items and money that these screens need.</summary>
static class ForgeTour
{
    /// <summary>A step that taps the first item in the forge's list.</summary>
    public const string Card = "First Card";

    static readonly string[] Craft = ["Forge"], Reforge = [.. Craft, "Tabs/Reforge"], Salvage = [.. Craft, "Tabs/Salvage"];
    static readonly string[] Affixes = [.. Reforge, "Slot", Card, "Affix 2"], Question = [.. Affixes, "Reforge Button"];
    static readonly string[] Chosen = [.. Salvage, "Choose items", "Select all"];

    /// <summary>
    /// The taps that lead to each screen. Each step is the name or the path of an object, so the taps work in every language.
    /// </summary>
    public static readonly Dictionary<string, string[]> Ways = new()
    {
        ["Empty"] = Craft,
        ["Picker"] = [.. Craft, "Slot 0"],
        ["NoItems"] = [.. Craft, "Slot 0", "Filter", "Rarity/Mythic", "Class/Rogue", "Show items"],
        ["Combine"] = [.. Base(Rarity.Epic), "Auto-fill"],
        ["Filter"] = [.. Base(Rarity.Epic), "Slot 1", "Filter"],
        ["Legendary"] = Base(Rarity.Legendary),
        ["Mythic"] = Base(Rarity.Mythic),
        ["Result"] = [.. Base(Rarity.Epic), "Auto-fill", "Craft Button", "Skip"],
        ["Reforge"] = Reforge,
        ["Affixes"] = Affixes,
        ["ReforgeQuestion"] = Question,
        ["Choice"] = [.. Question, "Confirm"],
        ["Reforged"] = [.. Question, "Confirm", "Keep new"],
        ["Bound"] = [.. Question, "Confirm", "Keep old", "Continue"],
        ["Salvage"] = Salvage,
        ["SalvagePicker"] = [.. Chosen, Card],
        ["Selection"] = [.. Chosen, "Accept"],
        ["SalvageQuestion"] = [.. Salvage, "Include equipped items", "Fast Salvage/Row/Mythic"],
    };

    static CraftingMenu Menu => Scenes.Find<CraftingMenu>(inactive: true)!;

    /// <summary>Returns the taps that put the first weapon of this rarity into the forge.</summary>
    public static string[] Base(Rarity rarity) => [.. Craft, "Slot 0", "Filter", $"Rarity/{rarity}", "Item type/Weapon", "Show items", Card];

    public static Vector2? Reach(string step) => step switch
    {
        Card => Hand.PixelOf(Menu.craftingPanel.itemSelectPanel.ScrollRectController.Cells.Single(static cell => cell.Index == 0).Object),
        "Skip" => Input.ScreenSize / 2,
        _ => Hand.Reach(step),
    };

    public static void Walk(params string[] steps)
    {
        foreach (string step in steps)
        {
            if (step is Card or "Skip")
                Hand.Tap(Reach(step)!.Value);
            else
                HeroTour.Walk(step);
        }
    }

    /// <summary>
    /// Lets all affixes be reforged again. After the first reforging of an item, the
    /// game only offers the same affix, but <see cref="Ways"/> needs another one.
    /// </summary>
    public static void ForgetReforging()
    {
        foreach (var stack in PlayerInventory.Items.Stacks)
            stack.Item.Set("RerolledAffixIndex", -1);
    }

    /// <summary>Adds a helmet with many affixes. It becomes the first item in the list, which <see cref="Ways"/> taps.</summary>
    public static void FindManyAffixes() => HeroTour.Find(CharacterClass.Mage, ItemType.Helm, Rarity.Mythic, stage: 400);

    public static void StockUp()
    {
        GlobalVariables.Instance.allDungeons[24].isCompleted = true;
        for (int i = 0; i < 20; i++)
            HeroTour.Find((CharacterClass)(1 + i % 3), ItemType.Weapon, (Rarity)(i % 4), 14 + i).Set("LockedForSalvage", i is 17 or 8);
        HeroTour.Find(CharacterClass.Mage, ItemType.Weapon, Rarity.Legendary, 33).Set("ForgeLevelUpgradeLevel", 20);
        HeroTour.Find(CharacterClass.Mage, ItemType.Weapon, Rarity.Mythic, 42).Set("ForgeLevelUpgradeLevel", 3);
        EventManager.IncreaseCurrency(CurrencyType.Gold, 400_000);
        EventManager.IncreaseCurrency(CurrencyType.Darizavare, 900);
        HeroTour.BecomeVeteran();
    }
}
