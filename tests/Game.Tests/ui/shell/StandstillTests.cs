/*
 * Holds the game still for different reasons and checks that Clock.Scale stays at 0 until the last
 * of them has gone. Reasons pairs the action that begins each standstill with the one that ends
 * it, and the first test overlaps them two at a time. The second test makes the server's time fail
 * around the loading of a dungeon, and reads DungeonFinishTime to see whether the run has gone on
 * behind the message.
 */
namespace Game.Tests;

public sealed class StandstillTests
{
    /// <summary>Everything that stops a fight: how it begins and how it ends.</summary>
    static readonly Dictionary<string, (Action begin, Action end)> Reasons = new()
    {
        ["pause"] = (static () => Find<PauseMenu>().Open(), static () => Find<PauseMenu>().Object.SetActive(false)),
        ["cut-scene"] = (static () => EventManager.PlayInGameTimeline(InGameTimelineController.BossEntrance),
            static () => Find<InGameTimelineController>().playableDirectors[InGameTimelineController.BossEntrance].Stop()),
        ["lesson"] = (static () => TutorialPanel.Current!.Set(Assets.All<Tutorial_SO>().First(static step => !step.clickOnButton)),
            static () => TutorialPanel.Current!.Close()),
        ["video"] = (static () => EventManager.ShowRewardedAd(static () => { }, "Test"), static () => Click("Close without the reward")),
        ["break"] = (static () => EventManager.ShowInterstitialAd(), static () => Click("Close")),
        ["server's time"] = (static () => ServerTimeManager.Instance.FetchTimeFromServer(), static () => Find<NetworkStatusPanel>().OnClickCancel()),
        ["cloud save"] = (static () => Cloud.Panel.cloudSavePanel.SetActive(true), static () => Cloud.Panel.cloudSavePanel.SetActive(false)),
        ["refused save"] = (static () => Find<SaveRefusedNotice>().Tell(), static () => Click("OK")),
        ["consent"] = (static () => Find<ConsentManager>().ShowFirstLayer(), static () => Click("Accept")),
    };

    static T Find<T>() where T : class => Scenes.Find<T>(inactive: true)!;

    /// <summary>Clicks a control, even if another window covers it.</summary>
    static void Click(string words) => Hand.Find(words).GetInParents<Button>()!.PointerClick(new());

    [Fact]
    public void TheFightGoesOnAtItsOwnSpeedWhenTheLastReasonHasGone()
    {
        using var game = RealGame.InDungeon();
        game.Truce();
        // With no answer from the server, the request for its time stays open until its own end
        // action cancels it.
        Simulation.Tell("backend.time", "never");
        var film = new SceneObject("Film");
        film.SetActive(false);
        Find<InGameTimelineController>().playableDirectors[InGameTimelineController.BossEntrance] = film.Add<Timeline>(static film =>
        {
            // The film must run on while the scale is 0, and its clip of 99 seconds outlasts the
            // steps of a pair, so only Stop ends the cut-scene.
            film.IgnoreTimeScale = true;
            film.Add(new ControlTrack("Light", new ControlClip(0, 99)));
        });
        // A speed other than 1 shows whether the player's own speed comes back, and not just a
        // fixed 1.
        DebugOptions.Current.TimeScaleValue = .5f;
        List<string> wrong = [];
        // Nine reasons give 9 * 8 = 72 ordered pairs, so each reason is once the first and once
        // the second of the same two.
        foreach (var (first, second) in Reasons.Keys.SelectMany(static one => Reasons.Keys.Except([one]).Select(other => (one, other))))
        {
            // Waits until the next videos are loaded.
            World.Advance(1.2);
            Step(Reasons[first].begin, 0);
            Step(Reasons[second].begin, 0);
            // The reason that began first ends first. The other one still holds the game, so the
            // scale must remain 0.
            Step(Reasons[first].end, 0);
            Step(Reasons[second].end, .5f);

            void Step(Action change, float speed)
            {
                change();
                World.Advance(.1);
                // Both 0 and .5 are exact as floats, so they can be compared directly. Collecting
                // the mismatches lets one run name every failing pair.
                if (Clock.Scale != speed)
                    wrong.Add($"{first}, {second}: {Clock.Scale}");
            }
        }
        Assert.Empty(wrong);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The server's time can't be fetched while the dungeon is loading. The
    /// fight must wait until the player has closed the message about that.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void NoFightBeginsBehindAScreenThatCoversTheGame(bool isReturning)
    {
        using var game = new RealGame(isReturning: isReturning, prepare: () => Simulation.Tell("backend.time", isReturning ? null : "fail"));
        if (isReturning)
        {
            game.WaitForCamp();
            EventManager.StartDungeon(RealGame.SmallDungeon());
            World.Advance(.2);
            Simulation.Tell("backend.time", "fail");
            World.Pause(true);
            World.Pause(false);
        }
        World.Advance(20);
        // Twenty seconds have passed, and the run must not have finished. That it does finish
        // after the tap on Cancel proves that it was only waiting.
        Assert.Equal(0, InGameStats.Instance!.DungeonFinishTime);
        Hand.Tap("Cancel");
        game.Until(static () => InGameStats.Instance!.DungeonFinishTime > 0);
        Assert.Empty(game.Errors);
    }
}
