namespace Game;

/// <summary>Parts of the layout that several tabs of the forge use.</summary>
static class ForgeParts
{
    public const float SheetHeight = 336, ButtonHeight = 50;

    /// <summary>Builds the title beside the back button.</summary>
    public static CustomLocalizedText TabHeader(this Ui ui) =>
        ui.Localized(Text.Title.Sized(26), alignment: Anchor.MiddleLeft).Named("Header").At(58, ScreenParts.HeadTop, 332, 41);

    /// <summary>Builds the screen that shows a finished item, with a ribbon as its title.</summary>
    public static (ItemDetailsPanel view, CustomLocalizedText header) ResultScreen(this Ui ui, Action claim)
    {
        CustomLocalizedText header = null!;
        var view = ItemDetailsPanel.BuildForResults(ui, "Result", () =>
        {
            var words = ui.Banner("", Theme.Spend);
            words.Size = Text.Title.Size;
            words.Transform.Parent!.At(Anchor.UpperCenter, 0, -72, 370, 59).Object.Pops(from: .4f, seconds: .35f);
            header = words.Object.Add<CustomLocalizedText>(text => text.tmpUi = words);
            ui.Button("Continue", claim, Theme.Confirm, height: ButtonHeight);
        });
        return (view, header);
    }

    /// <summary>Builds the text that asks the player to choose an item. An arrow on its left points to the empty slot.</summary>
    public static RectTransform Invitation(this Ui ui) => ui.Row(() =>
    {
        ui.Picture(Signs.Back, 22, Theme.Gold, outline: 1.2f);
        ui.Label("Start by choosing an item", Text.Value.Sized(19), Anchor.MiddleLeft).Wide();
    });

    /// <summary>Builds a row with an icon and a short explanation.</summary>
    public static void Hint(this Ui ui, Sprite sign, Colour colour, Action words) => ui.Row(() =>
    {
        ui.Picture(sign, 22, colour, outline: 1.2f);
        words();
    }, gap: 10, name: "Hint").Tall();

    /// <summary>Formats a label as the text of a <see cref="Hint"/>.</summary>
    public static Label AsHint(this Label words)
    {
        (words.Alignment, words.Size) = (Anchor.MiddleLeft, 16);
        return words.Wide().Tall();
    }
}
