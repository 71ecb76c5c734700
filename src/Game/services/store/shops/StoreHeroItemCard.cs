namespace Game;

/// <summary>A hero on sale, with the button that hires him.</summary>
public sealed class StoreHeroItemCard : Component
{
    public const float Height = HeroCardUi.Height + 12 + ButtonHeight;

    const float ButtonHeight = 46;

    public static readonly Template Template = Ui.Template<StoreHeroItemCard>("Hero for Sale", static (ui, card) =>
    {
        card.Wide(HeroCardUi.Width).Tall(Height);
        card.heroCardUi = HeroCardUi.Build(ui).Top(HeroCardUi.Height);
        card.buyButton = BuyButton.Build(ui, currency: CurrencyType.Diamonds, height: ButtonHeight).Named("Hire").Bottom(ButtonHeight);
        card.buyButton.useStoreConfirmationPanel = true;
        var video = AdButton.Build(ui, "Free", StoreHeroesUi.LimiterId, ButtonHeight).Bottom(ButtonHeight);
        AdLimiter.Build(ui, video, StoreHeroesUi.LimiterId, maxWatchCount: 1);
        card.freeButton = video.Hidden();
    });

    public BuyButton buyButton;

    /// <summary>Carries the video button.</summary>
    public SceneObject freeButton;
    public HeroCardUi heroCardUi;

    /// <summary>0: he comes for a video.</summary>
    public double price;
    public Character_Data characterData;
    public StoreHeroesUi? storeHeroesUi;

    bool _isBought;

    public void Init(Character_Data hero, double price, bool isBought, StoreHeroesUi shop)
    {
        (characterData, this.price, storeHeroesUi) = (hero, price, shop);
        heroCardUi.InitForRetirePanel(hero);
        buyButton.Init(price, OnClickBuy);
        if (price <= 0)
            freeButton.Get<AdButton>()!.Init(OnClickBuyWithRewarded);
        Show(isBought);
    }

    /// <summary>The button has taken the price.</summary>
    public void OnClickBuy()
    {
        if (_isBought)
            return;
        GlobalVariables.Instance.allCharacters.Add(characterData);
        EventManager.OpenStoreItemClaimPanel(null, new PackOpener().OpenCharacterPack(characterData), null, null);
        Show(isBought: true);
        storeHeroesUi!.CharacterBought(characterData);
        EventManager.SaveGame(SaveType.SaveCharacters);
        EventManager.SaveGame(SaveType.SaveInventory);
    }

    public void OnClickBuyWithRewarded() => OnClickBuy();

    /// <summary>The video button goes when he is hired: videos and limiter would switch it on again.</summary>
    void Show(bool isBought)
    {
        _isBought = isBought;
        freeButton.SetActive(price <= 0 && !isBought);
        buyButton.Object.SetActive(!freeButton.ActiveSelf);
        buyButton.OverrideInteractableFalse(isBought);
        if (isBought)
            buyButton.SetPriceTextFromOutside(LocalizationTable.UI, "Hired", caps: true);
    }
}
