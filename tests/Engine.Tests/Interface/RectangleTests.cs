/*
 * Checks how rectangles get their size and place from their parent, the window and a line group.
 * Tests build rectangles on a canvas of 400 by 800 units, change one input and read the results
 * back. Canvas heights count upwards, so a place below an upper anchor is negative. Sizes that
 * follow a parent can be read at once, but a new window size or a change to the rows is followed
 * by World.Step before reading.
 */
namespace Engine.Tests;

public class RectangleTests
{
    [Fact]
    public void StretchedRectanglesFollowTheirParentAndPinnedOnesKeepTheirSize()
    {
        using var screen = new Screen();
        var outer = screen.Field("Outer", 0, 0, 200, 100);
        var stretched = screen.Field("Stretched", 0, 0, 1, 1, outer).Stretch(new(10, 20, 5, 15));
        var pinned = screen.Field("Pinned", 0, 0, 1, 1, outer).Pin(Anchor.LowerRight, 4, 6, 30, 20);

        // The insets are left 10, right 20, top 5 and bottom 15, so the size becomes 300 - 30 by
        // 200 - 20. The pinned corner stays 4 from the right edge and 6 above the lower one: 300 -
        // 4 = 296 and 600 + 6 = 606.
        outer.SizeDelta = new(300, 200);

        Assert.Equal(new Vector2(270, 180), stretched.Size);
        Assert.Equal(new Vector2(30, 20), pinned.Size);
        // The outer rectangle is at the upper left corner of the canvas. The origin is at the lower left corner, 800 units below.
        Assert.Equal(new Vector3(10, 615, 0), stretched.ToWorld(new(stretched.Area.X, stretched.Area.Y, 0)));
        Assert.Equal(new Vector3(296, 606, 0), pinned.Position);
    }

    [Fact]
    public void LocalAndAnchoredPositionAreTwoViewsOfOnePlace()
    {
        using var screen = new Screen();
        var field = screen.Field("Field", 0, 0, 100, 40);
        // Local positions start at the middle of the canvas, anchored ones at its upper left
        // corner: 62.9 + 200 = 262.9, and back again 10 - 200 = -190 and 400 - 20 = 380.
        field.LocalPosition = new(62.9f, 0, 0);
        Assert.Equal(262.9f, field.AnchoredPosition.X, 3);
        field.AnchoredPosition = new(10, -20);
        Assert.Equal(new Vector3(-190, 380, 0), field.LocalPosition);
    }

    /// <summary>
    /// The tighter side sets the scale: 720 / 400 = 1.8, but 900 / 711.11 = 1.265625 in a wide
    /// window. There the frame takes 506.25 pixels, and half of the other 1093.75 lies on its left.
    /// </summary>
    [Theory]
    [InlineData(720, 1280, 1.8f, 711.11f, 0)]
    [InlineData(720, 1600, 1.8f, 888.89f, 0)]
    [InlineData(1600, 900, 1.265625f, 711.11f, 546.875f)]
    public void TheFrameIsAlways400UnitsWideAndNeverFlat(int width, int height, float scale, float units, float left)
    {
        using var screen = new Screen();
        Input.ScreenSize = new(width, height);
        World.Step(0);
        Assert.Equal(400, screen.Root.Width);
        Assert.Equal(units, screen.Root.Height, 2);
        Assert.Equal(scale, PhoneFrame.Scale, 4);
        Assert.Equal(left, PhoneFrame.Corner.X, 2);
    }

    [Fact]
    public void ANewWorldForgetsTheWindowOfTheOldOne()
    {
        using (new Screen())
        {
            Input.ScreenSize = new(720, 1600);
            World.Step(0);
        }
        using var world = World.Start();
        var canvas = new SceneObject("Canvas", isRect: true);
        canvas.Add<Canvas>();
        Assert.Equal(PhoneFrame.LeastHeight, canvas.Rect.Height, 2);
    }

    [Fact]
    public void AColumnGivesTheRestToWhoeverIsFlexibleAndClosesGaps()
    {
        using var screen = new Screen();
        var column = screen.Field("Column", 0, 0, 100, 300);
        column.Object.Add<LineGroup>(group => (group.IsVertical, group.Spacing, group.Padding) = (true, 10, new(5)));
        RectTransform Row(string name, float height, float flexible = -1)
        {
            var row = screen.Field(name, 0, 0, 50, height, column);
            row.Object.Add<LayoutElement>(wish => (wish.PreferredHeight, wish.FlexibleHeight) = (height, flexible));
            return row;
        }
        RectTransform first = Row("First", 40), rest = Row("Rest", 0, 1), last = Row("Last", 60);
        World.Step(.01);
        // Padding leaves 90 by 290. Two gaps and the fixed rows take 20 + 100, so the flexible row
        // gets 170.
        Assert.Equal((90, 40), (first.Width, first.Height));
        Assert.Equal(170, rest.Height);
        Assert.Equal(-5 - 40 - 10 - 170 - 10, last.OffsetMax.Y);

        // A hidden row gives up its gap as well: 290 - 10 - 60 = 220.
        first.Object.SetActive(false);
        World.Step(.01);
        Assert.Equal(220, rest.Height);
    }
}
