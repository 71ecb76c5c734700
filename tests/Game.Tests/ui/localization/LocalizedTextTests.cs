using static Game.LocalizationTable;

namespace Game.Tests;

public sealed class LocalizedTextTests : IDisposable
{
    readonly IDisposable _world = World.Start(new() { Seed = 1 });
    readonly Ui _ui = Ui.Canvas("Canvas");

    public void Dispose()
    {
        _world.Dispose();
        Texts.Load();
    }

    CustomLocalizedText New(string key = "") => _ui.Localized(Text.Value, key);

    [Fact]
    public void SeveralEntriesStandBesideEachOtherAndFollowTheLanguage()
    {
        var text = New();
        text.Apply([(General, "Rarity_Epic"), (General, "NoSuchKey"), (Heroes, "HeroClass_Mage")], null);
        Assert.Equal("Epic Mage", text.tmpUi!.Text);
        Locales.Selected = Texts.Of("tr");
        Assert.Equal("Destansı Büyücü", text.tmpUi.Text);

        text.Apply(UI, "NoSuchKey");
        Assert.Equal("", text.tmpUi.Text);
    }

    [Fact]
    public void ATextOnACircleIsBentAnewInEveryLanguage()
    {
        var label = _ui.Label("", Text.Value);
        var circle = label.Object.Add<CircleText>();
        label.Object.Add<CustomLocalizedText_CircleText>().Apply(General, "Rarity_Epic");
        circle.ForceUpdate = false;
        Locales.Selected = Texts.Of("tr");
        Assert.Equal(("Destansı", true), (label.Text, circle.ForceUpdate));
    }

    [Fact]
    public void WithoutATextTheLabelKeepsWhatItHas()
    {
        var text = New();
        text.Apply("before");
        text.Apply((string?)null);
        text.Apply((string)null!, ("a", 1));
        Assert.Equal("before", text.tmpUi!.Text);
    }

    [Fact]
    public void CapitalsFollowTheLanguageAndTagsGoOnWorking()
    {
        var text = New();
        text.AllUpperCase = true;
        text.Apply("hit <size=80%>i</size>");
        var last = text.tmpUi!.Lines.Letters[^1];
        Assert.Equal(('I', text.tmpUi.Size * .8f), ((char)last.Code, last.Size));
        Assert.Equal("HIT I", text.tmpUi.PlainText);
        Locales.Selected = Texts.Of("tr");
        Assert.Equal("HİT <size=80%>İ</size>", text.tmpUi.Text);
    }

    [Fact]
    public void ATemplateTakesTextsNumbersAndEntries()
    {
        var text = New();
        text.Apply("<color=#{COLOR}>{RARITY}</color> {CLASS}{NOTHING}", ("COLOR", "b060f0"),
            ("RARITY", new LocalizedString(General, "Rarity_Epic")), ("CLASS", 7));
        Assert.Equal("<color=#b060f0>Epic</color> 7", text.tmpUi!.Text);
        text.ApplyVariables(("CLASS", null), ("RARITY", "{COLOR}"), ("COLOR", "x"));
        Assert.Equal("<color=#x>{COLOR}</color> ", text.tmpUi.Text);

        // The text before or after a variable may contain other variables.
        text.Apply("{XX}", [("XX", "Gold", "{AMOUNT} ", "!"), ("AMOUNT", 5, null, null)]);
        Assert.Equal("5 Gold!", text.tmpUi.Text);
    }

    [Fact]
    public void AnEntryTakesVariablesAndWhatStandsAroundIt()
    {
        var text = New();
        text.Apply(UI, "SelectedItems", ("XX", 3));
        Assert.Equal("3 selected", text.tmpUi!.Text);
        text.Apply(UI, "SelectedItems", ("XX", new LocalizedString(General, "Currency_Gold")));
        Locales.Selected = Texts.Of("tr");
        Assert.Equal("Altın seçili", text.tmpUi.Text);
        Locales.Selected = Texts.Of("en");
        text.Apply(UI, "MaxLv", [new StringVariableReferenceValue("XX", "40")], "<b>", "</b>");
        Assert.Equal("<b>Max 40</b>", text.tmpUi.Text);
        text.Apply([(null, " + {AMOUNT} {CURRENCY}", [new("AMOUNT", "5"), new("CURRENCY", "Currency_Gold", General, true, true)])]);
        Assert.Equal(" + 5 GOLD", text.tmpUi.Text);
    }

    [Fact]
    public void AValueThatLooksDifferentInAnotherLanguageFollowsIt()
    {
        new SceneObject("Tools").Add<MyTools>();
        CustomLocalizedText text = New(), taken = New();
        Label plain = _ui.Label("", Text.Value);
        text.Apply("{NUMBER} {TIME} {WORDS}", ("NUMBER", 1.5f), ("TIME", TimeSpan.FromHours(5)), ("WORDS", static () => Writing.Percent(2.5)));
        taken.Apply("{XX}", ("XX", static () => Writing.Short(1500)));
        taken.Apply("Hadrun");
        plain.Say(static () => Writing.Short(1500));
        string[] Shown() => [text.tmpUi!.PlainText, taken.tmpUi!.Text, plain.PlainText];
        Assert.Equal(["1.5 5h 2.5%", "Hadrun", "1.5K"], Shown());
        Locales.Selected = Texts.Of("tr");
        Assert.Equal(["1,5 5sa %2,5", "Hadrun", "1,5K"], Shown());
        plain.Text = "Hadrun";
        Locales.Selected = Texts.Of("en");
        Assert.Equal("Hadrun", plain.Text);
    }

