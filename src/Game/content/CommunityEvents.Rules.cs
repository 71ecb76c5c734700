/*
 * Checks each community event and each event reward for ids, flags and amounts that contradict one
 * another. Both Check methods chain conditions onto a Rules object, each with the message for the
 * case that it does not hold, and close the chain with End. Uniqueness and order are judged by the
 * sequence of Assets.All, so the definitions must be loaded before a check runs.
 */
namespace Game;

partial class CommunityEvent_SO
{
    /// <summary>The event's row in the remote values that the game ships with; null if it has none.</summary>
    public RemoteConfig_CommunityEventRequiredAmountValues? ShippedTarget =>
        Json.General.TryRead(ServiceSettings.Instance.remoteValues.GetValueOrDefault(CommunityEventManager.TargetsName),
            out List<RemoteConfig_CommunityEventRequiredAmountValues>? rows)
            ? rows.Find(row => row.eventId == eventId)
            : null;

    protected override void Check()
    {
        // Only the events that precede this one count, so of two events with the same id just the
        // later one breaks the rule. With randomizeIsland set to true, false, true, the third
        // event fails because of the second; the first passes, as TrueForAll holds for an empty
        // list.
        var before = Assets.All<CommunityEvent_SO>().TakeWhile(other => other != this).ToList();
        // "is" binds tighter than "==", so each flag is compared with the result of the whole
        // pattern: it must be set for the named events and clear for others. A missing row makes
        // ShippedTarget null, which fails its pattern just as an amount of 0 does.
        new Rules(this)
            .Must(eventId is >= CommunityEventId.Wins and <= CommunityEventId.Levels && !before.Exists(other => other.eventId == eventId),
                "it needs an eventId from 0 to 7 that no other event has.")
            .Must(randomizeIsland == eventId is CommunityEventId.IslandWins or CommunityEventId.IslandKills or CommunityEventId.Invasions,
                "randomizeIsland belongs to the events 2, 3 and 4, and to no other.")
            .Must(randomizeEnemyRace == eventId is CommunityEventId.RaceKills or CommunityEventId.RaceBosses,
                "randomizeEnemyRace belongs to the events 5 and 6, and to no other.")
            .Must(!randomizeIsland || before.TrueForAll(static other => other.randomizeIsland),
                "events with randomizeIsland must come first: then only the first islands are chosen, which most players have reached.")
            .Must(ShippedTarget is { requiredTotalAmountToComplete: > 0 },
                $"it needs a row in {CommunityEventManager.TargetsName} in services.json, with a requiredTotalAmountToComplete above 0.")
            .End();
    }
}

partial class CommunityEventReward_SO
{
    /// <summary>
    /// Exclusive limit: 168 hours fail, 167 pass.
    /// </summary>
    const int HoursOfAnEvent = 7 * 24;

    /// <summary>
    /// The bonus that each of these reward ids must have, because gold drops, experience and the mines look up their bonus by id.
    /// </summary>
    static readonly Dictionary<int, CommunityEventRewardTypeTimed> Bonuses = new()
    {
        [0] = CommunityEventRewardTypeTimed.Gold,
        [1] = CommunityEventRewardTypeTimed.Exp,
        [7] = CommunityEventRewardTypeTimed.Darizavare,
    };

    protected override void Check()
    {
        // If the id is not in Bonuses, raised holds only a default value. The rule below reads it
        // only after isTimed == isBonus has held and isTimed is true. Id 1 with Timed and Exp
        // passes, id 7 with Gold fails, and so does a timed reward with id 3.
        bool isTimed = rewardType == CommunityEventRewardType.Timed, isBonus = Bonuses.TryGetValue(rewardId, out var raised);
        new Rules(this)
            .Must(rewardId >= 0 && Assets.All<CommunityEventReward_SO>().First(other => other.rewardId == rewardId) == this,
                $"the rewardId {rewardId} is taken or below 0; give it another.")
            .Must(isTimed == isBonus && (!isTimed || timedRewardType == raised),
                "the ids 0, 1 and 7 are the timed rewards for Gold, Exp and Darizavare, and belong to nothing else.")
            .Must(!isTimed || rewardDurationInHours is > 0 and < HoursOfAnEvent, $"rewardDurationInHours must be from 1 to {HoursOfAnEvent - 1}.")
            .Must(rewardType is not (CommunityEventRewardType.Chest or CommunityEventRewardType.Item) || pack.Exists(), "it needs a pack.")
            .Must(rewardCurrencyType != CurrencyType.Medal, "Medals can't be a reward; choose another currency.")
            .Must(rewardAmount > 0, "it gives nothing; raise rewardAmount.")
            .End();
    }
}
