namespace Game;

/// <summary>An entry of a string table, whatever the language.</summary>
public readonly record struct LocalizedString(LocalizationTable Table, string Key)
{
    /// <summary>Its text now.</summary>
    public override string ToString() => StringTables.Resolve(Table, Key);
}

/// <summary>Tells whoever listens the text of one entry, and again whenever the language changes.</summary>
public sealed class TextTeller : Component, IFollowsLanguage
{
    List<LocalizerStringReferenceValue> _variables = [];

    public LocalizedString? Entry { get; private set; }

    public Listeners<string> Told { get; } = new();

    /// <summary>One that writes this label.</summary>
    public static TextTeller For(Label label) => label.Object.Add<TextTeller>(teller => teller.Told.Bind(text => label.Text = text));

    /// <summary>The variables fill its {placeholders}, and follow the language too.</summary>
    public void Tell(LocalizedString entry, List<LocalizerStringReferenceValue> variables)
    {
        (Entry, _variables) = (entry, variables);
        LanguageChanged();
    }

    public void LanguageChanged()
    {
        if (Entry is { } entry)
            Told.Raise(SmartText.Format(entry.ToString(), Localizer.Texts(_variables)), this);
    }
}
