namespace Game;

/// <summary>What is to be done, in short, on the home screen. It grows upwards from where the home screen puts it.</summary>
public sealed class QuestPanel : Component
{
    public CustomLocalizedText mainQuestDescriptionText;

    public static QuestPanel Build(Ui ui) => ui.Part<QuestPanel>("Quest Summary", summary =>
    {
        summary.Object.Add<Image>(image => image.Sprite = Pieces.Panel);
        Ui.Pressable(summary, summary.Object.Add<OpenQuestMenuButton>().OnClick);
        ui.Picture(new ModelSprite("Scroll")).At(Anchor.MiddleLeft, 3, 0, 40, 40);
        summary.mainQuestDescriptionText = ui.Localized(Text.Sentence.Sized(14).Of(Theme.White), alignment: Anchor.MiddleLeft).Fill(new(48, 8, 4, 4));
    });

    public void Init()
    {
        if (EventManager.GetMainQuest() is { } quest)
            mainQuestDescriptionText.Apply(LocalizationTable.ContractsAndQuests, quest.questSo.GetQuestExplanationKey());
        else
            mainQuestDescriptionText.Apply(LocalizationTable.UI, "NoQuestLeft");
    }

    protected override void Enabled() => Init();
}
