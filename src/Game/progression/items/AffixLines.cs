namespace Game;

/// <summary>The affixes of an item as lines of text. In each form, XX stands for what the affix says.</summary>
public static class AffixLines
{
    const string Mark = "<indent=2><size=125%><voffset=-0.075em>", Words = "</voffset></size></indent><indent=15>";

    public const string affixText = $"{Mark}<sprite=27 color=#D3D1C6>{Words}XX</indent>";
    public const string perfectAffixText = $"{Mark}<sprite=28 color=#FFB82D>{Words}<color=#FFB82D>XX</indent></color>";
    public const string mythicAffixText = $"{Mark}<sprite=27 color=#DEAB8C><color=#DEAB8C>{Words}XX</indent></color>";
    public const string rerolledAffixText = $"{Mark}<sprite=37 color=#D3D1C6><color=#D3D1C6>{Words}XX</indent></color>";
    public const string rerolledPerfectAffixText = $"{Mark}<sprite=37 color=#FFB82D><color=#FFB82D>{Words}XX</indent></color>";

    // Faded: the hero has the same mythic affix from another item, and only one of them counts.
    public const string mythicAffixDuplicateText = $"{Mark}<sprite=27 color=#DEAB8C44><color=#DEAB8C44>{Words}XX</indent></color>";
    public const string perfectAffixMythicDuplicateText = $"{Mark}<sprite=28 color=#FFB82D44>{Words}<color=#FFB82D44>XX</indent></color>";

    /// <summary>An affix that this game doesn't know, as on another player's item, gets no line.</summary>
    /// <param name="hero">Whose other items may outdo the mythic affix.</param>
    /// <returns>False when there is no line at all.</returns>
    public static bool ShowAffixes(this CustomLocalizedText text, Item item, Character_Data? hero)
    {
        var affixes = ItemBonusStats.Of(item);
        List<string> lines = [];
        List<(string, object?, IReadOnlyDictionary<string, object?>?)> explanations = [];
        for (int i = 0; i < affixes.statids.Count; i++)
        {
            if (GameConstants.Instance.FindAffix(affixes.statids[i]) is null)
                continue;
            // Our marks are wider than the room that the forms leave them.
            lines.Add(FormOf(item, i, hero).Replace("XX", $"<indent=23>{{{i}}}</indent>"));
            explanations.Add(Explanation(affixes, i));
        }
        if (lines.Count > 0)
            text.Apply(string.Join("\r\n", lines), explanations.ToArray());
        return lines.Count > 0;
    }

    /// <summary>What a known affix says, as the variable of a text that is named by its place.</summary>
    public static (string, object?, IReadOnlyDictionary<string, object?>?) Explanation(ItemBonusStats affixes, int index)
    {
        var affix = GameConstants.Instance.FindAffix(affixes.statids[index])!;
        var amounts = new Dictionary<string, object?>();
        foreach (var amount in affix.GetLocalizedExplanationReplacers(affixes, index))
            amounts[amount.key] = amount.words ?? (object?)amount.value;
        return ($"{index}", new LocalizedString(LocalizationTable.Affixes, affix.localizedExplanationKey), amounts);
    }

    public static string FormOf(Item item, int index, Character_Data? hero)
    {
        bool isMythic = index == ItemBonusStats.MythicPlace, isRerolled = index == item.Get<int>("RerolledAffixIndex");
        bool isFaded = isMythic && IsOutdone(item, hero);
        if (ItemBonusStats.Of(item).IsPerfectStat(item.Rarity(), index))
            return isRerolled ? rerolledPerfectAffixText : isFaded ? perfectAffixMythicDuplicateText : perfectAffixText;
        return isFaded ? mythicAffixDuplicateText : isMythic ? mythicAffixText : isRerolled ? rerolledAffixText : affixText;
    }

    /// <summary>Of worn items with the same mythic affix the highest counts, and of equals the one in the first slot.</summary>
    static bool IsOutdone(Item item, Character_Data? hero)
    {
        var affixes = ItemBonusStats.Of(item);
        var (value, found, best) = MyTools.Instance.DoesBonusStatExistOnAnyItemOnCharacter(hero, affixes.statids[ItemBonusStats.MythicPlace]);
        if (!found)
            return false;
        int PlaceOf(Item? worn) => hero!.equippedItems.slotsAndItems.FindIndex(slot => slot.item == worn);
        return value > affixes.GetStatValue(ItemBonusStats.MythicPlace, 0) || PlaceOf(best) < PlaceOf(item);
    }
}
