namespace Game;

/// <summary>The home screen. Shows a dungeon to play and the quests, and leads to the other screens.</summary>
public sealed partial class MainMenuPanel : Component
{
    public Label partyRatingText, stageTextTMP;
    public CustomLocalizedText biomeText, stageText;
    public QuestPanel questPanel;
    public Image stageBg;
    public Sprite stageBgMainQuest, stageBgNormal, stageBgOfflineEarnings;

    /// <summary>A small picture of the landscape of <see cref="Stage"/>.</summary>
    public Image stagePicture;

    /// <summary>The dungeon that the button "PLAY" shows on the map.</summary>
    public DungeonData_SO Stage { get; private set; }

    static GlobalVariables State => GlobalVariables.Instance;

    public void Init()
    {
        questPanel.Init();
        EventManager.SetTopCurrencyPanelCurrencies(CurrencyType.Diamonds, CurrencyType.Gold, CurrencyType.Darizavare, CurrencyType.Medal);
        Object.SetActive(true);
    }

    public void ClosePanel() => Object.SetActive(false);

    public void SetPartyRatingText()
    {
        double rating = State.GetPartyRating();
        partyRatingText.Say(() => Writing.Short(rating));
        partyRatingText.Colour = PartyMatch.For(Stage).Colour;
    }

    public void SetBiomeText()
    {
        Stage = (EventManager.GetMainQuest() is null ? Stages.LastEntered : null) ?? Stages.Furthest;
        Stage.Name(biomeText, stageText);
        bool isDark = Stage.IsExpedition() && !Stage.HasMainQuest();
        stageBg.Sprite = isDark ? stageBgOfflineEarnings
            : Stage.HasMainQuest() || Stage.InvasionModeData.isInInvasionMode ? stageBgMainQuest
            : stageBgNormal;
        stageTextTMP.Colour = isDark ? Theme.OnDark : Theme.OnLight;
        stagePicture.Sprite = Vistas.Of(Stage);
    }

    protected override void Enabled()
    {
        EventManager.OnCloseMainMenu += ClosePanel;
        EventManager.OnUpdateHeroRatingUi += SetPartyRatingText;
        SetBiomeText();
        SetPartyRatingText();
        EventManager.SaveGame(SaveType.SavePlayerPrefs);
    }

    protected override void Disabled()
    {
        EventManager.OnCloseMainMenu -= ClosePanel;
        EventManager.OnUpdateHeroRatingUi -= SetPartyRatingText;
    }
}
