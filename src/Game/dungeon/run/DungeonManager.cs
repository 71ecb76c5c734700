namespace Game;

/// <summary>
/// Leads one visit of a dungeon, from the first frame of its scene to the way home. It begins each stage with an event and goes on when
/// somebody reports back: layout, enemies, party, fight, result.
/// </summary>
public sealed partial class DungeonManager : Component
{
    /// <summary>Others find it by this name.</summary>
    public const string ObjectName = "DungeonManager";

    /// <summary>Real seconds between the decision and the result.</summary>
    const float AfterVictory = 5, AfterDefeat = 2;

    /// <summary>Seconds in which the result moves in.</summary>
    const float ResultOpens = 2;

    /// <summary>Game seconds that enemies and party may take to appear in a finished layout.</summary>
    const float Patience = 25;

    /// <summary>What the tiles lie under. It goes when the result is shown.</summary>
    public SceneObject dungeon;

    /// <summary>Shared with everybody who heard of the party. The camera takes dead heroes out of it.</summary>
    public List<PlayableCharacter_Base> playableGroup = [];

    /// <summary>Game seconds between the end of the loading screen and the fight.</summary>
    public float dungeonStartWaitTimer = .1f;

    /// <summary>The run is decided, won or lost.</summary>
    public bool dungeonCompleted;

    Routine? _waitForParty;

    public float DungeonStartWaitTimer { get => dungeonStartWaitTimer; set => dungeonStartWaitTimer = value; }

    static GlobalVariables State => GlobalVariables.Instance;

    bool CanBeDecided => !dungeonCompleted && !_isLeaving;

    public bool IsDungeonCompleted() => dungeonCompleted;

    public void StartTimeline(int index) => EventManager.PlayInGameTimeline(index);

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnDungeonGenerationFinished, DungeonGenerationFinished, listens);
        EventManager.Listen(ref EventManager.OnPlayableGroupInstantiated, PlayableGroupInstantiated, listens);
        EventManager.Listen(ref EventManager.OnAllEnemiesDied, AllEnemiesDied, listens);
        EventManager.Listen(ref EventManager.OnHeroDied, CharacterDied, listens);
        EventManager.Listen(ref EventManager.OnInGameTimelineFinished, TimelineFinished, listens);
    }

    protected override void Started()
    {
        try
        {
            EventManager.GenerateDungeon();
        }
        catch (Exception error)
        {
            GiveUp($"The dungeon can't be generated. {error}");
        }
    }

    // ------------------------------------------------------------ the way into the fight

    void DungeonGenerationFinished()
    {
        _waitForParty = CallLater(Patience, static () => GiveUp("The party never appeared in the dungeon."));
        EventManager.InstantiateEnemiesInGame();
    }

    void PlayableGroupInstantiated(List<PlayableCharacter_Base> playableGroup)
    {
        StopRoutine(_waitForParty);
        this.playableGroup = playableGroup;
        StartRoutine(StartFight());
    }

    IEnumerator<Wait> StartFight()
    {
        yield return Wait.Seconds(1);
        if (_isLeaving)
            yield break;
        if (State.isFirstFightScene)
            MyTools.DoEach(static () => EventManager.PlayInGameTimeline(InGameTimelineController.Opening));
        EventManager.CloseLoadingPanel();
        yield return Wait.Seconds(dungeonStartWaitTimer);
        if (_isLeaving)
            yield break;
        EventManager.StartDungeonGameplay();
        AnalyticsManager.Instance.DungeonStart(State.currentDungeon_SO!);
    }

    // ------------------------------------------------------------ victory and defeat

    void AllEnemiesDied()
    {
        if (!CanBeDecided)
            return;
        var won = State.currentDungeon_SO!;
        var invasion = won.InvasionModeData;
        // Before the victory is noted, which ends the invasion.
        bool isInvaded = invasion.IsInvadedInCurrentTier;
        bool isInvasionCleared = invasion.isInvaded && EventManager.GetInvasionTier() > invasion.lastCompletedTier;
        MyTools.DoEach(won.DungeonCompleted);
        dungeonCompleted = true;
        MyTools.DoEach(() => ReportToContracts(won), () => EventManager.DungeonCompleted(true, won.id));
        if (isInvasionCleared)
            MyTools.DoEach(() => EventManager.ClearedInvasionDungeon(won.id));
        PayOut(hasResult: true);
        StartRoutine(ShowResult(won, isCompleted: true, AfterVictory, isInvaded));
    }

    static void ReportToContracts(DungeonData_SO won)
    {
        string name = won.locationNameKey + won.dungeonNameKey;
        EventManager.ContractRequirementIncreased(ContractKind.NamedDungeon, 1, name);
        EventManager.ContractRequirementIncreased(ContractKind.NamedDungeonInTime, 1, name);
        EventManager.ContractRequirementIncreased(ContractKind.AnyDungeon, 1, "");
        if (won.Bosses is [var boss, ..])
            EventManager.ContractRequirementIncreased(ContractKind.NamedBoss, 1, boss.monsterName);
    }

    void CharacterDied(SceneObject hero)
    {
        if (!CanBeDecided || playableGroup.Exists(static member => member != null && (!member.isDead || member.IsRessing)))
            return;
        dungeonCompleted = true;
        var lost = State.currentDungeon_SO!;
        bool isInvaded = lost.InvasionModeData.IsInvadedInCurrentTier;
        MyTools.DoEach(() => EventManager.DungeonCompleted(false, lost.id));
        PayOut(hasResult: !State.isFirstFightScene);
        if (State.isFirstFightScene)
            CallLater(AfterDefeat, PlayEnding);
        else
            StartRoutine(ShowResult(lost, isCompleted: false, AfterDefeat, isInvaded));
    }

    /// <summary>
    /// All that the run has brought is the player's now, and on its way to the disk: he may stay for the result, leave or be cut off.
    /// What follows only shows it.
    /// </summary>
    /// <param name="hasResult">A lost first fight has none. Its borrowed heroes need no experience.</param>
    void PayOut(bool hasResult)
    {
        MyTools.DoEach(static () => Scenes.Find<DropManager>()?.PayOut());
        if (hasResult)
            MyTools.DoEach(static () => Scenes.Find<DungeonClearMenu>(inactive: true)?.PayExperience());
        // A flush takes everything with it.
        EventManager.SaveGame(SaveType.SavePlayerPrefs);
    }

    IEnumerator<Wait> ShowResult(DungeonData_SO played, bool isCompleted, float wait, bool isInvaded)
    {
        AnalyticsManager.Instance.DungeonFinished(played, isCompleted);
        yield return Wait.Real(wait);

        // The cage may come into view with the last blow.
        while (PopupManager.IsLessonShown)
            yield return Wait.NextFrame;
        if (_isLeaving)
            yield break;
        MyTools.DoEach(() => EventManager.OpenEndGameUi(isCompleted, isInvaded));
        Destroy(dungeon);
        State.dungeonsEnteredThisSession++;
        // He may go on from run to run, and close the window without ever going home.
        MyTools.Instance.StartRoutine(SaveAndUpload(pause: ResultOpens));
        if (RemoteConfigManager.GetRemoteValue("IsInterstitialActive", false)
            && State.dungeonsEnteredThisSession % RemoteConfigManager.GetRemoteValue("ShowInterstitialEveryXDungeon", 2.0) == 0)
        {
            EventManager.ShowInterstitialAd();
        }
    }
}
