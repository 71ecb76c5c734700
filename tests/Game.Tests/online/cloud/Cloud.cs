using System.Text;
using System.Text.Json;

namespace Game.Tests;

/// <summary>The cloud of the game that is running, as a test sees it.</summary>
static class Cloud
{
    public const string Items = SaveManager.InventoryName;

    public static CloudSavePanel Panel => Scenes.Find<CloudSavePanel>()!;

    public static string FilePath => Path.Combine(World.OutsideFolder, "save.json");

    /// <summary>What an upload would hold now.</summary>
    public static OrderedDictionary<string, string> Members() => Unpack(CloudSavePayload.Build("TEST"));

    public static OrderedDictionary<string, string> Unpack(byte[] blob) =>
        Json.General.Read<OrderedDictionary<string, string>>(MyTools.Instance.DecompressString(Encoding.UTF8.GetString(blob)));

    public static byte[] Pack(string json) => Encoding.UTF8.GetBytes(MyTools.Instance.CompressString(json));

    /// <summary>As another launch would have left it.</summary>
    public static void Hold(byte[] blob, double secondsPlayed = 600, string description = "savetime:then") => Assert.True(
        new OutsideFile<object>("save.json").Write(new Dictionary<string, object>
        {
            ["description"] = description,
            ["played"] = TimeSpan.FromSeconds(secondsPlayed),
            ["data"] = blob,
        }));

    public static void Hold(IDictionary<string, string> members, double secondsPlayed = 600) =>
        Hold(Pack(Json.General.Write(members)), secondsPlayed);

    /// <summary>What was uploaded last.</summary>
    public static OrderedDictionary<string, string>? Copy() => !File.Exists(FilePath) ? null
        : Unpack(JsonDocument.Parse(File.ReadAllText(FilePath)).RootElement.GetProperty("data").GetBytesFromBase64());

    /// <summary>None when it is skipped.</summary>
    public static Status? Upload()
    {
        Status? status = null;
        EventManager.SaveToCloud(heard => status = heard);
        World.Advance(seconds: .3);
        return status;
    }

    /// <summary>Without the screens.</summary>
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

    /// <summary>A sign-in looks into the cloud.</summary>
    public static void Look()
    {
        EventManager.OpenGooglePlayLogin();
        World.Advance(seconds: .3);
    }

    /// <summary>Through the decision screen and its dialog, until the waiting screen has gone.</summary>
    public static void ChooseIt()
    {
        Hand.Tap("Load the cloud save");
        Hand.Tap("Go On");
        WaitForDownload();
    }

    public static void WaitForDownload() => Until(() => !Panel.waitingPanel.ActiveSelf);

    /// <summary>The blob is unpacked on another thread, which doesn't go by the stepped clock.</summary>
    public static void Until(Func<bool> isTrue)
    {
        for (long end = Environment.TickCount64 + 20_000; !isTrue(); World.Step(1 / 60.0))
        {
            Assert.True(Environment.TickCount64 < end, "It never came to that.");
            Thread.Sleep(1);
        }
    }
}
