/*
 * Shows a dungeon with the player's party as 3D models on a stage of its own, in place of the map.
 * Init stores the dungeon and leads to Show, directly or through Enabled; Show creates the models
 * and fills in the slots, ratings, names, colours and the button to enter. Disabled removes the
 * models and switches the stage off, and OnClose also brings the map back. The checks for the
 * dungeon's type read the stored dungeon, so it has to be set before Show runs.
 */
namespace Game;

/// <summary>
/// The screen with the party for a dungeon. It compares the party's rating with the recommended one, and has a button to enter the dungeon.
/// </summary>
public sealed partial class MapHeroSelectPanel : Component
{
    public DungeonData_SO? dungeonData;
    public List<Transform> spawnLocations = [];
    public Template characterObj;
    public List<PlayableCharacter_InHeroDetailsPanel> instantiatedCharacters = [];
    public SceneObject map, secondaryCam, mainCam, mapCam, mapBanner;

    /// <summary>Other controls of the map, which are hidden while this screen is open.</summary>
    public List<SceneObject> mapControls = [];
    public Camera cam;
    public ClosePanelButton closeButton;
    public List<HeroSlotPanel> heroSlotPanels = [];
    public EnterDungeonButtonUi enterDungeonButtonUi;
    public Label totalRating, requiredrating, chapterTextTMP;
    public CustomLocalizedText biomeText, chapterText;
    public Image successChanceImage, biomeBg;
    public Sprite arrowSprite, equalSprite, normalBiomeBg, mainQuestBiomeBg, offlineEarningsBiomeBg;
    public List<Image> imagesToChangeColorForMainQuest = [];
    public SceneObject smoke_Blue, smoke_Yellow, smoke_Red, smoke_Purple;

    /// <summary>The dungeon's landmark, which stands behind the party. The expedition's dungeons have none.</summary>
    public MeshRenderer landmark;

    public bool IsMainQuestDungeon() => dungeonData!.HasMainQuest();

    public bool IsOfflineEarningsDungeon() => dungeonData!.IsExpedition();

    /// <summary>
    /// On a running panel, Enabled wouldn't be called again, so Show is called here. Otherwise,
    /// switching the object on leads to it through Enabled.
    /// </summary>
    public void Init(DungeonData_SO dungeonData)
    {
        this.dungeonData = dungeonData;
        if (IsRunning)
            Show(dungeonData);
        else
            Object.SetActive(true);
    }

    public void OnClose()
    {
        mapCam.SetActive(true);
        map.SetActive(true);
        Object.SetActive(false);
    }

    /// <summary>Hides the map's whole screen while the player chooses another hero.</summary>
    public void CloseMapUi() => Transform.Parent!.Object.SetActive(false);

    public void OpenMapUi() => Transform.Parent!.Object.SetActive(true);

    protected override void Enabled()
    {
        closeButton.SetCloseAction(OnClose);
        ShowMapControls(false);
        Show(dungeonData!);
    }

    /// <summary>
    /// Doesn't switch the map and its camera back on. OnClose does that, so they stay off while
    /// CloseMapUi hides the screen for the choice of a hero.
    /// </summary>
    protected override void Disabled()
    {
        RemoveHeroes();
        EventManager.DisableMapZoomPanel(false);
        ShowMapControls(true);
        ShowSmoke(null);
        secondaryCam.SetActive(false);
    }

