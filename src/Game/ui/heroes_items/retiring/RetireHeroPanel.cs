namespace Game;

/// <summary>Retires a hero for Medals. This can't be undone. The player keeps the hero's items.</summary>
public sealed partial class RetireHeroPanel : Component
{
    /// <summary>Additional Medals for watching a video, in per cent.</summary>
    const double VideoBonus = 20;

    /// <summary>
    /// Seconds from the start of the farewell until the Medals fly to the wallet. The farewell must last longer than this.
    /// </summary>
    const float MedalsFlyAfter = 1.2f;

    public CharacterInfoPanel characterInfoPanel;
    public HeroCardUi heroCardUi;
    public Label amountToGiveText, retireWithAdButtonText;
    public Button retireButton;
    public RetireHeroMenuConfirmationPanel retireHeroMenuConfirmationPanel;
    public Farewell animator;
    public HeroDetailsPanel heroDetailsPanel;
    public Transform currencyParticleStartPosition;

    /// <summary>The hero who is to be retired. Null after he has retired, and while the screen is closed.</summary>
    public Character_Data? characterData;

    SceneObject _videoIcon;
    CustomLocalizedText _videoButtonText;

    double BaseAmount => MyTools.Instance.CalculateRetireCurrencyAmountToGive(characterData!);

    protected override void Disabled()
    {
        characterData = null;
        retireHeroMenuConfirmationPanel.ClosePanel();
    }

    public void Init(Character_Data characterData)
    {
        this.characterData = characterData;
        characterInfoPanel.Init(characterData);
        heroCardUi.InitForRetirePanel(characterData);
        SetTexts();
        animator.Prepare(characterData.characterRarity);
        EventManager.SetTopCurrencyPanelCurrencies(CurrencyType.Medal, CurrencyType.Gold, CurrencyType.Darizavare, CurrencyType.Medal);
        Object.SetActive(true);
    }

    public double CalculateAdBonus() => BaseAmount / 100 * VideoBonus;

    public double CalculateRetireCurrencyAmountToGive(bool withAds) => BaseAmount + (withAds ? CalculateAdBonus() : 0);

    public void SetTexts()
    {
        var (amount, bonus) = (BaseAmount, CalculateAdBonus());
        amountToGiveText.Say(() => Writing.Short(amount));
        retireWithAdButtonText.Say(() => "+" + Medals(bonus));
        bool noAds = GlobalVariables.Instance.isNoAdsBought;
        _videoIcon.SetActive(!noAds);
        _videoButtonText.Apply(LocalizationTable.UI, noAds ? "Retire" : "Retire with a video");
    }

    public void OnClickRetire() => Ask(withAds: false);

    public void OnClickRetireWithAds() => Ask(withAds: true);

    public void RetireHero(bool withAds)
    {
        if (characterData is not { } hero)
            return;
        MainSceneAudioManager.Instance?.PlayRetireHero(hero.characterRarity == Rarity.Legendary);
        hero.LeaveParty();
        hero.LeaveMine();
        hero.LeaveExpedition();
        foreach (var slot in hero.equippedItems.slotsAndItems)
            hero.equippedItems.EquipItem(slot.slotType, null);
        GlobalVariables.Instance.allCharacters.Remove(hero);

        double amount = CalculateRetireCurrencyAmountToGive(withAds);
        EventManager.IncreaseCurrency(CurrencyType.Medal, amount);
        AnalyticsManager.Instance.ResourceFlow(CurrencyType.Medal, amount, "Character", "Retire");
        amountToGiveText.Say(() => Writing.Short(amount));
        animator.Play();
        LeaveScreensOfHero();
        characterData = null;
        EventManager.SaveGame(SaveType.SaveAll);
        CallLater(MedalsFlyAfter, StartCurrencyParticle);
    }

    public void StartCurrencyParticle() => EventManager.PlayClaimCurrencyParticle(currencyParticleStartPosition, CurrencyType.Medal);

    public void ClosePanel() => Object.SetActive(false);

    internal static string Medals(double amount) => $"{Writing.Short(amount)}<sprite={Writing.SpriteOf(CurrencyType.Medal)}>";

    void Ask(bool withAds)
    {
        if (characterData is not null)
            retireHeroMenuConfirmationPanel.Init(withAds, CalculateRetireCurrencyAmountToGive(withAds));
    }

    /// <summary>Closes the screens about the retired hero, and goes back to the roster or the camp.</summary>
    void LeaveScreensOfHero()
    {
        if (heroDetailsPanel.Object.ActiveSelf)
        {
            heroDetailsPanel.OnClose();
            heroDetailsPanel.Object.SetActive(false);
            GetInParents<MainCanvas_OpenPanelsByEvent>()!.CloseHeroDetailsPanel();
            return;
        }
        EventManager.CloseTabsPanel();
        EventManager.OpenMainMenu();
    }
}

/// <summary>Asks the player whether to retire the hero, and shows how many Medals this brings.</summary>
public sealed partial class RetireHeroMenuConfirmationPanel : Component
{
    public SceneObject retireButton, retireWithAdsButton;
    public RetireHeroPanel retireHeroPanel;
    public Label amountToGiveText;

    public void Init(bool withAds, double amountToGive)
    {
        retireButton.SetActive(!withAds);
        retireWithAdsButton.SetActive(withAds);
        amountToGiveText.Say(() => RetireHeroPanel.Medals(amountToGive));
        Object.SetActive(true);
        // This button retires the hero when it gives its reward, which is usually after a video.
        retireWithAdsButton.Get<AdButton>()!.Init(AdComplete, retireHeroPanel.characterData);
    }

    public void OnClickRetire() => Retire(withAds: false);

    public void AdComplete() => Retire(withAds: true);

    public void ClosePanel() => Object.SetActive(false);

    void Retire(bool withAds)
    {
        retireHeroPanel.RetireHero(withAds);
        ClosePanel();
    }
}
