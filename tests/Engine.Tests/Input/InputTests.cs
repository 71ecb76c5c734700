namespace Engine.Tests;

public sealed class InputTests
{
    [Fact]
    public void APressIsNeverLostAndNeverSeenTwice()
    {
        using var stage = new Stage();
        // Down and up again before the next frame begins, as on a slow machine.
        Input.Feed(new(10, 20), held: true);
        Input.Feed(new(10, 20), held: false);
        World.Step(.02);
        Assert.Equal((true, true, false), (Input.PointerPressed, Input.PointerHeld, Input.PointerReleased));
        Assert.Equal([new(0, new(10, 20), TouchPhase.Began)], Input.Touches);
        World.Step(.02);
        Assert.Equal((false, false, true), (Input.PointerPressed, Input.PointerHeld, Input.PointerReleased));
        World.Step(.02);
        Assert.Empty(Input.Touches);
    }

    [Fact]
    public void WheelAndLettersAddUpUntilAFrameReadsThem()
    {
        using var stage = new Stage();
        Input.Feed(default, false, new(0, 1), "a");
        Input.Feed(default, false, new(0, 1), "b");
        World.Step(.02);
        Assert.Equal((new Vector2(0, 2), "ab"), (Input.Wheel, Input.Typed));
        World.Step(.02);
        Assert.Equal((Vector2.Zero, ""), (Input.Wheel, Input.Typed));
    }

    [Fact]
    public void ASecondFingerIsCountedBesideTheMouse()
    {
        using var stage = new Stage();
        Input.Feed(new(1, 1), held: true);
        Input.FeedFinger(1, new(5, 5), held: true);
        World.Step(.02);
        Assert.Equal(2, Input.FingerCount);
        Input.FeedFinger(1, new(9, 9), held: true);
        World.Step(.02);
        Assert.Equal([new(1, new(9, 9), TouchPhase.Moved)], Input.Touches);
        Assert.Equal(new(1, 1), Input.Pointer);
    }
}
