/*
 * Fills one grid with a framed portrait for each look in the assets and writes its id in the lower
 * left corner.
 */
using Game;

namespace Desktop.Tests;

/// <summary>The portraits of all heroes, with their ids.</summary>
public sealed class HeroFaces : Exhibit
{
    public override void Build()
    {
        Wardrobe.Open();
        var ui = Ui.Canvas("Main Canvas");
        ui.Shade(Pieces.Backdrop);
        ui.Grid(6, 62, 92, () =>
        {
            foreach (var look in Assets.All<ModularCharacter_SO>())
            {
                // The frame only cycles through five rarities by id, so id 7 gets rarity 2; it
                // says nothing about the hero.
                var face = ui.Framed((Rarity)(look.ID % 5), Assets.Get<Sprite>(look.characterSprite.Address));
                ui.Within(face.Transform, () => ui.Label($"{look.ID}", Text.Label, Anchor.LowerLeft).Fill());
            }
        }, gap: 4).Fill(new(4, 4, 10, 0));
    }
}
