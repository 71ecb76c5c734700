using Tests;
using static Game.Tests.HeroCamp;
using static Tests.Shortcut;

namespace Game.Tests;

/// <summary>Helpers for tests of the forge, which take place in a <see cref="HeroCamp"/>.</summary>
static class AtTheForge
{
    public static CraftingMenu Menu => Screens.craftingMenu;

    public static ItemSelectPanel_CraftingMenu Picker => Menu.craftingPanel.itemSelectPanel;

    public static List<Item> Owned => MyTools.Instance.GetItemsFromInventoryWithFilter();

    public static (double gold, double darizavare) Purse => (Money(CurrencyType.Gold), Money(CurrencyType.Darizavare));

    /// <summary>Creates a player with this much money, who owns no more items than a new player.</summary>
    public static HeroCamp RichPlayer(double gold = 100_000, double darizavare = 1000)
    {
        var camp = new HeroCamp();
        SetMoney(CurrencyType.Gold, gold);
        SetMoney(CurrencyType.Darizavare, darizavare);
        return camp;
    }

    public static void Retired(params (int id, double value)[] upgrades) =>
        EventManager.OnGetRetireUpgradeValue = (id, _) => Array.Find(upgrades, one => one.id == id).value;

    public static Item Helm(Rarity rarity, CharacterClass characterClass = CharacterClass.Warrior, float stage = 10,
        params (string name, int value)[] numbers)
    {
        var item = Gear(characterClass, ItemType.Helm, rarity, numbers);
        item.Set("StageMultiplier", stage);
        return item;
    }

    public static Item Locked(this Item item)
    {
        item.Set("LockedForSalvage", true);
        return item;
    }

    public static ItemCardUi CardIn(PooledList list, Item item) => list.GetAllInChildren<ItemCardUi>().Single(card => card.Item == item);

    public static void Pick(params Item[] items) => Array.ForEach(items, static item => Tap(CardIn(Picker.ScrollRectController, item)));

    public static void ShowWorn() => Tap("Filter", "Show equipped items", "Show items");

    /// <summary>Opens the forge with this item, as the button in the item's view does.</summary>
    public static void SendToForge(Item item)
    {
        EventManager.OpenCraftingPanel(CraftingPanelOpenState.CraftingWithItem, item);
        World.Advance(seconds: .05);
    }

    public static void CraftAndSkip() => ForgeTour.Walk("Craft Button", "Skip");
}
