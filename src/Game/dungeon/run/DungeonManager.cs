namespace Game;

/// <summary>
/// Controls one visit to a dungeon, from the start of its scene to the way home: layout, enemies, party, fight and result.
/// </summary>
public sealed partial class DungeonManager : Component
{
    /// <summary>Name of the object, by which other components find it.</summary>
    public const string ObjectName = "DungeonManager";

    /// <summary>Real seconds between a victory and the result.</summary>
    const float AfterVictory = 5;

    /// <summary>Seconds between a defeat and the result. In the first fight, a cut-scene follows instead of the result.</summary>
    const float AfterDefeat = 2;

    /// <summary>
    /// Real seconds between the local save and the cloud save when the result
    /// opens. Without this pause, the opening animation would stutter.
    /// </summary>
    const float ResultOpens = 2;

    /// <summary>
    /// Game seconds within which enemies and party must appear after the layout is finished. Otherwise, the player is taken home.
    /// </summary>
    const float PartyTimeout = 25;

    /// <summary>Parent of all tiles, which is destroyed when the result is shown.</summary>
    public SceneObject dungeon;

    /// <summary>The heroes in this run. The camera uses the same list, and removes dead heroes from it.</summary>
    public List<PlayableCharacter_Base> playableGroup = [];

    /// <summary>Game seconds between the end of the loading screen and the fight.</summary>
    public float dungeonStartWaitTimer = .1f;

    /// <summary>Whether the run is decided, won or lost.</summary>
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

    // ------------------------------------------------------------ start of the fight

    void DungeonGenerationFinished()
    {
        _waitForParty = CallLater(PartyTimeout, static () => GiveUp("The party never appeared in the dungeon."));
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
        // Reads the state of the invasion before the victory is recorded, because the victory ends the invasion.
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
    /// Pays the gold and experience that the run still owes the player, and saves the game. This doesn't wait for the result, because the
    /// player may leave before that.
    /// </summary>
    /// <param name="hasResult">Whether a result will be shown. After a lost first
    /// fight there is none, and the borrowed heroes need no experience.</param>
    void PayOut(bool hasResult)
    {
        MyTools.DoEach(static () => Scenes.Find<DropManager>()?.PayOut());
        if (hasResult)
            MyTools.DoEach(static () => Scenes.Find<DungeonClearMenu>(inactive: true)?.PayExperience());
        // This save flushes the preferences, which also saves everything else.
        EventManager.SaveGame(SaveType.SavePlayerPrefs);
    }

    IEnumerator<Wait> ShowResult(DungeonData_SO played, bool isCompleted, float wait, bool isInvaded)
    {
        AnalyticsManager.Instance.DungeonFinished(played, isCompleted);
        yield return Wait.Real(wait);

        // Waits until the tutorial's current lesson has ended.
        while (PopupManager.IsLessonShown)
            yield return Wait.NextFrame;
        if (_isLeaving)
            yield break;
        MyTools.DoEach(() => EventManager.OpenEndGameUi(isCompleted, isInvaded));
        Destroy(dungeon);
        State.dungeonsEnteredThisSession++;
        // Also saves to the cloud now, because the player may close the game without going home first.
        MyTools.Instance.StartRoutine(SaveAndUpload(pause: ResultOpens));
        if (RemoteConfigManager.GetRemoteValue("IsInterstitialActive", false)
            && State.dungeonsEnteredThisSession % RemoteConfigManager.GetRemoteValue("ShowInterstitialEveryXDungeon", 2.0) == 0)
        {
            EventManager.ShowInterstitialAd();
        }
    }
}
