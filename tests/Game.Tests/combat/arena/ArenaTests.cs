namespace Game.Tests;

/// <summary>Plays whole fights in the real game.</summary>
public sealed class ArenaTests
{
    [Fact]
    public void AFightGoesToItsEndWithoutAnyHelpAndNobodyStandsAbout()
    {
        using var game = RealGame.BeforeDungeon();
        var referee = new Arena
        {
            Rooms = 3,
            Enemies = ["Purse Cutter", "Hedge Archer", "Tusker", "Grey Runner", "Shambler", "Whisper", "The Bone Regent"],
        }.Enter();
        referee.FiresUltimates = false;
        referee.Watch(seconds: 300);

        Assert.True(referee.IsWon, referee.ToString());
        Assert.True(referee.RoomSeconds.Count >= 3, referee.ToString());
        Assert.True(referee.LongestIdle.seconds <= 5, referee.LongestIdle.ToString());
        Assert.Empty(referee.Stuck);
        Assert.Empty(game.Errors);
        var living = referee.Living.ToList();
        Assert.Empty(
            from one in living
            from other in living
            where one != other && one.DistanceTo(other.Transform) < one.BodyRadius + other.BodyRadius - .02f
            select one.Name);
    }

    [Fact]
    public void TheSameSeedGivesTheSameFight()
    {
        string Play(int seed)
        {
            using var game = RealGame.BeforeDungeon(seed: seed);
            return new Arena { Rooms = 1, Gear = Rarity.Mythic, Affixes = [103, 111, 133] }.Enter().Watch(seconds: 30).ToString();
        }
        string first = Play(3);
        Assert.NotEqual(first, Play(4));
        Assert.Equal(first, Play(3));
    }

    [Fact]
    public void AWorldThatNobodySeesPlaysTheSameFight()
    {
        string Play(bool isUnseen)
        {
            using var world = World.Start(new() { Seed = 6, IsUnseen = isUnseen });
            Arena.StartGame();
            return new Arena { Dungeon = 13, Rooms = 1 }.Enter().Watch(seconds: 40).ToString();
        }
        Assert.Equal(Play(isUnseen: false), Play(isUnseen: true));
    }

    [Theory]
    [InlineData("Grandfather Tusk")]
    [InlineData("Ursa the Unwoken")]
    public void ABeastThatHasChargedDoesNotStayWithItsHeadInAHero(string beast)
    {
        using var game = RealGame.BeforeDungeon();
        var referee = new Arena { Rooms = 0, Enemies = [beast], Party = [CharacterClass.Warrior, CharacterClass.Mage] }.Enter();
        referee.Watch(until: () => referee.BossSeconds > 6);

        var (boss, warrior) = (referee.Boss, referee.Heroes[0]);
        Assert.InRange(boss.DistanceTo(warrior.Transform) - boss.BodyRadius - warrior.BodyRadius, .5f, 2);
    }
}
