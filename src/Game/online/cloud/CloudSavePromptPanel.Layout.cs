namespace Game;

partial class CloudSavePromptPanel
{
    public static CloudSavePromptPanel Build(Ui ui) => ui.Popup<CloudSavePromptPanel>("Confirmation", prompt =>
    {
        prompt.headerText = ui.Localized(Text.Heading.Sized(24)).Named("Header");
        ui.Headline(Theme.Travel, prompt.headerText.tmpUi!);
        ui.Label("You will continue with", Text.Label);
        ui.Box("Chosen", () =>
        {
            ui.Shade(Pieces.Inset).Fill(new(34, 34, 0, 0));
            prompt.progressBg = ui.Shade(Pieces.Note).At(Anchor.MiddleLeft, 34, 0, 8, 30);
            prompt.progressText = ui.Localized(Text.Value.Sized(19)).Fill(new(42, 42, 0, 0));
        }).Tall(30);
        prompt.descriptionText = ui.Localized(Text.Sentence.Sized(16).Of(Theme.Cream)).Named("Description").Tall(34);
        ui.Row(() =>
        {
            ui.Button("Back", prompt.OnClickBack);
            ui.Button("", prompt.OnClickContinue, Theme.Danger, more: () => prompt.buttonText = ui.Localized(Text.Value.Sized(20))).Named("Go On");
        }, gap: 8).Tall(44);
    }, hidden: true);
}
