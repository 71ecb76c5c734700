/*
 * Checks scrolling by finger, wheel and code, and the pooled list built on it. View makes the
 * common setup: a viewport 300 high over content 1000 high, which leaves 700 units to scroll. The
 * content's anchored Y is 0 at the top and grows as the list moves on, while the normalised Y runs
 * the other way, from 1 at the top to 0 at the end. Hand plays the user, and World.Advance lets
 * glides and wheel movements run out before the place is read.
 */
namespace Engine.Tests;

public class ScrollTests
{
    sealed class Number(int value) : CellData
    {
        public int Value => value;
    }

    sealed class NumberCell : CellView
    {
        public override void SetData(CellData data)
        {
            base.SetData(data);
            // The name tells the tests which entry a cell shows at the moment, even after the cell
            // was used for another one.
            Object.Name = $"Cell {((Number)data).Value}";
        }
    }

    static ScrollView View(Screen screen)
    {
        var view = screen.Field("Scroll View", 0, 0, 400, 300);
        // The viewport is stretched over the view, so the size of 1 by 1 given here doesn't
        // matter.
        var viewport = screen.Field("Viewport", 0, 0, 1, 1, view).Stretch();
        viewport.Object.Add<RectMask>();
        var content = screen.Field("Content", 0, 0, 400, 1000, viewport);
        return view.Object.Add<ScrollView>(made => (made.Content, made.Viewport) = (content, viewport));
    }

    [Fact]
    public void ADragScrollsInsteadOfClickingThenGlidesAndStopsWithinItsEnds()
    {
        using var screen = new Screen();
        var view = View(screen);
        int clicks = 0;
        screen.Button("Item", 10, 100, () => clicks++, view.Content);

        // 60 units in a tenth of a second is fast enough to leave the list gliding after the
        // release.
        Hand.Drag("Item", 0, 60, seconds: .1);
        float atRelease = view.Content.AnchoredPosition.Y;
        Assert.InRange(atRelease, 50, 75);
        World.Advance(.2);
        Assert.True(view.Content.AnchoredPosition.Y > atRelease + 10, "It glides on.");
        Assert.Equal(0, clicks);

        // A tap after the flick must count as a click and leave the list at rest.
        Hand.Tap("Item");
        Assert.Equal((1, default), (clicks, view.Velocity));

        // This pulls the list far beyond its upper end. It must come back to 0 and rest there, not
        // just stop where the finger left it.
        Hand.Drag("Scroll View", 0, -290, seconds: .05);
        World.Advance(3);
        Assert.Equal(0, view.Content.AnchoredPosition.Y, 1);
        Assert.Equal(default, view.Velocity);
        Assert.Equal(1, view.NormalizedPosition.Y, 3);
    }

    sealed class Sounding : Component, IPointerClick
    {
        public int Clicks;
        public void PointerClick(PointerEvent pointer) => Clicks++;
    }

    /// <summary>The item handles clicks but no presses, so the list gets the press. The drag must still not count as a click.</summary>
    [Fact]
    public void ADragIsNoClickForWhateverOnlyListensToClicks()
    {
        using var screen = new Screen();
        var view = View(screen);
        var item = screen.Field("Item", 10, 100, 100, 40, view.Content).Object.Add<Sounding>();
        Hand.Tap("Item");
        Hand.Drag("Item", 0, 60);
        Assert.Equal(1, item.Clicks);
    }

    [Fact]
    public void ALockedSliderLeavesTheFingerToItsList()
    {
        using var screen = new Screen();
        var view = View(screen);
        screen.Field("Volume", 10, 100, 100, 40, view.Content).Object.Add<Slider>(made => made.Interactable = false);
        // The slider lies under the finger but is not interactable, so the drag has to reach the
        // list around it.
        Hand.Drag("Volume", 0, 60);
        Assert.True(view.Content.AnchoredPosition.Y > 40);
    }

