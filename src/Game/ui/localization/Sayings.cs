namespace Game;

/// <summary>Lets a plain label say its words anew whenever the language changes.</summary>
public static class Sayings
{
    /// <summary>
    /// For every text that is put together from words, or that holds a number with a sign in it. Once code has written something else on
    /// the label, this leaves it alone.
    /// </summary>
    public static void Say(this Label label, Func<string> words)
    {
        var saying = label.Get<Saying>() ?? label.Object.Add<Saying>();
        (saying.Label, saying.Words) = (label, words);
        label.Text = saying.Written = words();
    }

    /// <summary>Words that stand in a layout are the key of an entry of the UI table. Numbers, signs and names have none, and stay as they are.</summary>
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
