namespace Game;

/// <summary>Shows the three stats that training raises, now and after the next step. Also trains the hero.</summary>
public sealed class UpgradeHeroUi : Component
{
    public Label heroRatingText, damageText, healthText, defenceText;

    public Character_Data characterData;
    public CharacterPanelOpenedFrom characterPanelOpenedFrom;

    /// <summary>Gold spent on training since the tab was opened.</summary>
    public double totalSpent;

    protected override void Disabled()
    {
        AnalyticsManager.Instance.ResourceSink(CurrencyType.Gold, totalSpent, "Character", "CharacterUpgrade");
        totalSpent = 0;
    }

    public void Init(Character_Data characterData, CharacterPanelOpenedFrom characterPanelOpenedFrom)
    {
        (this.characterData, this.characterPanelOpenedFrom) = (characterData, characterPanelOpenedFrom);
        EventManager.SetTopCurrencyPanelCurrencies(CurrencyType.Medal, CurrencyType.Gold, CurrencyType.Darizavare, CurrencyType.Medal);
        SetStatValues();
        SetHeroRating();
    }

    /// <summary>Trains the hero by one step, if his level and the player's Gold allow it.</summary>
    public void OnClickUpgrade()
    {
        if (!Training.ShouldBeBuyable(characterData))
            return;
        MainSceneAudioManager.Instance?.PlayCharacterUpgrade();
        double price = Training.CalculateUpgradePrice(characterData);
        totalSpent += price;
        EventManager.DecreaseCurrency(CurrencyType.Gold, price);
        EventManager.Upgrade(characterData);
        EventManager.CalculateCharacterStats(characterData);
        SetStatValues();
        SetHeroRating();
        TweenComponent.RestartAll(Object, ScreenParts.Bounce);
    }

    public void OnClickRetire() => EventManager.OpenRetireHeroPanel(characterData);

    public void SetStatValues()
    {
        bool showNextValue = !Training.IsMaxLevel(characterData) && characterPanelOpenedFrom != CharacterPanelOpenedFrom.HeroInspectPanel;
        (Label, StatType)[] lines = [(damageText, StatType.Damage), (healthText, StatType.Health), (defenceText, StatType.Defence)];
        foreach (var (text, stat) in lines)
        {
            double now = characterData.GetStatValue(stat), next = EventManager.GetStatValueAfterUpgrade(characterData, stat);
            text.Say(() => BuildStatText(Writing.SpriteOf(stat), Writing.ColourOf(stat), now, next, showNextValue));
        }
    }

    public void SetHeroRating() => heroRatingText.Say(() => characterData.GetHeroPower().ToStringWithThousandSeperators());

    public static string BuildStatText(int spriteIndex, string spriteColor, double currentValue, double nextValue, bool showNextValue)
    {
        string icon = $"<size=70%><voffset=0.15em><sprite={spriteIndex} color={spriteColor}></voffset></size>";
        string now = $"{icon} {currentValue.ToStringWithThousandSeperators()}";
        string next = $"{icon} <color={Writing.Better}>{nextValue.ToStringWithThousandSeperators()}</color>";
        return showNextValue ? $"{now}  <size=90%><sprite=23 color={Writing.Better}></size>  {next}" : now;
    }
}
