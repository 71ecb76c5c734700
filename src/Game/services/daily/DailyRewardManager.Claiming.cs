namespace Game;

partial class DailyRewardManager
{
    public sealed record ClaimedRewardResult(
        DailyRewardType RewardType, PackItemResult? ItemResult = null, PackCharacterResult? CharacterResult = null);

    /// <summary>
    /// Claims the gifts of all open days and shows them together. If the calendar isn't over, schedules a reminder for the next day.
    /// </summary>
    /// <param name="claimAction">Called when the player closes the screen with the gifts.</param>
    public void ClaimAllAvailableRewards(Action? claimAction)
    {
        if (GetAvailableClaimCount() <= 0)
            return;
        List<ClaimedRewardResult> results = [];
        foreach (int day in Enumerable.Range(0, Days).Where(IsDayClaimable))
        {
            results.Add(GrantReward(GetRewardSoForDay(day)!));
            _saveData.ClaimedDays.Add(day);
        }
        if (!IsCalendarFullyUnlocked())
        {
            var texts = Dice.Pick(MobileNotificationTexts);
            EventManager.ScheduleNotification(
                GetUnlockedDaysCount() - 1, GetRemainingTimeForNextDay().TotalMinutes, texts.headerLocalizedKey, texts.bodyLocalizedKey);
        }
        SaveRewardData();
        Scenes.Find<PopupManager>()?.Forget(PopupId.DailyReward);
        EventManager.OpenStoreItemClaimPanel(null, AllHeroes(results), AllLoot(results), claimAction);
    }

    /// <summary>Gives the player the gift of one day. The types ItemRandom and HeroRandom aren't supported and give nothing.</summary>
    public ClaimedRewardResult GrantReward(DailyReward_RewardSO reward) => reward.rewardType switch
    {
        DailyRewardType.HeroSpecific => new(reward.rewardType, CharacterResult: Welcome(CreateHero(reward))),
        DailyRewardType.ItemSpecific =>
            new(reward.rewardType, new PackOpener().OpenItemPackWithCreatedItem([new ItemCreator().CreateItem(reward.itemName)!], true)),
        DailyRewardType.Currency => new(reward.rewardType, new PackOpener().OpenCurrencyPack(reward.currencyType, reward.currencyAmount)),
        _ => new(reward.rewardType),
    };

    // Early versions lost the gifts of days 3 and 5. Players who had already claimed these days get their gifts again, once.

    public void GrantDay3ClaimFixIfNeeded() => MakeUpFor(day: 2, ref _saveData.Day3ClaimFixGranted);

    public void GrantDay5ClaimFixIfNeeded() => MakeUpFor(day: 4, ref _saveData.Day5ClaimFixGranted);

    /// <summary>Creates the hero for a gift. He isn't added to the player's heroes.</summary>
    internal static Character_Data CreateHero(DailyReward_RewardSO reward) =>
        new CharacterCreator().CreateCharacterForPurchase(reward.heroClass, reward.heroRarity, reward.modularCharacterId, 1, "");

    void MakeUpFor(int day, ref bool isDone)
    {
        if (isDone)
            return;
        if (IsDayClaimed(day) && GetRewardSoForDay(day) is { } reward)
            GrantReward(reward);
        isDone = true;
        SaveRewardData();
    }

    static PackCharacterResult Welcome(Character_Data hero)
    {
        EventManager.InitCharacterAfterGameStarted(hero, null);
        // Add the hero before opening the pack: the lifetime totals only count heroes that the player owns.
        GlobalVariables.Instance.allCharacters.Add(hero);
        var result = new PackOpener().OpenCharacterPack(hero);
        EventManager.SaveGame(SaveType.SaveAll);
        return result;
    }

    static PackCharacterResult? AllHeroes(List<ClaimedRewardResult> results) =>
        results.SelectMany(static one => one.CharacterResult?.characters ?? []).ToList() is [_, ..] heroes ? new() { characters = heroes } : null;

    static PackItemResult? AllLoot(List<ClaimedRewardResult> results)
    {
        var loot = results.Select(static one => one.ItemResult).OfType<PackItemResult>().ToList();
        return loot.Count == 0 ? null : new()
        {
            selectedItems = [.. loot.SelectMany(static one => one.selectedItems)],
            currencyDroppedAmounts = [.. loot.SelectMany(static one => one.currencyDroppedAmounts)],
        };
    }
}
