/*
 * Loads the content and draws two groups of sprites, skills and upgrades, in two sizes each. Build
 * collects a group into an array once and hands it to Show twice, so both sizes have the same
 * pictures in the same order.
 */
using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>The icons of all skills, and of the upgrades that are bought with Medals, in a large and a small size.</summary>
public sealed class IconsOfSkills : Exhibit
{
    public override void Build()
    {
        GameStart.ReadContent(Shortcut.Content);
        var ui = Ui.Canvas("Main Canvas");
        ui.Shade(Pieces.Backdrop);
        ui.Column(() =>
        {
            ui.Label("Skills", Text.Heading);
            var skills = Assets.All<Skill_Data_SO>().OrderBy(static skill => skill.skillId).Select(static skill => skill.skillImage).ToArray();
            Show(ui, skills, 8, 44);
            Show(ui, skills, 19, 18);
            ui.Label("Upgrades", Text.Heading);
            var upgrades = Assets.All<RetireUpgrade_SO>().Select(static upgrade => upgrade.img).ToArray();
            Show(ui, upgrades, 8, 44);
            Show(ui, upgrades, 19, 18);
        }, gap: 6).Fill(new(10, 10, 8, 0));
    }

    /// <summary>
    /// The gap shrinks with the pictures, which keeps both grids about equally wide: 8 * 44 + 7 * 4
    /// = 380 and 19 * 18 + 18 * 2 = 378.
    /// </summary>
    static void Show(Ui ui, Sprite[] sprites, int columns, float size) => ui.Grid(columns, size, size, () =>
    {
        foreach (var sprite in sprites)
            ui.Picture(sprite);
    }, gap: size > 30 ? 4 : 2);
}
