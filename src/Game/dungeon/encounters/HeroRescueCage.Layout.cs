namespace Game;

partial class HeroRescueCage
{
    /// <summary>
    /// The marker of a cage. It hops above the cage or, if the cage is out of view, points to it from the edge of the screen.
    /// </summary>
    public static readonly Template Indicator = Ui.Template<Marker>("Cage Marker", static (ui, marker) =>
    {
        // The marker's target is the prisoner, so the icon is raised above the cage. With the roof as the target, the marker would already
        // move to the edge of the screen when only the roof is out of view.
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

    /// <summary>Returns the cage whose marker is at this pixel, or null. Ignores markers at the edge of the screen.</summary>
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
