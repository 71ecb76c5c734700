namespace Game;

/// <summary>
/// Shows a player's party on a stage, in the colours of the player's place in the ranking. The heroes can be opened in the hero screens,
/// but not changed.
/// </summary>
public sealed partial class InspectPlayerPanel : Component
{
    const string RankLine = "{RANK_LABEL}: " + Writing.NumberFont + "<size=18>{RANK_VALUE}</size></font>  <sprite=27 color=#E0BA6E>  "
        + "{CONTRIBUTION_LABEL}: " + Writing.NumberFont + "<size=18>{CONTRIBUTION_VALUE}</size></font>";

    public List<HeroSlotPanel> heroSlotPanels = [];
    public List<Transform> spawnLocations = [];
    public List<SceneObject> instantiatedCharacters = [];
    public SceneObject secondaryCam, inspectPlayerCameraRigObj, mainCam;

    /// <summary>
    /// Camera of the hero screens. This panel switches it off, because it is still on when the player returns from those screens.
    /// </summary>
    public SceneObject heroDetailsCam;
    public Template characterObj;

    /// <summary>Objects that are hidden while this panel is open.</summary>
    public SceneObject mainMenu, leaderboardPanel, topPanel;
    public SceneObject firstPlaceParticle, secondPlaceParticle, thirdPlaceParticle, otherPlacesParticle;

    /// <summary>Shows the inspected player's name above the hero screens, in place of the top bar.</summary>
    public SceneObject topPanelNameField;
    public Label topPanelNameText, playerName, partyRatingText;
    public Image flagImg, playerFlagSprite, rankBannerSprite, seperatorSprite;
    public CustomLocalizedText playerRankAndScoreText;

    // Each of these lists has four elements: for the first, the second and the third place, and for all other places.
    public List<Sprite> rankBannerSprites = [];
    public string[] separatorHexColors = ["#C2A466", "#A8C5D6", "#DEAB8C", "#759494"];
    public string[] backgroundHexColors = ["#323125", "#232A2D", "#231C19", "#1F2728"];

    /// <summary>The player's place in the ranking, from 1.</summary>
    public int rank;

    /// <summary>The three slots of the party. An empty slot is null.</summary>
    public List<Character_Data?> charactersData = [null, null, null];

    int Style => GetRankStyleIndex(rank);

    public static int GetRankStyleIndex(int place) => PlaceStyle.IndexOf(place);

    public void Init(List<CharacterSaveDataWithItems?> characterSaveDataWithItems, LeaderboardEntry _leaderboardEntry)
    {
        charactersData = PostedParty.SetCharacters(characterSaveDataWithItems, IsOwn(_leaderboardEntry));
        SetHeroSlotPanels();
        SpawnHeroes();
        rank = _leaderboardEntry.Rank + 1;
        SetPlacementParticle(Style);
        SetRankBanner();
        SetSeperatorColor();
        SetRankAndContributionText(_leaderboardEntry.Score);
        ShowPlayer(_leaderboardEntry);
        ShowCamp(false);
        Object.SetActive(true);
        ShowStage();
    }

    public List<Character_Data?> GetInspectedHeroes() => charactersData;

    public void OnClose()
    {
        DismissHeroes();
        ShowCamp(true);
        inspectPlayerCameraRigObj.SetActive(false);
        SetPlacementParticle(style: -1);
        topPanelNameField.SetActive(false);
    }

    protected override void Created() => EventManager.OnGetInspectedHeroes += GetInspectedHeroes;

    protected override void Enabled()
    {
        CustomDebug.Log("InspectPlayerPanel enabled, activating characters and camera.");
        if (instantiatedCharacters.Count > 0)
            ShowStage();
    }

    protected override void Disabled()
    {
        instantiatedCharacters.ForEach(static model => model.OrNull()?.SetActive(false));
        inspectPlayerCameraRigObj.OrNull()?.SetActive(false);
        topPanelNameField.OrNull()?.SetActive(instantiatedCharacters.Count > 0);
    }

    protected override void Destroyed() => EventManager.OnGetInspectedHeroes -= GetInspectedHeroes;

