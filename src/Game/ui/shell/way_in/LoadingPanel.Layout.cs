/*
 * Builds the screen that covers the game while a destination loads. The component sits on the
 * canvas object, and the visible screen is a child box stored in obj, so hiding the box leaves the
 * component's own object active. Fill draws the backdrop first and keeps the picture and the
 * destination's name in fields, since both start without content.
 */
namespace Game;

partial class LoadingPanel
{
    /// <summary>
    /// Number of tips. The keys run from Tip_1 to Tip_10, so a higher number needs further texts
    /// under the following keys.
    /// </summary>
    const int Tips = 10;

    /// <summary>The frame around the picture of the destination.</summary>
    static readonly Piece GoldRim = new("Gold Rim", new(new(-1.5f), 29.5f, Theme.Ink), new(default, 28, Theme.Gold, Theme.Spend.Shade(.8f)));

    public static LoadingPanel Build(Transform? parent)
    {
        var ui = Ui.Canvas("Loading Panel", CanvasOrder.Loading, parent);
        return ui.Here.Object.Add<LoadingPanel>(loading =>
        {
            loading.obj = ui.Box("Loading Screen", () => loading.Fill(ui)).Fill().Object;
            loading.obj.SetActive(false);
            // The delay hides the first frames of a scene, in which portraits are rendered and cameras find their place.
            Curtain.FadesAway(loading.obj, seconds: .3f, delay: .2f);
        });
    }

    void Fill(Ui ui)
    {
        Curtain.Night(ui);
        ui.Rays(Theme.Rarity[(int)Rarity.Epic], 16, .5f).At(Anchor.MiddleCenter, 0, -90, 820, 820);
        ui.Shade(GoldRim).At(Anchor.MiddleCenter, 0, -90, 272, 251);
        // Shares its centre with the rim, which is 272 by 251, so 4 of the rim shows on each side.
        picture = ui.Picture(null).At(Anchor.MiddleCenter, 0, -90, 264, 243);
        ui.Label("On the way to", Text.Label.Of(Theme.Gold)).At(Anchor.MiddleCenter, 0, 64, 360, 18);
        explanationText = ui.Localized(Text.Title).At(Anchor.MiddleCenter, 0, 92, 372, 36).Named("Destination");
        Curtain.Dots(ui).At(Anchor.MiddleCenter, 0, 136, 100, 20);
        ui.Panel(() =>
        {
            var tip = ui.Localized(Text.Sentence.Sized(17).Of(Theme.Cream)).Named("Tip");
            tip.Object.Add<DisplayRandomText>(tips =>
                (tips.text, tips.textList) = (tip, [.. Enumerable.Range(1, Tips).Select(static number => $"Tip_{number}")]));
        }).Bottom(68, up: 44, aside: 28);
    }
}
