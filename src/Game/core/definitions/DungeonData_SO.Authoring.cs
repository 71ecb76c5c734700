namespace Game;

// Methods for content authors and developers.
partial class DungeonData_SO
{
    public void SetDifficulty(float difficulty) => dungeonDifficulty = difficulty;

    /// <summary>Sets a difficulty that depends on the dungeon's id.</summary>
    public void SetDifficultyWithId() => dungeonDifficulty = id * .5f * (id / 15f + 1);

    /// <summary>Sets the level of dropped items to about half of the dungeon's position in the campaign.</summary>
    public void SetItemDropLevelFromIndex()
    {
        int index = GlobalVariables.Instance.GetDungeonIndexFromId(id), level = index + index / 10 + 1;
        itemLevelToDrop = level < 2 ? 1 : level / 2;
    }

    /// <summary>Chooses two to four random item types for each rarity that can drop.</summary>
    public void SetItemCategoriesToDropRandomly()
    {
        itemCategoriesToDropInDungeons.Clear();
        foreach (var chance in dropPercentageSO.dropRateDict)
        {
            if (chance.dropPercentage == 0)
                continue;
            var category = new ItemCategoriesToDropInDungeon { rarity = chance.rarity };
            for (int left = Dice.Range(2, 5); left > 0;)
            {
                var type = (ItemType)Dice.Range((int)ItemType.Helm, (int)ItemType.Misc + 1);
                if (category.itemTypes.Contains(type))
                    continue;
                category.itemTypes.Add(type);
                left--;
            }
            itemCategoriesToDropInDungeons.Add(category);
        }
    }

    /// <summary>Sets the player's progress in this dungeon and removes any invasion.</summary>
    public void LoadDungeonDataForDebug(bool isUnlocked, bool isBeforeDungeonUnlocked, bool isCompleted) =>
        LoadDungeonData(isUnlocked, isBeforeDungeonUnlocked, isCompleted, null);
}
