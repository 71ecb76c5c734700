using System.Text;

namespace Game.Tests;

public sealed class CloudSavePayloadTests
{
    [Fact]
    public void TheBlobHoldsTheItemsAndTheKeysThatTravel()
    {
        using var game = InCamp();
        Preferences.Set("countryCode", "TR");
        Preferences.Delete("TutorialStep_1");
        var members = Cloud.Members();

        Assert.Equal(53, members.Count);
        Assert.Equal((Cloud.Items, "characterSaveDatas", "communityEventRewardSave"),
            (members.GetAt(0).Key, members.GetAt(1).Key, members.GetAt(51).Key));
        Assert.Equal(("36", "0", ""), (members["TutorialStep_0"], members["TutorialStep_1"], members["AdLimiterSaveData_FreeChest"]));
        Assert.Equal(new InventorySaverCustom().CreateSaveData(), members[Cloud.Items]);
        Assert.DoesNotContain("countryCode", members.Keys);

        // These items are saved, but not written to their file yet.
        Launch.Dress(game.State.allCharacters[0]);
        EventManager.SaveGame(SaveType.SaveCharacters);
        Assert.Equal(new InventorySaverCustom().CreateSaveData(), Cloud.Members()[Cloud.Items]);
    }

    [Fact]
    public void TheDescriptionFillsTheCard()
    {
        using var game = InCamp();
        EventManager.IncreaseCurrency(CurrencyType.Diamonds, 1500.4);
        EventManager.IncreaseCurrency(CurrencyType.Gold, 75);
        game.State.totalPlayTimeFloat = 90;
        var metadata = CloudSavePayload.BuildMetadata("TEST");
        Assert.Matches(@"^savetime:[^|]*2026[^|]*\|goldAmount:75\|gemAmount:1500\|itemAmount:3\|heroAmount:1$", metadata.Description);
        Assert.Equal(TimeSpan.FromSeconds(90), metadata.TotalTimePlayed);

        Launch.Manager<CurrencyManager>().IsEnabled = false;
        Assert.Matches(@"^savetime:[^|]*\|error_building_stats$", CloudSavePayload.BuildMetadata("TEST").Description);
        Assert.StartsWith("TEST_SAVE_BUILDER_CRASH: ", Assert.Single(Launch.Manager<SimulatedCrashReports>().Calls));
    }

    [Theory]
    [InlineData("[]")]
    [InlineData("")]
    public void ABlobWritesItsKeysAndTheOneFileAndNothingElse(string items)
    {
        using var game = InCamp();
        Preferences.Set("cloudOpened:1", 1);
        Preferences.Set("cloudOpened:2", 1);
        string device = Preferences.GetText("deviceId");
        Cloud.Hold(new Dictionary<string, string>
        {
            [Cloud.Items] = items,
            ["username"] = "Ann",
            ["cloudOpened:0"] = "1",
            ["cloudOpened:1"] = "many",
            ["deviceId"] = "another",
            ["../escaped"] = "[]",
        });
        bool? isApplied = null;
        EventManager.LoadCloudSave(status => isApplied = status == Status.Success);
        Cloud.Until(() => isApplied is not null);

        Assert.True(isApplied);
        Assert.Equal("F376937F17CFF071CF623EE73E64E6F4", Convert.ToHexString(File.ReadAllBytes(Launch.InventoryFile)));
        Assert.Equal(("Ann", device, false), (Preferences.GetText("username"), Preferences.GetText("deviceId"), Preferences.Has("../escaped")));
        Assert.Equal([1, 0, 1], Enumerable.Range(0, 3).Select(cloud => Preferences.GetInt($"cloudOpened:{cloud}")));
    }

    [Theory]
    [InlineData(null, "GPGS_DECOMPRESS_ERROR")]
    [InlineData("""{"username":"Ann",""", "GPGS_JSON_PARSE_ERROR")]
    [InlineData("{}", "GPGS_EMPTY_SAVES")]
    [InlineData("null", "GPGS_EMPTY_SAVES")]
    [InlineData("""{"username":"Ann","InventorySaveData":"[{"}""", "GPGS_DAMAGED_SAVE: 'InventorySaveData'")]
    [InlineData("""{"username":"Ann","InventorySaveData":"{}"}""", "GPGS_DAMAGED_SAVE: 'InventorySaveData'")]
    [InlineData("""{"InventorySaveData":"[]","characterSaveDatas":"{'characterSaveDatas':[{'characterLevel':'x'}]}"}""", "GPGS_DAMAGED_SAVE: 'char")]
    [InlineData("""{"username":"Ann","dungeonSaveDatas":"[]"}""", "GPGS_DAMAGED_SAVE: 'dungeon")]
    [InlineData("""{"username":"Ann","currencySaveDatas":"7"}""", "GPGS_DAMAGED_SAVE: 'currency")]
    [InlineData("""{"username":"Ann","generalSaveData":"{"}""", "GPGS_DAMAGED_SAVE: 'general")]
    [InlineData("""{"username":"Ann","retireUpgradeSaveDatas":"x"}""", "GPGS_DAMAGED_SAVE: 'retire")]
    [InlineData("""{"username":"Ann","timerSaveDatas":"{'timerDatas':3}"}""", "GPGS_DAMAGED_SAVE: 'timer")]
    public void ADamagedBlobChangesNothing(string? json, string error)
    {
        using var game = InCamp();
        var before = Cloud.Members();
        Cloud.Hold(json is null ? Encoding.UTF8.GetBytes("no blob") : Cloud.Pack(json));

        Assert.Equal(Status.Fail, Cloud.Restore());
        Assert.StartsWith(error, Assert.Single(game.Errors));
        Assert.StartsWith(error, Assert.Single(Launch.Manager<SimulatedCrashReports>().Calls));
        Assert.Equal(before, Cloud.Members());
    }

    /// <summary>
    /// If the preference store can't be written, nothing is restored. If only the item
    /// file can't be written, the store keeps the items, and everything is restored.
    /// </summary>
    [Theory]
    [InlineData("preferences", Status.Fail, 3)]
    [InlineData("InventorySaveData.dat", Status.Success, 0)]
    public void ADiskThatRefusesLeavesOneWholeGame(string file, Status status, int items)
    {
        if (!OperatingSystem.IsLinux())
            return;
        using var folder = new SaveFolder();
        using (var game = InCamp(folder))
        {
            Preferences.Set("username", "Old");
            Cloud.Hold(new Dictionary<string, string> { [Cloud.Items] = "[]", ["username"] = "New", ["cloudOpened:3"] = "1" });
            Preferences.Flush();
            File.CreateSymbolicLink(Path.Combine(folder, file + ".new"), "/dev/full");
            Assert.Equal(status, Cloud.Restore());
            Assert.Contains(game.Errors, error => error.StartsWith("Save Failed"));
            Assert.Equal(items, PlayerInventory.Items.Count);
            EventManager.IncreaseCurrency(CurrencyType.Gold, 9);
        }
        using var next = InCamp(folder);
        Assert.Equal((items, 9), (PlayerInventory.Items.Count, EventManager.GetCurrency(CurrencyType.Gold).amount));
        Assert.Equal(status == Status.Success ? ("New", true) : ("Old", false), (Preferences.GetText("username"), Preferences.Has("cloudOpened:3")));
    }

    internal static Launch InCamp(string? folder = null)
    {
        var game = new Launch(folder);
        World.Advance(seconds: 3);
        Preferences.Flush();
        return game;
    }
}
