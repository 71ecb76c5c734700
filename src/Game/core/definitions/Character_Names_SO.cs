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
/// All names that heroes can have. Leaderboard entries store a name as two indices, counted through all rows. So new names must come after
/// all others: anywhere else, they would rename heroes in existing entries.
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

    /// <summary>Returns the index of the first name, counted through all rows, or -1 if it is unknown.</summary>
    public int GetNameIndex(string fullname) => IndexOf(fullname.Split(LineBreak)[0], row => row.names);

    /// <summary>Returns the index of the surname, counted through all rows, or -1 if there is none or it is unknown.</summary>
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
