namespace Game;

/// <summary>
/// Shows what a pack or a gift held: a cut-scene in which something opens, then the cards, then the button that leads back.
/// It only shows; everything is the player's already.
/// </summary>
public sealed partial class StoreItemClaimPanel : Component
{
    public SceneObject timelineBasicItem, timelineBasicHero, timelinePremiumItem, timelinePremiumHero;

    /// <summary>The camp's camera, and the one that films the cut-scenes.</summary>
    public SceneObject mainCamera, secondaryCamera;

    /// <summary>Those that may be on instead of the camp's.</summary>
    public List<SceneObject> otherCameras = [];

    /// <summary>They stay hidden while a cut-scene tells what is opened.</summary>
    public Label headerText, descriptionText;
    public SceneObject claimButton;
    public ShowAcquiredLootsUi showAcquiredLootsUi;

    /// <summary>The ribbon that comes with the cards.</summary>
    public CustomLocalizedText cheerText;
    public SceneObject cheer, skipHint;

    /// <summary>Hears that the last of the waiting reveals was claimed.</summary>
    public Action? closed;

    public PackCharacterResult? result_character;
    public PackItemResult? result_item;
    public SceneObject? selectedTimelineObj;
    public Timeline? currentDirector;
    public Action? claimAction;
    public bool isTimelinePlaying;

    readonly Queue<Action> _waiting = [];
    readonly List<SceneObject> _restingCameras = [];
    readonly List<Canvas> _restingScreens = [];
    Pack_Random_SO? _pack;
    MainMenuState _stateBefore;
    long _firstFrame;

    /// <summary>Not all has been seen yet.</summary>
    public bool IsRevealing => !claimButton.ActiveSelf || _waiting.Count > 0;

    /// <summary>While another one is shown, it waits until that is claimed.</summary>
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

    /// <summary>Jumps to the last picture of the cut-scene.</summary>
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
        // A very quick tap that has opened the chest is still a press in this frame.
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

    /// <summary>The screens behind this one only lose their canvas, so the player finds them as he has left them.</summary>
    void ClearTheView()
    {
        _restingCameras.AddRange(otherCameras.Append(mainCamera).Where(static camera => camera.ActiveSelf));
        _restingScreens.AddRange(Transform.Parent!.Children.Take(Transform.SiblingIndex)
            .Select(static screen => screen.Object.Get<Canvas>()).OfType<Canvas>().Where(static canvas => canvas.IsEnabled));
        _restingCameras.ForEach(static camera => camera.SetActive(false));
        _restingScreens.ForEach(static canvas => canvas.IsEnabled = false);
    }

    void RestoreTheView()
    {
        _restingCameras.ForEach(static camera => camera.SetActive(true));
        _restingScreens.ForEach(static canvas => canvas.IsEnabled = true);
        _restingCameras.Clear();
        _restingScreens.Clear();
    }
}
