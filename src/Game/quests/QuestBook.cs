namespace Game;

/// <summary>All main quests, contracts and side quests.</summary>
public sealed class QuestBook : DataAsset
{
    /// <summary>
    /// Lowest allowed number of main quests, because one retire upgrade is only unlocked when the player reaches main quest 22.
    /// </summary>
    const int LeastQuests = 22;

    /// <summary>All main quests, in the order in which the player gets them.</summary>
    public List<MainQuest_SO> line = [];
    public List<Contract_Base_SO> contracts = [];
    public Contract_Base_SO? bonusContract;
    public int dailyContractCount;
    public List<SideQuestSO> sideQuests = [];

    public const string AssetName = "Quest Book";

    /// <summary>The loaded quests, or an empty book if the content has none.</summary>
    public static QuestBook Instance => Assets.Find<QuestBook>(AssetName) ?? new();

    protected override void Check() => new Rules(this)
        .Must(line is [{ dungeonId: 0, rewardCharacter: true, characterClass: CharacterClass.Mage }, { dungeonId: 1 }, ..],
            "the first quest must be for dungeon 0 and pay a Mage, and the second for dungeon 1, because the first tutorial needs them.")
        .Must(line.Index().All(static entry => entry.Item.questId == (entry.Index == 0 ? 0 : entry.Index + 2)),
            "the first questId must be 0, and every other one the chapter's number + 1, because the code compares them.")
        .Must(line.Zip(line.Skip(1)).All(static pair => pair.First.dungeonId < pair.Second.dungeonId),
            "each quest needs a later dungeon than the one before.")
        .Must(line.Count >= LeastQuests && line[^1].dungeonId == Assets.Get<GlobalVariables>(GlobalVariables.AssetName).allDungeons[^1].id,
            $"the line needs at least {LeastQuests} quests, and the last one must be for the last dungeon.")
        .Must(line.TrueForAll(static quest =>
            ((bool[])[quest.rewardCharacter, quest.reward_Gem, quest.reward_Gold, quest.rewardItems]).Count(static pays => pays) == 1),
            "each quest needs exactly one kind of reward, because its card shows only one.")
        .OneForEach("contracts", contracts, static contract => contract.contractId, Enumerable.Range(1, ContractKind.Bonus - 1))
        .Must(bonusContract is Contract_CompleteContracts_SO { isBonusContract: true } && dailyContractCount == Contract_CompleteContracts_SO.Needed,
            "bonusContract must be the contract for completing five contracts, and dailyContractCount must be 5.")
        .Must(sideQuests.Exists(static quest => quest is
        {
            questID: SideQuestManager.Rescue, targetProgress: 1, requiresSpecificDungeon: true, dungeonID: SideQuestManager.RescueAfter + 1,
            rewardType: SideQuestRewardType.Hero,
        }), $"the side quest {SideQuestManager.Rescue} needs the target 1, the dungeon {SideQuestManager.RescueAfter + 1}, and a hero as its reward.")
        .End();
}
