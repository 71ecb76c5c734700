using Game;

namespace Desktop.Tests;

/// <summary>The camp while bats fly out of its gate. Best seen in a window or with the option --film.</summary>
public sealed class Bats : Visit
{
    protected override float Rest => 2.1f;

    protected override void Play()
    {
        World.Advance(seconds: 3);
        EventManager.MainSceneLoaded();
    }
}
