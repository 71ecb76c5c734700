using Game;

namespace Desktop.Tests;

/// <summary>Shows pictures in the frames of the game's cards, without needing an item or a hero.</summary>
static class Framing
{
    /// <summary>Adds a picture with the frame and the background that a card of this rarity has.</summary>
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
