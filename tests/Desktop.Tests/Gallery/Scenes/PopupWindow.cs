/*
 * Draws a banner and a list of stats on one canvas, then opens a popup with two buttons that do
 * nothing when clicked.
 */
using Game;

namespace Desktop.Tests;

/// <summary>A popup over a screen that it locks.</summary>
public sealed class PopupWindow : Exhibit
{
    /// <summary>
    /// Has no members of its own and serves as the type argument of Popup.
    /// </summary>
    sealed class Question : Component;

    public override void Build()
    {
        var ui = Ui.Canvas("Main Canvas");
        // The order of these elements matters, because GetChild(1) below finds the banner by its
        // position.
        ui.Shade(Pieces.Backdrop);
        ui.Banner("Dungeon cleared", Colour.Hex(0xe04a48)).Transform.Parent!.At(Anchor.UpperCenter, 0, 10, 370, 59);
        ui.Column(() =>
        {
            // Twelve rows, with values from 80 to 1400 in steps of 120.
            for (int i = 0; i < 12; i++)
                ui.Stat(Signs.Heart, Colour.Hex(0xff6a6a), "Health", $"{i * 120 + 80}");
        }).Fill(new(10, 10, 90, 0));
        // The banner stays in the light.
        ui.Here.GetChild(1).Object.Add<Canvas>(canvas => (canvas.OverrideSorting, canvas.SortingOrder) = (true, 1));
        ui.Popup<Question>("Leave", _ =>
        {
            ui.Label("Leave the dungeon?", Text.Heading);
            ui.Label("What you have found so far is yours.", Text.Sentence);
            ui.Row(() =>
            {
                ui.Button("Stay", static () => { });
                ui.Button("Leave", static () => { }, Theme.Danger);
            }).Tall(44);
        });
    }
}
