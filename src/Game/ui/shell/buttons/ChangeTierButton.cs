namespace Game;

/// <summary>A button that shows the world tier and opens the screen where the tier can be changed.</summary>
public sealed class ChangeTierButton : Component
{
    public Image tierBannerImg;
    public CustomLocalizedText tierText;

    public static ChangeTierButton Build(Ui ui, Action click) => ui.Part<ChangeTierButton>("Change Tier", tier =>
    {
        tier.tierBannerImg = ui.Shade(Pieces.Panel);
        ui.Picture(Signs.Star, colour: Theme.Gold, outline: 1.2f).At(Anchor.MiddleLeft, 9, 0, 17, 17);
        tier.tierText = ui.Localized(Text.Value).Fill(new(28, 20, 0, 0));
        ui.Picture(Signs.Forward, outline: 1).At(Anchor.MiddleRight, 7, 0, 12, 12);
        Ui.Pressable(tier, click);
    }).Wide(116).Tall(36);

    public void Set()
    {
        int tier = EventManager.GetInvasionTier();
        tierText.Apply(LocalizationTable.General, Writing.TierKey(tier));
        tierBannerImg.Sprite = GameConstants.Instance.ImagesOfTier(tier).tierMapBg;
    }

    public void TierChanged(int tier) => Set();

    protected override void Enabled()
    {
        Set();
        EventManager.OnInvasionTierChanged += TierChanged;
    }

    protected override void Disabled() => EventManager.OnInvasionTierChanged -= TierChanged;
}
