namespace Game;

/// <summary>Shows another text of its list every time it is shown.</summary>
public sealed class DisplayRandomText : Component
{
    public CustomLocalizedText text;

    /// <summary>Entries of the UI table.</summary>
    public string[] textList = [];

    protected override void Enabled() => RandomText();

    public void RandomText() => text.Apply(LocalizationTable.UI, textList[Dice.Range(0, textList.Length)]);
}
