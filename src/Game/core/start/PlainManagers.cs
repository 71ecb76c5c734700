namespace Game;

// Managers that the start wakes and that have nothing to do yet.

public sealed class TutorialManager : Component
{
    /// <summary>Set by <see cref="Init"/>; the first steps play inside the first fight.</summary>
    const int LastStepOfFirstFight = 3;

    public void Init() { }

    public bool ShouldShowFirstScene() => Preferences.GetInt("TutorialStep_0") <= LastStepOfFirstFight;
}

public sealed class SoundtrackManager : Component
{
    public void Init(bool isFirstFight) { }
}

public sealed class ContractManager : Component
{
    public void Init() { }
}

public sealed class OfflineEarningsDungeonData
{
    public DungeonData_SO dungeonSO;
}

public sealed class OfflineEarningsManager : Component
{
    public static OfflineEarningsManager Instance { get; private set; }

    /// <summary>The steps of the expedition, in order.</summary>
    public List<OfflineEarningsDungeonData> dungeons = [];

    protected override void Created() => Instance = this;

    public void Init() { }
}

public sealed class QuestManager : Component
{
    public void Init() { }
}

public sealed class SideQuestManager : Component
{
    public void Init() { }
}

public sealed class InvasionManager : Component
{
    public void Init() { }
}

public sealed class InAppManager : Component
{
    public void Init() { }
}

public sealed class GameSettingsManager : Component
{
    public void Init() { }
}

public sealed class IslandsMineManager : Component
{
    public void Init() { }
}

public sealed class DailyRewardManager : Component
{
    public void Init() { }
}

public sealed class LeaderboardManager : Component
{
    public Task ManualInit() => Task.CompletedTask;
}

public sealed class PopupManager : Component
{
    public void ClearPopups() { }
}

public sealed class CloudSavePanel : Component
{
    public void SkipStartupCheck() { }

    /// <summary>True when a save from elsewhere has been taken over.</summary>
    public Task<bool> CheckAtStartup(int shortest, int longest) => Task.FromResult(false);
}
