using Game;

namespace Desktop.Tests;

/// <summary>The camp while the bats leave its gate. Best seen as a film.</summary>
public sealed class Bats : Visit
{
    protected override float Rest => 2.1f;

    protected override void Play()
    {
        World.Advance(seconds: 3);
        EventManager.MainSceneLoaded();
    }
}
