/*
 * Tests how an expedition earns gold and time for the heroes sent on it, both while the game runs
 * and while the player is away. The constructor builds a realm with a ladder of six steps and two
 * armed heroes. A typical test calls SetOff, lets time pass with Realm.Play, a pause or a restart
 * by Start, and then calls Fetch, whose argument is the time in hours after noon. Waiting gives
 * the unclaimed gold and seconds, while Heard and Paid on the realm show the events and payments
 * that followed.
 */
using static Game.OfflineEarningsRewardType;

namespace Game.Tests;

public sealed class ExpeditionTests : IDisposable
{
    /// <summary>
    /// Gold per second with both heroes away and steps 1, 2 and 5 won, as the constructor sets them
    /// up. The expected amounts below are multiples of it.
    /// </summary>
    const double Rate = 28.634962;

    readonly Realm _realm = new();
    readonly Character_Data _strong, _mythic;

    public ExpeditionTests()
    {
        OfflineEarningsRewardType[] rewards =
            [CharacterSlot, GoldRewardIncrease, GoldRewardIncrease, CharacterSlot, GoldRewardIncrease, CharacterSlot];
        _realm.Ladder.AddRange(rewards.Select((reward, i) => new OfflineEarningsDungeonData
        {
            reward = reward,
            dungeonSO = new() { goldDropAmount = 240 * (i + 1), isUnlocked = true, isCompleted = i is 0 or 1 or 4 },
        }));
        (_strong, _mythic) = (_realm.Hero(90_000), _realm.Hero(0, Rarity.Mythic));
        // Wear gives its items the stat id 138, so the tables need a bonus with the same id.
        _realm.Tables.itemStatBonusSO_Bases = [new ItemStatBonusMythicSO { id = 138, maxBonusAmount = 20 }];
        Wear(_strong, "0.75");
        Wear(_mythic, "0.5");
    }

    OfflineEarningsManager Expedition => _realm.Expedition;

    (double Gold, double Seconds) Waiting => (Math.Round(Expedition.GetAccumulatedGold(), 2), Expedition.GetAccumulatedTime().TotalSeconds);

    public void Dispose() => _realm.Dispose();

    [Fact]
    public void TheTimeAwayFillsItUpWithoutABadgeAndAVideoDoublesTheClaim()
    {
        // The 8 hours here and the 5.5 away exceed the limit of 12, so only 4 more count: 1000 +
        // 14,400 × 28.634962 is about 413,343 gold.
        SetOff(gold: 1000, seconds: 8 * 3600);
        Assert.Equal(Rate, Expedition.CalculateGoldPerSecond(), 5);
        // Clearing after the restart leaves only what the fetch and the play cause.
        _realm.Start().Heard.Clear();
        _realm.Fetch(5.5);
        Realm.Play(3);
        Assert.Equal((413_343.46, 43_200), Waiting);
        Assert.Equal(["popup 1"], _realm.Heard.Except(["SaveInvasion"]));

        Expedition.ClaimEarnings(withRewarded: true);
        Assert.Equal(826_686.92, _realm.Paid[CurrencyType.Gold], 2);
        Assert.Equal(["no badge ExpeditionComplete", "SaveCurrencies"], _realm.Heard[^2..]);
        Realm.Play(2);
        Assert.Equal((57.27, 2), Waiting);
    }

    [Fact]
    public void FillingUpWhileTheGameRunsIsToldOnce()
    {
        // A second that crosses the limit still pays in full: the time goes from 43,198.5 to
        // 43,199.5 and then stops at 43,200, but two payments make 57.27. The other three seconds
        // pay nothing and repeat no event.
        SetOff(gold: 0, seconds: 43_198.5);
        _realm.Heard.Clear();
        Realm.Play(5);
        Assert.Equal(((57.27, 43_200), false), (Waiting, Expedition.IsExpeditionActive()));
        Assert.Equal(["badge ExpeditionComplete", "full", "popup 1"], _realm.Heard);
    }

    [Theory]
    [InlineData(-11)]
    [InlineData(9)]
    public void NoSecondIsPaidTwiceInAnyTimeZone(int zone)
    {
        Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("Far", TimeSpan.FromHours(zone), "Far", "Far");
        SetOff();
        // These 120 seconds lie within the hour that the fetch reports, so the total must be 3600
        // and not 3720.
        Realm.Play(100);
        World.Pause(true);
        World.Pause(false);
        Realm.Play(20);
        _realm.Fetch(1);
        Assert.Equal(3600, Waiting.Seconds);

        // The server answers again without a pause before, and then the game is restarted.
        Realm.Play(30);
        // The 30 seconds played are part of the time up to 1.5, and the restart may add only the
        // half hour up to 2.
        _realm.Fetch(1.5).Start().Fetch(2);
        Assert.Equal(7200, Waiting.Seconds);
        Assert.Equal(7200 * Rate, Waiting.Gold, .01);
    }

    [Fact]
    public void LeavingBeforeTheClockIsKnownLosesNothingAndPaysNothingTwice()
    {
        SetOff();
        _realm.Start();
        // No fetch has told the time since the restart. The hour since noon must still count in
        // full, without these 30 seconds on top.
        Realm.Play(30);
        Expedition.AddCharacterToOfflineEarnings(_strong, 0);
        _realm.Start().Fetch(1);
        Assert.Equal(3600, Waiting.Seconds);
    }

