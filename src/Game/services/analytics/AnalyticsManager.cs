using Newtonsoft.Json.Linq;

namespace Game;

/// <summary>Remembers which milestones have been sent. Don't rename the field, because its name is part of the saved format.</summary>
public sealed class AnalyticsSaveData
{
    public List<bool> isAnalyticsSent = [.. new bool[20]];

    public void SetAnalyticsSent(int index, AnalyticsManager analyticsManager)
    {
        while (isAnalyticsSent.Count <= index)
            isAnalyticsSent.Add(false);
        isAnalyticsSent[index] = true;
        analyticsManager.Save();
    }
}

/// <summary>Tells the analytics services what players do.</summary>
public sealed class AnalyticsManager : Component
{
    const string Key = "AnalyticsSaveData";

    /// <summary>
    /// An instance without services, which sends nothing. It is used where the game runs without its first scene, as in some tests.
    /// </summary>
    static readonly AnalyticsManager WithoutServices = new();

    public AnalyticsSaveData saveData = new();

    IGameAnalytics? _game;
    IAppAnalytics? _app;

    // Ids of the dungeons in which the last clicks were reported. They start at 0, which is the first dungeon's id, so clicks there are
    // only reported after a click in another dungeon. Don't fix that, because it would change the statistics.
    int _lastClickedOnEnemyDungeonId, _lastClickedOnVaseDungeonId, _lastClickedOnChestDungeonId;

    public static AnalyticsManager Instance { get => field.OrNull() ?? WithoutServices; private set; }

    public void Load() =>
        saveData = SavedText.TryRead(Json.Records, Key, Preferences.GetText(Key), out AnalyticsSaveData? saved) ? saved : new();

    public void Save() => Preferences.Set(Key, Json.Records.Write(saveData));

    // ------------------------------------------------------------ what players do

    public void MainQuestClaimed(int index) => _game?.Design($"Quest:MainQuest:{index}");

    public void ContractActivated() => _game?.Design("Quest:Contract:Activated");

    public void ContractCompleted() => _game?.Design("Quest:Contract:Completed");

    public void ContractClaimed() => _game?.Design("Quest:Contract:Claimed");

    public void CharacterLevelUp(int level) => _game?.Design($"Character:Level:{level}");

    public void CharacterUpgrade(int level) => _game?.Design($"Character:Upgrade:{level}");

    public void CharacterEquip(Character_Data cData) => _game?.Design($"Character:Equip:{cData.characterClass}:{cData.characterRarity}");

    public void ItemUpgrade(int level) => _game?.Design($"Item:Upgrade:{level}");

    public void ItemEquip(Rarity rarity) => _game?.Design($"Item:Equip:{rarity}");

    public void PackOpen(string packName, int count) => _game?.Design($"PackOpen:{packName}:x{count}");

    public void StartTutorialStep(int index) => _game?.Design($"Tutorial:StepStart:{index}");

    public void CompleteTutorialStep(int index) => _game?.Design($"Tutorial:StepComplete:{index}");

    public void SkillAssigned(int id) => _game?.Design($"Skill:Assign:{id}");

    /// <summary>Reports a new skill level. Don't rename the event, although its name says "Assign": the statistics use this name.</summary>
    public void SkillUpgraded(int id, int level) => _game?.Design($"Skill:Assign:{id}:{level}");

    public void ItemCrafted(bool success) => _game?.Design(success ? "Forge:Craft:Success" : "Forge:Craft:Fail");

    public void LegendaryEnhanced() => _game?.Design("Forge:Enhance");

    public void NumberOfItemsInInventory(int dungeonId, int itemCount) => _game?.Design($"Inventory:ItemCount:Dungeon {dungeonId}", itemCount);

    public void ClickOnEnemy() => Click("InGame:Click:Enemy", ref _lastClickedOnEnemyDungeonId);

    public void ClickOnVase() => Click("InGame:Click:Vase", ref _lastClickedOnVaseDungeonId);

    public void ClickOnChest() => Click("InGame:Click:Chest", ref _lastClickedOnChestDungeonId);

    public void RewardedWatch(string watchedName) => _game?.Design($"AdWatched:Rewarded:{watchedName}");

