/*
 * Builds the main quest's card in code and paints the picture of its dungeon. Build makes one
 * column with two panels, the quest card and the end panel, and keeps the created widgets in
 * fields. BuildCard leaves the texts empty; Fill writes them each time the card is enabled or a
 * reward is claimed, and calls ShowPlace if there is a quest. ShowPlace therefore needs the
 * pictures that BuildCard has stored.
 */
namespace Game;

partial class QuestMenuMainQuestUi
{
    const float PictureHeight = 132;

    public static QuestMenuMainQuestUi Build(Ui ui)
    {
        // Assigned in the callback, so Column has to run it before it returns, or Build would
        // return null.
        QuestMenuMainQuestUi card = null!;
        ui.Column(() =>
        {
            // The column around both panels. Fill disables it when no quest is left and the end
            // panel isn't due. If the end panel is due, Fill disables only the card, so that its
            // neighbour stays visible.
            var both = ui.Here.Object;
            card = ui.Section<QuestMenuMainQuestUi>("Main Quest", made => made.BuildCard(ui), Pieces.GoldPanel);
            (card.mainQuestParentToDisableOnRestart, card.mainQuestCompleteUi) = (both, BuildEnd(ui));
        }, name: "Main Line");
        return card;
    }

    void BuildCard(Ui ui)
    {
        ui.Box("Picture", () =>
        {
            sky = ui.Layer(Pieces.Inset, "Sky");
            ui.Masked("Light", new(2.6f), () => glow = ui.Rays(Theme.Gold.Cover(.3f), glow: .5f).At(Anchor.MiddleCenter, 0, 0, 260, 260));
            // The portraits cut off some ears and horns, so they need a frame.
            ui.Box("Leader", () =>
            {
                ui.Layer(Pieces.CardFrame(Theme.Foe), "Frame");
                ui.Layer(Pieces.CardField(Theme.Foe), "Field");
                // ShowPlace hides the direct parent of this picture. It must stay a child of the
                // Leader box, or an empty frame would remain for a dungeon without bosses.
                boss = ui.LoadedPicture("Boss").Fill(new(2.6f));
            }).At(Anchor.MiddleRight, 13, 0, 108, 108);
            vista = ui.Picture(null).At(Anchor.MiddleLeft, 11, 0, 119, 110);
            ui.Box("Chapter", () =>
            {
                ui.Label("Chapter", Text.Label.Of(Theme.Cream)).Top(17);
                ui.Picture(Pieces.Medallion(Theme.Gold, Theme.Panel)).At(Anchor.LowerCenter, 0, 0, 56, 56);
                questIndexText = ui.Label("", Text.Title.Of(Theme.Gold)).At(Anchor.LowerCenter, 0, 1, 48, 56);
            }).At(Anchor.MiddleCenter, 0, 0, 80, 77);
        }).Tall(PictureHeight);
        headerText = ui.Localized(Text.Title.Sized(27)).Tall(34);
        explanationText = ui.Localized(Text.Sentence.Sized(18).Of(Theme.Cream)).Tall(56);
        ui.Rule();
        BuildFoot(ui, OnClickGoToMap, OnClickClaim);
    }

    /// <summary>
    /// Starts hidden. Fill shows it only if there is no main quest and showCompleteUiThisSession is
    /// set.
    /// </summary>
    static SceneObject BuildEnd(Ui ui) => ui.Panel(() =>
    {
        ui.Box("Picture", () =>
        {
            ui.Layer(Pieces.CardField(Theme.Progress), "Sky");
            ui.Masked("Light", new(2.6f), () => ui.Rays(Theme.Gold.Cover(.6f)).At(Anchor.MiddleCenter, 0, 0, 380, 380));
            ui.Picture(new ModelSprite("Emblem"), outline: 2.4f).At(Anchor.MiddleCenter, 0, 0, 176, 176);
        }).Tall(190);
        ui.Label("The lanterns burn again", Text.Title.Sized(27).Of(Theme.Gold)).Tall(34);
        ui.Label("Every island has its light back. But the dark has only withdrawn: the higher world tiers are open on the map.",
            Text.Sentence.Sized(16));
    }, Pieces.GoldPanel, name: "End of the Line").Hidden();

    void ShowPlace(DungeonData_SO dungeon)
    {
        // Biomes without a case of their own get 0x5ca83c. The sky uses the colour unchanged, the
        // glow a lighter and partly transparent one.
        var colour = Colour.Hex(dungeon.biome switch { Biome.Deep_Dungeons => 0x7a44c8u, Biome.Cemetery => 0x2c8c8c, _ => 0x5ca83c });
        (vista.Sprite, sky.Sprite, glow.Colour) = (Vistas.Of(dungeon), Pieces.CardField(colour), colour.Lighter(.5f).Cover(.45f));
        // Show the dungeon's original boss, even if an invasion has replaced him in the meantime.
        boss.Transform.Parent!.Object.SetActive(dungeon.bosses.Count > 0);
        // With no bosses nothing is loaded and the old image stays, but its box is already hidden
        // by then.
        if (dungeon.bosses is [var leader, ..])
            boss.LoadImageAsync(leader.imgRef);
    }
}
