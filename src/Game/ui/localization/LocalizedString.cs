namespace Game;

/// <summary>An entry of a string table, whatever the language.</summary>
public readonly record struct LocalizedString(LocalizationTable Table, string Key)
{
    /// <summary>Its text now.</summary>
    public override string ToString() => StringTables.Resolve(Table, Key);
}
