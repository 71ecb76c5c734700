/*
 * Builds the look of a contract row as a template, which QuestMenuConfirmPanel instantiates for
 * its popup. The builder fills the fields that the rest of the class works with: backgrounds,
 * texts, buttons and the reward's picture. The row has the reward on one side, the words in the
 * middle and a column of buttons. Every button is created here, and SetButtons picks the ones that
 * fit the contract's state.
 */
namespace Game;

// Contracts on offer look like notices on parchment. Accepted ones are dark, like the rest of the screen.
partial class ContractItemUi
{
    const float ButtonWidth = 88;

    static readonly Piece Parchment = new("Parchment",
        new(new(-1.2f, -1.2f, -1, -3), 11, Theme.Ink),
        new(default, 10, Colour.Hex(0xd8b070), Colour.Hex(0xa87c44)),
        new(new(2), 8, Colour.Hex(0xfbefd0), Colour.Hex(0xecd6a4)));

    /// <summary>
    /// A copy of this template shows no contract until Init is called on it, because the texts and
    /// the visible buttons depend on the contract.
    /// </summary>
    public static readonly Template Row = Ui.Template<ContractItemUi>("Contract", static (ui, row) =>
    {
        (row.inactiveBG, row.activeBG) = (Parchment, Pieces.PanelOf(Colour.Hex(0x302a4e), Colour.Hex(0x7a6cb0)));
        (row.completeBG, row.bonusBG) = (Pieces.PanelOf(Colour.Hex(0x1e3c24), Theme.Confirm), Pieces.PanelOf(Colour.Hex(0x40264a), Theme.Progress));
        row.bg = row.Tall(88).Object.Add<Image>();
        row.rerollSfx = Sounds.Get("Reroll");
        ui.Row(() =>
        {
            row.BuildReward(ui);
            ui.Box("Words", () =>
            {
                row.headerTextLocalized = ui.Localized(Text.Value.Sized(18), alignment: Anchor.MiddleLeft).Top(20, down: 2);
                // The localized text sets the words, while its inner label is kept separately so
                // that SetTexts can change the colour.
                row.headerText = Plain(row.headerTextLocalized.tmpUi!);
                row.localizeStringEvent = ui.Localized(Text.Sentence, alignment: Anchor.UpperLeft).Fill(new(0, 0, 25, 0));
                row.explanationText = row.localizeStringEvent.tmpUi!;
            }).Wide().Tall(72);
            row.BuildButtons(ui);
        }, gap: 8).Fill(new(7, 9, 6, 6));
    });

    void BuildReward(Ui ui) => ui.Box("Reward", () =>
    {
        rewardText = Plain(ui.Label("Reward", Text.Small.Sized(12)).Top(13));
        // The picture's transform is kept because the icons of a claimed reward start flying from
        // there.
        rewardParticleEmitPosition = ui.Picture(new ModelSprite("Diamond"), outline: 1.3f).At(Anchor.UpperCenter, 0, 14, 38, 38).Transform;
        rewardAmountText = Plain(ui.Label("", Text.Value.Sized(19)).Bottom(20));
    }).Wide(50).Tall(72);

    /// <summary>
    /// The column must have room for the buttons that SetButtons shows together. Accept and
    /// Exchange, or Go and Give back, take 37 + 6 + 29 = 72 of its 74 units.
    /// </summary>
    void BuildButtons(Ui ui) => ui.Column(() =>
    {
        ui.Here.Object.Get<LineGroup>()!.ChildAlignment = Anchor.MiddleCenter;
        // The text names a limit of three, but SetButtons compares with the menu's
        // maxActiveContractCount, so the two must be changed together.
        acceptButton = ui.Button("Accept", OnClickAccept, Theme.Confirm, height: 37).SaysWhy("You can have three contracts at a time").Object;
        claimButton = ui.Button("Claim", OnClickClaim, Theme.Confirm, height: 50).Object;
        goToDungeonButton = ui.Button("Go", OnClickGoToDungeon, Theme.Travel, height: 37).Object;
        rerollButton = ui.Button("Exchange", OnClickReroll, Theme.Video, height: 29).Object;
        cancelButton = ui.Button("Give back", OnClickCancel, height: 29).Object;
        bonusContractIndicator = ui.Box("Bonus", () =>
        {
            ui.Picture(new ModelSprite("Chest"), outline: 1.4f).At(Anchor.UpperCenter, 0, -2, 54, 54);
            ui.Label("Bonus", Text.Gold).Bottom(18);
        }).Tall(70).Object;
    }, gap: 6, name: "Buttons").Wide(ButtonWidth).Tall(74);

    /// <summary>Removes the outline of a label, because dark text on parchment doesn't need one.</summary>
    static Label Plain(Label label)
    {
        label.Outline = 0;
        return label;
    }
}
