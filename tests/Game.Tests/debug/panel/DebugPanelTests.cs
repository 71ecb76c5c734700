using static Game.Tests.Developer;
using static Game.Tests.Traveller;

namespace Game.Tests;

/// <summary>
/// Checks the debug panel as its user meets it: through presses, typed text and what can be read on
/// the screen. `Press` and `Hand` act on controls by name or path, and the tests then compare the
/// control with the option behind it, in both directions. The first test uses a plain `RealGame` to
/// show that the tools are absent there, while the others start a `Developer`.
/// </summary>
public class DebugPanelTests
{
    [Fact]
    public void APlayerHasNoWayToAnyTool()
    {
        using var game = RealGame.InDungeon();
        // The search includes inactive objects, so a panel that is merely hidden would fail here.
        Assert.Null(Scenes.Find<DebugPanel>(inactive: true));
        Assert.Null(Scenes.Find<AutomatedTest>(inactive: true));
        Assert.False(Find<BackToMainMenu_TestButton>().Object.ActiveSelf);
    }

    [Fact]
    public void EveryOptionAndActionCanBeReachedOnThePageOfItsCategory()
    {
        using var developer = new Developer();
        Assert.Empty(LayoutCheck.Of(Panel.Object));
        Press("Debug", seconds: .1);
        // Options and actions are read from the panel's own lists and grouped as its pages are, so
        // a newly added one is covered without a change here.
        foreach (var page in DebugPanel.Options.Concat<System.Reflection.MemberInfo>(DebugPanel.Actions).GroupBy(DebugPanel.CategoryOf))
        {
            Press($"Categories/{page.Key}", seconds: .1);
            Assert.Empty(LayoutCheck.CutOff(Panel));
            foreach (var member in page)
            {
                var control = Hand.Find(member.Name).GetInChildren<Selectable>()!.Object;
                // A control out of reach gets one more chance after scrolling. If it still can't
                // be reached, its name is the failure message.
                if (Hand.Reach(control) is null)
                    Hand.Find($"{page.Key} Page").Get<ScrollView>()!.SetNormalized(1, 0);
                Assert.True(Hand.Reach(control) is not null, member.Name);
            }
        }
    }

    [Fact]
    public void NumbersAreSteppedAndTypedWithinTheirRangeAndControlsFollowTheCode()
    {
        using var developer = new Developer();
        List<string> told = [];
        Options.PropertyChanged += (_, change) => told.Add(change.PropertyName!);
        Press("Debug", seconds: .1);
        // Filling the controls on opening must not count as a change of the options.
        Assert.Empty(told);
        for (int i = 0; i < 3; i++)
            Press("TimeScaleValue/Stepper/Less", seconds: .1);
        // The values are compared exactly, so a rounding error piled up over three steps would
        // fail.
        Assert.Equal(("0.7", .7f), (Hand.Read("TimeScaleValue/Stepper/Number"), Clock.Scale));

        Press("Categories/Dungeon", seconds: .1);
        Hand.Type("HeroDamageMultiplier/Stepper/Number", "500\n");
        World.Advance(seconds: .1);
        // A typed 500 is cut to the upper limit, 100, in both the field and the option.
        Assert.Equal(("100", 100), (Hand.Read("HeroDamageMultiplier/Stepper/Number"), Options.HeroDamageMultiplier));
        Press("GuaranteedMimic", seconds: .1);
        Assert.True(Options.GuaranteedMimic);
        Options.GuaranteedMimic = false;
        Assert.False(Hand.Find("GuaranteedMimic").Get<Toggle>()!.IsOn);

        Press("Categories/HeroGroup", seconds: .1);
        // Sends backspaces, a letter and Enter along with the digits; only 45 may remain. The
        // change is announced as `ItemLvl`, not under the property's own name.
        Hand.Type("Stepper/Number", "\bx\b45\n");
        Assert.Equal((45, "ItemLvl"), (Options.CreateTeam_ItemLvl, told[^1]));
    }

    [Fact]
    public void AnActionThatFailsIsLoggedAndTheGameGoesOn()
    {
        using var developer = new Developer();
        developer.Game.Enter(RealGame.SmallDungeon());
        World.Advance(seconds: 1);
        Press("Debug", seconds: .1);
        Press("Categories/TestDungeon", seconds: .1);
        // This action can't work inside a dungeon. The failure must be logged once and shown in
        // the sheet, which stays open.
        Press("EnterTestDungeon", seconds: .1);
        Assert.Single(developer.Game.Errors);
        Assert.StartsWith("Enter Test Dungeon failed", Hand.Read("Sheet/Status"));

        Press("Categories/Dungeon", seconds: .1);
        developer.Game.Errors.Clear();
        developer.Do("CompleteDungeon");
        Assert.False(Panel.sheet.ActiveSelf);
        developer.Game.WaitForResult();
        Assert.True(State.allDungeons[0].isCompleted);
    }

    [Fact]
    public void TheMonitorComesAndGoesAndStaysWithThePanelWhenTheInterfaceIsHidden()
    {
        using var developer = new Developer();
        // Two runs leave the monitor on the screen; the third, at the end, removes it.
        developer.Do("EnableStatsMonitor", "EnableStatsMonitor");
        developer.Game.Enter(RealGame.SmallDungeon());
        World.Advance(seconds: 1);
        var shown = Hand.Texts().ToList();
        Options.HideUI = true;
        // `Assert.Collection` demands exactly these two texts, so any other visible text fails.
        Assert.Collection(Hand.Texts(), static frames => Assert.StartsWith("60 FPS", frames), static memory => Assert.Contains(" MB", memory));
        Assert.NotNull(Hand.Reach("Debug"));
        Options.HideUI = false;
        Assert.Equal(shown, Hand.Texts());
        developer.Do("EnableStatsMonitor");
        Assert.Null(Scenes.Find<StatsMonitor>());
    }
}
