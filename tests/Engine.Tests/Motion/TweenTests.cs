/*
 * Runs tweens against a simulated clock and checks their values, how often they report completion
 * and when they cease to be active. Most tests here move the field _value through the helper To.
 * The last two use TweenComponent, which is set up by fields and starts with its object.
 */
namespace Engine.Tests;

sealed class Veil : Component, IFades, IHasColour
{
    public float Opacity { get; set; } = 1;

    public Colour Colour { get; set; } = Colour.White;
}

public sealed class TweenTests : IDisposable
{
    readonly IDisposable _world = World.Start();
    /// <summary>
    /// xUnit makes a new instance for each test case, so this starts at 0 each time.
    /// </summary>
    float _value;

    public void Dispose() => _world.Dispose();

    Tween<float> To(float end, float seconds) => Tweens.To(() => _value, value => _value = value, end, seconds);

    /// <summary>
    /// With yoyo, every second round runs back: 2 rounds end at 0, 3 at 1. Without it, each round
    /// ends at 1.
    /// </summary>
    [Theory]
    [InlineData(1, false, 1)]
    [InlineData(3, false, 1)]
    [InlineData(2, true, 0)]
    [InlineData(3, true, 1)]
    public void RoundsEndWhereTheyShouldAndTellOnce(int rounds, bool yoyo, float end)
    {
        int completed = 0;
        var tween = To(1, .5f).After(.25f).With(Ease.Linear).Loop(rounds, yoyo).OnComplete(() => completed++);
        World.Advance(.2);
        Assert.Equal(0, _value);
        World.Advance(.3);
        // At .5 s, the delay of .25 s is over and .25 of the .5 s have run, hence one half.
        Assert.Equal(.5f, _value, .01f);
        // Frames of .13 s do not meet the end exactly. The value must still land on it, and not
        // beyond.
        World.Advance(tween.FullDuration, .13);
        Assert.Equal((end, 1, false), (_value, completed, tween.IsActive));
    }

    [Fact]
    public void TheEndCanBeReachedOrLeftOutWhenItIsKilled()
    {
        int completed = 0;
        // A plain Kill leaves the value where it is and does not call OnComplete. With finish, the
        // end value and the call come at once, without any step.
        To(1, 1).OnComplete(() => completed++).Kill();
        World.Advance(2);
        Assert.Equal((0, 0), (_value, completed));
        To(1, 1).OnComplete(() => completed++).Kill(finish: true);
        Assert.Equal((1, 1), (_value, completed));
    }

    [Fact]
    public void OnlyTheRealClockGoesOnWhileTheGameStandsStill()
    {
        float real = 0;
        Tweens.To(() => real, value => real = value, 1, 1).On(TweenClock.Real);
        To(1, 1);
        Clock.Scale = 0;
        World.Advance(2);
        Assert.Equal((0, 1), (_value, real));
    }

    [Fact]
    public void OnThePhysicsClockItMovesInWholeSteps()
    {
        To(100, 1).With(Ease.Linear).On(TweenClock.Physics);
        var seen = new HashSet<float>();
        for (int i = 0; i < 50; i++)
        {
            World.Step(.005);
            seen.Add(MathF.Round(_value, 3));
        }
        // 50 steps of .005 s make .25 s, which holds 12 whole physics steps of .02 s. Each adds 2,
        // so with the start there are 13 values, from 0 to 24.
        Assert.Equal(Enumerable.Range(0, 13).Select(static step => step * 2f), seen.Order());
    }

    [Fact]
    public void ItEndsWithWhatItBelongsTo()
    {
        var owner = new SceneObject("Owner");
        var tween = To(1, 1).LivesWith(owner);
        World.Advance(.5);
        EngineObject.Destroy(owner);
        // Destroying takes effect only as the world steps, so the value to compare is read after
        // this.
        World.Advance(.1);
        float last = _value;
        World.Advance(1);
        Assert.Equal((last, false), (_value, tween.IsActive));
    }

    [Fact]
    public void EasesBeginAndEndWhereTheyMust()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, ease.At(0));
            Assert.Equal(1, ease.At(1));
            // Close to its ends an ease may go slightly past 0 or 1, but it must not leap.
            Assert.InRange(ease.At(.001f), -.02f, .1f);
            Assert.InRange(ease.At(.999f), .9f, 1.02f);
        }
        Assert.True(Ease.OutBack.At(.7f) > 1);
        Assert.True(Ease.InQuad.At(.5f) < .5f && Ease.OutQuad.At(.5f) > .5f);
    }

    [Fact]
    public void AnAuthoredOneOpensAndClosesAPanel()
    {
        var panel = new SceneObject("Panel");
        panel.SetActive(false);
        var veil = panel.Add<Veil>();
        var tween = panel.Add<TweenComponent>(tween =>
        {
            (tween.id, tween.target, tween.from, tween.to) = ("open", TweenTarget.Fade, 0f, 1f);
            (tween.delay, tween.duration, tween.hidesAtStart) = (.1f, .4f, true);
        });
        int ends = 0;
        tween.Completed += () => ends++;

        panel.SetActive(true);
        World.Step(.01);
        // The veil begins at opacity 1. The starting value 0 must be applied at once, even though
        // the delay of .1 s has not passed.
        Assert.Equal(0, veil.Opacity);
        World.Advance(.6);
        Assert.Equal((1, 1), (veil.Opacity, ends));

        tween.PlayBackwards();
        World.Advance(.2);
        Assert.InRange(veil.Opacity, .01f, .99f);
        World.Advance(.5);
        // Having run back to its start, the tween switches the panel off because of hidesAtStart.
        // This does not count as completion: ends goes only from 1 to 2 with the next opening.
        Assert.Equal((0, false), (veil.Opacity, panel.ActiveSelf));

        panel.SetActive(true);
        World.Advance(1);
        Assert.Equal((1, 2), (veil.Opacity, ends));
        tween.Rewind();
        Assert.Equal(0, veil.Opacity);
        tween.Complete();
        Assert.Equal((1, 3), (veil.Opacity, ends));
    }

    [Fact]
    public void AnAuthoredOneWithoutAnyLengthIsAtItsEndAtOnce()
    {
        var panel = new SceneObject("Panel");
        int ends = 0;
        panel.Add<TweenComponent>(tween =>
        {
            (tween.to, tween.duration) = (new Vector3(5, 0, 0), 0);
            tween.Completed += () => ends++;
        });
        // With a duration of 0 the tween still has to set its end value and raise Completed, and
        // just once.
        World.Advance(.1);
        Assert.Equal((5, 1), (panel.Transform.Position.X, ends));
    }
}
