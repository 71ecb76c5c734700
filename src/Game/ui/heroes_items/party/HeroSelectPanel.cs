namespace Game;

/// <summary>The roster. Lists all heroes of the player, so that he can choose one for the party, the expedition or a mine.</summary>
public sealed partial class HeroSelectPanel : CellDataProvider
{
    public PooledList HerosScrollRect;
    public ClosePanelButton closeButton;
    public Label heroCountText;

    /// <summary>Index of the slot that is to be filled. If -1, no hero can be assigned.</summary>
    public int slotIndex;
    public HeroSelectPanelOpenPurpose heroSelectPanelOpenPurpose;
    public InventorySortType sortType = InventorySortType.Rarity;
    public List<PooledHeroCardData> heroesData = [];

    List<Character_Data> characters = [];

    /// <summary>Number of the player's heroes when the list was last filled.</summary>
    int _owned;
    Action? closeAction;

    /// <summary>Camera of the camp. Switched off while the roster covers the screen.</summary>
    Camera mainCam;

    /// <summary>The listed heroes, in the order in which they are shown.</summary>
    public List<Character_Data> Characters => characters;

    protected override void Created() => mainCam = MenuCameraController.CampCamera;

    protected override void Enabled()
    {
        InstantiateHeroCards();
        closeButton.SetCloseAction(CloseAction);
        mainCam.IsEnabled = false;
        EventManager.DeactivateCameraMouseControllsInMenu(true);
    }

    /// <summary>Fills the list again when the number of the player's heroes has changed.</summary>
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

    /// <param name="closeAction">Shows the screen from which the roster was opened.</param>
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

    /// <summary>
    /// Lists the heroes of the party first, then all others. Both groups are sorted in the selected order. In the tutorial about retiring,
    /// the hero who has to retire comes before all others.
    /// </summary>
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

    /// <summary>Fills the list at the end of the frame, because its size isn't known before.</summary>
    public void InitializeScrollRectWithDelay() =>
        MyTools.Instance.WaitOneFrameToCallAction(() => HerosScrollRect.OrNull()?.Replace(heroesData));

    public void SnapToHeroCard(Character_Data? characterData) => SnapTo(characters.FindIndex(hero => hero == characterData));

    public void SnapToHeroCard(int characterId) => SnapTo(characters.FindIndex(hero => hero.characterId == characterId));

    /// <summary>Called when the player closes the roster with its back button.</summary>
    public void CloseAction()
    {
        closeAction?.Invoke();
        closeAction = null;
    }

    /// <summary>Called when a hero was assigned to a place or called back from it.</summary>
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
