using static Game.LocalizationTable;

namespace Game;

/// <summary>
/// Base class of the cards for main quests and side quests: shows the reward, and the buttons to claim it or to open the map.
/// </summary>
public abstract class QuestCard : Component
{
    public CustomLocalizedText rewardText;
    public Image rewardImg;
    public Button goToMapBtn, claimBtn;

    /// <summary>Frame around the reward's picture. For heroes and items, it has the colour of their rarity.</summary>
    public Image rewardFrame;

    /// <summary>Background of the reward's picture, in the colour of the frame.</summary>
    public Image rewardField;

    protected void ShowHero(CharacterClass characterClass, Rarity rarity) =>
        ShowThing(rarity, new(Heroes, LocalizationKeys.GetLocalizationKey(characterClass)), GameConstants.Instance.IconOf(characterClass));

    protected void ShowItem(ItemDefinition item)
    {
        var type = MyTools.Instance.GetItemType(item.category);
        ShowThing(item.Get<Rarity>("Rarity"), new(Items, LocalizationKeys.GetLocalizationKey(item.category)),
            GameConstants.Instance.IconOf(type));
    }

    protected void ShowMoney(CurrencyType currency, double amount)
    {
        rewardText.Apply("<indent=-5><font=Eczar-Medium SDF>{XX}</indent></font>",
            ("XX", () => currency == CurrencyType.Gold ? Writing.Short(amount) : Writing.Number(amount)));
        Show(GameConstants.Instance.GetCurrencyImage(currency).currencyImage, Theme.White, Theme.Progress);
    }

    void ShowThing(Rarity rarity, LocalizedString kind, Sprite picture)
    {
        rewardText.Apply($"<indent=-5><size=16><line-height=16><color=#{rarity.ColourCode()}>{{XX}}</color><br>{{YY}}",
            ("XX", new LocalizedString(General, LocalizationKeys.GetLocalizationKey(rarity))), ("YY", kind));
        Show(picture, Theme.RarityText[(int)rarity], Theme.Rarity[(int)rarity]);
    }

    void Show(Sprite picture, Colour tint, Colour frame) =>
        (rewardImg.Sprite, rewardImg.Colour, rewardFrame.Sprite, rewardField.Sprite) =
            (picture, tint, Pieces.CardFrame(frame), Pieces.CardField(frame));

    /// <summary>Builds the last row of the card, with the reward and the buttons.</summary>
    protected void BuildFoot(Ui ui, Action goToMap, Action claim) => ui.Row(() =>
    {
        ui.Box("Reward", () =>
        {
            (rewardFrame, rewardField) = (ui.Layer(Pieces.CardFrame(0), "Frame"), ui.Layer(Pieces.CardField(0), "Field"));
            rewardImg = ui.Picture(null, outline: 1.3f).Fill(new(7));
        }).Wide(54).Tall(54);
        ui.Box("Words", () =>
        {
            ui.Label("Reward", Text.Small, Anchor.MiddleLeft).At(5, 2, 110, 15);
            rewardText = ui.Localized(Text.Gold.Sized(24), alignment: Anchor.MiddleLeft).At(10, 19, 110, 32);
        }).Wide().Tall(54);
        goToMapBtn = ui.Button("Show the way", goToMap, Theme.Travel, height: 50).Wide(150);
        claimBtn = ui.Button("Claim", claim, Theme.Confirm, height: 50).Wide(150);
    }, name: "Foot").Tall(56);
}
