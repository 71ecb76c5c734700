/*
 * Changes the progress of the campaign directly, without playing. Most dungeon actions go through
 * Mark, which sets the unlock and completion flags in the data objects; raising DungeonCompleted,
 * ending an invasion and saving are separate steps that each action adds as it needs them.
 * Contracts and main quests are completed by setting their flags, and claimed, if at all, through
 * the EventManager.
 */
namespace Game;

// Actions for the campaign, invasions, quests, contracts and expeditions.
partial class DebugOptions
{
    /// <summary>
    /// Open also sets isCompleted to false, so dungeons that were finished before become open ones
    /// again. Nothing is saved here.
    /// </summary>
    [Listed(DebugCategory.Utilities)]
    public void UnlockAllDungeons() => State.allDungeons.ForEach(Open);

    [Listed(DebugCategory.Utilities)]
    public void CompleteAllDungeons()
    {
        foreach (var dungeon in State.allDungeons)
        {
            EventManager.DungeonCompleted(true, dungeon.id);
            MarkDone(dungeon);
            dungeon.InvasionModeData.DungeonCompleted();
        }
        // One save after the loop covers all dungeons.
        EventManager.SaveGame(SaveType.SaveAll);
    }

    [Listed(DebugCategory.Utilities)]
    public void CompleteNextOfflineEarningsDungeon()
    {
        var ladder = OfflineEarningsManager.Instance.dungeons;
        // The dungeon after the last completed one is next. If none is completed, FindLastIndex
        // gives -1 and the search starts at index 0; if the last of the list is completed, the
        // index equals the count, ElementAtOrDefault gives null and nothing happens.
        if (ladder.ElementAtOrDefault(ladder.FindLastIndex(static step => step.dungeonSO.isCompleted) + 1) is not { } next)
            return;
        MarkDone(next.dungeonSO);
        OpenWhatFollows(next.dungeonSO);
        EventManager.SaveGame(SaveType.SaveAll);
    }

    [Listed(DebugCategory.Utilities)]
    public void CompleteNextDungeon()
    {
        int last = State.GetLastFinishedDungeonIndex();
        // The index may point to a dungeon that isn't completed yet, and then that dungeon itself
        // is next. For example, index 4 leads to 5 if dungeon 4 is completed, otherwise to 4. Past
        // the end of the list, the result is null and the action stops.
        if (State.allDungeons.ElementAtOrDefault(State.allDungeons[last].isCompleted ? last + 1 : last) is not { } next)
            return;
        MarkDone(next);
        next.InvasionModeData.DungeonCompleted();
        OpenWhatFollows(next);
        EventManager.DungeonCompleted(true, next.id);
        EventManager.SaveGame(SaveType.SaveAll);
    }

    [Listed(DebugCategory.Utilities)]
    public void CompleteAllContracts() => EventManager.GetAllContracts().ForEach(static contract => contract.isCompleted = true);

    [Listed(DebugCategory.Utilities)]
    public void CompleteActiveContracts()
    {
        foreach (var contract in EventManager.GetAllContracts().FindAll(static contract => contract is { isActive: true, isBonusContract: false }))
        {
            contract.isCompleted = true;
            // Each normal contract completed here also counts as 1 towards the bonus contract,
            // which is why bonus contracts are left out of the loop.
            EventManager.ContractRequirementIncreased(ContractKind.Bonus, 1, "");
        }
    }

    [Listed(DebugCategory.Utilities)]
    public void CompleteActiveMainQuest()
    {
        if (EventManager.GetMainQuest() is { } quest)
            quest.mainQuestData.isCompleted = true;
    }

    [Listed(DebugCategory.Utilities)]
    public void CompleteAllMainQuest()
    {
        // Ends only when GetMainQuest returns null, so it relies on each claim moving on to the
        // following quest.
        while (EventManager.GetMainQuest() is not null)
        {
            CompleteActiveMainQuest();
            EventManager.ClaimMainQuest();
        }
    }

