namespace Game;

/// <summary>The card of a pack of Diamonds. The amount is only for display; what the player gets depends on the product's id.</summary>
public sealed class StoreInApp_Gem : StoreInApp_Base
{
    public const float Width = 122, Height = 190;

    public double currencyAmount;

    /// <summary>Whether the pack gives more Diamonds for the money than the smallest pack.</summary>
    public bool doesContainExtra;

    /// <summary>How many more Diamonds the pack gives for the money than the smallest pack, in per cent.</summary>
    public int salePercentage;
    public Label headerText;
    public CustomLocalizedText descriptionText, saleText;
    public SceneObject banner;
    public Transform rewardParticleEmitPosition;

    /// <param name="worth">Position of the pack among all packs, from 0 for the smallest to 1 for the largest.</param>
    public static StoreInApp_Gem Build(Ui ui, DiamondPack pack, float worth) => ui.Part<StoreInApp_Gem>(pack.inAppId, card =>
    {
        (card.inAppId, card.currencyAmount) = (pack.inAppId, InAppManager.Diamonds[pack.inAppId]);
        (card.salePercentage, card.doesContainExtra) = (pack.salePercentage, pack.salePercentage > 0);
        var colour = Theme.Rarity[(int)(worth < .3f ? Rarity.Rare : worth < .7f ? Rarity.Epic : Rarity.Legendary)];
        ui.Showcase(colour, lightAt: new(Width / 2, 82), lightSize: 140 + 70 * worth);
        card.headerText = ui.Label("", Text.Heading.Sized(22)).Named("Amount").Top(24, down: 8, aside: 6);
        card.headerText.Say(() => $"<sprite=1>{Writing.Short(card.currencyAmount)}");
        float size = 76 + 30 * worth;
        card.rewardParticleEmitPosition =
            ui.Picture(StorePictures.Of(pack.inAppId), outline: 1.6f).At(Anchor.UpperCenter, 0, 82 - size / 2, size, size - 8).Transform;
        ui.Layer(Pieces.CardFoot, "Band").Bottom(61, up: 3.4f, aside: 3.4f);
        card.descriptionText = ui.Localized(Text.Small.Of(Theme.Cream)).Named("Name").Bottom(15, up: 46, aside: 6);
        card.descriptionText.Apply(LocalizationTable.Store, "Product_" + pack.inAppId);
        card.PriceButton(ui, card.OnClickBuy, 36).Bottom(36, up: 8, aside: 8);
        card.banner = ui.Box("Extra", () =>
        {
            ui.Layer(Pieces.Tag(Theme.Danger), "Field");
            card.saleText = ui.Localized(Text.Label.Sized(14).Of(Theme.White)).Fill(new(2, 2, 0, 0));
            card.saleText.Apply(LocalizationTable.Store, "ExtraPercent", ("XX", pack.salePercentage));
        }).At(Anchor.UpperRight, 0, 33, 46, 19).Object;
    });

    public override void Init()
    {
        base.Init();
        SetTexts();
    }

    public void SetTexts() => banner.SetActive(doesContainExtra);

    public void SetCurrencyAmount(double amount)
    {
        currencyAmount = amount;
        SetTexts();
    }

    public override void OnPurchaseComplete()
    {
        if (IsActiveAndEnabled)
            EventManager.PlayClaimCurrencyParticle(rewardParticleEmitPosition, CurrencyType.Diamonds);
    }
}

/// <summary>The store's section with the packs of Diamonds. Remote values can hide single packs.</summary>
public sealed class ResourcesContainer : Component
{
    const string RemoteName = "StoreItemCurrencyValues";

    public List<StoreInApp_Gem> inAppUis = [];

    public static ResourcesContainer Build(Ui ui, List<DiamondPack> packs) => ui.Shelf<ResourcesContainer>("Diamond Packs", shelf =>
    {
        ui.ShelfSign("Shelf_Diamonds");
        ui.Grid(3, StoreInApp_Gem.Width, StoreInApp_Gem.Height, () =>
        {
            foreach (var (place, pack) in packs.Index())
                shelf.inAppUis.Add(StoreInApp_Gem.Build(ui, pack, place / Math.Max(1f, packs.Count - 1)));
        }, gap: 7);
    });

    public void Init()
    {
        CustomDebug.Log($"{RemoteName}: " + RemoteConfigManager.GetRemoteValue(RemoteName, "[]"));
        foreach (var row in RemoteConfigManager.GetRemoteList<RemoteConfig_StoreItemsCurrencyClass>(RemoteName).Where(static row => !row.isActive))
            inAppUis.Find(card => card.inAppId == row.inAppId)?.Object.SetActive(false);
    }
}
