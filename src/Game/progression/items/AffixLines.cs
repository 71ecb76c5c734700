namespace Game;

/// <summary>Shows the affixes of an item as lines of text. In each template below, XX stands for the description of the affix.</summary>
public static class AffixLines
{
    const string Mark = "<indent=2><size=125%><voffset=-0.075em>", Words = "</voffset></size></indent><indent=15>";

    public const string affixText = $"{Mark}<sprite=27 color=#D3D1C6>{Words}XX</indent>";
    public const string perfectAffixText = $"{Mark}<sprite=28 color=#FFB82D>{Words}<color=#FFB82D>XX</indent></color>";
    public const string mythicAffixText = $"{Mark}<sprite=27 color=#DEAB8C><color=#DEAB8C>{Words}XX</indent></color>";
    public const string rerolledAffixText = $"{Mark}<sprite=37 color=#D3D1C6><color=#D3D1C6>{Words}XX</indent></color>";
    public const string rerolledPerfectAffixText = $"{Mark}<sprite=37 color=#FFB82D><color=#FFB82D>{Words}XX</indent></color>";

    // Templates for faded lines, for a mythic affix that the hero already has from another item.
    public const string mythicAffixDuplicateText = $"{Mark}<sprite=27 color=#DEAB8C44><color=#DEAB8C44>{Words}XX</indent></color>";
    public const string perfectAffixMythicDuplicateText = $"{Mark}<sprite=28 color=#FFB82D44>{Words}<color=#FFB82D44>XX</indent></color>";

    /// <summary>
    /// Shows a line for each affix of the item. Affixes that this version of the game doesn't know are left out.
    /// </summary>
    /// <param name="hero">Hero for whom the item is shown. A mythic affix may be faded if another of his items has it, too.</param>
    /// <returns>False if there are no lines. Then the text stays as it was.</returns>
    public static bool ShowAffixes(this CustomLocalizedText text, Item item, Character_Data? hero)
    {
        var affixes = ItemBonusStats.Of(item);
        List<string> lines = [];
        List<(string, object?, IReadOnlyDictionary<string, object?>?)> explanations = [];
        for (int i = 0; i < affixes.statids.Count; i++)
        {
            if (GameConstants.Instance.FindAffix(affixes.statids[i]) is null)
                continue;
            // The icons are wider than the space that the templates leave for them, so the text is indented further.
            lines.Add(FormOf(item, i, hero).Replace("XX", $"<indent=23>{{{i}}}</indent>"));
            explanations.Add(Explanation(affixes, i));
        }
        if (lines.Count > 0)
            text.Apply(string.Join("\r\n", lines), explanations.ToArray());
        return lines.Count > 0;
    }

    /// <summary>
    /// Returns the description of an affix as a variable for a localised text. The variable is named after the affix's index.
    /// </summary>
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

    /// <summary>
    /// Returns whether another worn item has the same mythic affix with a higher value, or with the same value in an earlier slot.
    /// </summary>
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
