/*
 * Creates, upgrades and drops items for tests. New items come from ItemCreator, which puts them
 * into the inventory; their values are read and written by name through Get and Set. Values that
 * depend on others must be recalculated after a change, for the item or for the hero who wears it.
 * Drops run as a routine over several frames, so that action returns before they are done.
 */
using System.Globalization;

namespace Game;

partial class DebugOptions
{
    [Listed(DebugCategory.Items)]
    public void AddAllItems()
    {
        foreach (var definition in MyTools.Instance.GetAllItemsFromAllItems())
            new ItemCreator().CreateAndAddItemToInventory(definition.Name);
        EventManager.SaveGame(SaveType.SaveInventory);
    }

    [Listed(DebugCategory.Items)]
    public void MakeAllEquippedItemsMaxLevel()
    {
        foreach (var hero in Party)
        {
            // OfType skips empty slots, whose item is null.
            foreach (var item in hero.equippedItems.slotsAndItems.Select(static slot => slot.item).OfType<Item>())
            {
                item.Set("ForgeLevelUpgradeLevel", CraftingPanel.MostLegendaryForgeLevels);
                // The number of calls is fixed by the level at the start: an item 3 levels below
                // the highest gets 3 calls, and one at or above it gets none.
                for (int level = item.Get<int>("Upgrade"); level < ItemEnhancementLevelNerfer.HighestLevel; level++)
                    EventManager.UpgradeItemLevel(item);
            }
            // Waits until all items of the hero are upgraded, because the hero's stats depend on
            // them.
            EventManager.CalculateCharacterStats(hero);
        }
    }

    /// <summary>Creates a corrupted item, repairs it, and logs every step.</summary>
    [Listed(DebugCategory.Items)]
    public void CreateCorruptedHelmOnNewSaveAndAutoRepair()
    {
        var helm = new ItemCreator().CreateAndAddItemToInventory("Bloodsworn Visor", 80)!;
        Tell($"1) Created -> Item={helm.Name}, {Numbers()}");
        // Doubles only the two base values, so that they no longer match what the item should
        // have. The recalculation below then carries the wrong values into Defence and Health, as
        // a real corrupted save would show them.
        helm.Set("BaseDefence", helm.Get<float>("BaseDefence") * 2);
        helm.Set("BaseHealth", helm.Get<float>("BaseHealth") * 2);
        EventManager.RecalculateItemStats(helm);
        Tell($"2) Corrupted -> {Numbers()}");
        var fixer = new ItemMigrationFixer();
        // The repair runs only if the check finds the damage. Step 4 is logged in both cases, so a
        // missed detection shows up as unchanged numbers.
        if (fixer.IsCorrupted(helm, out var report, log: true))
        {
            Tell($"3) Detected corruption -> {report.Reason}");
            fixer.RepairCorruptedItemFromAuthoritativeData(helm, log: true);
        }
        else
        {
            Tell("3) NOT detected (check your IsCorrupted return value and tolerances).");
        }
        Tell($"4) After repair -> {Numbers()}");

        static void Tell(string step) => Log.Info("[NewSaveCorruptTest] " + step);

        // Reads the item anew at each call, so every step logs the values of that moment.
        string Numbers() => string.Format(CultureInfo.InvariantCulture, "BaseDef={0:F2}, BaseHp={1:F2}, Def={2}, Hp={3}",
            helm.Get<float>("BaseDefence"), helm.Get<float>("BaseHealth"), helm.Get<int>("Defence"), helm.Get<int>("Health"));
    }

    [Listed(DebugCategory.Items)]
    public void AddMythicItemWithSelectedBonusStatId()
    {
        var mythic = new InventoryFilterClass();
        mythic.SetRarityFilter(Rarity.Mythic);
        var item = new ItemCreator().CreateAndAddItemToInventory(Dice.Pick(MyTools.Instance.GetItemsFromAllItemsWithFilter(mythic)).Name)!;
        var affixes = new ItemBonusStats();
        affixes.SetFromJson(item.Get<string>("ItemBonusStats"));
        // A list that is too short has no mythic place to overwrite. The item then stays in the
        // inventory with the affixes it was created with.
        if (affixes.statids.Count > ItemBonusStats.MythicPlace)
        {
            affixes.statids[ItemBonusStats.MythicPlace] = MythicAffixId;
            // The affixes are kept in the item as JSON text, so the changed list has to be written
            // back or the new id would be lost.
            item.Set("ItemBonusStats", affixes.ToJson());
        }
        EventManager.SaveGame(SaveType.SaveInventory);
    }

    /// <summary>Tries to drop an item a hundred times, each time with the usual chance.</summary>
    [Listed(DebugCategory.Items, ClosesPanel = true)]
    public void Drop100ItemsInDungeon()
    {
        // Drops need a running dungeon; in the menu or without a current dungeon, the action does
        // nothing.
        if (State.currentDungeon_SO is null || State.gameState != GameState.InGameScene)
            return;
        MyTools.Instance.StartRoutine(DropItems(100));
        EventManager.SaveGame(SaveType.SaveInventory);
    }

    /// <summary>
    /// Makes one attempt per frame, so 100 attempts take at least 100 frames. The hero at whose
    /// place the item drops is chosen again each time, because the previous one may be gone by
    /// then.
    /// </summary>
    static IEnumerator<Wait> DropItems(int count)
    {
        for (int i = 0; i < count; i++)
        {
            yield return Wait.EndOfFrame;
            // The run may be over before the last item has dropped.
            if (EventManager.GetActivePlayableCharacters()?.Find(static hero => hero.Exists()) is not { } first)
                yield break;
            EventManager.CreateDrop(first.Transform, CreateDropType.ItemOnly, DropFrom.General);
        }
    }
}
