using System.Diagnostics;
using static System.FormattableString;

namespace Game;

// Temporary bonuses that affixes add to a stat during a run.
partial class CharacterStatCalculator
{
    /// <summary>
    /// Sum of each hero's temporary bonuses to attack speed, for the debug log.
    /// </summary>
    static readonly Dictionary<string, double> TimedStatNetDelta = [];

    /// <summary>
    /// Temporary bonuses that are added each time a stat is calculated. The key is the hero and not his id, because
    /// the heroes of the first fight share one id.
    /// </summary>
    readonly Dictionary<(Character_Data, StatType), double> timedPercentageOffsets = [];

    /// <param name="isPercentage">
    /// If true, the bonus stays until it is removed. If false, it is lost as soon as the stat is calculated again.
    /// </param>
    public void AddTimedItemBonusStatToStat(StatType stat, Character_Data character, float bonusAmount, bool isPercentage) =>
        ChangeTimedBonus("ADD", 1, stat, character, bonusAmount, isPercentage);

    public void RemoveTimedItemBonusStatFromStat(StatType stat, Character_Data character, float bonusAmount, bool isPercentage) =>
        ChangeTimedBonus("REMOVE", -1, stat, character, bonusAmount, isPercentage);

    /// <summary>Removes the temporary bonuses that are left after a run.</summary>
    public void DropTimedBonuses()
    {
        var raised = timedPercentageOffsets.Keys.ToList();
        timedPercentageOffsets.Clear();
        foreach (var (hero, stat) in raised)
            CalculateStat(stat, hero);
    }

    void ChangeTimedBonus(string operation, int sign, StatType type, Character_Data hero, float amount, bool isPercentage)
    {
        var stat = hero.GetStat(type);
        double before = stat.value;
        double delta = sign * (isPercentage && type == StatType.AttackSpeed ? amount / 100.0 : amount);
        if (isPercentage)
        {
            AdjustTimedPercentageOffset(hero, type, delta);
            CalculateStat(type, hero);
        }
        else
        {
            stat.value += delta;
        }
        if (type == StatType.AttackSpeed)
            LogTimedAttackSpeedChange(operation, hero, amount, isPercentage, delta, before);
    }

    double GetTimedPercentageOffset(Character_Data hero, StatType stat) => timedPercentageOffsets.GetValueOrDefault((hero, stat));

    void AdjustTimedPercentageOffset(Character_Data hero, StatType stat, double delta) =>
        timedPercentageOffsets[(hero, stat)] = GetTimedPercentageOffset(hero, stat) + delta;

    static void LogTimedAttackSpeedChange(string operation, Character_Data hero, float raw, bool isPercentage, double delta, double before)
    {
        string name = $"{hero.characterName}#{hero.characterId}", key = $"{name}:{StatType.AttackSpeed}";
        double net = TimedStatNetDelta[key] = TimedStatNetDelta.GetValueOrDefault(key) + delta;
        if (!CustomDebug.shouldDebug)
            return;
        CustomDebug.Log(Invariant($"[AttackSpeedTimedBonus:{operation}] char={name} raw={raw} isPct={isPercentage} ")
            + Invariant($"delta={delta:F4} before={before:F4} after={before + delta:F4} net={net:F4}\ncaller:\n{new StackTrace(2, true)}"));
    }
}
