/*
 * Shows nine knights, each changed by one entry of Looks, and lays pictures over them on a canvas.
 * Images draws icons and portraits in colour and in grey, Window shows what a second camera
 * renders into a texture, and Edge covers the canvas with a screen effect. The main camera hides
 * the layer Guide, and the second camera sees nothing else, so neither shows the other's figures.
 */
using Game;

namespace Desktop.Tests;

/// <summary>
/// All changes that a material can make to a figure, and everything that is rendered into a texture: icons, portraits, and the view of a
/// second camera.
/// </summary>
public sealed class Materials : Exhibit
{
    /// <summary>
    /// The layer of the figure in the small window. The main camera switches it off and the second
    /// camera draws only this one.
    /// </summary>
    const int Guide = 9;

    /// <summary>
    /// A name and the change it stands for. The changes go to the renderer of one knight, after
    /// that knight is complete. Nine entries fill three rows of three.
    /// </summary>
    static readonly (string name, Action<FigureRenderer> change)[] Looks =
    [
        ("Plain", static _ => { }),
        ("Frozen", static one => one.Material.Set("_StatusColor", Colour.Hex(0x60c8ff, .6f))),
        ("Hit", static one => one.Material.Set("_FresnelPower", .5f)),
        ("Grey", static one => one.Material.Set("_Grey", 1)),
        ("Tinted", static one => one.Material.Set("_Color", Colour.Hex(0xff9080))),
        ("Ghost", static one => one.Material.Set("_Opacity", .5f)),
        ("Unlit", static one => one.Material.Shader = Shader.Unlit),
        ("Glowing", static one =>
        {
            one.Material.Shader = Shader.Glowing;
            one.Material.Set("_Color", Colour.Hex(0x1c3c70));
        }),
        ("Shadow only", static one => one.Shadows = ShadowMode.ShadowsOnly),
    ];

    public override void Build()
    {
        Look(new(0, 15, 13), new(0, .2f, 1.3f), 43).ShowLayer(Guide, false);
        Light(Mood.Dungeon with { Sun = new(.95f, .9f, .95f) });
        Still(Masonry.Floor(-7, -9, 14, 20, 1, static (_, _) => Colour.Hex(0x5d5a6c), new Random(2)), shadows: ShadowMode.Off);
        for (int i = 0; i < Looks.Length; i++)
        {
            // Columns are 2.5 apart and rows 4. Entry 0 stands at (-2.5, -5.4) and entry 8 at
            // (2.5, 2.6).
            var place = At((i % 3 - 1) * 2.5f, 0, i / 3 * 4 - 5.4f);
            var body = Fighter("Knight", place, 12, isHero: true);
            Looks[i].change(body.Object.Get<FigureRenderer>()!);
            Words(Looks[i].name, place + At(0, .1f, 1.05f), .4f);
            // The bars go down from 100 by 12 per figure, so the last one shows 4.
            Health(body.Transform, 100 - i * 12);
        }
        var ui = Ui.Canvas("Pictures");
        Images(ui);
        Window(ui);
        Edge(ui);
    }

    static void Health(Transform over, float left) =>
        Thing("Health", At(0, 2.2f, 0), over).Add<BarRenderer>(bar => bar.Material.Set("_Health", left));

    static void Images(Ui ui)
    {
        var grey = new Material();
        grey.Set("_Grey", 1);
        for (int i = 0; i < 6; i++)
        {
            // The first three are models: a chest, a helmet without a rarity, and the same helmet
            // as Legendary. The others are portraits: a mage, a goblin, and the goblin as a boss.
            var picture = ui.Picture(i < 3 ? new ModelSprite(i == 0 ? "Chest" : "CrestedHelm", i == 2 ? "Legendary" : null)
                : new PortraitSprite(i == 3 ? "Mage" : "Goblin", i == 5 ? Rank.Boss : Rank.Minion), 58);
            picture.At(14 + i * 63, 560, 58, 58);
            // Uses the sprite of the picture above again, so only the material differs between the
            // two rows.
            ui.Picture(picture.Sprite!, 58).At(14 + i * 63, 624, 58, 58).Material = grey;
        }
    }

    /// <summary>Shows the view of a second camera as an image. That camera sees only a figure on a layer of its own.</summary>
    static void Window(Ui ui)
    {
        // The mage and the light created next belong to this layer. It has to go back to 0 before
        // anything else is added, or the main camera wouldn't show it.
        Layer = Guide;
        Fighter("Mage", At(50, 0, 0), 10, isHero: true);
        Light(Mood.Stage);
        var camera = Look(new(50, 1.6f, 5), new(50, .95f, 0), 30);
        // With this tag, a search for the tag of the main camera can't return this one.
        camera.Object.Tag = "Untagged";
        // The texture has 150 pixels a side and is shown at 75 units.
        camera.Target = new(150, 150);
        (camera.CullingMask, camera.Background) = (1 << Guide, Colour.Hex(0x26213a));
        Layer = 0;
        ui.Picture(camera.Target, 75).At(315, 10, 75, 75);
    }

    static void Edge(Ui ui)
    {
        var edge = new Material { Shader = Shader.ScreenEdge };
        edge.Set("_Color", Colour.Hex(0xdf112d));
        edge.Set("_EffectOpacity", .8f);
        edge.Set("_EdgeWidth", 46);
        edge.Set("_ReferenceResolution", new Vector4(400, 711, 0, 0));
        edge.Set("_PulseRate", 70);
        // Added last and stretched over the whole canvas, so that the effect lies above the other
        // pictures.
        ui.Picture(Pieces.Veil, 10).Fill().Material = edge;
    }
}