    [Listed(DebugCategory.Expedition, ClosesPanel = true)]
    public void OpenExpeditionClaimPanel() => EventManager.AddPopupToShowList(PopupId.OfflineEarnings, null);

    [Listed(DebugCategory.Invasion)]
    public void ClearAllInvasionsOnThisTier()
    {
        foreach (var dungeon in State.allDungeons)
        {
            // Only a dungeon that is in invasion mode and also invaded in the current tier is
            // cleared; others keep their state.
            if (dungeon.InvasionModeData is not { isInInvasionMode: true, IsInvadedInCurrentTier: true })
                continue;
            dungeon.DungeonCompleted();
            EventManager.DungeonCompleted(true, dungeon.id);
        }
        EventManager.SaveGame(SaveType.SaveAll);
    }

    [Listed(DebugCategory.Invasion)]
    public void InvadeDungeonOnIsland() => Scenes.Find<InvasionManager>()!.InvadeRandomDungeon(IslandIndexToInvade, forceInvade: false);

    [Listed(DebugCategory.Invasion)]
    public void InvadeSpecificDungeon()
    {
        // An unknown id throws an error that names it, so a mistyped option is noticed instead of
        // silently ignored.
        var dungeon = State.allDungeons.Find(dungeon => dungeon.id == DungeonIdToInvade)
            ?? throw new InvalidOperationException($"No dungeon of the campaign has the id {DungeonIdToInvade}.");
        dungeon.InvasionModeData.Invade();
    }

    [Listed(DebugCategory.Invasion)]
    public void UnlockIsland_1() => UnlockIsland(0);

    [Listed(DebugCategory.Invasion)]
    public void UnlockIsland_2() => UnlockIsland(1);

    [Listed(DebugCategory.Invasion)]
    public void UnlockIsland_3() => UnlockIsland(2);

    [Listed(DebugCategory.Invasion)]
    public void UnlockIsland_4() => UnlockIsland(3);

    [Listed(DebugCategory.Invasion)]
    public void UnlockIsland_5() => UnlockIsland(4);

    [Listed(DebugCategory.Invasion)]
    public void UnlockIsland_6() => UnlockIsland(5);

    /// <summary>
    /// Completes every dungeon of one island and opens the dungeons of other islands that follow
    /// them. The index counts from 0, while the actions above count from 1: UnlockIsland_3 passes
    /// 2. The island needs at least one dungeon, because the event is raised once, with the id of
    /// the first.
    /// </summary>
    public void UnlockIsland(int islandIndex)
    {
        var island = State.allDungeons.FindAll(dungeon => dungeon.islandIndex == islandIndex);
        foreach (var dungeon in island)
        {
            MarkDone(dungeon);
            dungeon.InvasionModeData.DungeonCompleted();
            dungeon.DungeonCompleted();
            dungeon.nextDungeons.FindAll(next => next.islandIndex != islandIndex).ForEach(Open);
        }
        EventManager.DungeonCompleted(true, island[0].id);
        EventManager.SaveGame(SaveType.SaveAll);
    }

    static void Open(DungeonData_SO dungeon) => Mark(dungeon, isCompleted: false);

    static void MarkDone(DungeonData_SO dungeon) => Mark(dungeon, isCompleted: true);

    /// <summary>
    /// Completed dungeons are filtered out because Open would reset their completion.
    /// </summary>
    static void OpenWhatFollows(DungeonData_SO dungeon) => dungeon.nextDungeons.FindAll(static next => !next.isCompleted).ForEach(Open);

    /// <summary>
    /// Overwrites the completion in both directions and writes nothing to disk. A caller that wants
    /// to keep the change must save afterwards.
    /// </summary>
    static void Mark(DungeonData_SO dungeon, bool isCompleted)
    {
        dungeon.UnlockDungeon();
        (dungeon.isBeforeDungeonUnlocked, dungeon.isCompleted) = (true, isCompleted);
    }
}