    [Fact]
    public void TheWheelScrollsAndTheNormalisedPositionCanBeSet()
    {
        using var screen = new Screen();
        var view = View(screen);
        Hand.Wheel("Scroll View", -2);
        World.Advance(1);
        // Two notches move the list by 180 units. The movement is spread over time, hence the
        // second that passes before reading.
        Assert.Equal(180, view.Content.AnchoredPosition.Y, 0);
        view.NormalizedPosition = new(0, .25f);
        // A quarter from the end is three quarters from the top: 700 * .75 = 525.
        Assert.Equal(700 * .75f, view.Content.AnchoredPosition.Y, 2);

        // When code stops the list, the rest of a movement by the mouse wheel is dropped, too.
        Hand.Wheel("Scroll View", 2);
        view.Velocity = default;
        float place = view.Content.AnchoredPosition.Y;
        World.Advance(1);
        Assert.Equal(place, view.Content.AnchoredPosition.Y);
    }

    [Fact]
    public void AStripOnAPageLeavesToThePageWhatItCannotFollow()
    {
        using var screen = new Screen();
        var page = View(screen);
        var view = screen.Field("Strip", 0, 50, 400, 100, page.Content);
        var content = screen.Field("Things", 0, 0, 500, 100, view);
        // The strip moves only sideways and has 500 - 400 = 100 units of room. The page around it
        // moves only up and down.
        var strip = view.Object.Add<ScrollView>(made => (made.Content, made.Viewport, made.Horizontal, made.Vertical) = (content, view, true, false));
        (bool strip, bool page) Moves(Action hand)
        {
            (float x, float y) = (content.AnchoredPosition.X, page.Content.AnchoredPosition.Y);
            hand();
            World.Advance(1);
            // The threshold of 10 ignores the 4 units by which the drags below stray from their
            // main direction.
            return (MathF.Abs(content.AnchoredPosition.X - x) > 10, MathF.Abs(page.Content.AnchoredPosition.Y - y) > 10);
        }

        Assert.Equal((true, false), Moves(() => Hand.Drag("Strip", -30, 4)));
        Assert.Equal((false, true), Moves(() => Hand.Drag("Strip", -4, 30)));
        // The strip goes back to its start, so that the first turn of the wheel has room to move
        // it. That turn uses the room up, and the same turn again must then move the page.
        strip.NormalizedPosition = default;
        Assert.Equal((true, false), Moves(() => Hand.Wheel("Strip", -2)));
        Assert.Equal((false, true), Moves(() => Hand.Wheel("Strip", -2)));
    }

    [Fact]
    public void APooledListShowsAnyLengthWithFewCells()
    {
        using var screen = new Screen();
        var view = View(screen);
        var list = view.Object.Add<PooledList>(made =>
        {
            (made.View, made.CellSize, made.Spacing) = (view, new(400, 50), default);
            made.Cell = new("Cell", static cell => cell.Add<NumberCell>(), isRect: true);
        });
        // Sorted by index, so the tests don't depend on the order in which the list keeps its
        // cells.
        IEnumerable<string> Shown() => list.Cells.OrderBy(static cell => cell.Index).Select(static cell => cell.Object.Name);

        list.Initialize(Enumerable.Range(0, 10_000).Select(static i => new Number(i)));
        World.Step(.01);
        Assert.Equal("Cell 0", Shown().First());
        // Six cells of 50 fill the height of 300. The others allow for cells that are partly
        // visible at the edges.
        Assert.InRange(list.Cells.Count, 6, 8);

        // The cells are right immediately after a snap or a removal, without a step of the world.
        list.SnapTo(5000);
        Assert.Equal("Cell 5000", Shown().First());
        // The entries behind the removed one move up, so 5001 now stands at index 5000.
        list.RemoveAt(5000);
        Assert.Equal("Cell 5001", Shown().First());
        Assert.InRange(view.Content.ChildCount, 6, 9);

        // A shorter list must drop the cells it no longer needs and return to its beginning.
        list.Initialize([new Number(7)]);
        Assert.Equal(["Cell 7"], Shown());
        Assert.Equal("Canvas/Scroll View/Viewport/Content/Cell 7", list.Cells[0].Object.Path);
    }
}
