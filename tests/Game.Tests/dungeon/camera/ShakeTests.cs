/*
 * Checks what shake requests and impulses do in simulated time. The constructor puts a virtual
 * camera and then a shaker on one view object and keeps the camera's noise. Shake sends a request
 * through EventManager, and After advances the world and reads the gain that resulted.
 */
namespace Game.Tests;

public sealed class ShakeTests : IDisposable
{
    readonly CoreGame _game = new();
    readonly SceneObject _view = new("View");
    readonly CameraNoise _noise;

    public ShakeTests()
    {
        _noise = _view.Add<VirtualCamera>().Noise!;
        _view.Add<CameraShaker>();
    }

    public void Dispose() => _game.Dispose();

    static void Shake(float amplitude, float duration, int priority = 0, bool eased = false) => EventManager.ShakeCamera(
        new() { amplitude = amplitude, frequency = 2, duration = duration, priority = priority, useEase = eased, ease = Ease.Linear });

    float After(double seconds)
    {
        World.Advance(seconds, frame: .02);
        return _noise.amplitudeGain;
    }

    [Fact]
    public void AShakeOnlyGivesWayToOneAtLeastAsImportantWhichThenLastsItsFullTime()
    {
        Shake(1, .5f, priority: 1);
        Shake(2, 5);
        Assert.Equal(1, After(.4));
        // An equal priority takes over at .4 s and gets its own .5 s: the gain is still 3 after
        // .48 s and 0 after .02 s more. The refused shake of 5 s doesn't return then.
        Shake(3, .5f, priority: 1);
        Assert.Equal([3, 0], [After(.48), After(.02)]);
        // A shake without duration leaves the gain at 0, and its high priority doesn't block the
        // next one.
        Shake(4, 0, priority: 9);
        Assert.Equal(0, _noise.amplitudeGain);
        Shake(5, 1);
        Assert.Equal(5, _noise.amplitudeGain);
    }

    [Fact]
    public void AnEasedShakeFallsAsItRose()
    {
        Shake(2, 2, eased: true);
        // Linear easing over 2 s, read every .5 s: halfway up, peak, halfway down, end.
        foreach (float gain in (float[])[1, 2, 1, 0])
            Assert.Equal(gain, After(.5), .1f);
    }

    [Fact]
    public void NothingShakesOnWhenThePlayerSaysNoOrTheViewWasPutAway()
    {
        Shake(1, 9, priority: 5);
        _view.SetActive(false);
        _view.SetActive(true);
        Assert.Equal(0, After(.1));
        GlobalVariables.Instance.gameSettingsData.isScreenShakeOn = false;
        Shake(1, 1);
        Assert.Equal(0, After(.1));
    }

    [Fact]
    public void AnImpulseThatIsLeftToChanceTurnsBothWaysAndOnlyGrowsWeaker()
    {
        var impulse = _view.Add<CustomImpulse>(static impulse => impulse.defaultVelocity = new(8, -8, 0));
        After(.1);
        Assert.Equal(new(8, -8, 0), impulse.defaultVelocity);
        impulse.randomizeVelocity = true;
        List<float> seen = [8];
        while (seen.Count < 30)
        {
            World.Step(.02);
            seen.Add(impulse.defaultVelocity.X);
        }
        // The sort is stable, so values of equal size but different sign may follow each other.
        Assert.Equal(seen.OrderByDescending(MathF.Abs), seen);
        Assert.Contains(seen, static way => way < 0);
    }
}
