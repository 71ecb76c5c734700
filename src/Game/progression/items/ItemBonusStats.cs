namespace Game;

/// <summary>The affixes of an item: which ones, and how well each was rolled, from 0 to 1.</summary>
public sealed class ItemBonusStats
{
    const string Attribute = "ItemBonusStats";

    /// <summary>A mythic item's special affix always stands here.</summary>
    public const int MythicPlace = 3;

    static readonly ItemBonusStats None = new();

    public List<int> statids = [];
    public List<float> statValues = [];

    /// <summary>
    /// What the item carries, parsed once for each text. Everybody shares the answer: read it only. To change it, take a
    /// <see cref="CopyOf"/> and store its text.
    /// </summary>
    public static ItemBonusStats Of(Item item) => item.Parse(Attribute, Parse) ?? None;

    public static ItemBonusStats CopyOf(Item item) => Parse(item.Get<string>(Attribute));

    public string ToJson() => Json.Records.Write(this);

    /// <summary>Takes over an attribute's text. An empty one changes nothing, and neither does one that can't be read.</summary>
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
        MakeSound();
    }

    /// <summary>What the affix at this place gives: its first amount (0) or the second one of a mythic affix (1).</summary>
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

    /// <summary>-1 for a place without an affix.</summary>
    public float GetStatValueWithIndex(int index, int bonusValueIndex) =>
        index == -1 || index >= statids.Count ? -1 : GetStatValue(index, bonusValueIndex);

    /// <summary>Nothing better can be rolled at this rarity.</summary>
    public bool IsPerfectStat(Rarity rarity, int index)
    {
        float divisor = index == MythicPlace ? 1 : GetDivisor(rarity);
        return Math.Abs(divisor * statValues[index] - 1) < .01f;
    }

    /// <summary>Ordinary affixes are rolled from 0 to 1 divided by this.</summary>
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
        // The usual text is read once; to overwrite a record, it would be tried first.
        if (text is ['{', ..] && Json.Records.TryRead(text, out ItemBonusStats? read) && read is { statids: not null, statValues: not null })
        {
            read.MakeSound();
            return read;
        }
        var stats = new ItemBonusStats();
        stats.SetFromJson(text);
        return stats;
    }

    /// <summary>The text may come from a damaged file or another player: every affix needs a roll, and every roll must be a number.</summary>
    void MakeSound()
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

    /// <summary>Version, count, then an id and a roll for each affix. Whatever was read before the bytes run out is kept.</summary>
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
