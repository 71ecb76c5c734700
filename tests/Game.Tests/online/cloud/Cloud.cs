using System.Text;
using System.Text.Json;

namespace Game.Tests;

/// <summary>Reads and changes the simulated cloud save of the running game.</summary>
static class Cloud
{
    public const string Items = SaveManager.InventoryName;

    public static CloudSavePanel Panel => Scenes.Find<CloudSavePanel>()!;

    public static string FilePath => Path.Combine(World.OutsideFolder, "save.json");

    /// <summary>Returns the entries that an upload would contain now.</summary>
    public static OrderedDictionary<string, string> Members() => Unpack(CloudSavePayload.Build("TEST"));

    public static OrderedDictionary<string, string> Unpack(byte[] blob) =>
        Json.General.Read<OrderedDictionary<string, string>>(MyTools.Instance.DecompressString(Encoding.UTF8.GetString(blob)));

    public static byte[] Pack(string json) => Encoding.UTF8.GetBytes(MyTools.Instance.CompressString(json));

    /// <summary>Puts a save into the cloud, as if another launch of the game had uploaded it.</summary>
    public static void Hold(byte[] blob, double secondsPlayed = 600, string description = "savetime:then") => Assert.True(
        new OutsideFile<object>("save.json").Write(new Dictionary<string, object>
        {
            ["description"] = description,
            ["played"] = TimeSpan.FromSeconds(secondsPlayed),
            ["data"] = blob,
        }));

    public static void Hold(IDictionary<string, string> members, double secondsPlayed = 600) =>
        Hold(Pack(Json.General.Write(members)), secondsPlayed);

    /// <summary>Returns the entries of the cloud save, or null if there is none.</summary>
    public static OrderedDictionary<string, string>? Copy() => !File.Exists(FilePath) ? null
        : Unpack(JsonDocument.Parse(File.ReadAllText(FilePath)).RootElement.GetProperty("data").GetBytesFromBase64());

    /// <summary>Uploads the game. Returns null if the upload is skipped or takes longer than 0.3 seconds.</summary>
    public static Status? Upload()
    {
        Status? status = null;
        EventManager.SaveToCloud(heard => status = heard);
        World.Advance(seconds: .3);
        return status;
    }

    /// <summary>Downloads the cloud save and loads it, without any of the screens for that.</summary>
    public static Status Restore()
    {
        Status? status = null;
        EventManager.LoadCloudSave(heard =>
        {
            if ((status = heard) == Status.Success)
                Scenes.Find<GameManager>()!.ReloadGame();
        });
        Until(() => status is not null);
        return status!.Value;
    }

    /// <summary>Signs the player in. The game then checks whether there is a cloud save.</summary>
    public static void Look()
    {
        EventManager.OpenGooglePlayLogin();
        World.Advance(seconds: .3);
    }

    /// <summary>Loads the cloud save through the screens that offer it, and waits until the download is over.</summary>
    public static void ChooseIt()
    {
        Hand.Tap("Load the cloud save");
        Hand.Tap("Go On");
        WaitForDownload();
    }

    public static void WaitForDownload() => Until(() => !Panel.waitingPanel.ActiveSelf);

    /// <summary>
    /// Runs the game until the condition is true, for 20 real seconds at most. A download
    /// is unpacked on another thread, which doesn't follow the clock of the test.
    /// </summary>
    public static void Until(Func<bool> isTrue)
    {
        for (long end = Environment.TickCount64 + 20_000; !isTrue(); World.Step(1 / 60.0))
        {
            Assert.True(Environment.TickCount64 < end, "It never came to that.");
            Thread.Sleep(1);
        }
    }
}
