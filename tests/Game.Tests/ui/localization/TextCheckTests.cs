using Tests;

namespace Game.Tests;

public sealed class TextCheckTests : IDisposable
{
    readonly SaveFolder _folder = new();

    public void Dispose()
    {
        _folder.Dispose();
        Texts.Load();
    }

    void Write(string file, string lines)
    {
        Directory.CreateDirectory(Path.Combine(_folder, "texts", Path.GetDirectoryName(file)!));
        File.WriteAllText(Path.Combine(_folder, "texts", file), lines);
    }

    void WriteEmptyTables(params string[] codes)
    {
        foreach (string code in codes)
        {
            foreach (var table in Enum.GetValues<LocalizationTable>())
                Write($"{code}/{table}.txt", "");
        }
    }

    /// <summary>If this fails, it lists the lines that are missing in content/texts.</summary>
    [Fact]
    public void TheGameHasAllItsTextsInEveryLanguage()
    {
        using var world = World.Start(new());
        try
        {
            GameStart.ReadContent(Shortcut.Content);
        }
        catch (ContentException)
        {
            // Other tests report broken rules of the content. The definitions are loaded even so.
        }
        Assert.Equal([], TextCheck.Problems(SourceFolder()));
    }

    static string SourceFolder()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "All.slnx")))
            folder = folder.Parent!;
        return Path.Combine(folder.FullName, "src", "Game");
    }

    [Fact]
    public void MissingEntriesAndOtherVariablesAreNamed()
    {
        Write("languages.txt", "en = English\ntr = Türkçe");
        WriteEmptyTables("en", "tr");
        Write("en/Store.txt", "Test Time = Ends in {XX}\nTest Place = Here\nTest Bonus = XX% more");
        Write("tr/Store.txt", "Test Time = Bitişine {YY}\nTest Place =\nTest Bonus = %{XX} fazla");
        StringTables.Load(_folder);
        Assert.Equal(
            [
                "en/Store.txt: \"Test Bonus\" would show XX as it stands; write {XX}.",
                "tr/Store.txt: \"Test Place\" is missing.", "tr/Store.txt: \"Test Time\" has the variables YY instead of XX.",
            ],
            TextCheck.Problems().Where(static problem => problem.Contains("\"Test ")));
    }

    [Fact]
    public void WhatALanguageDoesNotHaveYetIsShownInTheFirst()
    {
        Write("languages.txt", "en = English\ntr = Türkçe");
        WriteEmptyTables("en", "tr");
        Write("en/UI.txt", "Free = Free\nSold = {XX} sold");
        Write("tr/UI.txt", "Free = Ücretsiz\nSold =");
        StringTables.Load(_folder);
        Locales.Selected = Locales.Available[1];
        using var world = World.Start(new());
        var text = Ui.Canvas("Canvas").Localized(Text.Value);
        text.Apply([(LocalizationTable.UI, "Free"), (LocalizationTable.UI, "Sold")], [new("XX", "3")]);
        Assert.Equal("Ücretsiz 3 sold", text.tmpUi!.Text);
        Assert.Equal("3 sold", Localizer.GetLocalizedString(LocalizationTable.UI, "Sold", [new("XX", "3")]));
    }

    [Fact]
    public void CodeNamesItsEntries()
    {
        const string Code = """
            title.Apply(LocalizationTable.Store, "OfferEndsIn", ("XX", time));
            name.Apply(LocalizationTable.General, "Tier_" + numeral);
            ui.Label("Paused", Text.Title); ui.Label("0 / 3", Text.Small); ui.Stat(Signs.Heart, Colour.Hex(0xff6a6a), "Health");
            ui.Localized(Text.Value.Sized(20), "Free");
            ui.Tabs(
                (Signs.Helm, "Gear", ShowGear),
                (Signs.Book, "Skills", _ => { }));
            ui.Choice(Choose, "30 FPS", "Fast"); Save("Not a text");
            """;
        Assert.Equal(
            ["Store OfferEndsIn", "UI Paused", "UI Health", "UI Free", "UI Gear", "UI Skills", "UI 30 FPS", "UI Fast"],
            TextCheck.OfCode(Code).Select(static entry => $"{entry.table} {entry.key}"));
    }

    [Fact]
    public void BrokenFilesAreRefusedWithTheirPlace()
    {
        Write("languages.txt", "en = English\nde = Deutsch");
        WriteEmptyTables("en");
        File.Delete(Path.Combine(_folder, "texts", "en", "Heroes.txt"));
        Write("en/UI.txt", "# A note\nFree = Free\nno text here\nFree = Gratis");
        var error = Assert.Throws<ContentException>(() => StringTables.Load(_folder));
        Assert.Equal(
            [
                "en/Heroes.txt is missing; add it, be it empty.", "en/UI.txt:3: an entry is written as \"Key = text\".",
                "en/UI.txt:4: \"Free\" stands there twice; remove one.",
            ], error.Problems);
    }
}
