/*
 * Checks the widgets that build on rectangles, scrolling and time: dropdown, page view, marker,
 * particle attractor, shine and grid list. Each test builds its widget on a fresh Screen, acts
 * through Hand or through properties, lets the world run on and compares what is visible with what
 * was reported. Lists named heard or made collect the events, so that one comparison at the end
 * also finds events that came too often or not at all.
 */
namespace Engine.Tests;

public class WidgetTests
{
    [Fact]
    public void ADropdownOpensAboveEverythingAndATapChoosesOrCloses()
    {
        using var screen = new Screen();
        // The caption is a child of the field, and the dropdown itself is added to the field, its
        // parent.
        var caption = new SceneObject("Caption", screen.Field("Order", 10, 10, 200, 30), isRect: true).Add<Label>();
        var heard = new List<int>();
        var dropdown = caption.Transform.Parent!.Object.Add<Dropdown>(made =>
        {
            made.Caption = caption;
            // The recipe for one option: a background, a toggle to tap and a label for its text.
            made.Row = new("Row", static row =>
            {
                row.Add<Image>();
                row.Add<Toggle>();
                new SceneObject("Text", row.Transform, isRect: true).Add<Label>();
            }, isRect: true);
        });
        dropdown.Changed.Bind(heard.Add);
        dropdown.Add("Newest", "Strongest", "Rarest");
        // Made later than the dropdown and lying right below it, the cover would catch the tap on
        // an option if the open list were not above everything.
        screen.Field("Cover", 0, 40, 400, 400);

        Hand.Tap("Order");
        Hand.Tap("Strongest");
        Assert.Equal(("Strongest", false), (caption.Text, dropdown.IsOpen));
        Hand.Tap("Order");
        // A tap beside the options closes the list without choosing, so only index 1 has been
        // heard.
        Hand.Tap(new Vector2(390, 790));
        Assert.False(dropdown.IsOpen);
        Assert.Equal([1], heard);

        // All options of a long dropdown fit on the screen, even if the dropdown itself is far down.
        dropdown.Object.Rect.Pin(Anchor.UpperLeft, 10, 450, 200, 30);
        for (int i = 0; i < 17; i++)
            dropdown.Add($"Option {i}");
        Hand.Tap("Order");
        // Pixels count from the top here: the first option must be in the upper half of the window
        // and the last in the lower half.
        Assert.InRange(Hand.PixelOf(Hand.Find("Newest")).Y, 0, 400);
        Assert.InRange(Hand.PixelOf(Hand.Find("Option 16")).Y, 400, 800);
        dropdown.Close();
        // Removes the extra options again, which leaves the first three and the choice at index 1.
        for (int i = 0; i < 17; i++)
            dropdown.RemoveLast();

        // Renaming the chosen option changes the caption, but the choice is the same, so nothing
        // is reported.
        dropdown.SetOption(1, "Mightiest");
        Assert.Equal("Mightiest", caption.Text);
        dropdown.RemoveLast();
        // Only the indices 0 and 1 are left. A value beyond them must not be reported as a change.
        dropdown.Value = 9;
        Assert.Equal([1], heard);
    }

    [Fact]
    public void APageViewRestsOnWholePagesAndAFlickTurnsOne()
    {
        using var screen = new Screen();
        var view = screen.Field("Pages", 0, 0, 400, 200);
        var content = screen.Field("Content", 0, 0, 1200, 200, view);
        for (int i = 0; i < 3; i++)
            screen.Field($"Page {i}", i * 400, 0, 400, 200, content);
        var scroll = view.Object.Add<ScrollView>(made =>
            (made.Content, made.Viewport, made.Horizontal, made.Vertical) = (content, view, true, false));
        var pages = view.Object.Add<PageView>(made => made.View = scroll);
        var heard = new List<int>();
        pages.PageChanged.Bind(heard.Add);

        // 60 units in .06 seconds is a flick of 1000 units per second. It turns the page although
        // it covers far less than half of one.
        Hand.Drag("Pages", -60, 0, seconds: .06);
        World.Advance(1);
        Assert.Equal(-400, content.AnchoredPosition.X, 1);
        // The same way in two seconds is only 30 units per second, so the view returns to the page
        // it was on and reports nothing.
        Hand.Drag("Pages", -60, 0, seconds: 2);
        World.Advance(1);
        Assert.Equal(-400, content.AnchoredPosition.X, 1);
        // A number beyond the end leads to the last page, index 2 at -800.
        pages.GoTo(7);
        World.Advance(1);
        Assert.Equal(-800, content.AnchoredPosition.X, 1);
        // When the page on view disappears, the view goes back to the new last page and reports
        // that, too.
        EngineObject.Destroy(content.GetChild(2).Object);
        World.Advance(1);
        Assert.Equal(-400, content.AnchoredPosition.X, 1);
        Assert.Equal([1, 2, 1], heard);
    }

