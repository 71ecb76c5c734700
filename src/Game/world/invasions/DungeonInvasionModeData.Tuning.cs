using System.Globalization;

namespace Game;

// Creates the dungeon's difficulty, enemies and loot from its saved seed. Except for the resistance, the results aren't saved, but created
// again at every start. So the order of the steps and of their random numbers must not change.
partial class DungeonInvasionModeData
{
    /// <summary>Preference key of the first error in these calculations. The error is kept until it can be reported.</summary>
    internal const string PendingErrorKey = "PendingInvasionBuildError";

    /// <summary>Id of the tier modifier that raises gold.</summary>
    internal const int GoldModifier = 1;

    /// <summary>Chance that an invaded dungeon drops items of all types, in per cent.</summary>
    const int AllTypesChance = 15;

    static readonly ItemType[] ItemTypes = [.. Enum.GetValues<ItemType>().Where(static type => type != ItemType.NA)];

    // Difficulties of all dungeons, cached for one frame, because many dungeons may need them in the same frame.
    static float[] realDifficulties = [];
    static long realDifficultiesFrame = -1;
    static int minDifficultyIndex, maxDifficultyIndex;
    static List<DungeonData_SO>? _measuredCampaign;

    /// <summary>The drop tables of the current tier, the rarest loot last.</summary>
    static List<DropPercentage_SO> DropTables => GameConstants.Instance.dropPercentageList_SO.GetListByTier(Tier) is { Count: > 0 } tables
        ? tables
        : throw new ContentException($"Tier {Tier} has no drop tables; add some to the dropPercentageList_SO of the constants.");

    /// <summary>
    /// Whether the invasion makes items in this dungeon rarer. At tiers 2 and 3, it can leave the drop table as it is, or lead to a worse one.
    /// </summary>
    internal bool HasRarerLoot => Tier == 1 || DropTables.IndexOf(dropSo!) > DropTables.IndexOf(GetDropTable(GetNotInvadedDifficulty()));

    /// <summary>Sets difficulty, enemies and loot. An exception is logged and thrown again; values that were set before it stay.</summary>
    public void SetDungeonValues()
    {
        try
        {
            MeasureCampaign();
            SetDifficulty();
            SetDungeon();
            SetDropPercentageSO();
            SetItemTypesToDrop();
            SetItemLevelToDrop();
            SetGoldDropAmount();
        }
        catch (Exception error)
        {
            Report(error);
            throw;
        }
    }

    static void MeasureCampaign()
    {
        if (realDifficultiesFrame == Clock.Frame && _measuredCampaign == Campaign && realDifficulties.Length == Campaign.Count)
            return;
        realDifficulties = [.. Campaign.Select(static dungeon => dungeon.GetRealDifficulty())];
        minDifficultyIndex = Array.IndexOf(realDifficulties, realDifficulties.Min());
        maxDifficultyIndex = Array.IndexOf(realDifficulties, realDifficulties.Max());
        (realDifficultiesFrame, _measuredCampaign) = (Clock.Frame, Campaign);
    }

    void SetDropPercentageSO() => dropSo = GetDropTable(difficulty);

    /// <summary>
    /// Returns the drop table for a difficulty. The tier's tables are spread evenly from its easiest to its hardest dungeon.
    /// </summary>
    DropPercentage_SO GetDropTable(float difficulty)
    {
        var (easiest, hardest) = GetDifficultyRange();
        float place = easiest == hardest ? 0 : Math.Clamp((difficulty - easiest) / (hardest - easiest), 0, 1);
        return DropTables[Math.Min((int)(place * DropTables.Count), DropTables.Count - 1)];
    }

