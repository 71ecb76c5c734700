namespace Game;

/// <summary>Helpers that many parts of the game use.</summary>
public sealed partial class MyTools : Component
{
    public static MyTools Instance { get; private set; }

    protected override void Created() => Instance = this;

    /// <summary>
    /// Calls the method at the end of the current frame, after the layout. In spite of the name it doesn't wait for another frame.
    /// </summary>
    public void WaitOneFrameToCallAction(Action? method) => StartRoutine(CallMethodNextFrame(method));

    /// <summary>Calls the method at the end of the current frame, not in the next one.</summary>
    public IEnumerator<Wait> CallMethodNextFrame(Action? method)
    {
        yield return Wait.EndOfFrame;
        method?.Invoke();
    }

    /// <summary>Runs all steps. If one fails, its exception is logged and the others still run.</summary>
    public static void DoEach(params ReadOnlySpan<Action> steps)
    {
        foreach (var step in steps)
        {
            try
            {
                step();
            }
            catch (Exception error)
            {
                Log.Error(error);
            }
        }
    }

    /// <summary>Whether this is the dungeon of the current main quest.</summary>
    public bool IsMainQuestDungeon(DungeonData_SO dungeonData) => EventManager.GetMainQuest()?.questSo.dungeonId == dungeonData.id;
}
