using System.Diagnostics;
using System.Text;
using System.Text.RegularExpressions;

namespace Game.Tests;

/// <summary>Real files, and the game launched again on them.</summary>
public sealed class SavedGameTests : IDisposable
{
    readonly SaveFolder _folder = new();
    Launch _game;

    public SavedGameTests() => _game = Open();

    public void Dispose()
    {
        _game.Dispose();
        _folder.Dispose();
    }

    Character_Data Hero => _game.State.allCharacters[0];

    Launch Open(Action<Launch>? prepare = null)
    {
        var game = new Launch(_folder, prepare: prepare);
        World.Advance(3);
        return game;
    }

    void Restart(Action<Launch>? prepare = null)
    {
        _game.Dispose();
        _game = Open(prepare);
    }

    static void Save(SaveType type = SaveType.SaveAll) => Launch.Finish(EventManager.SaveGameAsync(type));

    static string Decrypted(string file) => new SaveCipher(Launch.Key).Decrypt(File.ReadAllBytes(file));

    [Fact]
    public void EverythingComesBack()
    {
        var second = SecondHero();
        Hero.skillDatas[1].skillLevel = 4;
        Hero.selectedSkills = [null, Hero.skillDatas[1], null, Hero.skillDatas[4]];
        Hero.upgrades[2].upgradeLevel = 17;
        (Hero.levelData.currentXpAmount, Hero.characterName) = (12.5f, "Zoë<br>\"Ash\"");
        var sword = Launch.Dress(Hero, Rarity.Epic);
        sword.Set("StageMultiplier", 12.3f);
        sword.Set("ItemBonusStats", "{\"statids\":[5],\"statValues\":[0.5]}");
        sword.Set("Damage", 999);
        var potion = new Item(Assets.Get<ItemDefinition>("Potion"));
        potion.Set("Damage", 7);
        PlayerInventory.Items.Add(potion);
        EventManager.GetCurrency(CurrencyType.Gold).amount = 1.5e21;
        EventManager.GetCurrency(CurrencyType.Medal).amount = .1 + .2;
        _game.State.allDungeons[0].DungeonCompleted();
        _game.State.AddCharacterToSelectedCharacters(second, 2);
        _game.State.packBoughtCounts = [new() { packId = 4, boughtCount = 9 }];
        (_game.State.totalPlayTimeFloat, _game.State.isNoAdsBought, _game.State.lastEnteredDungeonId) = (5000, true, 3);
        TimerManager.Instance.StartTimer("Offer", 600, true);
        Save();
        string items = Decrypted(Launch.InventoryFile);
        Assert.StartsWith("[{", items);
        Assert.Equal(["Potion: Damage"],
            from record in Json.General.Read<List<ItemSaveData>>(items)
            from attribute in record.attributes
            where attribute.name.EndsWith("Damage") || attribute.name.EndsWith("Defence") || attribute.name.EndsWith("Health")
            select $"{ItemDatabase.Find(record.itemDefinitionId)!.Name}: {attribute.name}");
        Assert.False(Preferences.Has(SaveManager.InventoryName), "the file has followed");
        string party = Party();

        Restart();
        Assert.Empty(_game.Errors);
        Assert.Equal(party, Party());
        Assert.Equal(("Zoë<br>\"Ash\"", 12.5f, 17, 4), (Hero.characterName, Hero.levelData.currentXpAmount, Hero.upgrades[2].upgradeLevel, Hero.skillDatas[1].skillLevel));
        Assert.Equal([null, 2, null, 5], Hero.selectedSkills.Select(skill => skill?.skillId));
        var worn = Hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!;
        Assert.Equal((sword.Id, 12.3f, "{\"statids\":[5],\"statValues\":[0.5]}"),
            (worn.Id, worn.Get<float>("StageMultiplier"), worn.Get<string>("ItemBonusStats")));
        // What can be worn gets its stats from its rolls; anything else keeps them.
        Assert.Equal((123, 7), (worn.Get<int>("Damage"), PlayerInventory.Items.Find(potion.Id)!.Get<int>("Damage")));
        Assert.Equal((1.5e21, .3), (EventManager.GetCurrency(CurrencyType.Gold).amount, EventManager.GetCurrency(CurrencyType.Medal).amount));
        Assert.Equal([true, true, false, false], _game.State.allDungeons.Select(dungeon => dungeon.isUnlocked));
        Assert.Equal((9, 5000f, true, 3), (_game.State.packBoughtCounts[0].boughtCount, MathF.Floor(_game.State.totalPlayTimeFloat / 100) * 100, _game.State.isNoAdsBought, _game.State.lastEnteredDungeonId));
        Assert.Equal(600, TimerManager.Instance.GetTimerWithName("Offer")!.timerData.totalTime);

        string Party() => string.Join(' ', _game.State.selectedCharacterGroup.Select(hero => hero?.characterId ?? 0));
    }