    [Fact]
    public void WhatThePlayerDoesBetweenAResumeAndTheFetchStays()
    {
        SetOff(gold: 500, seconds: 60);
        World.Pause(true);
        World.Pause(false);
        // The removal and the claim come before the time away is known. The fetch may only add its
        // hour to what they left, so 3600 seconds wait and not 3660.
        Expedition.RemoveCharacterFromOfflineEarnings(0);
        Expedition.ClaimEarnings(withRewarded: false);
        _realm.Fetch(1);
        Assert.Equal((null, _mythic), (Expedition.GetCharacterInSlot(0), Expedition.GetCharacterInSlot(2)));
        Assert.Equal((3600, 500), (Waiting.Seconds, _realm.Paid[CurrencyType.Gold]));
    }

    [Theory]
    [InlineData(null, -3)]
    [InlineData("", 3)]
    [InlineData("yesterday", 3)]
    public void WithoutAnEarlierCloseTimeNothingIsCredited(string? closeTime, double hours)
    {
        // A null row keeps the close time the game wrote, and the fetch at -3 hours lies before
        // it. The other rows replace it with text that isn't a time.
        SetOff(gold: 500, seconds: 60);
        if (closeTime is not null)
            Preferences.Set("offlineEarningsLastCloseTime", closeTime);
        _realm.Fetch(hours);
        Assert.Equal((500, 60), Waiting);
        Assert.DoesNotContain("popup 1", _realm.Heard);
    }

    [Fact]
    public void NothingIsEarnedWithoutHeroesOrWithoutAnOpenStep()
    {
        _realm.Start().Fetch();
        Realm.Play(3);
        _realm.Start().Fetch(3);
        Assert.Equal((0, 0), Waiting);

        Expedition.AddCharacterToOfflineEarnings(_realm.Hero(90_000), 1);
        _realm.Ladder.ForEach(step => step.dungeonSO.isCompleted = false);
        Assert.Equal(.92, Expedition.CalculateGoldPerSecond(), 9);
        Realm.Play(1);
        // The .92 gained reads as 0 here, but the claim below pays it. Locked steps earn nothing,
        // so three more seconds don't change that amount.
        Assert.Equal((0, 1), Waiting);

        _realm.Ladder.ForEach(step => step.dungeonSO.isUnlocked = false);
        Realm.Play(3);
        Expedition.ClaimEarnings(withRewarded: false);
        Assert.Equal(.92, _realm.Paid[CurrencyType.Gold], 9);
    }

    /// <summary>
    /// The slots belong to the CharacterSlot entries of the ladder, at steps 1, 4 and 6, and open
    /// when that step is won. Slot 3 has no entry and gets the last step, 6.
    /// </summary>
    [Fact]
    public void StepsOpenTheSlotsOneByOne()
    {
        _realm.Start();
        Assert.Equal([(true, 1), (false, 4), (false, 6), (false, 6)],
            Enumerable.Range(0, 4).Select(slot => (Expedition.IsCharacterSlotUnlocked(slot), Expedition.GetSlotUnlockStageIndex(slot))));
    }

    [Theory]
    [InlineData("""{"accumulatedGold":5.0,"accumulatedSeconds":99999,"selectedCharacterIDs":[7]}""", "5.0,\"accumulatedSeconds\":43200.0", 7)]
    [InlineData("""{"selectedCharacterIDs":null}""", "0.0,\"accumulatedSeconds\":0.0", -1)]
    [InlineData("""{"accumulatedGold":5.0,""", "0.0,\"accumulatedSeconds\":0.0", -1)]
    public void AStrangeRecordIsBroughtIntoShape(string text, string amounts, int first)
    {
        // Seconds are cut to 43,200 and the ids filled up with -1 to three slots. Slot 3 is out of
        // range, so that hero is ignored, while the other, with id 11, goes into slot 2. The text
        // that breaks off gives an empty record and is kept under a second key.
        Preferences.Set("ExpeditionData", text);
        _realm.Start().Fetch();
        Expedition.AddCharacterToOfflineEarnings(_strong, 3);
        Expedition.AddCharacterToOfflineEarnings(_mythic, 2);
        Assert.Equal($$"""{"accumulatedGold":{{amounts}},"selectedCharacterIDs":[{{first}},-1,11]}""", Preferences.GetText("ExpeditionData"));
        Assert.Equal(!text.EndsWith('}'), Preferences.Has("ExpeditionData.corrupt"));
    }

    /// <summary>Sends off both heroes at noon. The expedition already has this much gold and time.</summary>
    void SetOff(double gold = 0, double seconds = 0)
    {
        // Start must come first, because the amounts are written into the data of the running
        // expedition.
        _realm.Start().Fetch();
        (Expedition.ExpeditionData.accumulatedGold, Expedition.ExpeditionData.accumulatedSeconds) = (gold, seconds);
        Expedition.AddCharacterToOfflineEarnings(_strong, 0);
        Expedition.AddCharacterToOfflineEarnings(_mythic, 2);
    }

    /// <summary>
    /// The roll is passed as text so that it enters the JSON as written, whatever the culture.
    /// </summary>
    void Wear(Character_Data hero, string roll) => hero.equippedItems.slotsAndItems.Add(new(EquipmentSlotType.Weapon)
    {
        item = new(_realm.Smithy.Define($"Contract {roll}", affixes: $$"""{"statids":[138],"statValues":[{{roll}}]}""")),
    });
}
