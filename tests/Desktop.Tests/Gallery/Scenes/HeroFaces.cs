using Game;

namespace Desktop.Tests;

/// <summary>The portraits of all heroes, as their cards show them.</summary>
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
                ui.Card(look.ID % 5, Assets.Get<Sprite>(look.characterSprite.Address), $"{look.ID}");
        }, gap: 4).Fill(new(4, 4, 10, 0));
    }
}
