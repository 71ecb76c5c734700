namespace Game;

/// <summary>
/// A text that stands in a layout, in the selected language: the words of the layout are the key of an entry of the UI table.
/// Once code has written something else on the label, this leaves it alone.
/// </summary>
sealed class LayoutText : Component, IFollowsLanguage
{
    string _words = "", _written = "";
    Label _label = null!;

    /// <summary>Numbers, signs and names have no entry; they stay as they are.</summary>
    public static bool IsKnown(string words) =>
        words != "" && Locales.Available.Any(locale => StringTables.Find(LocalizationTable.UI, words, locale) is not null);

    public static void Follow(Label label)
    {
        if (!IsKnown(label.Text))
            return;
        label.Object.Add<LayoutText>(made => (made._label, made._words, made._written) = (label, label.Text, label.Text)).LanguageChanged();
    }

    public void LanguageChanged()
    {
        if (_label.Text == _written)
            _label.Text = _written = StringTables.Resolve(LocalizationTable.UI, _words);
    }
}
