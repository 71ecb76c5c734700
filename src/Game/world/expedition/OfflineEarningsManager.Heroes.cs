namespace Game;

// The heroes on the expedition, and how much gold they earn.
partial class OfflineEarningsManager
{
    List<int> Slots => expeditionData.selectedCharacterIDs;

    /// <summary>Whether all slots are empty. A slot with the id of a hero who no longer exists doesn't count as empty.</summary>
    public bool AreHeroSlotsEmpty() => Slots.TrueForAll(static id => id == WorkSlots.Nobody);

    public bool IsCharacterSelectedInOfflineEarnings(Character_Data character_Data) => Slots.Contains(character_Data.characterId);

    public Character_Data? GetCharacterInSlot(int slotIndex) => WorkSlots.Exists(slotIndex) ? WorkSlots.Hero(Slots[slotIndex]) : null;

    public void AddCharacterToOfflineEarnings(Character_Data characterData, int slotIndex) => Fill(slotIndex, characterData.characterId);

    public void RemoveCharacterFromOfflineEarnings(int slotIndex) => Fill(slotIndex, WorkSlots.Nobody);

    public bool IsCharacterSlotUnlocked(int index) =>
        dungeons.Count(static step => step is { reward: OfflineEarningsRewardType.CharacterSlot, dungeonSO.isCompleted: true }) > index;

    /// <summary>
    /// Returns the number of the stage that unlocks this slot, counted from
    /// 1. If no stage unlocks the slot, returns the number of the last stage.
    /// </summary>
    public int GetSlotUnlockStageIndex(int index) => Enumerable.Range(1, dungeons.Count)
        .Where(stage => dungeons[stage - 1].reward == OfflineEarningsRewardType.CharacterSlot).Skip(index).FirstOrDefault(dungeons.Count);

    /// <summary>
    /// Returns the gold that all heroes together earn per second. This method must not allocate memory, because it is called every second,
    /// even during a fight.
    /// </summary>
    public double CalculateGoldPerSecond()
    {
        if (AreHeroSlotsEmpty())
            return 0;
        double heroes = 1;
        foreach (int id in Slots)
            heroes += WorkSlots.Hero(id) is { } hero ? CalculateCharacterValueMultiplier(hero) : 0;
        return heroes * (GetLadderFactor() * GetBaseGold() * (1 + CalculateCharacterItemBonusStats(Slots) / 100)) / 300;
    }

    /// <summary>Returns how much the hero adds to the earnings, as a share: 0.15 is 15 per cent.</summary>
    public double CalculateCharacterValueMultiplier(Character_Data characterData) =>
        Math.Clamp(characterData.GetHeroPower() / 90000 * .1 + .05, .01, 10) + (int)characterData.characterRarity * .03f;

    /// <summary>Returns how much the items of these heroes raise the earnings, in per cent.</summary>
    static double CalculateCharacterItemBonusStats(List<int> selectedCharacterIDs)
    {
        double bonus = 0;
        foreach (int id in selectedCharacterIDs)
            bonus += WorkSlots.Hero(id)?.equippedItems.GetBonusStatValue(MythicAffix.GuildContract, 0, false) ?? 0;
        return bonus;
    }

    /// <summary>Returns the factor by which won stages raise the earnings. Early stages add the most.</summary>
    double GetLadderFactor()
    {
        double factor = 1;
        for (int i = 0; i < dungeons.Count; i++)
        {
            if (dungeons[i] is { reward: OfflineEarningsRewardType.GoldRewardIncrease, dungeonSO.isCompleted: true })
                factor += 150 / MathF.Pow(i + 1, .535f) * .02;
        }
        return factor;
    }

    double GetBaseGold() =>
        (dungeons.FindLast(static step => step.dungeonSO.isCompleted) ?? dungeons.Find(static step => step.dungeonSO.isUnlocked))
            ?.dungeonSO.GoldDropAmount ?? 0;

    void Fill(int slotIndex, int id)
    {
        if (!WorkSlots.Exists(slotIndex))
            return;
        Slots[slotIndex] = id;
        EventManager.HeroInOfflineEarningsChanged();
        SaveChange();
    }
}
