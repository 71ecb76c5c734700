namespace Game.Tests;

public sealed class StandstillTests
{
    /// <summary>Whatever makes a fight stand still: how it comes, and how it goes.</summary>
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
        ["consent"] = (static () => Find<ConsentManager>().ShowFirstLayer(), static () => Click("Accept")),
    };

    static T Find<T>() where T : class => Scenes.Find<T>(inactive: true)!;

    /// <summary>It may lie below another window.</summary>
    static void Click(string words) => Hand.Find(words).GetInParents<Button>()!.PointerClick(new());

    [Fact]
    public void TheFightGoesOnAtItsOwnSpeedWhenTheLastReasonHasGone()
    {
        using var game = RealGame.InDungeon();
        game.Truce();
        Simulation.Tell("backend.time", "never");
        var film = new SceneObject("Film");
        film.SetActive(false);
        Find<InGameTimelineController>().playableDirectors[InGameTimelineController.BossEntrance] = film.Add<Timeline>(static film =>
        {
            film.IgnoreTimeScale = true;
            film.Add(new ControlTrack("Light", new ControlClip(0, 99)));
        });
        DebugOptions.Current.TimeScaleValue = .5f;
        List<string> wrong = [];
        foreach (var (first, second) in Reasons.Keys.SelectMany(static one => Reasons.Keys.Except([one]).Select(other => (one, other))))
        {
            // Until the next videos are loaded.
            World.Advance(1.2);
            Step(Reasons[first].begin, 0);
            Step(Reasons[second].begin, 0);
            Step(Reasons[first].end, 0);
            Step(Reasons[second].end, .5f);

            void Step(Action change, float speed)
            {
                change();
                World.Advance(.1);
                if (Clock.Scale != speed)
                    wrong.Add($"{first}, {second}: {Clock.Scale}");
            }
        }
        Assert.Empty(wrong);
        Assert.Empty(game.Errors);
    }
}
