using Desktop.Drawing;
using Game;
using Tests;

namespace Desktop.Tests;

public sealed class CoverTests
{
    /// <summary>The splash screen is rendered before the other models are read, so its own models may not use any of them.</summary>
    [Fact]
    public void TheFirstPictureNeedsNothingElseOfTheContent()
    {
        var pictures = GameStart.ReadCover(Shortcut.Content);
        Assert.NotEmpty(pictures);
        _ = new CoverStudio(pictures);
    }

    [Fact]
    public void TheNearestFaceIsSeenWithItsOutlineAndNothingAround()
    {
        var shape = new Shape().Box(new(-1, -1, -1), new(1, 1, 0), Colour.Hex(0x2040f0))
            .Box(new(-.5f, -.5f, 0), new(.5f, .5f, .2f), Colour.Hex(0xf02020));
        var photograph = new SoftCamera().Take(shape, Matrix4x4.Identity, 100, 60, outline: 5);

        (int r, int g, int b, int cover) At(int x, int y)
        {
            int at = (y * photograph.Width + x) * 4;
            return (photograph.Pixels[at], photograph.Pixels[at + 1], photograph.Pixels[at + 2], photograph.Pixels[at + 3]);
        }
        Assert.True(At(50, 30) is { r: > 120, b: < 90, cover: 255 }, $"The small box in front is {At(50, 30)}.");
        Assert.True(At(34, 30) is { r: < 90, b: > 120, cover: 255 }, $"The large box behind it is {At(34, 30)}.");
        // The large box is 43 pixels wide and has an outline of 5 pixels, so it begins at about x = 28 and its outline at 23.
        Assert.Equal((18, 12, 26, 255), At(25, 30));
        Assert.Equal((0, 0, 0, 0), At(8, 30));
    }
}
