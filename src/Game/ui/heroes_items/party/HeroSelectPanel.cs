namespace Game;

/// <summary>The roster: every hero of the player, to choose one for a slot of the party, the expedition or a mine.</summary>
public sealed partial class HeroSelectPanel : CellDataProvider
{
    public PooledList HerosScrollRect;
    public ClosePanelButton closeButton;
    public Label heroCountText;

    /// <summary>-1: there is no slot to fill, and the heroes can only be looked at.</summary>
    public int slotIndex;
    public HeroSelectPanelOpenPurpose heroSelectPanelOpenPurpose;
    public InventorySortType sortType = InventorySortType.Rarity;
    public List<PooledHeroCardData> heroesData = [];

    List<Character_Data> characters = [];

    /// <summary>How many heroes the player had when they were listed.</summary>
    int _owned;
    Action? closeAction;

    /// <summary>Rests while the roster covers everything.</summary>
    Camera mainCam;

    /// <summary>In the order in which they are shown.</summary>
    public List<Character_Data> Characters => characters;

    protected override void Created() => mainCam = MenuCameraController.CampCamera;

    protected override void Enabled()
    {
        InstantiateHeroCards();
        closeButton.SetCloseAction(CloseAction);
        mainCam.IsEnabled = false;
        EventManager.DeactivateCameraMouseControllsInMenu(true);
    }

    /// <summary>A video may bring somebody long after the store was left.</summary>
    protected override void Frame()
    {
        if (GlobalVariables.Instance.allCharacters.Count != _owned)
            InstantiateHeroCards();
    }

    protected override void Disabled()
    {
        mainCam.IsEnabled = true;
        EventManager.RemoveNotification(InGameNotificationType.NewCharacter, 0, 0);
        EventManager.DeactivateCameraMouseControllsInMenu(false);
    }

    /// <param name="closeAction">Brings back the screen that has opened the roster.</param>
    public void Init(int slotIndex, HeroSelectPanelOpenPurpose heroSelectPanelOpenPurpose, Action? closeAction)
    {
        (this.slotIndex, this.heroSelectPanelOpenPurpose, this.closeAction) = (slotIndex, heroSelectPanelOpenPurpose, closeAction);
        HerosScrollRect.Clear();
        Object.SetActive(true);
    }

    public override IReadOnlyList<CellData> GetData() => heroesData;

    public void SortOrderChanged(Dropdown dropdown)
    {
        sortType = (InventorySortType)dropdown.Value;
        HerosScrollRect.Clear();
        InstantiateHeroCards();
    }

    /// <summary>The party comes first, in the same order as everybody else.</summary>
    public void InstantiateHeroCards()
    {
        characters = [.. Sorter.Instance.SortCharacters(sortType, GlobalVariables.Instance.allCharacters)
            .OrderBy(static hero => !hero.IsInParty())];
        if (EventManager.GetCurrentTutorialId() == Tutorial.Retire && TutorialManager.RetiringHero is { } veteran)
        {
            characters.Remove(veteran);
            characters.Insert(0, veteran);
        }
        _owned = GlobalVariables.Instance.allCharacters.Count;
        heroCountText.Text = $"{_owned}";
        heroesData = characters.ConvertAll(hero => new PooledHeroCardData(this, hero, slotIndex, heroSelectPanelOpenPurpose));
        InitializeScrollRectWithDelay();
    }

    /// <summary>The list needs its size first.</summary>
    public void InitializeScrollRectWithDelay() =>
        MyTools.Instance.WaitOneFrameToCallAction(() => HerosScrollRect.OrNull()?.Replace(heroesData));

    public void SnapToHeroCard(Character_Data? characterData) => SnapTo(characters.FindIndex(hero => hero == characterData));

    public void SnapToHeroCard(int characterId) => SnapTo(characters.FindIndex(hero => hero.characterId == characterId));

    /// <summary>The player has chosen nobody.</summary>
    public void CloseAction()
    {
        closeAction?.Invoke();
        closeAction = null;
    }

    /// <summary>A hero has been sent or called back.</summary>
    public void ClosePanel()
    {
        closeAction?.Invoke();
        Object.SetActive(false);
    }

    void SnapTo(int index)
    {
        if (index >= 0)
            HerosScrollRect.SnapTo(index);
    }
}
