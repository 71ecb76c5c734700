/*
 * Reads the game content, reduces the items that have an icon to distinct triples of category,
 * rarity and icon address, and draws one framed picture per triple in a single grid.
 */
using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>The icons of all items, sorted by category, in the frames of their rarities.</summary>
public sealed class IconsOfItems : Exhibit
{
    const int Columns = 11;

    public override void Build()
    {
        GameStart.ReadContent(Shortcut.Content);
        var ui = Ui.Canvas("Main Canvas");
        ui.Shade(Pieces.Backdrop);
        var items = Assets.All<ItemDefinition>().Where(static item => item.HasAttribute("IconRef"))
            .Select(static item => (type: item.category.Name, rarity: item.Get<Rarity>("Rarity"), icon: item.Get<AssetReference>("IconRef")!.Address))
            .Distinct().OrderBy(static item => item.type, StringComparer.Ordinal).ThenBy(static item => item.icon, StringComparer.Ordinal).ToArray();
        var grid = ui.Grid(Columns, 64, 66, () =>
        {
            foreach (var (_, rarity, icon) in items)
                ui.Framed(rarity, Assets.Get<Sprite>(icon));
        }, gap: 4).At(Anchor.UpperLeft, 6, 6, Columns * 68, 1200);
        // A cell and its gap take 64 + 4 = 68 units, so 11 columns take 748. The scale 388 / 748,
        // about 0.52, shrinks them to 388.
        grid.LocalScale = new(388f / (Columns * 68));
    }
}
