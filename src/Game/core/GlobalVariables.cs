namespace Game;

/// <summary>How often a pack was opened.</summary>
public struct PackBoughtCount
{
    public int packId;
    public int boughtCount;
}

/// <summary>
/// What every part of the game reads and changes: the party, all heroes, the campaign and the dungeon being played.
/// The campaign and the lists of stats and skills come from the content; the rest lives until the program ends.
/// </summary>
public class GlobalVariables : DataAsset
{
    internal const string AssetName = "Global Variables";

    internal const int PartySize = 3;

    public static GlobalVariables? instance;

    /// <summary>None until the server has told it.</summary>
    public string? CountryCode;

    /// <summary>Three slots; an empty one holds none.</summary>
    public List<Character_Data?> selectedCharacterGroup = [];

    /// <summary>Every hero of the player, in the order of the save.</summary>
    public List<Character_Data> allCharacters = [];

    /// <summary>In campaign order.</summary>
    public List<DungeonData_SO> allDungeons = [];

    /// <summary>What the map may offer to go on with.</summary>
    public List<DungeonData_SO> dungeonSoListForContinueWhereYouLeftOff = [];
    public List<Stat_SO> stats = [];

    /// <summary>None in the main scene.</summary>
    public DungeonData_SO? currentDungeon_SO;

    /// <summary>A tree for each hero class.</summary>
    public List<SkillDatas_SO> skillDatas = [];

    /// <summary>When the game was last paused, closed or saved, by the device's clock. UTC.</summary>
    public DateTime lastCloseTime;
    public List<PackBoughtCount> packBoughtCounts = [];
    public bool isNoAdsBought;
    public bool isMainMenuOpenedForTheFirstTimeThisSession = true;
    public GameState gameState;
    public MainMenuState mainMenuState;

    /// <summary>The dungeon of the staged first fight, and whether that fight is on.</summary>
    public DungeonData_SO firstGameStartDungeon;
    public bool isFirstFightScene;

    public GameSettingsData gameSettingsData = new();

    /// <summary>Runs that have ended since the program started.</summary>
    public int dungeonsEnteredThisSession;

    /// <summary>Names of the rooms in which the last run began and ended. The next one has others.</summary>
    public List<string> lastStages = [];

    /// <summary>Seconds.</summary>
    public float totalPlayTimeFloat;
    public int lastEnteredDungeonId;

    /// <summary>Read from the content when it is first asked for.</summary>
    public static GlobalVariables Instance => instance.OrNull() ?? (instance = Assets.Get<GlobalVariables>(AssetName));

    public List<Character_Data?> SelectedCharacterGroup => selectedCharacterGroup;
    public List<Stat_SO> Stats => stats;
    public DungeonData_SO FirstGameStartDungeon => firstGameStartDungeon;
    public List<DungeonData_SO> DungeonSoListForContinueWhereYouLeftOff => dungeonSoListForContinueWhereYouLeftOff;
    public List<Character_Data> AllCharacters { get => allCharacters; set => allCharacters = value; }
    public DungeonData_SO? CurrentDungeon_SO { get => currentDungeon_SO; set => currentDungeon_SO = value; }
    public List<SkillDatas_SO> SkillDatas { get => skillDatas; set => skillDatas = value; }
    public List<DungeonData_SO> AllDungeons { get => allDungeons; set => allDungeons = value; }
    public List<PackBoughtCount> PackBoughtCounts { get => packBoughtCounts; set => packBoughtCounts = value; }
    public DateTime LastCloseTime { get => lastCloseTime; set => lastCloseTime = value; }
    public bool IsNoAdsBought { get => isNoAdsBought; set => isNoAdsBought = value; }
    public int LastEnteredDungeonId { get => lastEnteredDungeonId; set => lastEnteredDungeonId = value; }
    public GameState GameState { get => gameState; set => gameState = value; }
    public GameSettingsData GameSettingsData { get => gameSettingsData; set => gameSettingsData = value; }
    public MainMenuState MainMenuState { get => mainMenuState; set => mainMenuState = value; }
    public int DungeonsEnteredThisSession { get => dungeonsEnteredThisSession; set => dungeonsEnteredThisSession = value; }
    public float TotalPlayTimeFloat { get => totalPlayTimeFloat; set => totalPlayTimeFloat = value; }

