namespace Game;

/// <summary>
/// Shows the ranking of the running event, and loads more entries as the player scrolls. If loading fails once, no more entries are loaded
/// until the ranking is reloaded.
/// </summary>
public sealed partial class LeaderboardPanel : CellDataProvider
{
    const int FirstPage = 200, FurtherPage = 300;

    /// <summary>Scroll position below which more entries are loaded. 1 is the top of the list, 0 its end.</summary>
    const float NearTheEnd = .25f;

    /// <summary>If true, generated entries replace the real ones.</summary>
    public bool testMode;
    public List<CellData> pooledEntriesData = [];
    public PooledList ScrollRectController;
    public SceneObject loadingPanel, noContributionUi;
    public LeaderboardOtherUserCard youUi;
    public CustomLocalizedText timerText;
    public CommunityMissionPanel communityMissionPanel;

    int currentPlayersFetchedCount, lastFetchedCount = FurtherPage, ctrForTest;
    bool inited, loadingMoreUsers;

    /// <summary>
    /// Version of the event whose entries are shown or being loaded. Null before the first page is requested, and if that page couldn't be
    /// loaded.
    /// </summary>
    string? _version;
    Routine? _timer;
    Camera? _camp;

    /// <summary>Scroll position that the ranking gets when it is shown again. 1 is the top of the list.</summary>
    float _scrolled = 1;

    static CommunityEventManager Events => CommunityEventManager.Instance!;

    static bool HasContributed => Events.GetContributionAmount() != 0;

    public void Open() => Object.SetActive(true);

    public override IReadOnlyList<CellData> GetData() => pooledEntriesData;

    public void ScrollRectValueChanged(Vector2 position)
    {
        if (position.Y < NearTheEnd && !loadingMoreUsers && lastFetchedCount == FurtherPage && ScrollRectController.Data.Count > 0)
            LoadMoreUsers().Detach();
    }

    public void ResetLeaderboard()
    {
        (currentPlayersFetchedCount, lastFetchedCount, ctrForTest) = (0, FurtherPage, 0);
        pooledEntriesData = [];
        ScrollRectController.Clear();
        GetLeaderboardEntriesAtTheStart().Detach();
    }

    /// <summary>Fetches entries of the ranking. Returns null if the request fails or its result is no longer needed.</summary>
    public async Task<List<LeaderboardEntry>?> FetchLeaderboard(int count, int offset)
    {
        string? version = _version;
        var page = await LeaderboardManager.Instance.GetLeaderboard(Events.communityEventLeaderboardName, count, offset, true);
        if (page is null || IsDestroyed || version != _version)
            return null;
        currentPlayersFetchedCount += page.Results.Count;
        return page.Results;
    }

    public Task GetLeaderboardEntries() => FetchLeaderboard(LeaderboardManager.LongestPage, 0);

    public List<LeaderboardEntry> CreateTestUsers(int count) => [.. Enumerable.Range(0, count).Select(_ =>
    {
        string name = GameConstants.Instance.characterNames.GetRandomName((CharacterClass)Dice.Range(1, 4), (Gender)Dice.Range(0, 2));
        int rank = ctrForTest++;
        return new LeaderboardEntry("", name, rank, 9999 - rank);
    })];

    protected override void Enabled()
    {
        if (inited)
        {
            InitializeScrollRectWithDelay();
            FollowEvent();
        }
        else
        {
            RestartTimer();
        }
        // The ranking hides the camp, so the camp's camera isn't needed.
        (_camp = MenuCameraController.CampCamera).IsEnabled = false;
        EventManager.DeactivateCameraMouseControllsInMenu(true);
        EventManager.OnLeaderboardResetComplete += FollowEvent;
        EventManager.OnCommunityEventDataUpdated += FollowEvent;
    }

    protected override void Started()
    {
        inited = true;
        GetLeaderboardEntriesAtTheStart().Detach();
    }

    protected override void Disabled()
    {
        _camp.OrNull()?.IsEnabled = true;
        EventManager.DeactivateCameraMouseControllsInMenu(false);
        EventManager.OnLeaderboardResetComplete -= FollowEvent;
        EventManager.OnCommunityEventDataUpdated -= FollowEvent;
        ctrForTest = 0;
        if (ScrollRectController == null || ScrollRectController.Data.Count == 0)
            return;
        _scrolled = Math.Clamp(ScrollRectController.View.NormalizedPosition.Y, 0, 1);
        ScrollRectController.Clear();
    }

    /// <summary>
    /// Reloads the ranking if it doesn't belong to the running event. The event may have changed while the ranking was closed, or may have
    /// been unknown when the ranking was opened.
    /// </summary>
    void FollowEvent()
    {
        if (_version != Events.Version)
            ResetLeaderboard();
        else if (youUi.Object.ActiveSelf != HasContributed)
            SetYouUi().Detach();
        RestartTimer();
    }

    async Task SetYouUi()
    {
        youUi.Forget();
        youUi.Object.SetActive(HasContributed);
        noContributionUi.SetActive(!HasContributed);
        if (HasContributed && await LeaderboardManager.Instance.GetYourScore(Events.communityEventLeaderboardName, true) is { } own && !IsDestroyed)
            youUi.Init(own);
    }

    async Task GetLeaderboardEntriesAtTheStart()
    {
        string version = _version = Events.Version;
        SetYouUi().Detach();
        loadingPanel.SetActive(loadingMoreUsers = true);
        if (await FetchRows(FirstPage, 0) is not { } rows)
        {
            if (version == _version)
                _version = null;
            return;
        }
        (pooledEntriesData, loadingMoreUsers) = (rows, false);
        loadingPanel.SetActive(false);
        communityMissionPanel.Object.SetActive(true);
        _scrolled = 1;
        InitializeScrollRectWithDelay();
    }

    async Task LoadMoreUsers()
    {
        loadingMoreUsers = true;
        if (await FetchRows(FurtherPage, currentPlayersFetchedCount) is not { } rows)
            return;
        lastFetchedCount = rows.Count;
        pooledEntriesData.AddRange(rows);
        // If the list was cleared in the meantime, it gets all entries when it is shown again.
        if (ScrollRectController.Data.Count > 0)
            ScrollRectController.Add(rows);
        await Task.Yield();
        loadingMoreUsers = false;
    }

    async Task<List<CellData>?> FetchRows(int count, int offset) =>
        await FetchLeaderboard(count, offset) is { } entries ? CreatePooledItemDataList(testMode ? CreateTestUsers(count) : entries) : null;

    static List<CellData> CreatePooledItemDataList(List<LeaderboardEntry> entries) =>
        [.. entries.Select(static entry => new PooledLeaderboardCardData(entry))];

    /// <summary>Fills the list at the end of the frame, because the list has no size before that.</summary>
    void InitializeScrollRectWithDelay() => MyTools.Instance.WaitOneFrameToCallAction(() =>
    {
        if (IsDestroyed || !Object.ActiveInHierarchy)
            return;
        ScrollRectController.Initialize(pooledEntriesData);
        ScrollRectController.View.SetNormalized(1, _scrolled);
    });

    void RestartTimer()
    {
        StopRoutine(_timer);
        _timer = StartRoutine(Timer());
    }

    IEnumerator<Wait> Timer()
    {
        while (Events.GetRemainingTimeForEventToEnd() is { Ticks: > 0 } left)
        {
            timerText.CountDown(LocalizationTable.UI, "RankingsRefresh", "XX", left);
            yield return Wait.Real(1);
        }
        timerText.Apply(LocalizationTable.UI, "RefreshingRankings");
    }
}
