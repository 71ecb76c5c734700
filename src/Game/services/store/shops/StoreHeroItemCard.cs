namespace Game;

/// <summary>The card of a hero on sale, with the button that hires him.</summary>
public sealed class StoreHeroItemCard : Component
{
    public const float Height = HeroCardUi.Height + 12 + ButtonHeight;

    const float ButtonHeight = 46;

    public static readonly Template Template = Ui.Template<StoreHeroItemCard>("Hero for Sale", static (ui, card) =>
    {
        card.Wide(HeroCardUi.Width).Tall(Height);
        card.heroCardUi = HeroCardUi.Build(ui).Top(HeroCardUi.Height);
        card.buyButton = BuyButton.Build(ui, currency: CurrencyType.Diamonds, height: ButtonHeight).Named("Hire").Bottom(ButtonHeight);
        card.buyButton.namesWares = name => name.Apply(card.characterData.ShownName());
        var video = AdButton.Build(ui, "Free", StoreHeroesUi.LimiterId, ButtonHeight).Bottom(ButtonHeight);
        AdLimiter.Build(ui, video, StoreHeroesUi.LimiterId, maxWatchCount: 1);
        card.freeButton = video.Hidden();
    });

    public BuyButton buyButton;

    /// <summary>Object with the button that offers the hero for a video.</summary>
    public SceneObject freeButton;
    public HeroCardUi heroCardUi;

    /// <summary>Price in Diamonds. 0 means that the hero costs a video instead.</summary>
    public double price;
    public Character_Data characterData;
    public StoreHeroesUi? storeHeroesUi;

    /// <summary>
    /// The hero shop of the current scene. If there is none, for example because the video ended in a dungeon, the shop that filled this
    /// card.
    /// </summary>
    StoreHeroesUi Shop => Scenes.Find<StoreHeroesUi>(inactive: true) ?? storeHeroesUi!;

    public void Init(Character_Data hero, double price, bool isBought, StoreHeroesUi shop)
    {
        (characterData, this.price, storeHeroesUi) = (hero, price, shop);
        heroCardUi.InitForRetirePanel(hero);
        buyButton.Init(price, OnClickBuy);
        if (price <= 0)
            freeButton.Get<AdButton>()!.Init(() => OnClickBuyWithRewarded(hero));
        Show(isBought);
    }

    /// <summary>Hires the hero. The button has already taken the price.</summary>
    public void OnClickBuy() => Hire(characterData);

    /// <param name="offered">
    /// The hero who was offered when the video began. When the video ends, the card may show another hero, or no longer exist. The hero may
    /// also have been hired with an earlier video.
    /// </param>
    public void OnClickBuyWithRewarded(Character_Data offered)
    {
        if (!Shop.IsSold(offered))
            Hire(offered);
    }

    void Hire(Character_Data hero)
    {
        GlobalVariables.Instance.allCharacters.Add(hero);
        QuietMoment.Reveal(null, new PackOpener().OpenCharacterPack(hero), null);
        Shop.CharacterBought(hero);
        EventManager.SaveGame(SaveType.SaveCharacters);
        EventManager.SaveGame(SaveType.SaveInventory);
    }

    /// <summary>
    /// Shows the button for Diamonds or the one for a video. The video button is hidden once the hero is hired, because it would be enabled
    /// again whenever a video is available.
    /// </summary>
    void Show(bool isBought)
    {
        freeButton.SetActive(price <= 0 && !isBought);
        buyButton.Object.SetActive(!freeButton.ActiveSelf);
        buyButton.OverrideInteractableFalse(isBought);
        if (isBought)
            buyButton.SetPriceTextFromOutside(LocalizationTable.UI, "Hired", caps: true);
    }
}