    void Show(DungeonData_SO dungeon)
    {
        // Init can lead here again while the panel is open, so the former models have to go first.
        RemoveHeroes();
        var party = GlobalVariables.Instance.selectedCharacterGroup;
        // Party, slots and places share one index, so the party must not have more members than
        // there are slots. An empty place is null: its slot is still set up, but it gets no model.
        for (int i = 0; i < party.Count; i++)
        {
            heroSlotPanels[i].Init(i, this, party[i]);
            if (party[i] is not { } hero)
                continue;
            var model = Instantiate(characterObj, spawnLocations[i].Position, spawnLocations[i].Rotation)
                .Get<PlayableCharacter_InHeroDetailsPanel>()!;
            model.Init(hero, CharacterAnimationType.NA);
            instantiatedCharacters.Add(model);
        }
        foreach (var other in (ReadOnlySpan<SceneObject>)[map, mapCam, mainCam])
            other.SetActive(false);
        secondaryCam.SetActive(true);
        landmark.Shape = dungeon.IsExpedition() ? null : Archipelago.LandmarkOf(dungeon.id);
        // Takes the smaller of two scales, by size and by height. With a landmark size of 1, a
        // shape 2 units high gets min(2.3, 1.45) = 1.45 and ends up 2.9 high, while one 1 unit
        // high gets 2.3. Without a shape, the scale stays as it was.
        if (landmark.Shape?.Bounds(Matrix4x4.Identity) is (_, var top))
            landmark.Transform.LocalScale = new(MathF.Min(LandmarkSize / Islands.Stops[dungeon.id].landmark.Size, LandmarkHeight / top.Y));
        EventManager.DisableMapZoomPanel(true);
        SetRating(GlobalVariables.Instance.GetPartyRating(), dungeon.GetVisualDifficulty());
        SetNames(dungeon);
        SetCameraBgColor(dungeon.InvasionModeData);
        enterDungeonButtonUi.Init(dungeon);
    }

    /// <summary>
    /// With 1000 required, PartyMatch allows 50 either way: from 1050 the arrow points up, below
    /// 950 it is turned by 180 degrees, and between them the equal sign appears. The angle is set
    /// each time, so no earlier turn remains.
    /// </summary>
    internal void SetRating(double rating, double required)
    {
        var match = PartyMatch.Of(rating, required);
        (successChanceImage.Sprite, successChanceImage.Colour, successChanceImage.Transform.LocalEulerAngles) =
            (match.Lead == 0 ? equalSprite : arrowSprite, Colour.FromHtml(match.Code), At(0, 0, match.Lead < 0 ? 180 : 0));
        totalRating.Say(() => $"<color={match.Code}>{Writing.Short(rating)}");
        requiredrating.Say(() => Writing.Short(required));
    }

    void SetNames(DungeonData_SO dungeon)
    {
        dungeon.Name(biomeText, chapterText);
        // The first match wins, so a dungeon of the main quest or the expedition keeps its look
        // during an invasion.
        var (colour, band) = IsMainQuestDungeon() ? ("#96884B", mainQuestBiomeBg)
            : IsOfflineEarningsDungeon() ? ("#8C45FF", offlineEarningsBiomeBg)
            : dungeon.InvasionModeData.isInInvasionMode ? ("#96884B", mainQuestBiomeBg)
            : ("#C0D2DD", normalBiomeBg);
        imagesToChangeColorForMainQuest.ForEach(image => image.Colour = Colour.FromHtml(colour));
        (biomeBg.Sprite, chapterTextTMP.Colour) = (band, band == offlineEarningsBiomeBg ? Theme.OnDark : Theme.OnLight);
    }

    void SetCameraBgColor(DungeonInvasionModeData invasion)
    {
        // Red needs an invasion in the current tier. In invasion mode without one, the dungeon
        // looks like one of the main quest.
        var (smoke, background) = IsMainQuestDungeon() ? (smoke_Yellow, "#262921")
            : IsOfflineEarningsDungeon() ? (smoke_Purple, "#20202C")
            : !invasion.isInInvasionMode ? (smoke_Blue, "#1F2728")
            : invasion.IsInvadedInCurrentTier ? (smoke_Red, "#28201F")
            : (smoke_Yellow, "#262921");
        ShowSmoke(smoke);
        cam.Background = Colour.FromHtml(background);
    }

    /// <summary>
    /// Null equals none of the clouds, so it hides all four.
    /// </summary>
    void ShowSmoke(SceneObject? shown)
    {
        foreach (var smoke in (ReadOnlySpan<SceneObject>)[smoke_Blue, smoke_Yellow, smoke_Red, smoke_Purple])
            smoke.SetActive(smoke == shown);
    }

    void ShowMapControls(bool shown)
    {
        mapBanner.SetActive(shown);
        mapControls.ForEach(control => control.SetActive(shown));
    }

    void RemoveHeroes()
    {
        instantiatedCharacters.ForEach(static model => Destroy(model.Object));
        instantiatedCharacters.Clear();
    }
}
