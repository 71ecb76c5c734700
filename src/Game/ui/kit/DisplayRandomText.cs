namespace Game;

/// <summary>Shows a random text from a list whenever its object is shown.</summary>
public sealed class DisplayRandomText : Component
{
    public CustomLocalizedText text;

    /// <summary>Keys of the texts in the UI table.</summary>
    public string[] textList = [];

    protected override void Enabled() => RandomText();

    public void RandomText() => text.Apply(LocalizationTable.UI, textList[Dice.Range(0, textList.Length)]);
}
