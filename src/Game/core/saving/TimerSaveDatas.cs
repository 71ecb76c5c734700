namespace Game;

/// <summary>The saved countdowns, which continue while the game is closed.</summary>
public sealed class TimerSaveDatas
{
    internal const string Key = "timerSaveDatas";

    public List<TimerData> timerDatas = [];

    public void CreateSaveData() => timerDatas = TimerManager.Instance.GetTimersToSave();

    public void LoadData(string json)
    {
        if (SavedText.TryRead(Json.Records, Key, json, out TimerSaveDatas? saved))
            SavedText.TakeEach(Key, json, saved.timerDatas, TimerManager.Instance.SetTimersFromLoad);
    }
}
