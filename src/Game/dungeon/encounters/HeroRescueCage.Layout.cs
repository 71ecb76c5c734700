namespace Game;

partial class HeroRescueCage
{
    /// <summary>The sign of a side quest: it hops above the cage, and shows the way from the edge of the screen.</summary>
    public static readonly Template Indicator = Ui.Template<Marker>("Cage Marker", static (ui, marker) =>
    {
        // Its target is the prisoner and not the roof, or a cage in plain sight would count as out of it and have the sign on his face.
        marker.OnScreen = ui.Box("Above", () =>
            Medallion(ui).Object.Sways(TweenTarget.Move, Vector2.Zero, new Vector2(0, 9), .5f, TweenClock.Real))
            .At(Anchor.MiddleCenter, 0, -54, 36, 36).Object;
        marker.OffScreen = ui.Box("At the Edge", () =>
        {
            marker.Pointer = ui.Box("Pointer", () =>
            {
                var arrow = ui.Picture(Signs.Back, colour: Theme.Gold, outline: 1.5f).At(Anchor.MiddleCenter, 0, -25, 20, 20);
                arrow.Transform.LocalRotation = Euler(0, 0, -90);
            }).Fill();
            Medallion(ui);
        }).At(Anchor.MiddleCenter, 0, 0, 36, 36).Object;
    });

    /// <summary>The cage whose sign hops at this pixel.</summary>
    public static FingerSelectable? SignedAt(Vector2 pixel)
    {
        var place = new Vector3(PhoneFrame.ToCanvas(pixel), 0);
        var cages = Scenes.FindAll<Marker>().Where(static sign => sign.Target.Get<HeroRescueCage>() is not null);
        return cages.FirstOrDefault(sign => sign.OnScreen is { ActiveInHierarchy: true } above && above.Rect.Contains(place))
            ?.Target.Get<FingerSelectable>();
    }

    static RectTransform Medallion(Ui ui) => ui.Box("Medallion", () =>
    {
        ui.Picture(Pieces.Medallion(Theme.Gold, Theme.Travel)).Fill();
        ui.Picture(Signs.Lock, colour: Theme.White, outline: 1).Fill(new(9));
    }).At(Anchor.MiddleCenter, 0, 0, 36, 36);
}
