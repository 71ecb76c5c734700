namespace Game;

// Contracts for a certain dungeon or boss. Saved games contain the names of the Data classes and of their fields, so these names must stay.

public class Contract_FinishDungeon_SO : Contract_Base_SO
{
    public override Contract_Data_Base CreateNewContract() => Aim(new());

    protected Contract_Data_Base Aim(Contract_FinishDungeon_Data record)
    {
        var dungeon = DungeonAfter(GlobalVariables.Instance.GetLastFinishedDungeon());
        (record.dungeonLocationRequiredToFinish, record.dungeonNameRequiredToFinish) = (dungeon.locationNameKey, dungeon.dungeonNameKey);
        return SetContract(record);
    }
}

public class Contract_FinishDungeon_Data : Contract_Data_Base
{
    public string dungeonLocationRequiredToFinish = "", dungeonNameRequiredToFinish = "";

    protected LocalizerStringReferenceValue DungeonName => new("XX", () =>
        Localizer.GetLocalizedString(LocalizationTable.Dungeons, dungeonLocationRequiredToFinish)
        + " - " + Localizer.GetLocalizedString(LocalizationTable.Dungeons, dungeonNameRequiredToFinish));

    protected virtual bool IsInTime => true;

    public override void RequirementIncrease(double amount, string requirement)
    {
        if (requirement == dungeonLocationRequiredToFinish + dungeonNameRequiredToFinish && IsInTime)
            OnComplete();
    }

    public override List<LocalizerStringReferenceValue> GetProgressTextLocalizerStringValue(bool isActive) => [DungeonName, Done("YY", isActive)];

    public override List<LocalizerStringReferenceValue> GetShortProgressText() =>
        [new("XX", dungeonLocationRequiredToFinish, LocalizationTable.Dungeons, isLocalizedStringVariable: true), .. base.GetShortProgressText()[1..]];

    public override int ShouldShowGoToMapButton()
    {
        var wanted = GlobalVariables.Instance.allDungeons.Find(dungeon =>
            dungeon.locationNameKey == dungeonLocationRequiredToFinish && dungeon.dungeonNameKey == dungeonNameRequiredToFinish);
        return wanted?.id ?? -1;
    }
}

public sealed class Contract_FinishDungeon_Timed_SO : Contract_FinishDungeon_SO
{
    /// <summary>Shortest time limit that a contract can have, in seconds.</summary>
    public int minTime;

    /// <summary>Upper end of the range for the time limit, in seconds, exclusive.</summary>
    public int maxTime;

    public override Contract_Data_Base CreateNewContract() =>
        Aim(new Contract_FinishDungeon_Timed_Data { requirededFinishTimeInSeconds = Roll(minTime, maxTime - 1) });
}

public sealed class Contract_FinishDungeon_Timed_Data : Contract_FinishDungeon_Data
{
    public int requirededFinishTimeInSeconds;

    /// <summary>When the fight of the latest run began, in UTC, by the device's clock.</summary>
    public DateTime timerStartTime;

    protected override bool IsInTime => (Clock.UtcNow - timerStartTime).TotalSeconds < requirededFinishTimeInSeconds;

    public override List<LocalizerStringReferenceValue> GetProgressTextLocalizerStringValue(bool isActive) =>
        [DungeonName, new("YY", $"{requirededFinishTimeInSeconds}"), Done("ZZ", isActive)];
}

public sealed class Contract_KillBoss_SO : Contract_Base_SO
{
    public override Contract_Data_Base CreateNewContract()
    {
        var state = GlobalVariables.Instance;
        int tier = EventManager.GetInvasionTier();
        var won = tier == 1 ? state.GetLastFinishedDungeon()
            : state.allDungeons.FindLast(dungeon => dungeon.InvasionModeData.highestCompletedTier == tier);
        var record = new Contract_KillBoss_Data { tier = tier, dungeonId = (won is null ? DungeonOrEarlier(0) : DungeonAfter(won)).id };
        record.ChooseBoss();
        return SetContract(record);
    }
}

/// <summary>A contract for defeating a certain boss, in any dungeon whose first boss he is.</summary>
public sealed class Contract_KillBoss_Data : Contract_Data_Base
{
    public string bossNameRequired = "";
    public int dungeonId, tier;

    public override void RequirementIncrease(double amount, string requirement)
    {
        if (requirement == bossNameRequired)
            OnComplete();
    }

    /// <summary>
    /// Returns the variables for the text that explains the contract. First updates
    /// the name of the boss, because an invasion may have replaced him.
    /// </summary>
    public override List<LocalizerStringReferenceValue> GetProgressTextLocalizerStringValue(bool isActive)
    {
        ChooseBoss();
        return [new("XX", bossNameRequired, LocalizationTable.Dungeons, isLocalizedStringVariable: true), Done("YY", isActive),
            new("ZZ", "Tier", isLocalizedStringVariable: true, suffix: " " + $"{tier}".ConvertToRomanNumeral())];
    }

    public override int ShouldShowGoToMapButton() => dungeonId;

    /// <summary>
    /// Updates the name of the boss, because an invasion can replace him.
    /// If the dungeon has no boss, the name stays, and an error is reported.
    /// </summary>
    internal void ChooseBoss()
    {
        var all = GlobalVariables.Instance.allDungeons;
        var dungeon = all.Find(dungeon => dungeon.id == dungeonId) ?? all[0];
        var invasion = dungeon.InvasionModeData;
        (dungeonId, tier) = (dungeon.id, Math.Max(1, tier));
        // A completed contract keeps the name of the boss who was defeated.
        if (isCompleted)
            return;
        if ((tier == 1 ? dungeon.Bosses : invasion.Bosses) is [var boss, ..])
        {
            bossNameRequired = boss.monsterName;
            return;
        }
        CrashReports.Report(new InvalidOperationException($"KillBoss text: id={dungeonId} tier={tier} curTier={EventManager.GetInvasionTier()} "
            + $"count={all.Count} idx={all.IndexOf(dungeon)} bosses={dungeon.Bosses.Count} invBosses={invasion.Bosses.Count} "
            + $"invMode={invasion.isInInvasionMode} invaded={invasion.isInvaded} scene={Scenes.ActiveName}",
            new InvalidOperationException("The list of bosses is empty.")));
    }
}
