/*
 * Tests how the studio of a stage makes icons, spreads the work over frames and discards old
 * pictures. Each test opens a window first, since textures need its graphics context, and then
 * creates a Stage. Studio.Find returns the texture of a sprite or null, and Stage.Prepare starts
 * the next frame.
 */
using Desktop.Drawing;
using Raylib_cs;

namespace Desktop.Tests;

public sealed class StudioTests
{
    static readonly Sprite[] Subjects =
        [new ModelSprite("KingSword", "Epic"), new ModelSprite("Crystals"), new PortraitSprite("Goblin", Rank.Boss),
            new PortraitSprite("Look3"), new ModelSprite("Skill.FireBolt")];

    /// <summary>Renders the same icons again, in the opposite order and at the lowest drawing quality.</summary>
    [WindowFact]
    public void APictureIsTheSameEveryTime()
    {
        using var gallery = new GalleryWindow();
        // Each pass has its own stage, so the second can't return pictures of the first. ToArray
        // makes LINQ render them now, before the quality changes.
        var first = Subjects.Select(Photograph(new Stage())).ToArray();
        int usual = Quality.Level;
        Quality.Level = 0;
        var again = Subjects.Reverse().Select(Photograph(new Stage())).Reverse().ToArray();
        Quality.Level = usual;
        Assert.All(first, static pixels => Assert.Contains(pixels, static value => value is > 0 and < 255));
        Assert.Equal(first, again);
    }

    [WindowFact]
    public void ManyNewPicturesAreSpreadOverTheFrames()
    {
        using var gallery = new GalleryWindow();
        var stage = new Stage();
        // So little time is enough for only one new picture per frame.
        stage.Studio.Patience = .001;
        for (int frame = 1; frame <= Subjects.Length; frame++)
        {
            stage.Prepare();
            Assert.Equal(frame, Subjects.Count(subject => stage.Studio.Find(subject) is not null));
        }
    }

    [WindowFact]
    public void OfPicturesThatAreNoLongerShownOnlyTheLastStay()
    {
        using var gallery = new GalleryWindow();
        var stage = new Stage();
        Sprite[] many = [.. Engine.Model.Everything.Where(static model => model.Has("field")).Take(Studio.Kept + 5)
            .Select(static model => new ModelSprite(model.Name))];
        int Show(Range which)
        {
            stage.Prepare();
            return many[which].Count(sprite => stage.Studio.Find(sprite) is not null);
        }
        Show(..);
        // From now on no new pictures are drawn, so Show counts only those that were kept.
        stage.Studio.Patience = 0;
        Assert.Equal(Studio.Kept + 5, Show(..));
        Show(..3);
        Assert.Equal((3, Studio.Kept), (Show(..3), Show(..)));
    }

    static unsafe Func<Sprite, byte[]> Photograph(Stage stage) => sprite =>
    {
        var image = Raylib.LoadImageFromTexture(stage.Studio.Find(sprite)!.Value);
        // Copies the pixels, four bytes each, before UnloadImage frees their memory.
        var pixels = new Span<byte>(image.Data, image.Width * image.Height * 4).ToArray();
        Raylib.UnloadImage(image);
        return pixels;
    };
}
