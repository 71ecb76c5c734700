/*
 * Tests how raw input becomes the state of single frames. Input.Feed may be called several times
 * before a frame, and World.Step then shows a press and its release in separate frames, while
 * wheel and letters are summed up. Each test has a stage of its own.
 */
namespace Engine.Tests;

public sealed class InputTests
{
    [Fact]
    public void APressIsNeverLostAndNeverSeenTwice()
    {
        using var stage = new Stage();
        // The button is pressed and released before the next frame begins, as on a slow machine.
        Input.Feed(new(10, 20), held: true);
        Input.Feed(new(10, 20), held: false);
        World.Step(.02);
        // The release is already known but held back for a frame, since code that only looks once
        // per frame would otherwise miss the press.
        Assert.Equal((true, true, false), (Input.PointerPressed, Input.PointerHeld, Input.PointerReleased));
        Assert.Equal(new(10, 20), Input.Pointer);
        World.Step(.02);
        Assert.Equal((false, false, true), (Input.PointerPressed, Input.PointerHeld, Input.PointerReleased));
        World.Step(.02);
        Assert.False(Input.PointerReleased);
    }

    [Fact]
    public void QuickClicksEachCountAtTheirOwnPlace()
    {
        using var stage = new Stage();
        List<float> pressed = [], released = [];
        // Three clicks need six frames, two for each, but are fed within three. The remaining
        // frames empty the queue.
        for (int frame = 0; frame < 8; frame++)
        {
            if (frame < 3)
            {
                Input.Feed(new(frame * 100, 0), held: true);
                Input.Feed(new(frame * 100, 0), held: false);
            }
            World.Step(.02);
            if (Input.PointerPressed || Input.PointerReleased)
                (Input.PointerPressed ? pressed : released).Add(Input.Pointer.X);
        }
        Assert.Equal([0, 100, 200], pressed);
        Assert.Equal(pressed, released);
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
        // Both are empty again once a frame has shown them.
        Assert.Equal((Vector2.Zero, ""), (Input.Wheel, Input.Typed));
    }
}
