using Game;

namespace Desktop.Tests;

/// <summary>For sheets of pictures, which have no items or heroes behind them.</summary>
static class Framing
{
    /// <summary>A picture on the frame and field of the game's cards.</summary>
    public static Image Framed(this Ui ui, Rarity rarity, Sprite? picture)
    {
        Image image = null!;
        ui.Box("Framed", () =>
        {
            ui.Shade(Pieces.CardFrame((int)rarity));
            ui.Shade(Pieces.CardField((int)rarity));
            image = ui.Picture(picture).Fill(new(picture is PortraitSprite ? 2.6f : 5));
        });
        return image;
    }
}
