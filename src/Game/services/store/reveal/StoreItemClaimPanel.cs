namespace Game;

/// <summary>
/// Shows the content of a pack or gift: first a cut-scene in which something opens, then the cards, then a button to continue. The player
/// already owns everything that is shown here.
/// </summary>
public sealed partial class StoreItemClaimPanel : Component
{
    public SceneObject timelineBasicItem, timelineBasicHero, timelinePremiumItem, timelinePremiumHero;

    /// <summary>The camp's camera. It is switched off while this screen is open.</summary>
    public SceneObject mainCamera;

    /// <summary>The camera for the cut-scenes.</summary>
    public SceneObject secondaryCamera;

    /// <summary>Cameras of the map and of the hero screens, one of which may be on instead of the camp's camera.</summary>
    public List<SceneObject> otherCameras = [];

    /// <summary>
    /// Texts about the pack, at the top of this screen. The player never sees them, because they are hidden while the screen is open.
    /// </summary>
    public Label headerText, descriptionText;
    public SceneObject claimButton;
    public ShowAcquiredLootsUi showAcquiredLootsUi;

    /// <summary>Text on the ribbon that appears with the cards.</summary>
    public CustomLocalizedText cheerText;
    public SceneObject cheer, skipHint;

    /// <summary>Called when the player has claimed everything and nothing else is waiting to be shown.</summary>
    public Action? closed;

    public PackCharacterResult? result_character;
    public PackItemResult? result_item;
    public SceneObject? selectedTimelineObj;
    public Timeline? currentDirector;
    public Action? claimAction;
    public bool isTimelinePlaying;

    readonly Queue<Action> _waiting = [];
    readonly List<SceneObject> _hiddenCameras = [];
    readonly List<Canvas> _hiddenScreens = [];
    Pack_Random_SO? _pack;
    MainMenuState _stateBefore;
    long _firstFrame;

    /// <summary>While this screen is open: whether there is still something that the player hasn't seen.</summary>
    public bool IsRevealing => !claimButton.ActiveSelf || _waiting.Count > 0;

    /// <summary>
    /// Shows the content of a pack or gift. If this screen is already open, the content waits until the player has claimed what is being
    /// shown.
    /// </summary>
    public void Init(Pack_Random_SO? pack, PackCharacterResult? heroResult, PackItemResult? itemResult, Action? claimAction)
    {
        if (Object.ActiveSelf)
        {
            _waiting.Enqueue(() => Init(pack, heroResult, itemResult, claimAction));
            return;
        }
        _stateBefore = GlobalVariables.Instance.mainMenuState == MainMenuState.Map ? MainMenuState.Map : MainMenuState.Normal;
        GlobalVariables.Instance.mainMenuState = MainMenuState.ItemClaim;
        ClearTheView();
        if (heroResult is null)
            InitForItemOnly(pack, itemResult);
        else if (itemResult is not null)
            InitForCharacterAndItem(pack, itemResult, heroResult);
        else
            InitForCharacterOnly(pack, heroResult);
        this.claimAction = claimAction;
        claimButton.SetActive(false);
        SetTexts(pack);
        Object.SetActive(true);
    }

    public void InitForItemOnly(Pack_Random_SO? pack, PackItemResult? itemResult) => InitForCharacterAndItem(pack, itemResult, null);

    public void InitForCharacterAndItem(Pack_Random_SO? pack, PackItemResult? itemResult, PackCharacterResult? heroResult)
    {
        (_pack, result_item, result_character) = (pack, itemResult, heroResult);
        SetTimeline(pack?.packType == PackType.PremiumPack ? timelinePremiumItem : timelineBasicItem);
    }

    public void InitForCharacterOnly(Pack_Random_SO? pack, PackCharacterResult heroResult)
    {
        (_pack, result_item, result_character) = (pack, null, heroResult);
        SetTimeline(pack?.packType == PackType.PremiumPack ? timelinePremiumHero : timelineBasicHero);
    }

    public void SetTexts(Pack_Random_SO? pack)
    {
        (headerText.Text, descriptionText.Text) = (pack?.packNameKey ?? "", "");
        cheerText.Apply(LocalizationTable.Store,
            result_character?.characters.Count switch { 1 => "Reveal_Hero", > 1 => "Reveal_Heroes", _ => "Reveal_Treasure" });
    }

    public void SetTimeline(SceneObject cutScene)
    {
        selectedTimelineObj = cutScene;
        ShowHeader(false);
        cheer.SetActive(false);
        skipHint.SetActive(true);
        cutScene.Get<RevealFilm>()!.Cast(_pack, result_character?.characters ?? [], result_item?.selectedItems ?? []);
        secondaryCamera.SetActive(true);
        cutScene.SetActive(true);
        currentDirector = cutScene.Get<Timeline>()!;
        currentDirector.Time = 0;
        currentDirector.Play();
        (isTimelinePlaying, _firstFrame) = (true, Clock.Frame);
    }

    /// <summary>Skips to the end of the cut-scene and shows the cards.</summary>
    public void CompleteTimeline()
    {
        if (currentDirector is not null)
        {
            currentDirector.Time = currentDirector.Duration;
            currentDirector.Evaluate();
            currentDirector.Stop();
        }
        ActivateResultsUi();
    }

    public void ActivateResultsUi()
    {
        isTimelinePlaying = false;
        skipHint.SetActive(false);
        cheer.SetActive(true);
        showAcquiredLootsUi.Init(result_item, result_character);
        showAcquiredLootsUi.onAllCardsOpened += ActivateClaimButton;
    }

    public void ActivateClaimButton() => claimButton.SetActive(true);

    public void OnClickClaim()
    {
        currentDirector?.Stop();
        secondaryCamera.SetActive(false);
        selectedTimelineObj?.SetActive(false);
        RestoreTheView();
        try
        {
            claimAction?.Invoke();
        }
        finally
        {
            Object.SetActive(false);
            (_waiting.TryDequeue(out var next) ? next : closed)?.Invoke();
        }
    }

    protected override void Frame()
    {
        // Ignores the first frame, in which the tap that opened the chest may still count as a new press.
        if (isTimelinePlaying && Input.PointerPressedAnew && Clock.Frame > _firstFrame)
            CompleteTimeline();
    }

    protected override void Disabled()
    {
        (result_item, result_character, isTimelinePlaying) = (null, null, false);
        GlobalVariables.Instance.mainMenuState = _stateBefore;
        ShowHeader(true);
    }

    void ShowHeader(bool isShown)
    {
        headerText.Object.SetActive(isShown);
        descriptionText.Object.SetActive(isShown);
    }

    /// <summary>
    /// Hides the screens behind this one and switches off their cameras. Only their canvases are disabled, so that the player finds the
    /// screens unchanged.
    /// </summary>
    void ClearTheView()
    {
        _hiddenCameras.AddRange(otherCameras.Append(mainCamera).Where(static camera => camera.ActiveSelf));
        _hiddenScreens.AddRange(Transform.Parent!.Children.Take(Transform.SiblingIndex)
            .Select(static screen => screen.Object.Get<Canvas>()).OfType<Canvas>().Where(static canvas => canvas.IsEnabled));
        _hiddenCameras.ForEach(static camera => camera.SetActive(false));
        _hiddenScreens.ForEach(static canvas => canvas.IsEnabled = false);
    }

    void RestoreTheView()
    {
        _hiddenCameras.ForEach(static camera => camera.SetActive(true));
        _hiddenScreens.ForEach(static canvas => canvas.IsEnabled = true);
        _hiddenCameras.Clear();
        _hiddenScreens.Clear();
    }
}
