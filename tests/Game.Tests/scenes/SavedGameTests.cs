using System.Text;

namespace Game.Tests;

/// <summary>Saves the game to real files, and launches it again with them.</summary>
public sealed partial class SavedGameTests : IDisposable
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

    /// <summary>Kills the game now, and launches it again with the files that are on the disk.</summary>
    void Kill()
    {
        string left = Copy(_folder, "left");
        _game.Dispose();
        _game = new(left);
    }

    /// <summary>The player gets gold and a sword, quits without saving, and comes back. He must still have both.</summary>
    void WinLeaveAndReturn()
    {
        EventManager.IncreaseCurrency(CurrencyType.Gold, 55);
        uint worn = Launch.Dress(Hero).Id;
        Restart();
        Assert.Equal((55, worn),
            (EventManager.GetCurrency(CurrencyType.Gold).amount, Hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!.Id));
    }

    static FileStream Hold(string file) => File.Open(file, FileMode.Open, FileAccess.Read, FileShare.None);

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
        Assert.Equal(("Zoë<br>\"Ash\"", 12.5f, 17, 4),
            (Hero.characterName, Hero.levelData.currentXpAmount, Hero.upgrades[2].upgradeLevel, Hero.skillDatas[1].skillLevel));
        Assert.Equal([null, 2, null, 5], Hero.selectedSkills.Select(skill => skill?.skillId));
        var worn = Hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!;
        Assert.Equal((sword.Id, 12.3f, "{\"statids\":[5],\"statValues\":[0.5]}"),
            (worn.Id, worn.Get<float>("StageMultiplier"), worn.Get<string>("ItemBonusStats")));
        // The stats of equipment are calculated from its rolls. Other items keep their saved stats.
        Assert.Equal((123, 7), (worn.Get<int>("Damage"), PlayerInventory.Items.Find(potion.Id)!.Get<int>("Damage")));
        Assert.Equal((1.5e21, .3), (EventManager.GetCurrency(CurrencyType.Gold).amount, EventManager.GetCurrency(CurrencyType.Medal).amount));
        Assert.Equal([true, true, false, false], _game.State.allDungeons.Select(dungeon => dungeon.isUnlocked));
        Assert.Equal((9, 5000f, true, 3), (_game.State.packBoughtCounts[0].boughtCount,
            MathF.Floor(_game.State.totalPlayTimeFloat / 100) * 100, _game.State.isNoAdsBought, _game.State.lastEnteredDungeonId));
        Assert.Equal(600, TimerManager.Instance.GetTimerWithName("Offer")!.timerData.totalTime);

        string Party() => string.Join(' ', _game.State.selectedCharacterGroup.Select(hero => hero?.characterId ?? 0));
    }

    [Fact]
    public void LeavingSavesWhatWasWonSinceTheLastSave() => WinLeaveAndReturn();

    [Fact]
    public void ACountdownThatBeganAfterALongBreakOutlivesAKill()
    {
        Restart(_ => Preferences.Set("LastCloseTime", $"{long.MinValue | Clock.UtcNow.AddDays(-9).Ticks}"));
        TimerManager.Instance.StartTimer("Offer", 600, true);
        Save();
        Kill();
        Assert.InRange(TimerManager.Instance.GetTimerWithName("Offer")!.timerData.remainingTime, 595, 600);
    }

    /// <summary>
    /// Time that passes before the minimised game is killed must count. Otherwise, an offer that is over could come back.
    /// </summary>
    [Fact]
    public void ACountdownLosesNoTimeWhenTheMinimisedGameIsKilled()
    {
        TimerManager.Instance.StartTimer("Offer", 600, true);
        Save();
        World.Advance(seconds: 200);
        World.Pause(true);
        Kill();
        Assert.InRange(TimerManager.Instance.GetTimerWithName("Offer")!.timerData.remainingTime, 390, 400);
    }

    /// <summary>A manager fails while it saves, and some records can't be written. All other records must still be saved.</summary>
    [Fact]
    public void AKeeperWithABadRecordCostsNobodyElseHisProgress()
    {
        Launch.Manager<ContractManager>().contracts.Add(null!);
        EventManager.OnSaveGame = (EventManager.SaveGameAction)Delegate.Combine(
            new EventManager.SaveGameAction(static _ => throw new InvalidOperationException("stumbled")), EventManager.OnSaveGame);
        _game.State.packBoughtCounts = null!;
        WinLeaveAndReturn();
    }

    /// <summary>
    /// If one manager fails at the start, the others must still load their records. Otherwise, they would overwrite them with empty ones.
    /// </summary>
    [Fact]
    public void AnOwnerThatStumblesAtTheStartCostsNobodyElseHisRecord()
    {
        EventManager.SpendTicket(TicketType.OfflineEarnings);
        int left = EventManager.GetCurrentTicketCount(TicketType.OfflineEarnings);
        // Quests are loaded first. This book of quests makes that fail.
        Restart(static _ => Assets.Add(new QuestBook { Name = QuestBook.AssetName, line = [null!] }));
        Assert.Equal(left, EventManager.GetCurrentTicketCount(TicketType.OfflineEarnings));
        Assert.Contains(nameof(QuestManager), _game.Errors[0]);
    }

    [Fact]
    public void SavingNoRecordLeavesTheKeyAlone()
    {
        Preferences.Set("Record", "{}");
        EventManager.Save(null!, "Record");
        Assert.Equal("{}", EventManager.Load("Record"));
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

    /// <summary>The game must try the save again by itself: the player does nothing, and nothing else asks for a save.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ARefusedSaveIsTriedAgain(bool isInAFight)
    {
        if (OperatingSystem.IsWindows())
            return;
        // Shortly after the start, the game saves by itself. This waits until that is over.
        World.Advance(30);
        Launch.Finish(Preferences.Writing);
        if (isInAFight)
            new SceneObject("Run").Add<InGameStats>();
        uint worn = Launch.Dress(Hero).Id;
        File.CreateSymbolicLink(Path.Combine(_folder, "preferences.new"), "/dev/full");
        Save();
        World.Advance(15);
        Launch.Finish(Preferences.Writing);
        Kill();
        Assert.Equal(worn, Hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!.Id);
    }

    /// <summary>The disk is full when the preference store is written, or only when the item file is written.</summary>
    [Theory]
    [InlineData("preferences", false)]
    [InlineData("InventorySaveData.dat", true)]
    public void AFullDiskLeavesAWholeSaveAndSaysSo(string file, bool isSaved)
    {
        if (OperatingSystem.IsWindows())
            return;
        uint old = Launch.Dress(Hero).Id;
        Save();

        // Writing to this device fails as on a full disk.
        File.CreateSymbolicLink(Path.Combine(_folder, file + ".new"), "/dev/full");
        uint fresh = Launch.Dress(Hero).Id;
        Save();
        Assert.StartsWith("Save Failed: ", Assert.Single(_game.Errors));

        Kill();
        Assert.Equal(isSaved ? fresh : old, Hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!.Id);
    }

    /// <summary>
    /// Another program, such as a virus scanner, has locked the item file. The
    /// game must use the copy beside it, which belongs to the same heroes.
    /// </summary>
    [Fact]
    public void ALockedFileCostsNobodyHisItems()
    {
        uint worn = Launch.Dress(Hero).Id;
        Save();
        FileStream? held = null;
        Restart(_ => held = Hold(Launch.InventoryFile));
        using (held)
        {
            Assert.Equal(worn, Hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!.Id);
            Assert.Empty(_game.Errors);
        }
    }

    /// <summary>
    /// If no file with items can be read, the game must end without saving.
    /// That also applies when it loads a restored save while it is running.
    /// </summary>
    [Fact, Trait("Speed", "Slow")]
    public void WhereNoItemsCanBeReadTheGameEndsAndSavesNothing()
    {
        uint worn = Launch.Dress(Hero).Id;
        Save();
        byte[] saved = File.ReadAllBytes(Path.Combine(_folder, "preferences"));
        var held = Directory.GetFiles(_folder, "InventorySaveData*").Select(Hold).ToList();
        Launch.Manager<GameManager>().ReloadGame();
        Assert.Throws<UnreadableFileException>(() => World.Step(1 / 60.0));
        World.Quit();
        held.ForEach(static file => file.Dispose());
        Assert.Equal(saved, File.ReadAllBytes(Path.Combine(_folder, "preferences")));

        Restart();
        Assert.Equal(worn, Hero.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!.Id);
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

    /// <summary>
    /// The first versions saved the items in a binary file: a header, one object and an end
    /// mark. Kind 6 is a text. Kind 1 is an object of any class, which must not be created.
    /// </summary>
    [Theory]
    [InlineData(6, "[{\"attributes\":[],\"itemDefinitionId\":102,\"itemId\":5}]", 1)]
    [InlineData(6, "no list", 0)]
    [InlineData(6, "{\"no\":\"list\"}", 0)]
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
