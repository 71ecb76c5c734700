namespace Game;

/// <summary>Names for heroes of one class and gender.</summary>
public struct CharacterNames
{
    public CharacterClass characterClass;
    public Gender gender;
    public List<string> names;
    public List<string> surnames;
}

/// <summary>
/// All names that heroes can have. Posted parties keep a name as two numbers, counted through all rows: once there are such parties,
/// names may only be added at the end of the last row.
/// </summary>
public partial class Character_Names_SO : DataAsset
{
    const string LineBreak = "<br>";

    public List<CharacterNames> characterNames = [];

    public string GetRandomName(CharacterClass characterClass, Gender gender)
    {
        var row = characterNames.FindLast(row => row.characterClass == characterClass && row.gender == gender);
        if (row.names is not { Count: > 0 } || row.surnames is not { Count: > 0 })
            throw new ContentException($"{Name}: there are no names for a {gender} {characterClass}; add a row with names and surnames.");
        return row.names[Dice.Range(0, row.names.Count)] + LineBreak + row.surnames[Dice.Range(0, row.surnames.Count)];
    }

    /// <summary>-1 for an unknown name.</summary>
    public int GetNameIndex(string fullname) => IndexOf(fullname.Split(LineBreak)[0], row => row.names);

    /// <summary>-1 for an unknown surname, or for a name without one.</summary>
    public int GetSurnameIndex(string fullname) =>
        fullname.Split(LineBreak) is [_, var surname, ..] ? IndexOf(surname, row => row.surnames) : -1;

    public string GetFullNameFromIndices(int nIdx, int sIdx)
    {
        string name = At(nIdx, row => row.names), surname = At(sIdx, row => row.surnames);
        return name != "" && surname != "" ? name + LineBreak + surname : "Invalid Index";
    }

    int IndexOf(string part, Func<CharacterNames, List<string>> choose) => characterNames.SelectMany(choose).ToList().IndexOf(part);

    string At(int index, Func<CharacterNames, List<string>> choose) =>
        index < 0 ? "" : characterNames.SelectMany(choose).ElementAtOrDefault(index) ?? "";
}
