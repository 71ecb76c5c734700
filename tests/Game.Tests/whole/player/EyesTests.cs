using Tests;

namespace Game.Tests;

public sealed class EyesTests
{
    static readonly Dictionary<string, Action<Ui, Button>> Ways = new()
    {
        ["beyond the window"] = static (_, button) => button.At(420, 100, 120, 44),
        ["behind a popup"] = static (ui, _) => ui.Popup<CanvasGroup>("Popup", _ => ui.Label("Hello", Text.Value)),
        ["under a panel"] = static (ui, _) => ui.Shade(Pieces.Panel).At(0, 80, 400, 90),
        ["faded out"] = static (_, button) => button.Object.Add<CanvasGroup>().Opacity = .1f,
        ["scrolled away"] = static (ui, button) => ui.Scroll(() =>
        {
            ui.Box("Rows", static () => { }).Tall(300);
            button.Transform.SetParent(ui.Here, keepWorldPlace: false);
        }).At(0, 0, 400, 200),
    };

    public static TheoryData<string> WaysOutOfSight => [.. Ways.Keys];

    [Theory]
    [MemberData(nameof(WaysOutOfSight))]
    public void WhatAPersonCouldNotSeeIsNeitherReadNorOffered(string way)
    {
        using var world = World.Start();
        var (ui, eyes) = (Ui.Canvas("Screen"), new Eyes());
        var button = ui.Button("<sprite=0>1.2K", null).At(20, 100, 120, 44);
        World.Advance(seconds: .1);
        Assert.Equal(1200, eyes.Look().Control("[Coin]1.2K")!.TextFrom("[Coin]")!.Number);

        Ways[way](ui, button);
        World.Advance(seconds: .1);
        Assert.False(eyes.Look().Says("[Coin]1.2K"));
        Assert.Empty(eyes.Look().Controls);
    }
}