    /// <summary>
    /// Whether the entry is the player's own. An empty id proves nothing, because a player who isn't signed in has an empty id.
    /// </summary>
    static bool IsOwn(LeaderboardEntry entry) => entry.PlayerId != "" && entry.PlayerId == Outside.Service<IPlayerSignIn>().PlayerId;

    void ShowCamp(bool isShown)
    {
        secondaryCam.SetActive(!isShown);
        foreach (var part in (ReadOnlySpan<SceneObject>)[mainCam, mainMenu, leaderboardPanel, topPanel])
            part.SetActive(isShown);
    }

    void ShowStage()
    {
        heroDetailsCam.SetActive(false);
        topPanelNameField.SetActive(false);
        inspectPlayerCameraRigObj.SetActive(true);
        instantiatedCharacters.ForEach(static model => model.SetActive(true));
        SetSecondaryCameraBackgroundColor();
    }

    void SetSecondaryCameraBackgroundColor()
    {
        secondaryCam.Get<Camera>()!.Background = Colour.FromHtml(backgroundHexColors[Style]);
        inspectPlayerCameraRigObj.Get<HallOfFame>()!.Tint(PlaceStyle.All[Style].Light);
    }

    void SetHeroSlotPanels()
    {
        for (int slot = 0; slot < heroSlotPanels.Count; slot++)
            heroSlotPanels[slot].Init(slot, charactersData[slot]);
    }

    void SpawnHeroes()
    {
        DismissHeroes();
        foreach (var (hero, place) in charactersData.Zip(spawnLocations))
        {
            if (hero is null)
                continue;
            var model = Instantiate(characterObj, place.Position, place.Rotation);
            model.Get<PlayableCharacter_InHeroDetailsPanel>()!.Init(hero, CharacterAnimationType.Menu_Relaxed);
            instantiatedCharacters.Add(model);
        }
    }

    void DismissHeroes()
    {
        instantiatedCharacters.ForEach(static model => Destroy(model));
        instantiatedCharacters.Clear();
    }

    void SetRankBanner() => rankBannerSprite.Sprite = rankBannerSprites[Style];

    void SetSeperatorColor() => seperatorSprite.Colour = Colour.FromHtml(separatorHexColors[Style]);

    void SetRankAndContributionText(double score) => playerRankAndScoreText.Apply(RankLine,
        ("RANK_LABEL", new LocalizedString(LocalizationTable.UI, "Rank")), ("RANK_VALUE", rank),
        ("CONTRIBUTION_LABEL", new LocalizedString(LocalizationTable.UI, "Contribution")),
        ("CONTRIBUTION_VALUE", () => score.ToStringWithThousandSeperators()));

    /// <param name="rating">The posted rating. If it is null, the score is shown instead.</param>
    void SetPartyRating(string? rating, double score) =>
        partyRatingText.Say(() => rating is null ? score.ToStringWithThousandSeperators() : ScoreMetadata.ShownRating(rating));

    /// <param name="style">Index of the effect to show, or -1 for none.</param>
    void SetPlacementParticle(int style)
    {
        SceneObject[] effects = [firstPlaceParticle, secondPlaceParticle, thirdPlaceParticle, otherPlacesParticle];
        foreach (var (index, effect) in effects.Index())
            effect.SetActive(index == style);
    }

    void ShowPlayer(LeaderboardEntry entry)
    {
        playerName.Text = topPanelNameText.Text = entry.ShownName();
        var metadata = ScoreMetadata.Read(entry.Metadata);
        if (metadata is null && !string.IsNullOrEmpty(entry.Metadata))
            CustomDebug.LogWarning("[InspectPlayerPanel] Failed to parse leaderboard metadata for country flag. It is no JSON object.");
        SetPartyRating(metadata?.GetValueOrDefault(ScoreMetadata.Rating), entry.Score);
        if (metadata?.GetValueOrDefault(ScoreMetadata.Country) is { Length: > 0 } country)
            playerFlagSprite.Sprite = flagImg.Sprite = GameConstants.Instance.GetFlagFromCountryCode(country);
    }
}
