namespace Game.Tests;

public class CustomDebugTests
{
    [Fact]
    public void OnlyErrorsAreWrittenUnlessSomebodyLooksForOne()
    {
        List<string> lines = [];
        void Hear(LogLevel level, string text) => lines.Add($"{level} {text}");
        Log.Written += Hear;
        try
        {
            foreach (bool shouldDebug in (bool[])[false, true])
            {
                CustomDebug.shouldDebug = shouldDebug;
                CustomDebug.Log(12);
                CustomDebug.LogWarning("w");
                CustomDebug.LogError("e");
            }
        }
        finally
        {
            CustomDebug.shouldDebug = false;
            Log.Written -= Hear;
        }
        Assert.Equal(["Error e", "Info 12", "Warning w", "Error e"], lines);
    }
}
