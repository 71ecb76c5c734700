/*
 * Checks the simulated rivals of the weekly community event: how their scores grow, how strong and
 * varied their parties are, and that they are the same for every player. Rivals are built from the
 * id of a week, At gives their ranking at a fraction of that week, and MetadataOf describes the
 * party of one of them. That description is read back through the same steps as a posted party.
 * All this needs a running game, so each test starts one first. The last test follows the player's
 * own score over several starts.
 */
using System.Diagnostics;
using Xunit.Abstractions;

namespace Game.Tests;

public sealed class RivalTests(ITestOutputHelper output)
{
    static IEnumerable<string> Versions(int weeks) => Enumerable.Range(0, weeks).Select(Week.Id);

    [Fact]
    public void TwoEventsInThreeSucceedAndDailyPlayReachesTheFirstHundred()
    {
        using var game = RealGame.InCamp();
        List<(int eventId, int reward, bool isWon)> weeks = [];
        // Three years of 52 weeks, enough for the shares and varieties below to be steady.
        foreach (string version in Versions(156))
        {
            var rivals = new Rivals(version);
            var (early, middle, end) = (rivals.At(0), rivals.At(.5), rivals.At(1));
            Assert.InRange(early.Count, 400, end.Count);
            Assert.InRange(end.Count, 400, 1500);
            // InRange includes its limits, so the 1 on each side demands that the total really
            // grows in both halves of the week.
            Assert.InRange(middle.Sum(static one => one.Score), early.Sum(static one => one.Score) + 1, end.Sum(static one => one.Score) - 1);

            var chosen = Week.Events.GetLastJoinedCommunityEventData(version)!;
            Assert.InRange(chosen.RandomizeIsland ? chosen.GetIslandIndex() : 0, 0, 2);
            // Index 99 is the hundredth place. A player who makes the required contribution must
            // score more than this rival.
            Assert.True(end[99].Score < Week.Events.GetEventRequiredContributionFromRemote(chosen.eventId), version);
            double total = Week.Events.CalculateTotalScores([.. end.Take(1000)], end.Count);
            weeks.Add((chosen.eventId, Week.Rewards.GetRewardIdWithSeed(version),
                total >= Week.Events.GetEventRequiredAmountToCompleteFromRemote(chosen.eventId)));
        }
        output.WriteLine($"{weeks.Count(static week => week.isWon)} of {weeks.Count} won; "
            + $"events {string.Join(' ', weeks.Take(26).Select(static week => week.eventId))}");
        // Around two thirds: of 156 weeks, 91 to 118 may be won.
        Assert.InRange(weeks.Count(static week => week.isWon) / (double)weeks.Count, .58, .76);
        Assert.Equal(8, weeks.Take(52).DistinctBy(static week => week.eventId).Count());
        Assert.InRange(weeks.DistinctBy(static week => week.reward).Count(), 16, 24);
        Assert.Equal(4, Week.Rewards.communityEventRewards.DistinctBy(static reward => reward.rewardType).Count());
    }