    public void AdRewardedShow() => _game?.RewardedVideoShown(ServiceSettings.Instance.adNetwork, "rewarded");

    public void DungeonStart(DungeonData_SO dungeonSO) => _game?.Progress(Progression.Start, $"Dungeon {dungeonSO.id}");

    /// <summary>
    /// Reports the end of a run. In the dungeons with the ids 10, 20 and 30, this is also a milestone, whether the run was won or lost.
    /// </summary>
    public void DungeonFinished(DungeonData_SO dungeonSO, bool isCompleted)
    {
        if (dungeonSO.id == 30)
            ReachAndCompleteDungeon30();
        else if (dungeonSO.id == 20)
            ReachAndCompleteDungeon20();
        else if (dungeonSO.id == 10)
            ReachAndCompleteDungeon10();
        _game?.Progress(isCompleted ? Progression.Complete : Progression.Fail, $"Dungeon {dungeonSO.id}");
    }

    // ------------------------------------------------------------ money

    /// <summary>Reports currency that the player has gained.</summary>
    public void ResourceFlow(CurrencyType currency, double amount, string source, string source2) =>
        Resource(ResourceFlowType.Source, currency, amount, source, source2);

    /// <summary>Reports currency that the player has spent.</summary>
    public void ResourceSink(CurrencyType currency, double amount, string source, string source2) =>
        Resource(ResourceFlowType.Sink, currency, amount, source, source2);

    public void InAppPurchased(StoreOrder order)
    {
        if (_game is null || order.Products is not [{ } product, ..] || string.IsNullOrEmpty(order.Receipt))
            return;
        try
        {
            var payload = JObject.Parse(Member(JObject.Parse(order.Receipt), "Payload"));
            string json = Member(payload, "json"), signature = Member(payload, "signature");
            _game.Business(product.IsoCurrencyCode, (int)(product.LocalizedPrice * 100), "InApp", product.Id, "Store", json, signature);
        }
        catch (Exception error)
        {
            CustomDebug.LogError("[Analytics] Android Receipt Parsing Failed: " + error.Message);
        }
        if (Outside.Service<ISocial>() is not { IsInitialized: true } social)
            return;
        social.LogPurchase((float)product.LocalizedPrice, product.IsoCurrencyCode);
        CustomDebug.Log("[Analytics] The purchase is logged with the social service.");

        static string Member(JObject holder, string name) => (string?)holder[name] ?? throw new FormatException($"It has no \"{name}\".");
    }

    // ------------------------------------------------------------ milestones, each sent only once

    public void Tutorial_1_Completed() => Milestone(0, "tutorial_1_completed");

    public void ReachAndCompleteDungeon10() => Milestone(1, "dungeon_10_completed");

    public void ReachAndCompleteDungeon20() => Milestone(2, "dungeon_20_completed");

    public void ReachAndCompleteDungeon30() => Milestone(3, "dungeon_30_completed");

    public void Open10ChestsFromStore() => Milestone(4, "open_10_chests");

    public void MainQuestCompleted() => Milestone(5, "mainquest_completed");

    protected override void Created()
    {
        (Instance, _game, _app) = (this, Outside.Service<IGameAnalytics>(), Outside.Service<IAppAnalytics>());
        _game.Initialize();
        Load();
    }

    /// <summary>Reports a click, unless the last reported click of this kind was in the same dungeon.</summary>
    void Click(string name, ref int lastDungeonId)
    {
        if (_game is null || GlobalVariables.Instance.currentDungeon_SO is not { } dungeon || dungeon.id == lastDungeonId)
            return;
        lastDungeonId = dungeon.id;
        _game.Design(name);
    }

    void Resource(ResourceFlowType flow, CurrencyType currency, double amount, string itemType, string itemId)
    {
        if (amount != 0)
            _game?.Resource(flow, currency.ToString(), amount, itemType, itemId);
    }

    void Milestone(int index, string id)
    {
        if (_app is null || saveData.isAnalyticsSent.ElementAtOrDefault(index))
            return;
        saveData.SetAnalyticsSent(index, this);
        if (index == 0)
            _app.LogEvent(IAppAnalytics.TutorialComplete);
        _app.LogEvent(IAppAnalytics.UnlockAchievement, (IAppAnalytics.AchievementId, id));
    }
}