    /// <summary>Back to a game that has loaded nothing yet. What a save always brings along stays until then.</summary>
    public void ClearGlobalVariablesAtStart()
    {
        selectedCharacterGroup = [.. new Character_Data?[PartySize]];
        allCharacters.Clear();
        currentDungeon_SO = null;
        isNoAdsBought = false;
        isMainMenuOpenedForTheFirstTimeThisSession = true;
        gameState = GameState.NA;
        isFirstFightScene = false;
        dungeonsEnteredThisSession = 0;
        lastStages.Clear();
        totalPlayTimeFloat = 0;
        lastEnteredDungeonId = 0;
    }

    /// <summary>
    /// Puts a hero into a party slot, or empties it, and settles anew which passive skills the party shares.
    /// A hero that is replaced keeps what the others gave it until it joins again.
    /// </summary>
    public void AddCharacterToSelectedCharacters(Character_Data? characterData, int index)
    {
        if (selectedCharacterGroup[index] is { } leaving)
        {
            TakeBackPassives(leaving);
            if (characterData is null)
            {
                leaving.passiveSkillsFromOtherPartyMembers.Clear();
                if (leaving.stats.Count > 0)
                    EventManager.CalculateCharacterStats(leaving);
            }
        }
        characterData?.passiveSkillsFromOtherPartyMembers.Clear();
        selectedCharacterGroup[index] = characterData;

        foreach (var hero in Party())
        {
            foreach (var skill in hero.skillDatas)
            {
                if (skill.skillType == SkillType.Passive && skill.skillLevel != 0)
                    EventManager.SetPassiveBonuses(hero, skill, selectedCharacterGroup);
            }
        }
        foreach (var hero in Party())
        {
            if (hero.stats.Count > 0)
                EventManager.CalculateCharacterStats(hero);
        }
    }

    /// <summary>The power of all heroes in the party.</summary>
    public double GetPartyRating() => Math.Round(Party().Sum(hero => hero.GetHeroPower()), MidpointRounding.ToEven);

    public TimeSpan GetTotalPlayTimeAsTimespan() => TimeSpan.FromSeconds(totalPlayTimeFloat);

    /// <summary>The skill of the trees that uses this attack.</summary>
    public Skill_Data_SO? GetSkillDataSOFromSkillAttackSO(Attack_Base_SO attack)
    {
        foreach (var tree in skillDatas)
        {
            foreach (var skill in tree.attacks)
            {
                if (skill.skill_SO == attack)
                    return skill;
            }
        }
        return null;
    }

    public Skill_Data_SO? GetSkillDataSOFromSkillData(Skill_Data skillData) => GetSkillDataSOFromSkillAttackSO(skillData.skill_SO);

    /// <summary>The last completed one in campaign order; the first of all when none is.</summary>
    public DungeonData_SO GetLastFinishedDungeon() => allDungeons.FindLast(dungeon => dungeon.isCompleted) ?? allDungeons[0];

    public int GetLastFinishedDungeonIndex() => GetDungeonIndexFromId(GetLastFinishedDungeon().id);

    /// <summary>Place in the campaign; 0 also for a dungeon outside it.</summary>
    public int GetDungeonIndexFromId(int id)
    {
        for (int i = 0; i < allDungeons.Count; i++)
        {
            if (allDungeons[i].id == id)
                return i;
        }
        return 0;
    }

    void TakeBackPassives(Character_Data leaving)
    {
        foreach (var skill in leaving.skillDatas)
        {
            if (skill is not { skillType: SkillType.Passive, skill_SO: Attack_Passive_SO { applyToAllParty: true } })
                continue;
            foreach (var hero in Party())
                hero.passiveSkillsFromOtherPartyMembers.Remove(skill);
        }
    }

    IEnumerable<Character_Data> Party() => selectedCharacterGroup.OfType<Character_Data>();
}
