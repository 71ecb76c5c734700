using System.Security.Cryptography;

namespace Game.Tests;

public sealed class SaveRuleTests : IDisposable
{
    const string All = "characterSaveDatas dungeonSaveDatas currencySaveDatas generalSaveData timerSaveDatas retireUpgradeSaveDatas";

    static readonly string[] Sections = All.Split(' ');

    readonly Launch _game = new();

    public SaveRuleTests()
    {
        World.Advance(3);
        Preferences.Flush();
    }

    public void Dispose() => _game.Dispose();

    static void Forget()
    {
        foreach (string key in Sections)
            Preferences.Delete(key);
    }

    [Theory]
    [InlineData(SaveType.SaveAll, All)]
    [InlineData(SaveType.SaveInventory, All)]
    [InlineData(SaveType.SaveCharacters, "characterSaveDatas")]
    [InlineData(SaveType.SaveCurrencies, "currencySaveDatas")]
    [InlineData(SaveType.SaveGeneral, "generalSaveData")]
    [InlineData(SaveType.SaveRetire, "retireUpgradeSaveDatas")]
    [InlineData(SaveType.SavePlayerPrefs, All)]
    [InlineData(SaveType.SaveMainQuestData, "")]
    public void EachKindOfSaveWritesItsOwnSectionsAndAFlushTakesAll(SaveType type, string sections)
    {
        Forget();
        EventManager.SaveGame(type);
        Assert.Equal(sections, string.Join(' ', Sections.Where(Preferences.Has)));
    }

    [Fact]
    public void NothingIsSavedBeforeTheGameIsLoadedOrWhileTheFirstHeroIsBeingMade()
    {
        Forget();
        var upgrades = _game.State.allCharacters[0].upgrades;
        _game.State.allCharacters[0].upgrades = [];
        EventManager.SaveGame(SaveType.SaveAll);
        Assert.DoesNotContain(Sections, Preferences.Has);

        _game.State.allCharacters[0].upgrades = upgrades;
        Launch.Manager<SaveManager>().isLoaded = false;
        EventManager.SaveGame(SaveType.SaveAll);
        Assert.DoesNotContain(Sections, Preferences.Has);

        // Once the game is loaded, a player without heroes is saved like any other.
        Launch.Manager<SaveManager>().isLoaded = true;
        _game.State.allCharacters.Clear();
        EventManager.SaveGame(SaveType.SaveAll);
        Assert.Equal("""{"characterSaveDatas":[]}""", Preferences.GetText("characterSaveDatas"));
    }

    [Fact]
    public void OfManyTextsForOneFileTheLastIsWrittenAndReadingNeverLagsBehind()
    {
        var saves = Launch.Manager<SaveManager>();
        string name = new string('n', 69) + "/";
        Assert.Equal(new string('n', 64) + ".dat", Path.GetFileName(SaveManager.GetSafePath(name)));
        Assert.Equal("", saves.LoadFromDisk(name));
        foreach (string text in (string[])["[1]", "[2]", "[3]"])
        {
            saves.SaveToDisk(text, name);
            Assert.Contains(saves.LoadFromDisk(name), (string[])[text, ""]);
        }
        Launch.Finish(EventManager.SaveGameAsync(SaveType.SavePlayerPrefs));
        Assert.Equal("[3]", saves.LoadFromDisk(name));

        saves.SaveToDisk("no saved game", name);
        Launch.Finish(EventManager.SaveGameAsync(SaveType.SavePlayerPrefs));
        Assert.StartsWith("Save Failed: ", Assert.Single(_game.Errors));
        Assert.Equal(("[3]", 0), (saves.LoadFromDisk(name), _game.LoadFailures));
    }

    /// <summary>Loads saves from the time when the campaign had fewer dungeons.</summary>
    [Theory]
    [InlineData("", "open shut shut shut")]
    [InlineData("0 won", "won open shut shut")]
    [InlineData("0 open", "open shut shut shut")]
    [InlineData("0 won, 1 won, 3 open", "won won open open")]
    public void DungeonsThatWereAddedLaterFitIn(string saved, string expected)
    {
        var records = saved.Split(", ", StringSplitOptions.RemoveEmptyEntries).Select(one => one.Split(' ')).Select(one =>
            new DungeonSaveData { id = int.Parse(one[0]), isUnlocked = true, isBeforeDungeonUnlocked = true, isCompleted = one[1] == "won" });
        new DungeonSaveDatas().LoadData(saved == "" ? "" : Json.Records.Write(new DungeonSaveDatas { dungeonSaveDatas = [.. records] }));
        Assert.Equal(expected, string.Join(' ',
            _game.State.allDungeons.Select(dungeon => dungeon.isCompleted ? "won" : dungeon.isUnlocked ? "open" : "shut")));
    }

    [Fact]
    public void AnyRecordCanBeKeptUnderAKeyOfItsOwn()
    {
        Assert.Equal("", EventManager.Load("mine"));
        EventManager.Save(new SkillSaveData { skillId = 3 }, "mine");
        Assert.Equal("""{"skillId":3,"skillLevel":0}""", EventManager.Load("mine"));
    }

    [Fact]
    public void TheLockIsTheOneThatEveryOtherSaveHas()
    {
        var cipher = new SaveCipher(Launch.Key);
        Assert.Equal("F376937F17CFF071CF623EE73E64E6F4", Convert.ToHexString(cipher.Encrypt("[]")));
        Assert.Equal("Büyü 😀", cipher.Decrypt(cipher.Encrypt("Büyü 😀")));
        Assert.Throws<CryptographicException>(() => cipher.Decrypt([1, 2, 3]));
        Assert.Throws<ContentException>(() => Check("12345678"));
        Assert.Throws<ContentException>(() => Check("123456789012345x"));

        static void Check(string key)
        {
            string folder = Directory.CreateDirectory(Path.Combine(World.DataFolder, "content")).FullName;
            File.WriteAllText(Path.Combine(folder, "saving.json"),
                """{"kind":"SaveSettings","entries":{"Save Settings":{"cipherKey":"KEY"}}}""".Replace("KEY", key));
            Assets.LoadContent(folder, typeof(SaveSettings).Assembly);
        }
    }

    [Fact]
    public void AnAmountThatIsNoNumberIsNothingAndOldOnesMayHaveAComma()
    {
        var before = System.Globalization.CultureInfo.CurrentCulture;
        System.Globalization.CultureInfo.CurrentCulture = new("de-DE");
        var purses = new CurrencySaveDatas().LoadData(
            """{"currencySaveDatas":[{"currencyType":0,"currencyAmount":"abc"},{"currencyType":1,"currencyAmount":" 1.5E+21 "},"""
            + """{"currencyType":2,"currencyAmount":"2,5"}]}""")!;
        System.Globalization.CultureInfo.CurrentCulture = before;
        Assert.Equal([0, 1.5e21, 2.5], purses.Select(purse => purse.amount));
    }
}
