/*
 * Writes a small box model and a motion text into a temporary folder, reads both, and checks that
 * the motion plays as written or that a mistake is reported with its line. Read replaces the
 * models for the whole process, so Dispose reads the usual ones again after each test.
 */
namespace Engine.Tests;

public sealed class MotionTextTests : IDisposable
{
    readonly IDisposable _world = World.Start();
    readonly string _folder = Directory.CreateTempSubdirectory("motion-").FullName;

    public void Dispose()
    {
        _world.Dispose();
        Directory.Delete(_folder, recursive: true);
        Model.ReadAll(Models.Folder);
    }

    void Read(string text)
    {
        File.WriteAllText(Path.Combine(_folder, "chest.model"), "Chest: box\npaint wood 8a5e36\nhips box wood 0,0,0 .3,.2,.2");
        File.WriteAllText(Path.Combine(_folder, "chest.motion"), text);
        Model.ReadAll(_folder);
    }

    [Fact]
    public void AChestOpensByATriggerOfItsOwnAndStaysOpen()
    {
        Read("""
            Shut: box 1 loop
            0 head 0,0,0
            Open: box .5 from Shut
            0
            .5 head -80,0,0
            moves box:
            idle Shut
            open Open stay
            """);
        var chest = Figure.Add("Chest", null);
        World.Advance(1);
        // For a turn about the x axis, M23 is the sine of the angle: 0 while shut, and sin(-80°) ≈
        // -.985 when open.
        Assert.Equal(0, chest.Joints[(int)Joint.Head].M23, .01f);
        chest.SetTrigger("open");
        World.Advance(3);
        Assert.Equal("Open", chest.GetCurrentState().Name);
        Assert.Equal(-.98f, chest.Joints[(int)Joint.Head].M23, .01f);
    }

    /// <summary>
    /// Each case gives a text and the words its message must contain. In the second, for example,
    /// moment 2 lies beyond the movement's length of 1.
    /// </summary>
    [Theory]
    [InlineData("Jump: box 1\n0 knee 3,0,0", "line 2", "knee")]
    [InlineData("Jump: box 1\n2 head 3,0,0", "line 2", "moments")]
    [InlineData("Jump: box 1\n0 head 3,0,0\nmoves box:\n1,4 Jmp", "line 4", "Jmp")]
    [InlineData("Jump: box 1\n0 head 3,0,0\nmoves box:\n1,4 Jump\n1,5 Jump", "line 3", "Jump")]
    [InlineData("Jump: box 1\n0 head 3,0,0\nmoves box:\n1,4 Jump dancing", "line 4", "dancing")]
    public void AMistakeNamesItsLine(string text, params string[] words)
    {
        string message = Assert.Throws<ContentException>(() => Read(text)).Message;
        Assert.All(words, word => Assert.Contains(word, message));
    }
}