    [Theory]
    [InlineData("en", "1", "Contracts pay 1 more Diamond")]
    [InlineData("en", "2", "Contracts pay 2 more Diamonds")]
    [InlineData("en", "1.5", "Contracts pay 1.5 more Diamonds")]
    [InlineData("tr", "1", "Sözleşmeler fazladan 1 Elmas öder")]
    public void OneIsOne(string language, string amount, string expected)
    {
        Locales.Selected = Texts.Of(language);
        var text = New();
        text.Apply(RetireUpgrades, "Honest Work_Description", ("XX", amount));
        Assert.Equal(expected, text.tmpUi!.Text);
    }

    [Fact]
    public void ReplacersFillTheEntryThatAVariableNames()
    {
        var text = New();
        text.Apply("• {0}", [("0", new LocalizedString(UI, "SelectedItems"), new Dictionary<string, object?> { ["XX"] = 12 })]);
        Assert.Equal("• 12 selected", text.tmpUi!.Text);
        Locales.Selected = Texts.Of("tr");
        Assert.Equal("• 12 seçili", text.tmpUi.Text);
    }

    [Fact]
    public void NothingToSayKeepsTheLabelAndEmptyClearsIt()
    {
        var text = New("Free");
        Assert.Equal("Free", text.tmpUi!.Text);
        text.key = "NoSuchKey";
        text.Apply();
        text.Apply("");
        Assert.Equal("Free", text.tmpUi.Text);
        text.ApplyEmpty();
        Assert.Equal("", text.tmpUi.Text);
    }

    [Fact]
    public void HiddenTextsFollowTooAndWordsOfALayoutUntilCodeWritesOthers()
    {
        var hidden = New("Free");
        hidden.Object.SetActive(false);
        Label words = _ui.Label("Continue", Text.Value), taken = _ui.Label("Continue", Text.Value);
        taken.Text = "Hadrun";
        var order = _ui.Dropdown(null, "Free", "Locked");
        Locales.Selected = Texts.Of("tr");
        Assert.Equal(["Ücretsiz", "Devam", "Hadrun", "Ücretsiz"], [hidden.tmpUi!.Text, words.Text, taken.Text, order.Caption!.Text]);
        // A layout that is built now uses the new language at once.
        Assert.Equal("Devam", _ui.Label("Continue", Text.Value).Text);
    }

    [Fact]
    public void FinishedTextsAreFilledAndMissingOnesSaySo()
    {
        Assert.Equal("<b>GOLD</b> selected", Localizer.GetLocalizedString(UI, "SelectedItems",
            [new("XX", "Currency_Gold", General, true, true, "<b>", "</b>")]));
        Assert.Equal("No 5", Localizer.GetLocalizedString(UI, "No {XX}", [new("XX", "5")]));
        Assert.Contains("translation", Localizer.GetLocalizedString(Heroes, "Ilvane<br>Reed"));
        // Capital letters follow the language of the game, not that of the system.
        Locales.Selected = Texts.Of("tr");
        Assert.Equal("<b>İKİ</b>", Localizer.GetLocalizedString(UI, "{XX}", [new("XX", "<b>iki</b>", isUpperCase: true)]));
    }

    [Fact]
    public void AnEntryWithVariablesIsSaidAnewInTheNewLanguage()
    {
        var text = New();
        Localizer.SetText(text, UI, "SelectedItems", [new StringVariableReferenceValue("XX", "2")]);
        Assert.Equal("2 selected", text.tmpUi!.Text);
        Locales.Selected = Texts.Of("tr");
        Assert.Equal("2 seçili", text.tmpUi.Text);
    }

    [Fact]
    public void ALoadedSceneIsWrittenAtOnceAlsoWhereItIsHidden()
    {
        new SceneObject("Texts").Add<LocalizationManager>().Object.KeepAcrossScenes();
        CustomLocalizedText hidden = null!;
        Scenes.Describe("Menu", () => hidden = Ui.Canvas("Canvas")
            .Part<Part>("Panel", static part => part.text = new Ui(part.Transform).Localized(Text.Value, "Free"), hidden: true).text);
        Locales.Selected = Texts.Of("tr");
        Scenes.Load("Menu");
        World.Step(.01);
        Assert.False(hidden.Object.ActiveInHierarchy);
        Assert.Equal("Ücretsiz", hidden.tmpUi!.Text);
    }

    sealed class Part : Component
    {
        public CustomLocalizedText text;
    }

    [Fact]
    public void ARandomTextIsChosenWheneverItIsShown()
    {
        var tips = _ui.Part<DisplayRandomText>("Tips", made => (made.text, made.textList) = (_ui.Localized(Text.Value), ["Free", "Locked", "Empty"]));
        var seen = new HashSet<string>();
        for (int i = 0; i < 40; i++)
        {
            seen.Add(tips.text.tmpUi!.Text);
            tips.Object.SetActive(false);
            tips.Object.SetActive(true);
        }
        Assert.Equal(["Empty", "Free", "Locked"], seen.Order());
    }
}
