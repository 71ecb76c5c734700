/*
 * Checks that sounds played in quick succession vary their takes. Both tests call Listen once in
 * each frame while the game runs, which collects the clip names in _heard, and then pass the
 * expected number of takes to AssertNoneRepeats. One listens to a skill in a fight, the other to
 * the coins of a reward.
 */
namespace Game.Tests;

public sealed class VolleyTests
{
    readonly List<string> _heard = [];
    /// <summary>
    /// The serial of the voice recorded last. A voice plays for several frames, and only this keeps
    /// it from being recorded again in each of them.
    /// </summary>
    int _last;

    /// <summary>
    /// Records each new sound whose name begins like this. Must be called once per frame. A
    /// sound is recorded when it becomes audible, because its variant is only chosen then.
    /// </summary>
    void Listen(string name)
    {
        foreach (var voice in Sound.Playing.Where(voice => voice.Serial > _last && voice.Position > 0
            && voice.Clip.Name.StartsWith(name, StringComparison.Ordinal)))
        {
            _heard.Add(voice.Clip.Name);
            _last = voice.Serial;
        }
    }

    /// <summary>
    /// Demands exactly this many different takes, so one that is never chosen fails too. With two
    /// takes, A B A B passes and A B B A doesn't.
    /// </summary>
    void AssertNoneRepeats(int takes)
    {
        Assert.Equal(takes, _heard.Distinct().Count());
        Assert.DoesNotContain(_heard.Zip(_heard.Skip(1)), static pair => pair.First == pair.Second);
    }

    [Fact]
    public void AVolleyNeverRepeatsATakeTwiceInARow()
    {
        using var game = RealGame.BeforeDungeon();
        var referee = new Arena
        {
            Party = [CharacterClass.Rogue],
            Skills = ["Dance of Knives"],
            Enemies = ["Grandfather Tusk"],
            Rooms = 1,
        }.Enter();
        // The condition is also the place where each frame is listened to. It ends the fight as
        // soon as 30 sounds are recorded, at the latest after 120 s.
        referee.Watch(seconds: 120, until: () =>
        {
            Listen("KnifeDance");
            return _heard.Count >= 30;
        });
        AssertNoneRepeats(takes: 3);
    }

    [Fact]
    public void NeitherDoTheCoinsOfAReward()
    {
        using var game = RealGame.InCamp();
        EventManager.PlayClaimCurrencyParticle(Scenes.Find<QuestRewardParticle>()!.Transform, CurrencyType.Gold);
        // 120 frames of 1/60 s are two seconds, in which 10 to 15 coins must be heard to arrive.
        for (int frame = 0; frame < 120; frame++)
        {
            World.Step(1 / 60.0);
            Listen("CurrencyArrives");
        }
        Assert.InRange(_heard.Count, 10, 15);
        AssertNoneRepeats(takes: 2);
    }
}
