namespace Game;

// Scenes that only play something and then lead to the main scene hold one of these.

/// <summary>Goes to the main scene after a short while.</summary>
public sealed class FirstScene : Component
{
    protected override void Started() => StartRoutine(GoOn());

    static IEnumerator<Wait> GoOn()
    {
        yield return Wait.Seconds(4.25f);
        yield return Wait.EndOfFrame;
        GlobalVariables.Instance.gameState = GameState.LoadingMainScene;
        Scenes.Load(GameManager.MainScene);
    }
}

/// <summary>Goes to the main scene after six seconds, without a word to anybody.</summary>
public sealed class LoadMainScene : Component
{
    protected override void Started() => CallLater(6, _LoadMainScene);

    void _LoadMainScene() => Scenes.Load(GameManager.MainScene);
}
