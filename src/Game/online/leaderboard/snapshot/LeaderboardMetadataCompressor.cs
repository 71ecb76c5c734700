using System.IO.Compression;

namespace Game;

/// <summary>A hero of a posted party, with all items that he wears.</summary>
public sealed class CharacterSaveDataWithItems
{
    public CharacterSaveData CharacterData = new();
    public List<ItemSaveData> DeepItemsData = [];
}

/// <summary>
/// Packs a party into a short text, which is posted with the player's score. The games of other players read this text, so never change the
/// format without a new <see cref="ScoreMetadata.KnownVersion"/>. Numbers that are too large for their bytes lose their high bits.
/// </summary>
public sealed partial class LeaderboardMetadataCompressor
{
    const int PartySize = 3, IdsOfAHero = 16, BestQuality = 11, UsualWindow = 22;

    /// <summary>Unpacked items get ids from 1 to this one. No item definition may have one of these ids.</summary>
    public const uint LastItemId = PartySize * IdsOfAHero;

    static Character_Names_SO Names => GameConstants.Instance.characterNames;

    public static uint MakeLeaderboardItemId(int characterIndex, int itemIndex) => (uint)(itemIndex + characterIndex * IdsOfAHero + 1);

    public static void WriteVarUInt(BinaryWriter writer, uint value) => writer.Write7BitEncodedInt((int)value);

    public static uint ReadVarUInt(BinaryReader reader) => (uint)reader.Read7BitEncodedInt();

    /// <summary>Returns the packed party. The text is empty if there is no party or packing fails.</summary>
    /// <param name="partyEquippedItemsData">Items for each party slot, in the order of the hero's equipment slots.</param>
    public string CompressWholeParty(List<CharacterSaveData?>? partyList, List<List<ItemSaveData?>?>? partyEquippedItemsData)
    {
        if (partyList is not { Count: > 0 })
            return "";
        try
        {
            using var plain = new MemoryStream();
            var writer = new BinaryWriter(plain);
            writer.Write((byte)partyList.Count(static hero => hero is not null));
            for (int slot = 0; slot < partyList.Count; slot++)
            {
                if (partyList[slot] is not { } hero)
                    continue;
                CustomDebug.Log("saving index : " + slot);
                writer.Write((byte)slot);
                WriteHero(writer, hero, partyEquippedItemsData?.ElementAtOrDefault(slot));
            }
            byte[] packed = new byte[BrotliEncoder.GetMaxCompressedLength((int)plain.Length)];
            return BrotliEncoder.TryCompress(plain.ToArray(), packed, out int length, BestQuality, UsualWindow)
                ? Convert.ToBase64String(packed, 0, length)
                : throw new InvalidDataException("The encoder has refused the party.");
        }
        catch (Exception error)
        {
            CustomDebug.LogError("Compression failed: " + error.Message);
            return "";
        }
    }

    /// <summary>Returns the three slots of a posted party. If the text is damaged, the heroes before the damage are kept.</summary>
    public List<CharacterSaveDataWithItems?> DecompressWholeParty(Dictionary<string, string>? metadata)
    {
        List<CharacterSaveDataWithItems?> party = [.. new CharacterSaveDataWithItems?[PartySize]];
        if (metadata?.GetValueOrDefault(ScoreMetadata.Party) is not { } text)
            return party;
        try
        {
            using var reader = new BinaryReader(new BrotliStream(new MemoryStream(Convert.FromBase64String(text)), CompressionMode.Decompress));
            for (int read = 0, count = reader.ReadByte(); read < count; read++)
                party[reader.ReadByte()] = ReadHero(reader, read);
        }
        catch (Exception error)
        {
            CustomDebug.LogError("Decompression failed: " + error.Message);
        }
        return party;
    }

    void WriteHero(BinaryWriter writer, CharacterSaveData hero, List<ItemSaveData?>? items)
    {
        writer.Write((byte)Names.GetNameIndex(hero.characterName));
        writer.Write((byte)Names.GetSurnameIndex(hero.characterName));
        writer.Write((byte)hero.characterClass);
        writer.Write((byte)hero.characterLevel);
        writer.Write((byte)hero.characterRarity);
        WriteVarUInt(writer, (uint)(hero.modularCharacterId << 1 ^ hero.modularCharacterId >> 31));
        // One number is enough, because all upgrades of a hero have the same level.
        WriteVarUInt(writer, (uint)hero.upgradeSaveDatas[0].upgradeLevel);
        WritePairs(writer, hero.skillSaveDatas.ConvertAll(static skill => (skill.skillId, skill.skillLevel)));
        WritePairs(writer, hero.selectedSkillSaveDatas.ConvertAll(static skill => (skill.skillId, skill.skillSlot)));
        writer.Write((byte)hero.equippedItemsSaveDatas.Count);
        for (int place = 0; place < hero.equippedItemsSaveDatas.Count; place++)
        {
            writer.Write((byte)hero.equippedItemsSaveDatas[place].slotType);
            WriteItemSaveData(writer, items?.ElementAtOrDefault(place));
        }
    }

    /// <param name="number">
    /// Index of the hero in the text, not his party slot. The ids of the hero's items are calculated from this index.
    /// </param>
    CharacterSaveDataWithItems ReadHero(BinaryReader reader, int number)
    {
        var whole = new CharacterSaveDataWithItems();
        var hero = whole.CharacterData;
        hero.characterName = Names.GetFullNameFromIndices(reader.ReadByte(), reader.ReadByte());
        (hero.characterClass, hero.characterLevel, hero.characterRarity) = (reader.ReadByte(), reader.ReadByte(), reader.ReadByte());
        uint look = ReadVarUInt(reader);
        hero.modularCharacterId = (int)(look >> 1) ^ -(int)(look & 1);
        short training = (short)ReadVarUInt(reader);
        hero.upgradeSaveDatas =
            [.. Enum.GetValues<UpgradeType>().Select(type => new UpgradeSaveData { upgradeType = (int)type, upgradeLevel = training })];
        for (int left = reader.ReadByte(); left > 0; left--)
            hero.skillSaveDatas.Add(new() { skillId = (int)ReadVarUInt(reader), skillLevel = reader.ReadByte() });
        for (int left = reader.ReadByte(); left > 0; left--)
            hero.selectedSkillSaveDatas.Add(new() { skillId = (short)ReadVarUInt(reader), skillSlot = reader.ReadByte() });
        for (int place = 0, count = reader.ReadByte(); place < count; place++)
        {
            uint id = MakeLeaderboardItemId(number, place);
            hero.equippedItemsSaveDatas.Add(new() { slotType = reader.ReadByte(), itemId = id });
            if (ReadItemSaveData(reader, id) is { } item)
                whole.DeepItemsData.Add(item);
        }
        return whole;
    }

    static void WritePairs(BinaryWriter writer, List<(int id, int small)> pairs)
    {
        writer.Write((byte)pairs.Count);
        foreach (var (id, small) in pairs)
        {
            WriteVarUInt(writer, (uint)id);
            writer.Write((byte)small);
        }
    }
}