    void SetItemTypesToDrop()
    {
        bool dropsAll = IsInvadedInCurrentTier && MyTools.Instance.Random(0, 100, seed, true) < AllTypesChance;
        itemCategoriesToDropInDungeons.Clear();
        foreach (var (place, chance) in dropSo!.dropRateDict.Index())
            itemCategoriesToDropInDungeons.Add(new() { rarity = chance.rarity, itemTypes = dropsAll ? [.. ItemTypes] : ChooseTypes(seed + place) });
    }

    /// <summary>Returns two to four random types of items.</summary>
    static List<ItemType> ChooseTypes(int seed)
    {
        int count = MyTools.Instance.Random(2, 5, seed, true);
        ItemType[] types = [.. ItemTypes];
        for (int left = types.Length; left > 1; left--)
        {
            int other = MyTools.Instance.Random(0, left, seed, true);
            (types[other], types[left - 1]) = (types[left - 1], types[other]);
        }
        return [.. types.Take(count)];
    }

    /// <summary>Returns the level that items in this dungeon would have at the current world tier without an invasion.</summary>
    internal double GetNotInvadedItemLevel() =>
        isInInvasionMode && Tier is 2 or 3 ? GetItemLevelOfHigherTier(GetNotInvadedDifficulty()) : dungeon.itemLevelToDrop;

    void SetItemLevelToDrop() => itemLevelToDrop = Tier switch
    {
        1 => (int)FindEquallyHard().itemLevelToDrop,
        2 or 3 => GetItemLevelOfHigherTier(difficulty),
        _ => itemLevelToDrop,
    };

    /// <summary>Returns a level from 80 to 90 at tier 2, and from 90 to 100 at tier 3.</summary>
    int GetItemLevelOfHigherTier(float difficulty)
    {
        var (easiest, hardest) = GetDifficultyRange();
        int lowest = Tier == 2 ? 80 : 90;
        return MyTools.Instance.MapAndSnapToInt(difficulty, easiest, hardest, lowest, lowest + 10);
    }

    void SetGoldDropAmount()
    {
        if (isInInvasionMode && Tier != 1)
            goldDropAmount = GetGoldOfHigherTier();
        else
            goldDropAmount = isInInvasionMode && isInvaded ? Math.Truncate(FindEquallyHard().goldDropAmount) : dungeon.goldDropAmount;
    }

    double GetGoldOfHigherTier()
    {
        var modifiers = GameConstants.Instance.tierModifiers.Find(static row => row.tier == Tier).tierModifiers
            ?? throw new ContentException($"Tier {Tier} has no modifiers; add a row to the tierModifiers of the constants.");
        double gold = Campaign[^1].goldDropAmount;
        return dungeon.IsExpedition() ? gold : gold + gold * (modifiers.Find(static one => one.id == GoldModifier).modifier / 100);
    }

    (float Easiest, float Hardest) GetDifficultyRange()
    {
        MeasureCampaign();
        return (CalculateDifficulty(Campaign[minDifficultyIndex]), CalculateDifficulty(Campaign[maxDifficultyIndex]));
    }

    /// <summary>Returns the other dungeon whose difficulty without an invasion is closest to the current difficulty of this one.</summary>
    DungeonData_SO FindEquallyHard()
    {
        float own = dungeon.DungeonDifficulty, least = float.PositiveInfinity;
        var nearest = dungeon;
        for (int i = 0; i < Campaign.Count; i++)
        {
            float distance = MathF.Abs(realDifficulties[i] - own);
            if (Campaign[i] != dungeon && distance < least)
                (nearest, least) = (Campaign[i], distance);
        }
        return nearest;
    }

    void Report(Exception error)
    {
        string message = string.Create(CultureInfo.InvariantCulture,
            $"SetDungeonValues failed. dungeon {dungeon.id}, tier {Tier}, seed {seed}, frame {Clock.Frame}, time {Clock.UtcNow:o}\n{error}");
        CustomDebug.LogError(message);
        if (Preferences.Has(PendingErrorKey))
            return;
        Preferences.Set(PendingErrorKey, message);
        Preferences.FlushLater();
    }
}
