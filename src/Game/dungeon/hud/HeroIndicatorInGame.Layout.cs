namespace Game;

partial class HeroIndicatorInGame
{
    /// <summary>Gives a fighter a marker. The marker's object is only created by the layer that shows it.</summary>
    public static void Attach(SceneObject fighter, Character_Data hero) => fighter.Add<MarkerTarget>(target =>
    {
        target.Offset = At(0, EffectKit.Chest, 0);
        target.Marker = Ui.Template<HeroIndicatorInGame>("Hero Marker", (ui, indicator) =>
        {
            indicator.Build(ui);
            indicator.Init(hero);
        });
    });

    void Build(Ui ui)
    {
        foreach (var rarity in Enum.GetValues<Rarity>())
        {
            rarityBgs.Add(Assets.Get<Sprite>($"markers/{rarity}/back"));
            rarityArrows.Add(Assets.Get<Sprite>($"markers/{rarity}/arrow"));
        }
        var marker = Object.Add<Marker>();
        marker.OffScreen = ui.Box("At the Edge", () =>
        {
            // The image of the arrow points down, but the pointer of a marker must point up.
            marker.Pointer = ui.Box("Pointer", () => arrow = ui.Picture(null).At(Anchor.MiddleCenter, 0, -24, 17, 17)).Fill();
            arrow.Transform.LocalRotation = Euler(0, 0, 180);
            bg = ui.Shade(rarityBgs[0]).Fill(new(5));
            classImg = ui.Picture(null).Fill(new(12));
            ui.Here.Object.Add<Image>(static reach => reach.Colour = Colour.Clear);
            Ui.Pressable(ui.Here, OnClick);
        }).At(Anchor.MiddleCenter, 0, 0, 44, 44).Object;
    }
}
