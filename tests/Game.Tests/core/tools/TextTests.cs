/*
 * Checks the text helpers of MyTools: short durations, packing a text and getting it back, and
 * capitals that follow the language. The calls return their results directly, except for the
 * asynchronous packing, which needs the world to be stepped while it runs.
 */
namespace Game.Tests;

public sealed class TextTests : IDisposable
{
    readonly CoreGame _game = new();

    static MyTools Tools => MyTools.Instance;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Minutes start above 60 seconds, so 60 is still "60s". Next to hours or days, a remainder of
    /// one is dropped: 3660 seconds are "1h", but 3720 are "1h 2m". Fractions are cut towards zero.
    /// </summary>
    [Theory]
    [InlineData(0, "0s")]
    [InlineData(-5.5, "-5s")]
    [InlineData(45.9, "45s")]
    [InlineData(60, "60s")]
    [InlineData(61, "1m 1s")]
    [InlineData(3599, "59m 59s")]
    [InlineData(3600 + 60, "1h")]
    [InlineData(3600 + 120, "1h 2m")]
    [InlineData(86400 + 3600, "1d")]
    [InlineData(86400 * 3 + 3600 * 23, "3d 23h")]
    public void DurationsShowTheirTwoLargestUnits(double seconds, string text)
    {
        Assert.Equal(text, Tools.GetTimeStringFromTimespan(TimeSpan.FromSeconds(seconds), withoutSize: true, getFullNames: false));
    }

    [Fact]
    public void UnitsAreWrittenSmallerThanNumbers()
    {
        Assert.Equal("1<size=85%>m</size> 5<size=85%>s</size>", Tools.GetTimeStringFromTimespan(TimeSpan.FromSeconds(65), false, false));
        Assert.Equal("1<size=85%> minute</size> 5<size=85%> seconds</size>", Tools.GetTimeStringFromTimespan(TimeSpan.FromSeconds(65), false, true));
    }

    [Theory]
    [InlineData("")]
    [InlineData("plain")]
    [InlineData("Büyü 魔法 😀\n")]
    public void APackedTextComesBack(string text)
    {
        Assert.Equal(text, Tools.DecompressString(Tools.CompressString(text)));
        string? later = null;
        PackAndUnpack();
        // Waits at most 5000 rounds. If the text never arrives, it stays null and the check below
        // fails.
        for (int i = 0; i < 5000 && later is null; i++)
        {
            Thread.Sleep(1);
            World.Step(.01);
        }
        Assert.Equal(text, later);

        async void PackAndUnpack() => later = await Tools.DecompressStringAsync(await Tools.CompressStringAsync(text));
    }

    [Fact]
    public void TurkishCapitalsLeaveTagsAlone()
    {
        const string text = "bir <color=#ffi>ılık</color> gün";
        // Turkish turns i into İ and ı into I, and the tag keeps its small letters. In English the
        // tag is raised as well.
        Assert.Equal("BİR <color=#ffi>ILIK</color> GÜN", MyTools.ToUpperOptimized(text, new("tr-TR")));
        Assert.Equal("A <COLOR=#FFI>I</COLOR>", MyTools.ToUpperOptimized("a <color=#ffi>i</color>", new("en-US")));
    }
}
