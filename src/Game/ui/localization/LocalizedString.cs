namespace Game;

/// <summary>Refers to an entry of a string table. Its text follows the selected language.</summary>
public readonly record struct LocalizedString(LocalizationTable Table, string Key)
{
    /// <summary>Returns the text in the selected language.</summary>
    public override string ToString() => StringTables.Resolve(Table, Key);
}
