/*
 * Shows enemy portraits, then hero portraits, as small cards in one grid, with Face drawing each
 * card.
 */
using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>The portraits of all enemies, sorted by race and rank, and of some heroes.</summary>
public sealed class IconsOfFaces : Exhibit
{
    public override void Build()
    {
        // Comes first, as the enemies are looked up below.
        GameStart.ReadContent(Shortcut.Content);
        var ui = Ui.Canvas("Main Canvas");
        ui.Shade(Pieces.Backdrop);
        // Enemies that share race, rank and portrait give one card.
        var faces = Assets.All<Enemy_SO>().Select(static enemy => (enemy.enemyRacialType, enemy.enemyType, enemy.imgRef.Address)).Distinct()
            .OrderBy(static enemy => enemy.enemyRacialType).ThenBy(static enemy => enemy.enemyType);
        ui.Grid(8, 46, 46, () =>
        {
            foreach (var (_, rank, address) in faces)
                Face(ui, address, rank switch { EnemyType.Boss => 4, EnemyType.MiniBoss => 3, EnemyType.Elite => 2, _ => 0 });
            // Takes each third look, 1, 4 and so on to 40, which makes 14. Frame 1 is used for no
            // enemy rank.
            for (int look = 1; look <= 42; look += 3)
                Face(ui, $"portraits/Look{look}", 1);
        }, gap: 2).Fill(new(6, 6, 10, 0));
    }

    static void Face(Ui ui, string address, int rarity) => ui.Box(address, () =>
    {
        ui.Shade(Pieces.CardFrame(rarity));
        ui.Shade(Pieces.CardField(rarity));
        // The inset of 2.6 leaves the frame visible around the picture.
        ui.Picture(Assets.Get<Sprite>(address)).Fill(new(2.6f));
    });
}
