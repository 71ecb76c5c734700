using System.Globalization;

namespace Game;

// Format of the item in an equipment slot: first a byte that says whether there is an item. If so, the id of the item's definition follows,
// then a byte with one bit for each attribute, and then the values of the attributes whose bits are set.
partial class LeaderboardMetadataCompressor
{
    public const string Affixes = "ItemBonusStats";

    const string Multiplier = "StageMultiplier", Reforged = "RerolledAffixIndex";
    const float StepsOfAMultiplier = 100, StepsOfARoll = 1000;

    /// <summary>
    /// Attributes that are written; all others are left out. The index of an attribute is also the number of its bit in the byte that says
    /// which attributes follow.
    /// </summary>
    public static readonly string[] AttributeOrder = ["Level", "Damage", "Health", "Defence", Multiplier, "Upgrade", Affixes, Reforged];

    /// <param name="item">The item, or null for an empty slot.</param>
    public void WriteItemSaveData(BinaryWriter writer, ItemSaveData? item)
    {
        writer.Write(item is not null);
        if (item is null)
            return;
        WriteVarUInt(writer, item.itemDefinitionId);
        object?[] values = Array.ConvertAll(AttributeOrder, name => WorthWriting(name, item.attributes.Find(one => one.name == name)?.value));
        writer.Write((byte)values.Select(static (value, bit) => value is null ? 0 : 1 << bit).Sum());
        foreach (var (name, value) in AttributeOrder.Zip(values))
        {
            if (value is not null)
                WriteValue(writer, name, value);
        }
    }

    /// <summary>Returns the next item, or null for an empty slot.</summary>
    public ItemSaveData? ReadItemSaveData(BinaryReader reader, uint itemId)
    {
        if (!reader.ReadBoolean())
            return null;
        var item = new ItemSaveData { itemId = itemId, itemDefinitionId = ReadVarUInt(reader) };
        int mask = reader.ReadByte();
        foreach (var (bit, name) in AttributeOrder.Index())
        {
            if (ReadValue(reader, name, isThere: (mask & 1 << bit) != 0) is { } value)
                item.attributes.Add(new() { name = name, value = value });
        }
        return item;
    }

    static bool IsStat(string name) => name is "Damage" or "Health" or "Defence";

    /// <summary>Returns the value, or null if it is a default that needn't be written, because the reader assumes it anyway.</summary>
    static object? WorthWriting(string name, object? value) => value switch
    {
        null => null,
        _ when name == Reforged => Convert.ToInt32(value, CultureInfo.InvariantCulture) == -1 ? null : value,
        0 => null,
        // In this format, such small numbers count as 0.
        float number when MathF.Abs(number) < 8 * float.Epsilon => null,
        _ => value,
    };

    static void WriteValue(BinaryWriter writer, string name, object value)
    {
        if (name == Affixes)
            WriteAffixes(writer, value);
        else if (IsStat(name) || name == Multiplier)
            WriteRounded(writer, Convert.ToSingle(value, CultureInfo.InvariantCulture) * (name == Multiplier ? StepsOfAMultiplier : 1));
        else
            WriteVarUInt(writer, (uint)Convert.ToInt32(value, CultureInfo.InvariantCulture));
    }

    static object? ReadValue(BinaryReader reader, string name, bool isThere)
    {
        if (name == Affixes)
            return isThere ? ReadAffixes(reader) : null;
        int number = isThere ? (int)ReadVarUInt(reader) : name == Reforged ? -1 : 0;
        if (name == Multiplier)
            return number / StepsOfAMultiplier;
        return IsStat(name) ? (float)number : (object)number;
    }

    static void WriteAffixes(BinaryWriter writer, object value)
    {
        var affixes = value as ItemBonusStats ?? new();
        affixes.SetFromJson(value as string);
        writer.Write((byte)affixes.statids.Count);
        foreach (var (id, roll) in affixes.statids.Zip(affixes.statValues))
        {
            WriteVarUInt(writer, (uint)id);
            WriteRounded(writer, roll * StepsOfARoll);
        }
    }

    static ItemBonusStats ReadAffixes(BinaryReader reader)
    {
        var affixes = new ItemBonusStats();
        for (int left = reader.ReadByte(); left > 0; left--)
        {
            affixes.statids.Add((int)ReadVarUInt(reader));
            affixes.statValues.Add((int)ReadVarUInt(reader) / StepsOfARoll);
        }
        return affixes;
    }

    static void WriteRounded(BinaryWriter writer, float value) => WriteVarUInt(writer, (uint)(int)MathF.Round(value, MidpointRounding.ToEven));
}
