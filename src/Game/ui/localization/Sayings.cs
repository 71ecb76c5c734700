namespace Game;

/// <summary>Lets plain labels update their text when the language changes.</summary>
public static class Sayings
{
    /// <summary>
    /// Shows the text that the method returns, and calls the method again whenever the language changes. Use this for texts that are
    /// composed in code, and for numbers with separators. Once other code has changed the label, it isn't updated any more.
    /// </summary>
    public static void Say(this Label label, Func<string> words)
    {
        var saying = label.Get<Saying>() ?? label.Object.Add<Saying>();
        (saying.Label, saying.Words) = (label, words);
        label.Text = saying.Written = words();
    }

    /// <summary>
    /// Translates a label of a layout, if its text is the key of an entry in the UI table. Other texts, such as numbers and names, stay as
    /// they are.
    /// </summary>
    internal static void FollowLayout(Label label)
    {
        string words = label.Text;
        if (IsKnown(words))
            label.Say(() => StringTables.Resolve(LocalizationTable.UI, words));
    }

    internal static bool IsKnown(string words) =>
        words != "" && Locales.Available.Any(locale => StringTables.Find(LocalizationTable.UI, words, locale) is not null);

    sealed class Saying : Component, IFollowsLanguage
    {
        public Label Label = null!;
        public Func<string> Words = null!;
        public string Written = "";

        public void LanguageChanged()
        {
            if (Label.Text == Written)
                Label.Text = Written = Words();
        }
    }
}