    [Fact]
    public void ADamagedInventoryFallsBackToItsLastGoodCopy()
    {
        uint first = Launch.Dress(Hero).Id;
        Save();
        Launch.Dress(Hero);
        Save();
        byte[] damaged = File.ReadAllBytes(Launch.InventoryFile);
        damaged[40] ^= 1;

        Restart(_ => File.WriteAllBytes(Launch.InventoryFile, damaged));
        Assert.Equal(0, _game.LoadFailures);
        Assert.NotNull(PlayerInventory.Items.Find(first));
        Assert.Equal(damaged, File.ReadAllBytes(Launch.InventoryFile + ".corrupt"));
    }

    [Theory]
    [InlineData("damaged")]
    [InlineData("missing")]
    [InlineData("folder")]
    [InlineData("pipe")]
    [InlineData("circle")]
    public void WhicheverFileIsLostHeroesAndItemsComeFromOneSave(string fate)
    {
        if (fate is "pipe" or "circle" && OperatingSystem.IsWindows())
            return;
        for (int gold = 1; gold <= 3; gold++)
        {
            EventManager.GetCurrency(CurrencyType.Gold).amount = gold;
            PlayerInventory.Items.Remove(Hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!);
            Launch.Dress(Hero).Set("Level", gold);
            Save();
        }
        string killed = Copy(_folder, "killed");
        _game.Dispose();
        foreach (string left in (string[])[killed, Copy(_folder, "closed")])
        {
            foreach (string name in from file in (string[])["preferences", "InventorySaveData.dat"]
                                    from copy in (string[])["", ".1", ".2", ".new"]
                                    select file + copy)
            {
                string folder = Copy(left, name);
                Spoil(Path.Combine(folder, name), fate);
                using var game = new Launch(folder);
                double gold = EventManager.GetCurrency(CurrencyType.Gold).amount;
                Assert.InRange(gold, 2, 3);
                Assert.Equal((name, gold), (name, game.State.allCharacters[0].equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)?.Get<int>("Level") ?? 0d));
                Assert.True(World.Quit());
                Assert.DoesNotContain(game.Errors, error => error.StartsWith("Save Failed"));
            }
        }
        _game = new();
    }

    static string Copy(string folder, string name)
    {
        string copy = Directory.CreateDirectory(Path.Combine(folder, name + " copy")).FullName;
        foreach (string file in Directory.GetFiles(folder))
            File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        return copy;
    }

    static void Spoil(string file, string fate)
    {
        File.Delete(file);
        if (fate == "damaged")
            File.WriteAllText(file, "nothing that a game has written");
        else if (fate == "folder")
            Directory.CreateDirectory(file);
        else if (fate == "pipe")
            Process.Start("mkfifo", [file]).WaitForExit();
        else if (fate == "circle")
            File.CreateSymbolicLink(file, file);
    }

    [Fact]
    public void LeavingSavesWhatWasWonSinceTheLastSave()
    {
        EventManager.IncreaseCurrency(CurrencyType.Gold, 55);
        uint worn = Launch.Dress(Hero).Id;
        Restart();
        Assert.Equal((55, worn), (EventManager.GetCurrency(CurrencyType.Gold).amount, Hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!.Id));
    }

    [Fact]
    public void ACountdownThatBeganAfterALongBreakOutlivesAKill()
    {
        Restart(_ => Preferences.Set("LastCloseTime", $"{long.MinValue | Clock.UtcNow.AddDays(-9).Ticks}"));
        TimerManager.Instance.StartTimer("Offer", 600, true);
        Save();
        string killed = Copy(_folder, "killed");
        _game.Dispose();
        _game = new(killed);
        Assert.InRange(TimerManager.Instance.GetTimerWithName("Offer")!.timerData.remainingTime, 595, 600);
    }

    [Fact]
    public void SavingNoRecordLeavesTheKeyAlone()
    {
        Preferences.Set("Record", "{}");
        EventManager.Save(null!, "Record");
        Assert.Equal("{}", EventManager.Load("Record"));
    }

    /// <summary>Of two heroes, or of their two new swords, the first gets the bad value.</summary>
    [Theory]
    [InlineData("characterSaveDatas", "characterLevel", "0.5", 1, 0)]
    [InlineData("characterSaveDatas", "characterName", "[]", 1, 0)]
    [InlineData("characterSaveDatas", "xpAmount", "NaN", 2, 0)]
    [InlineData("characterSaveDatas", "stageCharacterCreatedAt", "1e39", 2, 0)]
    [InlineData("InventorySaveData", "itemId", "\"sword\"", 2, 1)]
    [InlineData("InventorySaveData", "itemDefinitionId", "-1", 2, 1)]
    public void OneBadValueCostsItsOwnRecord(string key, string member, string value, int heroes, int lostItems)
    {
        var second = SecondHero();
        uint worn = Launch.Dress(second).Id;
        int items = PlayerInventory.Items.Count;
        Save();
        string text = key == SaveManager.InventoryName ? Decrypted(Launch.InventoryFile) : Preferences.GetText(key);
        string damaged = new Regex($"\"{member}\":[^,}}]+").Replace(text, $"\"{member}\":{value}", 1);
        Restart(_ => Preferences.Set(key, damaged));

        Assert.Equal((heroes, items - lostItems), (_game.State.allCharacters.Count, PlayerInventory.Items.Count));
        Assert.Equal(worn, _game.State.allCharacters[^1].equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!.Id);
        Assert.All(_game.State.allCharacters, hero => Assert.True(float.IsFinite(hero.levelData.currentXpAmount + hero.stageCharacterCreatedAt)));
        Assert.Equal(damaged, Preferences.GetText(key + ".corrupt"));
    }

    [Fact]
    public void WhatLoadsMakesSense()
    {
        var second = SecondHero();
        second.equippedItems.EquipItem(EquipmentSlotType.Weapon, Launch.Dress(Hero));
        _game.State.allCharacters.Add(second);
        _game.State.selectedCharacterGroup = [second, Hero, second];
        Launch.Manager<TicketManager>().ticketDatas[0].currentTicketCount = -4;
        Restart(_ => Preferences.Set("dungeonSaveDatas", "{}"));

        Assert.Equal([true, false], _game.State.allCharacters.Select(hero => hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon) is not null));
        Assert.Equal([second.characterId, Hero.characterId, null], _game.State.selectedCharacterGroup.Select(hero => hero?.characterId));
        Assert.Equal(0, EventManager.GetCurrentTicketCount(TicketType.OfflineEarnings));
        Assert.True(_game.State.allDungeons[0].isUnlocked && OfflineEarningsManager.Instance.dungeons[0].dungeonSO.isUnlocked);
    }

    static Character_Data SecondHero()
    {
        var hero = new CharacterCreator().CreateCharacter(CharacterClass.Mage, Rarity.Epic, 3);
        Launch.Manager<Character_Initer>().InitCharacterForInspection(hero);
        return hero;
    }

    [Fact]
    public void ARefusedSaveIsToldInTheWindowOnce()
    {
        if (OperatingSystem.IsWindows())
            return;
        foreach (bool isTold in (bool[])[true, false])
        {
            Preferences.Flush();
            File.CreateSymbolicLink(Path.Combine(_folder, "preferences.new"), "/dev/full");
            Save();
            World.Advance(.5);
            Assert.Equal(isTold, Hand.TryFind("Not saved") is not null);
            if (isTold)
                Hand.Tap("Save Refused/Notice/Window/OK");
        }
    }

    [Fact]
    public void WithoutAnyReadableInventoryThePlayerKeepsTheRestAndIsTold()
    {
        uint worn = Launch.Dress(Hero).Id;
        EventManager.IncreaseCurrency(CurrencyType.Diamonds, 40);
        Save();
        Restart(_ =>
        {
            foreach (string file in Directory.GetFiles(_folder, "InventorySaveData*"))
                File.WriteAllText(file, "neither locked nor old");
        });
        Assert.Equal(1, _game.LoadFailures);
        Assert.Equal((0, 40), (PlayerInventory.Items.Count, EventManager.GetCurrency(CurrencyType.Diamonds).amount));
        Assert.Null(Hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon));
        Assert.Contains(worn.ToString(), Preferences.GetText("characterSaveDatas.corrupt"));
        Assert.NotEmpty(Directory.GetFiles(_folder, "*.dat.corrupt"));

        // An empty inventory is a state like any other from now on.
        Save();
        Restart();
        Assert.Equal((0, 0), (_game.LoadFailures, PlayerInventory.Items.Count));
    }

    [Theory]
    [InlineData("characterSaveDatas", """{"characterSaveDatas":[{"characterId":""")]
    [InlineData("characterSaveDatas", """{"characterSaveDatas":[null]}""")]
    [InlineData("characterSaveDatas", """{"characterSaveDatas":[{"characterId":5,"characterClass":9}]}""")]
    [InlineData("characterSaveDatas", """{"characterSaveDatas":[{"characterId":5,"characterClass":1,"skillSaveDatas":[{"skillId":1,"skillLevel":2000000000}]}]}""")]
    [InlineData("characterSaveDatas", """{"characterSaveDatas":[{"characterId":5,"characterClass":1,"selectedSkillSaveDatas":[{"skillId":1,"skillSlot":4}]}]}""")]
    [InlineData("dungeonSaveDatas", "[]")]
    [InlineData("dungeonSaveDatas", """{"dungeonSaveDatas":[{"id":77,"isUnlocked":true}]}""")]
    [InlineData("currencySaveDatas", "rubbish")]
    [InlineData("generalSaveData", "{")]
    [InlineData("timerSaveDatas", """{"timerDatas":[null]}""")]
    [InlineData("retireUpgradeSaveDatas", """{"retireUpgradeSaveDatas":[{"ID":99,"level":3}]}""")]
    [InlineData("TicketSaveDatas", "[{")]
    public void DamageCostsOneSectionAtMostAndIsKeptAside(string key, string damaged)
    {
        EventManager.IncreaseCurrency(CurrencyType.Gold, 70);
        Launch.Dress(Hero);
        int items = PlayerInventory.Items.Count;
        Save();
        Restart(_ => Preferences.Set(key, damaged));

        Assert.NotEmpty(_game.Errors);
        Assert.Equal(damaged, Preferences.GetText(key + ".corrupt"));
        Assert.Equal((GameState.InMainScene, items, 1), (_game.State.gameState, PlayerInventory.Items.Count, _game.State.allCharacters.Count));
        Assert.True(_game.State.allDungeons[0].isUnlocked);
        Assert.Equal(key == "currencySaveDatas" ? 0 : 70, EventManager.GetCurrency(CurrencyType.Gold).amount);
    }

    /// <summary>The purchases come last in the start, so they show that nothing before them has ended it.</summary>
    [Theory]
    [InlineData("""{"unconfirmed":null,"owned":[null,{"id":"1","productId":"no_ads"}]}""", "")]
    [InlineData("""{"unconfirmed":[null,{"id":null,"productId":null},{"id":"1","productId":"no_ads"}],"owned":null}""", "")]
    [InlineData("""{"owned":[{"id":"1","productId":"no_ads"}]}""", """{"$type":null}""")]
    public void WhatWasBoughtComesBackBesideNulls(string purchases, string contracts)
    {
        _game.Dispose();
        using (var game = RealGame.InCamp(prepare: () =>
        {
            Preferences.Set("Simulated.purchases", purchases);
            Preferences.Set("ContractsSaveData", contracts);
        }))
        {
            Assert.True(game.State.isNoAdsBought);
            Assert.NotEmpty(EventManager.GetAllContracts());
            Assert.All(game.Errors, static error => Assert.StartsWith("The saved \"ContractsSaveData\"", error));
        }
        _game = new();
    }

    [Fact]
    public void ADamagedRecordCostsNoOther()
    {
        uint worn = Launch.Dress(Hero, Rarity.Epic).Id;
        EventManager.IncreaseCurrency(CurrencyType.Gold, 70);
        _game.State.allDungeons[0].DungeonCompleted();
        Save();
        int hero = Hero.characterId;
        string items = Decrypted(Launch.InventoryFile);
        string[] keys = ["characterSaveDatas", "currencySaveDatas", "dungeonSaveDatas", "TicketSaveDatas"];
        Restart(_ =>
        {
            Preferences.Set(SaveManager.InventoryName, WithDamage(items));
            foreach (string key in keys)
                Preferences.Set(key, WithDamage(Preferences.GetText(key)));
        });
        Assert.Equal((hero, worn), (Hero.characterId, Hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)?.Id));
        Assert.True(Hero.GetHeroPower() > 0 && PlayerInventory.Items.Find(worn)!.Get<int>("Damage") > 0);
        Assert.Equal(70, EventManager.GetCurrency(CurrencyType.Gold).amount);
        Assert.True(_game.State.allDungeons[1].isUnlocked);
        Assert.All(keys, key => Assert.True(Preferences.Has(key + ".corrupt")));

        // The first list begins with nothing where a record belongs.
        static string WithDamage(string text) => text.Insert(text.IndexOf('[') + 1, "null,");
    }

    /// <summary>The disk is full for the store, or only for the inventory file.</summary>
    [Theory]
    [InlineData("preferences", false)]
    [InlineData("InventorySaveData.dat", true)]
    public void AFullDiskLeavesAWholeSaveAndSaysSo(string file, bool isSaved)
    {
        if (OperatingSystem.IsWindows())
            return;
        uint old = Launch.Dress(Hero).Id;
        Save();

        // Whatever is written to this device fails as on a full disk.
        File.CreateSymbolicLink(Path.Combine(_folder, file + ".new"), "/dev/full");
        uint fresh = Launch.Dress(Hero).Id;
        Save();
        Assert.StartsWith("Save Failed: ", Assert.Single(_game.Errors));

        // Should the machine stop at this moment, these files are all there is.
        string left = Copy(_folder, "left");
        _game.Dispose();
        _game = new(left);
        Assert.Equal(isSaved ? fresh : old, Hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!.Id);
    }

    [Fact]
    public void LeavingWaitsForTheFileThatIsBeingWritten()
    {
        for (int i = 0; i < 3; i++)
        {
            Launch.Dress(Hero);
            EventManager.SaveGame(SaveType.SaveInventory);
        }
        uint last = Launch.Dress(Hero).Id;
        EventManager.SaveGame(SaveType.SaveInventory);
        World.Quit();
        Assert.Contains($"\"itemId\":{last}", Decrypted(Launch.InventoryFile));
        Assert.False(Preferences.Has(SaveManager.InventoryName));
    }

    /// <summary>A header, one object and the end. 6 is a text, 1 an object of a class.</summary>
    [Theory]
    [InlineData(6, "[{\"attributes\":[],\"itemDefinitionId\":102,\"itemId\":5}]", 1)]
    [InlineData(6, "no list", 0)]
    [InlineData(1, "System.Diagnostics.Process", 0)]
    public void TheFirstFormOfTheFileIsReadAsATextOrNotAtAll(byte kind, string text, int items)
    {
        using var old = new MemoryStream();
        using (var writer = new BinaryWriter(old, Encoding.UTF8))
        {
            writer.Write((byte)0);
            writer.Write(1);
            writer.Write(-1);
            writer.Write(1);
            writer.Write(0);
            writer.Write(kind);
            writer.Write(1);
            writer.Write(text);
            writer.Write((byte)11);
        }
        Restart(_ =>
        {
            foreach (string file in Directory.GetFiles(_folder, "InventorySaveData*"))
                File.Delete(file);
            File.WriteAllBytes(Launch.InventoryFile, old.ToArray());
        });
        Assert.Equal((items, 1 - items), (PlayerInventory.Items.Count, _game.LoadFailures));
        Launch.Finish(EventManager.SaveGameAsync(SaveType.SavePlayerPrefs));
        if (items == 1)
            Assert.Contains("\"itemId\":5", Decrypted(Launch.InventoryFile));
    }
}
