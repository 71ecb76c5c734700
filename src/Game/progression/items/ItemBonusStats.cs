namespace Game;

/// <summary>The affixes of an item: their ids, and how well each was rolled, from 0 to 1.</summary>
public sealed class ItemBonusStats
{
    const string Attribute = "ItemBonusStats";

    /// <summary>Index of the special affix that mythic items have.</summary>
    public const int MythicPlace = 3;

    static readonly ItemBonusStats None = new();

    public List<int> statids = [];
    public List<float> statValues = [];

    /// <summary>
    /// Returns the item's affixes. The result is cached and shared, so don't change it. To change
    /// affixes, take a <see cref="CopyOf"/> and store its <see cref="ToJson"/> in the item.
    /// </summary>
    public static ItemBonusStats Of(Item item) => item.Parse(Attribute, Parse) ?? None;

    public static ItemBonusStats CopyOf(Item item) => Parse(item.Get<string>(Attribute));

    public string ToJson() => Json.Records.Write(this);

    /// <summary>
    /// Reads the affixes from the text of an item's attribute. An empty text changes nothing. A damaged text doesn't cause an exception,
    /// but affixes may be missing afterwards.
    /// </summary>
    public void SetFromJson(string? data)
    {
        if (string.IsNullOrEmpty(data))
            return;
        try
        {
            if (data[0] == '{')
                Json.Records.Overwrite(this, data);
            else
                ReadCompact(Convert.FromBase64String(data));
        }
        catch (Exception error)
        {
            CustomDebug.LogError("[ItemBonusStats] Failed to decode binary: " + error.Message);
        }
        RemoveInvalidValues();
    }

    /// <summary>Returns an amount of an affix, or 0 if the affix doesn't exist in this version or lacks this amount.</summary>
    /// <param name="index">Index of the affix among the item's affixes.</param>
    /// <param name="bonusValueIndex">0 for the first amount, 1 for the second, which only mythic affixes have.</param>
    public float GetStatValue(int index, int bonusValueIndex)
    {
        float roll = statValues[index] > .99f ? 1 : Math.Max(statValues[index], 0);
        return (GameConstants.Instance.FindAffix(statids[index]), bonusValueIndex) switch
        {
            ({ } affix, 0) => affix.minBonusAmount + roll * (affix.maxBonusAmount - affix.minBonusAmount),
            (ItemStatBonusMythicSO affix, 1) => affix.minBonusAmount2 + roll * (affix.maxBonusAmount2 - affix.minBonusAmount2),
            _ => 0,
        };
    }

    /// <summary>Returns the same as <see cref="GetStatValue"/>, or -1 if the item has no affix at this index.</summary>
    public float GetStatValueWithIndex(int index, int bonusValueIndex) =>
        index == -1 || index >= statids.Count ? -1 : GetStatValue(index, bonusValueIndex);

    /// <summary>Returns whether the affix has the best roll that is possible at this rarity.</summary>
    public bool IsPerfectStat(Rarity rarity, int index)
    {
        float divisor = index == MythicPlace ? 1 : GetDivisor(rarity);
        return Math.Abs(divisor * statValues[index] - 1) < .01f;
    }

    /// <summary>Returns the number by which the rolls of ordinary affixes are divided at this rarity.</summary>
    public static float GetDivisor(Rarity rarity) => rarity switch
    {
        Rarity.Rare => 2,
        Rarity.Epic => 1.7f,
        Rarity.Legendary => 1.5f,
        Rarity.Mythic => 1.3f,
        _ => 1,
    };

    static ItemBonusStats Parse(string? text)
    {
        // Usual texts are read directly, because SetFromJson would parse them twice.
        if (text is ['{', ..] && Json.Records.TryRead(text, out ItemBonusStats? read) && read is { statids: not null, statValues: not null })
        {
            read.RemoveInvalidValues();
            return read;
        }
        var stats = new ItemBonusStats();
        stats.SetFromJson(text);
        return stats;
    }

    /// <summary>
    /// Removes affixes without a roll, and replaces invalid rolls by 0. The text may come from a damaged file or from another player.
    /// </summary>
    void RemoveInvalidValues()
    {
        int count = Math.Min(statids.Count, statValues.Count);
        statids.RemoveRange(count, statids.Count - count);
        statValues.RemoveRange(count, statValues.Count - count);
        for (int i = 0; i < count; i++)
        {
            if (!float.IsFinite(statValues[i]))
                statValues[i] = 0;
        }
    }

    /// <summary>
    /// Reads the compact form: version, number of affixes, then an id and a roll
    /// for each. If the data ends too early, the affixes read so far are kept.
    /// </summary>
    void ReadCompact(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        reader.ReadByte();
        int count = reader.ReadByte();
        (statids, statValues) = ([], []);
        for (int i = 0; i < count; i++)
        {
            int id = reader.Read7BitEncodedInt();
            float roll = reader.ReadSingle();
            statids.Add(id);
            statValues.Add(roll);
        }
    }
}
