/*
 * Tests how touches, clicks and the wheel reach objects in the world: taps on selectable things,
 * pinches and drags of the ground. A camera looks straight down at the origin from a height of 20,
 * and interface fields from the screen can lie between it and the world. Input.Feed only reports
 * the state of the pointer; its effects appear when World.Step or World.Advance runs frames.
 * Several tests therefore depend on the exact order of feeding and stepping.
 */
namespace Engine.Tests;

public sealed class FingerTests : IDisposable
{
    /// <summary>
    /// Initialisers run from top to bottom, so the screen must stay above the camera's object,
    /// which is made after it.
    /// </summary>
    readonly Screen _screen = new();
    readonly SceneObject _camera = new("Camera") { Tag = "MainCamera", Transform = { Position = At(0, 20, 0), Rotation = Euler(90, 0, 0) } };

    public FingerTests() => _camera.Add<Camera>();

    public void Dispose() => _screen.Dispose();

    /// <summary>
    /// The collider and the layer belong to the child, the selectable to its parent. A tap must
    /// therefore find the selectable from the collider it hits, and a layer mask is compared with
    /// the child's layer.
    /// </summary>
    static FingerSelectable Chest(Vector3 at, int layer)
    {
        var chest = new SceneObject("Chest") { Transform = { Position = at } };
        new SceneObject("Lid", chest.Transform) { Layer = layer }.Add<BoxCollider>();
        return chest.Add<FingerSelectable>();
    }

    [Fact]
    public void ATapSelectsWhatLiesUnderTheFinger()
    {
        var (chest, other) = (Chest(At(0, 0, 0), layer: 19), Chest(At(3, 0, 0), layer: 25));
        var tap = new SceneObject("Touch").Add<FingerTap>();
        List<FingerSelectable?> tapped = [];
        chest.Selected.Add(tapped.Add);

        Hand.Tap(chest.Object);
        Assert.Equal([chest], tapped);
        // A movement of 10 pixels is a drag and not a tap. The other chest has no listener yet, so
        // its tap adds nothing either.
        Hand.Drag(Hand.PixelOf(chest.Object), new(10, 0));
        Hand.Tap(other.Object);
        Assert.Single(tapped);

        // Both chests now share one event, so only its argument tells which of them was tapped.
        other.Selected = chest.Selected;
        Hand.Tap(other.Object);
        Assert.Equal([chest, other], tapped);

        // Only bit 25 is set, which leaves out the first chest on layer 19. The other has the
        // right layer but is disabled, so the count stays at 2.
        tap.LayerMask = 1 << 25;
        Hand.Tap(chest.Object);
        other.IsEnabled = false;
        Hand.Tap(other.Object);
        Assert.Equal(2, tapped.Count);
    }

    [Fact]
    public void TheInterfaceIsInTheWayUnlessATapMayPassThroughIt()
    {
        var chest = Chest(default, layer: 0);
        var tap = new SceneObject("Touch").Add<FingerTap>();
        int taps = 0;
        chest.Selected.Add(_ => taps++);
        // The field covers x from 100 to 300 and y from 300 to 500, and so the middle of the
        // screen, where the chest appears.
        _screen.Field("Speech", 100, 300, 200, 200);
        Hand.Tap(chest.Object);
        Assert.Equal(0, taps);
        // One switch alone isn't enough: the tap also started over the interface, so both must be
        // off before it passes through.
        tap.IgnoresOverInterface = false;
        Hand.Tap(chest.Object);
        Assert.Equal(0, taps);
        tap.IgnoresStartedOverInterface = false;
        Hand.Tap(chest.Object);
        Assert.Equal(1, taps);
    }

    [Fact]
    public void ADoubleTapDoesNotGoThroughWhatItClosesButTapsInTheWorldAlwaysCount()
    {
        var chest = Chest(default, layer: 0);
        new SceneObject("Touch").Add<FingerTap>();
        int taps = 0;
        chest.Selected.Add(_ => taps++);
        var pixel = Hand.PixelOf(chest.Object);
        SceneObject menu = null!;
        // A menu can close by being destroyed or by being hidden, and both must protect the world
        // behind it. The lambdas capture the variable, so they act on the menu made in the current
        // round.
        foreach (var close in (Action[])[() => EngineObject.Destroy(menu), () => menu.SetActive(false)])
        {
            menu = _screen.Field("Menu", 0, 0, 400, 800).Object;
            menu.Add<Button>(button => button.Clicked.Bind(close));
            // The first tap closes the menu. The second follows after .1 seconds and hits the bare
            // world, but still belongs to the double tap.
            Hand.Tap(pixel);
            Hand.TapOn(pixel, gap: .1);
            Assert.Equal(0, taps);
        }

        // After this pause the taps no longer belong to the closed menu. Nothing closes between
        // them, so all four count despite the short gaps.
        World.Advance(seconds: .3);
        for (int i = 0; i < 4; i++)
            Hand.TapOn(pixel, gap: .05);
        Assert.Equal(4, taps);

        // A menu that opens under the finger isn't pressed by a tap that was meant for the world.
        menu.SetActive(true);
        Hand.TapOn(pixel, gap: .1);
        // This is the menu of the second round, whose button hides it. If the tap had pressed the
        // button, it would be inactive now.
        Assert.True(menu.ActiveSelf);
    }

