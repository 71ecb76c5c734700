namespace Game;

/// <summary>Counts the stacks of a hero's affixes. All stacks of one affix share one timer.</summary>
public sealed class ItemBonusStatStackController(TimedBonusStatTimer bonusStatTimer)
{
    readonly Dictionary<ItemStatBonusMythicSO, int> stacks = [];

    public int GetStackCount(ItemStatBonusMythicSO bonusStatSo) => stacks.GetValueOrDefault(bonusStatSo);

    public bool IsMaxStack(ItemStatBonusMythicSO bonusStatSo) => stacks.TryGetValue(bonusStatSo, out int count) && count == bonusStatSo.maxStackCount;

    /// <summary>Adds stacks to an affix, unless it already has the maximum. The timer of a timed affix always starts again.</summary>
    public void IncreaseStack(ItemStatBonusMythicSO bonusStatSo, int count)
    {
        int before = GetStackCount(bonusStatSo);
        if (!IsMaxStack(bonusStatSo))
            stacks[bonusStatSo] = before + count;
        if (bonusStatSo.isTimed && before > 0)
            bonusStatTimer.RestartBonusStatTimer(bonusStatSo);
        else if (bonusStatSo.isTimed)
            bonusStatTimer.ActivateBonusStat(bonusStatSo);
        if (CustomDebug.shouldDebug)
            CustomDebug.Log($"{bonusStatSo.id} stack count : {GetStackCount(bonusStatSo)}");
    }

    public void ClearStack(ItemStatBonusMythicSO bonusStatSo)
    {
        CustomDebug.Log(bonusStatSo.id + " stack cleared");
        stacks[bonusStatSo] = 0;
    }
}