    [Fact]
    public void PartiesAreValidVariedAndStrongerTowardsTheTop()
    {
        using var game = RealGame.InCamp();
        var rivals = new Rivals("2026-01-05", 1500);
        var entries = rivals.At(1);
        var clock = Stopwatch.StartNew();
        // Takes the first 20 ranks and then every twelfth, so the top is seen closely and the rest
        // in samples. The list is filled at once, which is why the clock measures the work of
        // describing and reading the parties.
        List<Dictionary<string, string>> posts =
            [.. entries.Where(static (_, rank) => rank < 20 || rank % 12 == 0).Select(one => ScoreMetadata.Read(rivals.MetadataOf(one.PlayerId))!)];
        output.WriteLine($"{clock.Elapsed.TotalMilliseconds / posts.Count:0.00} ms for a party; "
            + $"the longest has {posts.Max(static post => post["pt"].Length)} letters");
        double[] ratings = [.. posts.Select(static post => double.Parse(post["pr"]))];
        output.WriteLine(string.Join(' ', ratings));
        // The indexes count samples, not ranks: from index 20 on, the rank is 24 + 12 * (index -
        // 20), so 25..35 covers ranks 84 to 192.
        Assert.True(ratings[..10].Average() > 3 * ratings[25..35].Average() && ratings[25..35].Average() > 1.5 * ratings[^30..].Average());
        Assert.InRange(ratings.Max(), 50_000, CommunityEventManager.MostRating);
        Assert.InRange(posts.DistinctBy(static post => post["ct"]).Count(), 30, 39);
        Assert.Equal(posts.Count, posts.DistinctBy(static post => post["pt"]).Count());

        foreach (var (post, rating) in posts.Zip(ratings))
        {
            Assert.InRange(post["pt"].Length, 1, ScoreMetadata.MostBytes);
            var heroes = PostedParty.SetCharacters(new LeaderboardMetadataCompressor().DecompressWholeParty(post))
                .OfType<Character_Data>().ToList();
            // The posted rating must be exactly what the party is worth after it has been
            // unpacked, so packing may lose nothing that counts towards hero power.
            Assert.Equal(rating, heroes.Sum(static hero => hero.GetHeroPower()));
            Assert.All(heroes, static hero =>
            {
                Assert.Contains("<br>", hero.characterName);
                Assert.InRange(hero.levelData.currentLevel, 1, hero.levelData.maxLevel);
                // Every level is spent on a skill, as the sum of the skill levels shows.
                Assert.Equal(hero.levelData.currentLevel, hero.skillDatas.Sum(static skill => skill.skillLevel));
                Assert.NotNull(hero.equippedItems.GetItemBySlot(GearRules.OtherHandOf(hero.characterClass)));
            });
        }
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void TheyAreTheSameForEveryPlayerAndTakeNothingOfHisLuck()
    {
        (string party, int luck) Look(int seed, bool looks, double bonus)
        {
            using var game = RealGame.InCamp(seed: seed);
            // Replaces the handler instead of adding one, so the bonus of this player answers for
            // every retire upgrade.
            EventManager.OnGetRetireUpgradeValue = (_, _) => bonus;
            var rivals = new Rivals("2026-03-02");
            var first = rivals.At(.3)[0];
            // A tuple is evaluated from left to right, so the party is described before the dice
            // are thrown. A description that drew from the same dice would change this number.
            return (looks ? first + rivals.MetadataOf(first.PlayerId) : "", Dice.Range(0, int.MaxValue));
        }

        var (one, other, blind) = (Look(1, true, 0), Look(2, true, 50), Look(1, false, 0));
        // The first pair differs in seed and bonus and must see the same party. The second has the
        // same seed, but only one of them described a party, and the next throw must still be
        // equal.
        Assert.Equal((one.party, one.luck), (other.party, blind.luck));
    }

    [Fact]
    public void TheStrongestPartyOfTheGameStillPosts()
    {
        using var game = RealGame.InCamp();
        // The best values are worked out before the handler below replaces the one that supplies
        // them.
        var best = GameConstants.Instance.retireUpgrades.ToDictionary(static one => one.ID,
            static one => EventManager.GetRetireUpgradeValue(one.ID, one.maxLevel));
        EventManager.OnGetRetireUpgradeValue = (id, _) => best[id];
        var party = PostedParty.SetCharacters(
            new LeaderboardMetadataCompressor().DecompressWholeParty(new RivalParty(1, strength: 2, []).Describe()));
        // Cleared before the stats are calculated, so that the heroes are reckoned as the player's
        // own.
        party.ForEach(static hero => hero!.isOfAnotherPlayer = false);
        // OfType also drops the empty slots, whose item is null.
        foreach (var item in party.SelectMany(static hero => hero!.equippedItems.slotsAndItems).Select(static slot => slot.item).OfType<Item>())
        {
            item.Set("StageMultiplier", 205f);
            item.Set("Upgrade", 200);
            new ItemCreator().SetStats(item);
            EventManager.RecalculateItemStats(item);
        }
        PostedParty.Complete(party);
        double rating = party.Sum(static hero => hero!.GetHeroPower());
        output.WriteLine($"{rating:N0}");
        // The lower limit makes sure that the party really is strong, since a weak one would pass
        // the upper limit without proving anything.
        Assert.InRange(rating, 100_000, CommunityEventManager.MostRating);
    }

    [Fact]
    public void ScoresOutlastTheDataFolder()
    {
        string root = Directory.CreateTempSubdirectory("scores-").FullName, saves = Path.Combine(root, "saves");
        double PostAndRead(double day)
        {
            // The online folder lies beside the saves and not inside them, so it survives when
            // they are deleted. The game is disposed at the return, before the next one starts in
            // the same place.
            using var game = new RealGame(saves, utc: Week.First.AddDays(day), outside: World.FolderBeside(saves + "/"));
            game.Until(static () => Week.Events.GetCommunityEventData() is not null);
            Week.Events.AddContribution(Week.Events.activeEventId, 5);
            return game.Await(LeaderboardManager.Instance.GetYourScore(LeaderboardManager.EventLeaderboard, false))!.Score;
        }

        PostAndRead(day: 1);
        Directory.Delete(saves, recursive: true);
        // On day 2 the 5 from day 1 are still there, and 5 more make 10. Day 8 falls into the next
        // week, whose score starts again at 0.
        Assert.Equal((10, 5), (PostAndRead(day: 2), PostAndRead(day: 8)));
        Assert.True(File.Exists(Path.Combine(root, "saves-online", "profile.json")));
        Directory.Delete(root, recursive: true);
    }
}
