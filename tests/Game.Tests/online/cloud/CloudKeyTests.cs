using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Game.Tests;

public sealed class CloudKeyTests
{
    /// <summary>
    /// If this fails, a saved key is missing in both lists of CloudSavePayload:
    /// the keys that are uploaded, and those that stay on the device.
    /// </summary>
    [Fact]
    public void EveryKeyOfAPlayedGameTravelsOrIsMeantToStay()
    {
        using var folder = new SaveFolder();
        using (var monkey = Monkey.At(Age.End, folder, seed: 3))
        {
            foreach (string[] errand in Monkey.Errands.Values)
            {
                monkey.GoHome();
                monkey.Run(errand);
            }
            monkey.Play(deeds: 600);
        }
        string store = File.ReadAllText(Preferences.FileIn(folder));
        var keys = JObject.Parse(store[store.IndexOf('\n')..]).Properties().Select(static one => one.Name).ToList();
        var staying = CloudSavePayload.keysThatStay.Select(static one => $"^{Regex.Escape(one).Replace("\\*", ".*")}$").ToList();
        Assert.True(keys.Count(CloudSavePayload.playerprefSaveNamesAndTypes.ContainsKey) > 40);
        Assert.Equal([], keys.FindAll(key =>
            !CloudSavePayload.playerprefSaveNamesAndTypes.ContainsKey(key) && !staying.Exists(one => Regex.IsMatch(key, one))));
    }
}
