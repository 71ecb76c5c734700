namespace Game;

/// <summary>The saved party and other values of the player. These fields are the saved format: never rename or reorder them.</summary>
public sealed class GeneralSaveData
{
    internal const string Key = "generalSaveData";
    internal const string LastCloseTimeKey = "LastCloseTime";

    const int NoHero = -1;

    /// <summary>Ids of the heroes in the party, one for each slot; -1 for an empty slot.</summary>
    public List<int> selectedCharacterIds = [];
    public List<PackBoughtCount> packBoughtCounts = [];

    /// <summary>When the game was closed. Only old saves contain this value; in others it is empty.</summary>
    public string closeTime = "";
    public bool isNoAdsBought;

    /// <summary>Total time played, in seconds.</summary>
    public float totalPlayTime;
    public int lastEnteredDungeonId;

    public void CreateSaveData()
    {
        var state = GlobalVariables.Instance;
        selectedCharacterIds = state.selectedCharacterGroup.ConvertAll(hero => hero?.characterId ?? NoHero);
        packBoughtCounts = [.. state.packBoughtCounts];
        isNoAdsBought = state.isNoAdsBought;
        totalPlayTime = state.totalPlayTimeFloat;
        lastEnteredDungeonId = state.lastEnteredDungeonId;
    }

    /// <summary>Loads the party and the other values. The heroes must be loaded first, because the party consists of them.</summary>
    public void LoadData(string json)
    {
        if (!SavedText.TryRead(Json.Records, Key, json, out GeneralSaveData? saved))
            return;
        var state = GlobalVariables.Instance;
        for (int place = 0; place < state.selectedCharacterGroup.Count; place++)
        {
            int id = saved.selectedCharacterIds.ElementAtOrDefault(place);
            bool isEmpty = id is NoHero or 0 || saved.selectedCharacterIds.IndexOf(id) < place;
            state.AddCharacterToSelectedCharacters(isEmpty ? null : state.allCharacters.Find(hero => hero.characterId == id), place);
        }
        state.packBoughtCounts = [.. saved.packBoughtCounts];

        string closed = Preferences.GetText(LastCloseTimeKey, saved.closeTime);
        if (closed.Length > 0)
            state.lastCloseTime = PackedDate.ReadUtc(closed);
        state.isNoAdsBought = saved.isNoAdsBought;
        state.totalPlayTimeFloat = saved.totalPlayTime;
        state.lastEnteredDungeonId = saved.lastEnteredDungeonId;
    }
}
