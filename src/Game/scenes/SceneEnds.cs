namespace Game;

// No scene uses these components today. They are kept because public types in the game must stay.

/// <summary>Loads the main scene after about four seconds.</summary>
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

/// <summary>Loads the main scene after six seconds, without changing <see cref="GlobalVariables.gameState"/>.</summary>
public sealed class LoadMainScene : Component
{
    protected override void Started() => CallLater(6, _LoadMainScene);

    void _LoadMainScene() => Scenes.Load(GameManager.MainScene);
}