    /// <summary>Tests frames of different lengths, in seconds. The player always clicks three times per frame.</summary>
    [Theory]
    [InlineData(.02)]
    [InlineData(.1)]
    [InlineData(.6)]
    public void WhoClicksFasterThanFramesComeIsStillHeardAtOnce(double frame)
    {
        int hits = 0, pauses = 0;
        Vector2 boss = new(100, 500), pause = new(100, 100);
        _screen.Field("Boss", 0, 400, 400, 400).Object.Add<Button>(button => button.Clicked.Bind(() => hits++));
        _screen.Field("Pause", 0, 0, 400, 300).Object.Add<Button>(button => button.Clicked.Bind(() => pauses++));
        // Clicks come in faster than frames can show them one by one, so a backlog builds up for
        // about six seconds.
        for (double time = 0; time < 6; time += frame)
        {
            Click(boss, times: 3);
            World.Step(frame);
        }
        Click(pause);
        // The click on the pause button must be heard within half a second and three frames,
        // however many clicks on the boss came before it.
        World.Advance(.5 + 3 * frame, frame);
        Assert.Equal((1, false), (pauses, Input.PointerHeld));
        int before = hits;
        // No hits may trickle in later: what is left of the backlog is dropped, not delivered.
        World.Advance(seconds: 3, frame);
        Assert.Equal((before, 1), (hits, pauses));

        // If the player holds the button down after the last click, it counts as held until he releases it.
        Click(boss, times: 9);
        Input.Feed(pause, held: true);
        World.Advance(seconds: 3, frame);
        // The press must begin at the pause button, not at the boss where the quick clicks were.
        // Its release there therefore counts as the second pause.
        Assert.Equal((true, pause), (Input.PointerHeld, Input.Fingers[0].Start));
        Input.Feed(pause, held: false);
        World.Step(frame);
        Assert.Equal((2, false), (pauses, Input.PointerHeld));
    }

    [Fact]
    public void EveryClickCountsThatWasMadeInOneLongFrame()
    {
        int clicks = 0;
        _screen.Field("Button", 0, 0, 400, 800).Object.Add<Button>(button => button.Clicked.Bind(() => clicks++));
        // Unlike the endless clicking above, five clicks before a single long frame are few enough
        // to be all delivered.
        Click(new(100, 100), times: 5);
        World.Step(2);
        World.Advance(seconds: .3);
        Assert.Equal(5, clicks);
    }

    /// <summary>
    /// Runs no frame between press and release, so all the clicks pile up until the next step.
    /// </summary>
    static void Click(Vector2 place, int times = 1)
    {
        for (int i = 0; i < times; i++)
        {
            Input.Feed(place, held: true);
            Input.Feed(place, held: false);
        }
    }

    [Fact]
    public void TwoFingersPinchAndSoDoesTheWheel()
    {
        var use = new FingerFilter();
        void Put(float left, float right)
        {
            Input.Feed(new(left, 100), held: true);
            Input.FeedFinger(1, new(right, 100), held: true);
            World.Step(.02);
        }

        // The first call puts the fingers down. The second leaves them in place, so the pinch is
        // exactly 1.
        Put(100, 200);
        Put(100, 200);
        Assert.Equal((2, 1), (use.Fingers.Count, use.Pinch));
        // The distance grows from 100 to 110 pixels, and the pinch is the ratio to the previous
        // frame: 1.1.
        Put(95, 205);
        Assert.Equal(1.1f, use.Pinch, 4);

        Input.Feed(default, held: false);
        Input.FeedFinger(1, default, held: false);
        World.Step(.02);
        Assert.Equal((0, 1), (use.Fingers.Count, use.Pinch));
        // The wheel acts as a pinch without fingers. One notch back gives .95.
        Input.Feed(new(50, 50), held: false, wheel: new(0, -1));
        World.Step(.02);
        Assert.Equal(.95f, use.Pinch, 4);

        // Over a list, fingers and the mouse wheel scroll the list instead of zooming.
        _screen.Field("List", 0, 0, 400, 200);
        Input.Feed(new(50, 50), held: true, wheel: new(0, -1));
        World.Step(.02);
        Assert.Equal((0, 1), (use.Fingers.Count, use.Pinch));
    }

    [Fact]
    public void ADragTakesTheGroundAlongUpToItsLimits()
    {
        var target = new SceneObject("Target");
        var drag = target.Add<FingerDrag>();
        var camera = _camera.Get<Camera>()!;
        // The finger grips the ground at x = 2 and pulls it to x = 0. The target moves the
        // opposite way, from 0 to 2, as a camera's target must for the ground to stay under the
        // finger.
        var grip = camera.WorldToScreen(At(2, 0, 2));
        var way = camera.WorldToScreen(At(0, 0, 2)) - grip;

        // The finger rests for the last ten frames, so that the ground doesn't glide on.
        for (int i = 0; i <= 20; i++)
        {
            Input.Feed(new Vector2(grip.X, grip.Y) + new Vector2(way.X, way.Y) * Math.Min(1, i / 10f), held: true);
            World.Step(.02);
        }
        Assert.Equal(2, target.Transform.Position.X, .01f);
        Assert.Equal(0, target.Transform.Position.Z, .01f);

        // The constraint limits x to 1. It must work in the next frame even though the finger no
        // longer moves.
        drag.Constraint = () => target.Transform.LocalPosition = Vector3.Min(target.Transform.LocalPosition, At(1, 9, 9));
        World.Step(.02);
        Assert.Equal(1, target.Transform.Position.X);
    }
}
