namespace Game;

/// <summary>What many parts of the game need now and then.</summary>
public sealed partial class MyTools : Component
{
    public static MyTools Instance { get; private set; }

    protected override void Created() => Instance = this;

    /// <summary>In spite of the names, both call at the end of the running frame, when the layout is done.</summary>
    public void WaitOneFrameToCallAction(Action? method) => StartRoutine(CallMethodNextFrame(method));

    public IEnumerator<Wait> CallMethodNextFrame(Action? method)
    {
        yield return Wait.EndOfFrame;
        method?.Invoke();
    }

    /// <summary>Each by itself: one that fails is logged, and the others are done all the same.</summary>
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

    /// <summary>The dungeon that the current main quest asks for.</summary>
    public bool IsMainQuestDungeon(DungeonData_SO dungeonData) => EventManager.GetMainQuest()?.questSo.dungeonId == dungeonData.id;
}
