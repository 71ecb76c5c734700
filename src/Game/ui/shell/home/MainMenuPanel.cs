namespace Game;

/// <summary>The home screen: where the party stands in the campaign, what is to be done, and the ways to all other screens.</summary>
public sealed partial class MainMenuPanel : Component
{
    public Label partyRatingText, stageTextTMP;
    public CustomLocalizedText biomeText, stageText;
    public QuestPanel questPanel;
    public Image stageBg;
    public Sprite stageBgMainQuest, stageBgNormal, stageBgOfflineEarnings;

    /// <summary>A little view of the landscape.</summary>
    public Image stagePicture;

    /// <summary>The dungeon on the card.</summary>
    public DungeonData_SO Stage { get; private set; }

    static GlobalVariables State => GlobalVariables.Instance;

    public void Init()
    {
        questPanel.Init();
        EventManager.SetTopCurrencyPanelCurrencies(CurrencyType.Diamonds, CurrencyType.Gold, CurrencyType.Darizavare, CurrencyType.Medal);
        Object.SetActive(true);
    }

    public void ClosePanel() => Object.SetActive(false);

    public void SetPartyRatingText() => partyRatingText.Text = CurrencyStringConverter.ConvertCurrencyToString(State.GetPartyRating(), "");

    public void SetBiomeText()
    {
        var quest = EventManager.GetMainQuest();
        Stage = (quest is null ? Stages.LastEntered : Stages.Furthest) ?? State.allDungeons[^1];
        bool isExpedition = Stage.biome == Biome.OfflineEarnings;
        if (MyTools.Instance.IsMainQuestDungeon(Stage))
        {
            stageBg.Sprite = stageBgMainQuest;
            stageText.Apply(LocalizationTable.General, "Chapter", entrySuffix: " " + quest!.questSo.index.ToString().ConvertToRomanNumeral());
        }
        else
        {
            stageBg.Sprite = isExpedition ? stageBgOfflineEarnings : Stage.InvasionModeData.isInInvasionMode ? stageBgMainQuest : stageBgNormal;
            stageText.Apply(LocalizationTable.Dungeons, Stage.dungeonNameKey);
            stageTextTMP.Colour = isExpedition ? Theme.OnDark : Theme.OnLight;
        }
        biomeText.Apply(LocalizationTable.Dungeons, Stage.locationNameKey);
        stagePicture.Sprite = Vistas.Of(Stage.biome);
    }

    protected override void Enabled()
    {
        EventManager.OnCloseMainMenu += ClosePanel;
        EventManager.OnUpdateHeroRatingUi += SetPartyRatingText;
        SetBiomeText();
        SetPartyRatingText();
        EventManager.SaveGame(SaveType.SavePlayerPrefs);
    }

    protected override void Started()
    {
        SetPartyRatingText();
        SetBiomeText();
    }

    protected override void Disabled()
    {
        EventManager.OnCloseMainMenu -= ClosePanel;
        EventManager.OnUpdateHeroRatingUi -= SetPartyRatingText;
    }
}
