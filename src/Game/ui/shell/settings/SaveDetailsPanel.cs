using System.Globalization;
using System.Text.RegularExpressions;

namespace Game;

/// <summary>The summary of one saved game. The player sees two summaries, to choose between the local save and the cloud save.</summary>
public sealed partial class SaveDetailsPanel : Component
{
    const string statsString = "<sprite=1>GEM <sprite=0>GOLD <sprite=35 color=#C2A466>HERO <sprite=36 color=#C2A466>ITEM";

    static readonly string[] Tags = ["savetime:", "goldAmount:", "gemAmount:", "itemAmount:", "heroAmount:"];

    public CustomLocalizedText saveTimeText, playtimeText;
    public Label statsText;

    /// <summary>Builds the summary, to be placed in a column.</summary>
    public static SaveDetailsPanel Build(Ui ui, bool isCloud) =>
        ui.Part<SaveDetailsPanel>(isCloud ? "Cloud Save Details" : "Local Save Details", card =>
        {
            ui.Shade(Pieces.PanelOf(Theme.Panel, isCloud ? Theme.Progress : Theme.Health));
            ui.Picture(new ModelSprite(isCloud ? "Cloud" : "ClosedBook"), outline: 1.4f).At(9, 9, 52, 52);
            ui.Localized(Text.Value.Sized(18), isCloud ? "CloudProgress" : "LocalProgress", Anchor.MiddleLeft).Fill(new(70, 10, 7, 74));
            card.saveTimeText = ui.Localized(Text.Sentence.Sized(14), isCloud ? "" : "SavedNow", Anchor.MiddleLeft).Fill(new(70, 10, 30, 57));
            card.playtimeText = ui.Localized(Text.Sentence.Sized(14), alignment: Anchor.MiddleLeft).Fill(new(70, 10, 46, 41));
            ui.Shade(Pieces.Inset).Bottom(29, up: 7, aside: 7);
            card.statsText = ui.Label("", Text.Value.Sized(18)).Bottom(29, up: 7, aside: 14);
        }).Tall(104);

    /// <summary>Shows a cloud save. Its description comes from outside the game, so rich-text tags in it must not take effect.</summary>
    public void InitForCloud(CloudSaveMetadata saveMetadata)
    {
        Dictionary<string, string> told = [];
        foreach (string part in saveMetadata.Description.Split('|'))
        {
            // Removes the size tags that short amounts such as 1.3K contain.
            if (Array.Find(Tags, part.Contains) is { } tag)
                told[tag] = RichText.Escape(part.Replace(tag, "").Replace("<size=85%>", "").Replace("</size>", ""));
        }
        if (told.TryGetValue("savetime:", out string? time))
            saveTimeText.Apply(LocalizationTable.UI, "SavedAt", ("Time", time));
        else
            saveTimeText.ApplyEmpty();
        double? gems = told.GetValueOrDefault("gemAmount:") is not { } text ? null
            : double.TryParse(text, CultureInfo.InvariantCulture, out double number) && double.IsFinite(number) ? number : 0;
        Show(saveMetadata.TotalTimePlayed, word => word switch
        {
            "GEM" => gems?.ToStringWithThousandSeperators(),
            // The saved text may contain the decimal separator of another language.
            "GOLD" => told.GetValueOrDefault("goldAmount:")?.Replace(',', '.')
                .Replace(".", Locales.Selected.Culture.NumberFormat.NumberDecimalSeparator),
            "HERO" => told.GetValueOrDefault("heroAmount:"),
            _ => told.GetValueOrDefault("itemAmount:"),
        });
    }

    public void InitForLocal()
    {
        double gems = EventManager.GetCurrency(CurrencyType.Diamonds).amount, gold = EventManager.GetCurrency(CurrencyType.Gold).amount;
        int heroes = GlobalVariables.Instance.allCharacters.Count, items = PlayerInventory.Items.Count;
        Show(GlobalVariables.Instance.GetTotalPlayTimeAsTimespan(), word => word switch
        {
            "GEM" => gems.ToStringWithThousandSeperators(),
            "GOLD" => Writing.Short(gold),
            "HERO" => heroes.ToStringWithThousandSeperators(),
            _ => items.ToStringWithThousandSeperators(),
        });
    }

    /// <summary>Shows the play time and the amounts. If an amount is unknown, its placeholder, such as GOLD, stays in the text.</summary>
    void Show(TimeSpan played, Func<string, string?> amount)
    {
        playtimeText.Apply(LocalizationTable.UI, "PlayTime", ("Time", played));
        statsText.Say(() => Word().Replace(statsString, word => amount(word.Value) ?? word.Value));
    }

    [GeneratedRegex("GEM|GOLD|HERO|ITEM")]
    private static partial Regex Word();
}
