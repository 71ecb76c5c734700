/*
 * Checks how LeaderboardMetadataCompressor turns a party of heroes into Base64 text around Brotli
 * data, and back. The first test compares the written bytes with a fixed sample and reads a fixed
 * text, so a changed format shows even if writing and reading still agree. The other tests cover
 * rounding within a single item and damaged input, where the Errors of the Launch reveal failures
 * that are logged instead of thrown.
 */
using System.IO.Compression;

namespace Game.Tests;

public sealed class SnapshotTests
{
    public const string OneHero = "ixCAAQIAAAEZA1KCAQGsAgQBrAIAAgEABQHCma6QA5MMApYBAAM=";

    /// <summary>
    /// The bytes expected once Base64 and Brotli are undone. The last test cuts off the first two,
    /// the count of heroes and the place of the first one, to put its own before the hero's data.
    /// </summary>
    const string OneHeroPlain = "0102000001190352820101AC020401AC02000201000501C299AE9003930C02960100";

    static List<CharacterSaveDataWithItems?> Read(string text) => new LeaderboardMetadataCompressor().DecompressWholeParty(new() { ["pt"] = text });

    static ItemSaveData Item(params (string name, object value)[] attributes) => new()
    {
        itemDefinitionId = 0x320B8CC2,
        attributes = [.. attributes.Select(static one => new ItemAttributeSaveData { name = one.name, value = one.value })],
    };

    static object? Value(ItemSaveData item, string name) => item.attributes.Find(one => one.name == name)?.value;

    static string Pack(string hex)
    {
        using var packed = new MemoryStream();
        // Brotli writes its last block when it is disposed, so that must happen before ToArray. It
        // closes the MemoryStream too, but ToArray still works then.
        using (var brotli = new BrotliStream(packed, CompressionLevel.Fastest))
            brotli.Write(Convert.FromHexString(hex));
        return Convert.ToBase64String(packed.ToArray());
    }

    [Fact]
    public void APartyIsWrittenAndReadByteForByte()
    {
        using var game = new Launch();
        var hero = new CharacterSaveData
        {
            characterName = "Ann<br>Ash",
            characterClass = (int)CharacterClass.Warrior,
            characterLevel = 25,
            characterRarity = (int)Rarity.Legendary,
            modularCharacterId = 41,
            upgradeSaveDatas = [new() { upgradeLevel = 130 }],
            skillSaveDatas = [new() { skillId = 300, skillLevel = 4 }],
            selectedSkillSaveDatas = [new() { skillId = 300 }],
            equippedItemsSaveDatas = [new() { slotType = (int)EquipmentSlotType.Helm }, new() { slotType = (int)EquipmentSlotType.Weapon }],
        };
        var weapon = Item(("Level", 12), ("Damage", 2.5f), ("Health", 0), ("Defence", 0f), ("StageMultiplier", 1.5f), ("RerolledAffixIndex", 0));
        string text = new LeaderboardMetadataCompressor().CompressWholeParty([null, null, hero], [null, null, [null, weapon]]);
        using var plain = new MemoryStream();
        new BrotliStream(new MemoryStream(Convert.FromBase64String(text)), CompressionMode.Decompress).CopyTo(plain);
        Assert.Equal(OneHeroPlain, Convert.ToHexString(plain.ToArray()));

        var party = Read(OneHero);
        Assert.Equal([false, false, true], party.Select(static one => one is not null));
        // The reader numbers the equipped items from 1 and gives each upgrade type from 0 to 2 the
        // one stored level, so the expected hero needs the same before the comparison.
        for (int place = 0; place < 2; place++)
            hero.equippedItemsSaveDatas[place] = hero.equippedItemsSaveDatas[place] with { itemId = (uint)place + 1 };
        hero.upgradeSaveDatas = [.. Enumerable.Range(0, 3).Select(static type => new UpgradeSaveData { upgradeType = type, upgradeLevel = 130 })];
        Assert.Equal(Json.Records.Write(hero), Json.Records.Write(party[2]!.CharacterData));
        var item = Assert.Single(party[2]!.DeepItemsData);
        Assert.Equal((2u, 0x320B8CC2u), (item.itemId, item.itemDefinitionId));
        Assert.Equal([12, 2f, 0f, 0f, 1.5f, 0, 0], item.attributes.Select(static one => one.value));
    }

    [Fact]
    public void RollsAreRoundedToEvenAndAnUntouchedAffixIsNoneAgain()
    {
        using var game = new Launch();
        var affixes = new ItemBonusStats { statids = [3, 200, 5], statValues = [.0005f, .0015f, .3333f] };
        var (compressor, bytes) = (new LeaderboardMetadataCompressor(), new MemoryStream());
        compressor.WriteItemSaveData(new(bytes), Item(("Damage", 3.5f), ("ItemBonusStats", affixes.ToJson()), ("RerolledAffixIndex", -1)));
        bytes.Position = 0;
        var item = compressor.ReadItemSaveData(new(bytes), 17)!;
        var read = Assert.IsType<ItemBonusStats>(Value(item, "ItemBonusStats"));
        Assert.Equal([3, 200, 5], read.statids);
        // .0005 and .0015 lie halfway between two thousandths and go to the even one, 0 and .002.
        Assert.Equal([0, .002f, .333f], read.statValues);
        Assert.Equal([4f, -1], [Value(item, "Damage"), Value(item, "RerolledAffixIndex")]);
    }

    [Fact]
    public void WhatCannotBeReadOrWrittenCostsOnlyItself()
    {
        using var game = new Launch();
        string hero = OneHeroPlain[4..];
        // Ids follow the order of reading, not the places: the hero for place 2 is read first and
        // starts at 1, the one for place 1 starts at 17.
        Assert.Equal([17u, 1], Read(Pack($"0202{hero}01{hero}")).Skip(1).Select(static one => one!.CharacterData.equippedItemsSaveDatas[0].itemId));
        Assert.Empty(game.Errors);

        (string text, int heroes)[] broken =
            [("", 0), ("no Base64!", 0), ("AAAA", 0), (Pack($"0200{hero}03{hero}"), 1), (Pack($"0200{hero}01{hero[..20]}"), 1)];
        // The party keeps its three places whatever the damage, and a hero read before it stays.
        // In the last two texts, the second hero has place 3, beyond 0 to 2, or breaks off after
        // 10 bytes.
        foreach (var (text, heroes) in broken)
            Assert.Equal((3, heroes), Read(text) is var party ? (party.Count, party.Count(static one => one is not null)) : default);
        Assert.Equal(broken.Length, game.Errors.Count(static line => line.StartsWith("Decompression failed: ")));

        Assert.Equal("", new LeaderboardMetadataCompressor().CompressWholeParty([new()], null));
        Assert.StartsWith("Compression failed: ", game.Errors[^1]);
    }
}