    [Fact]
    public void AMarkerStandsOnItsTargetOrShowsTheWayFromTheEdge()
    {
        using var screen = new Screen();
        var eye = new SceneObject("Camera") { Tag = "MainCamera" };
        // The camera looks at the origin, where the tile stands, so the marker belongs in the
        // middle of the canvas.
        eye.Transform.Position = new(0, 0, 10);
        eye.Transform.LookAt(default);
        eye.Add<Camera>();
        screen.Root.Object.Add<MarkerLayer>();
        var made = new List<string>();
        // Collects the target of each new marker. The single entry at the end shows that one
        // marker served through all the changes.
        MarkerLayer.MarkerCreated += marker => made.Add(marker.Target.Object.Name);
        var tile = new SceneObject("Tile").Add<MarkerTarget>(target => target.Marker = new("Marker", static thing => thing.Add<Marker>(marker =>
        {
            marker.OnScreen = new("On", thing.Transform, isRect: true);
            marker.OffScreen = new("Off", thing.Transform, isRect: true);
            marker.Pointer = new SceneObject("Pointer", marker.OffScreen.Transform, isRect: true).Rect;
        }), isRect: true));
        World.Step(.01);
        World.Step(.01);
        var marker = screen.Root.Object.GetInChildren<Marker>()!;
        Assert.Equal((true, false), (marker.OnScreen!.ActiveSelf, marker.OffScreen!.ActiveSelf));
        Assert.Equal(0, marker.Transform.LocalPosition.X, 1);

        tile.Transform.Position = new(100, 0, 0);
        World.Step(.01);
        Assert.Equal((false, true), (marker.OnScreen.ActiveSelf, marker.OffScreen.ActiveSelf));
        // Half the canvas width is 200, and the marker keeps 34 units away from the edge.
        Assert.Equal(200 - 34, marker.Transform.LocalPosition.X, 1);
        // The marker's pointer is turned to the right, towards the target.
        Assert.Equal(1, Vector3.Transform(Vector3.UnitY, marker.Pointer!.LocalRotation).X, 3);

        tile.ShowsOffScreen = false;
        World.Step(.01);
        Assert.False(marker.Object.ActiveSelf);
        (tile.ShowsOffScreen, MarkerLayer.AreShown) = (true, false);
        World.Step(.01);
        Assert.False(marker.Object.ActiveSelf);
        Assert.Equal(["Tile"], made);
    }

    [Fact]
    public void AttractedParticlesArriveInTheirRectangle()
    {
        using var screen = new Screen();
        var coins = screen.Field("Coins", 0, 0, 10, 10).Object.Add<ParticleSystem>(system =>
        {
            (system.Duration, system.Rate, system.Lifetime, system.StartSpeed) = (1, 0, 1, 50);
            system.Bursts = [new(0, 4)];
        });
        int arrived = 0;
        var counter = screen.Field("Counter", 300, 500, 20, 20);
        counter.Object.Add<ParticleAttractor>(attractor => attractor.System = coins).Arrived += () => arrived++;
        World.Advance(.9);
        // The way is about 590 units long. Shortly before the end of their lives, the particles
        // must have covered most of it.
        foreach (ref var coin in coins.Particles)
            Assert.InRange(Vector3.Distance(coin.Position, counter.Middle), 0, 150);
        World.Advance(.2);
        // Arrival is reported once for each particle, by the time its life is over.
        Assert.Equal(4, arrived);
    }

    [Fact]
    public void AShineRunsOnceOrAgainAndAgain()
    {
        using var screen = new Screen();
        var shine = screen.Field("Card", 0, 0, 50, 50).Object.Add<ShineEffect>(made => (made.Duration, made.Pause) = (1, 1));
        shine.Play();
        World.Advance(.5);
        // Place is the share of the run that has passed: half a second of one second.
        Assert.Equal(.5f, shine.Place!.Value, 2);
        World.Advance(1);
        // At 1.5 seconds the shine is in its pause and has no place. At 2.5 seconds the second run
        // is under way.
        Assert.Null(shine.Place);
        World.Advance(1);
        Assert.NotNull(shine.Place);
        // A negative pause means no repetition: the current run ends at 3 seconds, and nothing
        // plays at 3.5.
        shine.Pause = -1;
        World.Advance(1);
        Assert.False(shine.IsPlaying);
    }

    [Fact]
    public void AGridListGoesOnWhereItWasAndKeepsItsCellsInTheMiddle()
    {
        using var screen = new Screen();
        var view = screen.Field("Scroll View", 0, 0, 300, 200);
        var content = screen.Field("Content", 0, 0, 300, 100, view).Stretch();
        (content.AnchorMin, content.AnchorMax, content.Pivot) = (new(0, 1), Vector2.One, new(.5f, 1));
        var scroll = view.Object.Add<ScrollView>(made => (made.Content, made.Viewport) = (content, view));
        var list = view.Object.Add<PooledList>(made =>
        {
            (made.View, made.Columns, made.CellSize, made.Spacing) = (scroll, 3, new(50), new(10));
            made.Cell = new("Cell", static cell => cell.Add<PlainCell>(), isRect: true);
        });
        list.Initialize(Enumerable.Range(0, 30).Select(static _ => new PlainData()));
        // Item 15 begins row 5 of 10, far enough from both ends that the place isn't limited by
        // them.
        list.SnapTo(15);
        float before = content.AnchoredPosition.Y;
        list.Add(new PlainData(), new PlainData());
        Assert.Equal(before, content.AnchoredPosition.Y);
        // Columns are 50 + 10 = 60 apart and are measured from the middle, so a wider view leaves
        // their local places unchanged.
        view.SizeDelta = new(400, 200);
        World.Step(.01);
        Assert.Equal([-60, 0, 60], list.Cells.Select(static cell => cell.Object.Rect.LocalPosition.X).Distinct().Order());
    }

    /// <summary>
    /// The grid test looks only at places, so its data and cells carry nothing.
    /// </summary>
    sealed class PlainData : CellData;

    sealed class PlainCell : CellView;
}
