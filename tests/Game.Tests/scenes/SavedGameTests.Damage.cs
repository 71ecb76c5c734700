/*
 * Checks what a player keeps when saved data is lost or spoiled. A typical test builds up some
 * progress, calls Save, and passes Restart a callback that does the damage before the next game
 * reads its data. It then compares heroes, items and currencies with those from before. Two stores
 * are involved: the encrypted inventory file with its copies, and the texts in Preferences.
 * Damaged data must stay available under the same name with ".corrupt" added. Tests that launch
 * games of their own dispose of _game first and put a new one there at the end.
 */
using System.Text.RegularExpressions;
using Tests;

namespace Game.Tests;

// Tests how much the player may lose if files are missing or damaged.
partial class SavedGameTests
{
    [Fact]
    public void ADamagedInventoryFallsBackToItsLastGoodCopy()
    {
        // This sword is part of both saves, so it must be there whichever copy is loaded.
        uint first = Launch.Dress(Hero).Id;
        Save();
        Launch.Dress(Hero);
        Save();
        byte[] damaged = File.ReadAllBytes(Launch.InventoryFile);
        // Flips a single bit, so the file keeps its length and differs in one byte only.
        damaged[40] ^= 1;

        Restart(_ => File.WriteAllBytes(Launch.InventoryFile, damaged));
        // Falling back to a copy doesn't count as a failed load.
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
        // The pattern covers both words before the && applies. On Windows these two cases end here
        // and count as passed.
        if (fate is "pipe" or "circle" && OperatingSystem.IsWindows())
            return;
        // Each save pairs an amount of gold with a sword of the same level. The two are stored in
        // different files, so unequal numbers after a load would reveal a mix of two saves.
        for (int gold = 1; gold <= 3; gold++)
        {
            EventManager.GetCurrency(CurrencyType.Gold).amount = gold;
            // The old sword goes first, so the inventory holds just the one that belongs to this
            // save.
            PlayerInventory.Items.Remove(Hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!);
            Launch.Dress(Hero).Set("Level", gold);
            Save();
        }
        // Copied while the game still runs, this is what a killed game would leave behind. The
        // "closed" copy is made after Dispose, and so includes whatever quitting writes.
        string killed = Copy(_folder, "killed");
        _game.Dispose();
        foreach (string left in (string[])[killed, Copy(_folder, "closed")])
        {
            // Two files with four endings make eight names. With both folders, that is 16 launches
            // for each fate.
            foreach (string name in from file in (string[])["preferences", "InventorySaveData.dat"]
                                    from copy in (string[])["", ".1", ".2", ".new"]
                                    select file + copy)
            {
                // Every launch gets a fresh copy, so the damage of one round can't reach the next.
                string folder = Copy(left, name);
                Spoil(Path.Combine(folder, name), fate);
                using var game = new Launch(folder);
                double gold = EventManager.GetCurrency(CurrencyType.Gold).amount;
                // Losing one file may cost the last save, but not the one before it.
                Assert.InRange(gold, 2, 3);
                // The name is in both tuples only to show up in the message of a failure. Without
                // a sword the level counts as 0, which can't equal a gold of 2 or 3.
                Assert.Equal((name, gold),
                    (name, game.State.allCharacters[0].equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)?.Get<int>("Level") ?? 0d));
                // Saving must work as well, even with a folder, a pipe or a circular link in the
                // place of a file.
                Assert.True(World.Quit());
                Assert.DoesNotContain(game.Errors, error => error.StartsWith("Save Failed"));
            }
        }
        _game = new();
    }

    /// <summary>
    /// Creates the copy inside the folder itself. GetFiles doesn't look into subfolders, so earlier
    /// copies are not copied along. The name must be new for this folder, because File.Copy doesn't
    /// overwrite.
    /// </summary>
    static string Copy(string folder, string name)
    {
        string copy = Directory.CreateDirectory(Path.Combine(folder, name + " copy")).FullName;
        foreach (string file in Directory.GetFiles(folder))
            File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        return copy;
    }

    static void Spoil(string file, string fate)
    {
        // Frees the name for what takes its place, and is all that "missing" needs. A file that
        // doesn't exist is no error here. The link of "circle" points to itself, so it never leads
        // to a file.
        File.Delete(file);
        if (fate == "damaged")
            File.WriteAllText(file, "nothing that a game has written");
        else if (fate == "folder")
            Directory.CreateDirectory(file);
        else if (fate == "pipe")
            StartedProgram.Run("mkfifo", $"\"{file}\"");
        else if (fate == "circle")
            File.CreateSymbolicLink(file, file);
    }

    /// <summary>Puts a bad value into the first record of a hero or an item. At most this record may be lost.</summary>
    [Theory]
    [InlineData("characterSaveDatas", "characterLevel", "0.5", 1, 0)]
    [InlineData("characterSaveDatas", "characterName", "[]", 1, 0)]
    [InlineData("characterSaveDatas", "xpAmount", "NaN", 2, 0)]
    [InlineData("characterSaveDatas", "stageCharacterCreatedAt", "1e39", 2, 0)]
    [InlineData("InventorySaveData", "itemId", "\"sword\"", 2, 1)]
    [InlineData("InventorySaveData", "itemDefinitionId", "-1", 2, 1)]
    public void OneBadValueCostsItsOwnRecord(string key, string member, string value, int heroes, int lostItems)
    {
        // The second hero is not in the first record, so he and his sword must survive all cases.
        var second = SecondHero();
        uint worn = Launch.Dress(second).Id;
        int items = PlayerInventory.Items.Count;
        Save();
        // The inventory is read from its encrypted file, but goes back as plain text into
        // Preferences, where the game must find it too.
        string text = key == SaveManager.InventoryName ? Decrypted(Launch.InventoryFile) : Preferences.GetText(key);
        // Replaces everything from the colon to the next comma or brace, and only at the first
        // match: "characterLevel":7, becomes "characterLevel":0.5, while later records stay as
        // they are.
        string damaged = new Regex($"\"{member}\":[^,}}]+").Replace(text, $"\"{member}\":{value}", 1);
        Restart(_ => Preferences.Set(key, damaged));

        Assert.Equal((heroes, items - lostItems), (_game.State.allCharacters.Count, PlayerInventory.Items.Count));
        // Counted from the end, this is the second hero whether or not the first one was lost.
        Assert.Equal(worn, _game.State.allCharacters[^1].equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!.Id);
        // NaN and 1e39, which is too large for a float, must not get through. The sum is finite
        // only if both parts are.
        Assert.All(_game.State.allCharacters, hero => Assert.True(float.IsFinite(hero.levelData.currentXpAmount + hero.stageCharacterCreatedAt)));
        Assert.Equal(damaged, Preferences.GetText(key + ".corrupt"));
    }

    [Fact]
    public void WhatLoadsMakesSense()
    {
        var second = SecondHero();
        // Dress gives the sword to the first hero and returns it, so now both wear the same item.
        // After the load, only the first may still have it.
        second.equippedItems.EquipItem(EquipmentSlotType.Weapon, Launch.Dress(Hero));
        // SecondHero has already added him to the list, so this makes him a duplicate, which must
        // load only once.
        _game.State.allCharacters.Add(second);
        // The third place repeats the first, and must come back empty.
        _game.State.selectedCharacterGroup = [second, Hero, second];
        Launch.Manager<TicketManager>().ticketDatas[0].currentTicketCount = -4;
        // Without any dungeon records, the first dungeon of each kind must still be open.
        Restart(_ => Preferences.Set("dungeonSaveDatas", "{}"));

        Assert.Equal([true, false], _game.State.allCharacters.Select(hero => hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon) is not null));
        Assert.Equal([second.characterId, Hero.characterId, null], _game.State.selectedCharacterGroup.Select(hero => hero?.characterId));
        Assert.Equal(0, EventManager.GetCurrentTicketCount(TicketType.OfflineEarnings));
        Assert.True(_game.State.allDungeons[0].isUnlocked && OfflineEarningsManager.Instance.dungeons[0].dungeonSO.isUnlocked);
    }

    /// <summary>
    /// Creating and preparing the hero also enters him among all characters, so callers get a hero
    /// who will be saved.
    /// </summary>
    static Character_Data SecondHero()
    {
        var hero = new CharacterCreator().CreateCharacter(CharacterClass.Mage, Rarity.Epic, 3);
        Launch.Manager<Character_Initer>().InitCharacterForInspection(hero);
        return hero;
    }

    [Fact]
    public void WithoutAnyReadableInventoryThePlayerKeepsTheRestAndIsTold()
    {
        uint worn = Launch.Dress(Hero).Id;
        EventManager.IncreaseCurrency(CurrencyType.Diamonds, 40);
        Save();
        Restart(_ =>
        {
            // The pattern also matches the older copies, so nothing is left to fall back on.
            foreach (string file in Directory.GetFiles(_folder, "InventorySaveData*"))
                File.WriteAllText(file, "neither locked nor old");
        });
        Assert.Equal(1, _game.LoadFailures);
        Assert.Equal((0, 40), (PlayerInventory.Items.Count, EventManager.GetCurrency(CurrencyType.Diamonds).amount));
        Assert.Null(Hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon));
        // The hero loses the sword, but his old record, which names it, is kept aside.
        Assert.Contains(worn.ToString(), Preferences.GetText("characterSaveDatas.corrupt"));
        Assert.NotEmpty(Directory.GetFiles(_folder, "*.dat.corrupt"));

        // From now on, the empty inventory must be saved and loaded like any other.
        Save();
        Restart();
        Assert.Equal((0, 0), (_game.LoadFailures, PlayerInventory.Items.Count));
    }

    /// <summary>
    /// The texts range from broken JSON to valid JSON with impossible content, such as a null
    /// record, an unknown id or a huge skill level.
    /// </summary>
    [Theory]
    [InlineData("characterSaveDatas", """{"characterSaveDatas":[{"characterId":""")]
    [InlineData("characterSaveDatas", """{"characterSaveDatas":[null]}""")]
    [InlineData("characterSaveDatas", """{"characterSaveDatas":[{"characterId":5,"characterClass":9}]}""")]
    [InlineData("characterSaveDatas",
        """{"characterSaveDatas":[{"characterId":5,"characterClass":1,"skillSaveDatas":[{"skillId":1,"skillLevel":2000000000}]}]}""")]
    [InlineData("characterSaveDatas",
        """{"characterSaveDatas":[{"characterId":5,"characterClass":1,"selectedSkillSaveDatas":[{"skillId":1,"skillSlot":4}]}]}""")]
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

        // The damage must be logged, yet the game must reach the main scene with all items and one
        // hero, even if the heroes' own section is the damaged one.
        Assert.NotEmpty(_game.Errors);
        Assert.Equal(damaged, Preferences.GetText(key + ".corrupt"));
        Assert.Equal((GameState.InMainScene, items, 1), (_game.State.gameState, PlayerInventory.Items.Count, _game.State.allCharacters.Count));
        Assert.True(_game.State.allDungeons[0].isUnlocked);
        // Gold is lost only if its own section was damaged. Any other damage must leave all 70.
        Assert.Equal(key == "currencySaveDatas" ? 0 : 70, EventManager.GetCurrency(CurrencyType.Gold).amount);
    }

    /// <summary>Purchases are restored at the end of the start. If they are there, no damaged record has interrupted it.</summary>
    [Theory]
    [InlineData("""{"unconfirmed":null,"owned":[null,{"id":"1","productId":"no_ads"}]}""", "")]
    [InlineData("""{"unconfirmed":[null,{"id":null,"productId":null},{"id":"1","productId":"no_ads"}],"owned":null}""", "")]
    [InlineData("""{"owned":[{"id":"1","productId":"no_ads"}]}""", """{"$type":null}""")]
    public void WhatWasBoughtComesBackBesideNulls(string purchases, string contracts)
    {
        // The running game is closed first, because games share static state such as
        // GlobalVariables.instance.
        _game.Dispose();
        using (var game = RealGame.InCamp(prepare: () =>
        {
            Preferences.Set("Simulated.purchases", purchases);
            Preferences.Set("ContractsSaveData", contracts);
        }))
        {
            Assert.True(game.State.isNoAdsBought);
            // Contracts must exist even if the saved ones can't be read.
            Assert.NotEmpty(EventManager.GetAllContracts());
            // Only the contracts may cause errors. Nulls among the purchases must be passed over
            // silently, and an empty log is fine too.
            Assert.All(game.Errors, static error => Assert.StartsWith("The saved \"ContractsSaveData\"", error));
        }
        _game = new();
    }

    [Fact]
    public void ADamagedRecordCostsNoOther()
    {
        uint worn = Launch.Dress(Hero, Rarity.Epic).Id;
        EventManager.IncreaseCurrency(CurrencyType.Gold, 70);
        // Finishing the first dungeon opens the second, which shows later that the dungeon records
        // were read.
        _game.State.allDungeons[0].DungeonCompleted();
        Save();
        int hero = Hero.characterId;
        string items = Decrypted(Launch.InventoryFile);
        string[] keys = ["characterSaveDatas", "currencySaveDatas", "dungeonSaveDatas", "TicketSaveDatas"];
        Restart(_ =>
        {
            // WithDamage turns [{…}] into [null,{…}], so the real records move to second place.
            // The lists need at least one record, since [null,] would not be valid JSON.
            Preferences.Set(SaveManager.InventoryName, WithDamage(items));
            foreach (string key in keys)
                Preferences.Set(key, WithDamage(Preferences.GetText(key)));
        });
        Assert.Equal((hero, worn), (Hero.characterId, Hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)?.Id));
        // Power and damage above zero show that hero and sword came back with their values, not
        // just with their numbers.
        Assert.True(Hero.GetHeroPower() > 0 && PlayerInventory.Items.Find(worn)!.Get<int>("Damage") > 0);
        Assert.Equal(70, EventManager.GetCurrency(CurrencyType.Gold).amount);
        Assert.True(_game.State.allDungeons[1].isUnlocked);
        // Even though only a null was dropped, the text is kept aside for each of the four keys.
        Assert.All(keys, key => Assert.True(Preferences.Has(key + ".corrupt")));

        // Puts a null into the first list, in place of a record.
        static string WithDamage(string text) => text.Insert(text.IndexOf('[') + 1, "null,");
    }
}
