/*
 * Rebuilds what an item's BaseDamage, BaseDefence and BaseHealth should be from its definition's
 * base stat, rarity factor and strength, and compares or overwrites the stored values. Damage is
 * also multiplied by the weapon damage affix and by an element factor, which is only known as a
 * range. IsCorrupted collects the deviations as text in a report and changes nothing on the item.
 * RepairCorruptedItemFromAuthoritativeData doesn't need that report: it rewrites each stat that it
 * can rebuild, taking the element factor from the old damage where possible, and then has the
 * item's stats recalculated.
 */
using System.Globalization;
using System.Text;

namespace Game;

/// <summary>
/// The result of a check of an item's base stats. For weapons, it also contains the saved damage and the range of correct values.
/// </summary>
public struct WeaponDamageSuspicionReport
{
    /// <summary>
    /// IsValid only says that the item could be checked. A suspicious item has it set, too.
    /// </summary>
    public bool IsValid, IsSuspicious, TooHigh, TooLow;
    public string Reason, ItemName;
    public Rarity Rarity;
    public float StageMultiplier, TemplateBaseDamage, StoredBaseDamage;
    public int CurrentDamage;
    /// <summary>
    /// The percentage is kept as it was read, while AffixMultiplier treats a negative one as 0. A
    /// bonus of 20 gives the multiplier 1.2.
    /// </summary>
    public float WeaponDamageBonusPercent, AffixMultiplier, RarityMultiplier, NoElementBaseExpected, ElementMinMultiplier, ElementMaxMultiplier;
    public float ExpectedMinBaseDamage, ExpectedMaxBaseDamage, ToleranceMin, ToleranceMax;
    public int SuggestedExtraAffixStacksToRemove;
    public float SuggestedElementMultiplier, SuggestedRepairedBaseDamage;
    public int SuggestedRepairedDamage;
}

/// <summary>
/// Checks an item's base stats against its definition, rarity and strength, and repairs them. Only for the debug panel: loading a save
/// calculates all stats again anyway.
/// </summary>
public sealed class ItemMigrationFixer
{
    /// <summary>
    /// False can also mean that the item couldn't be checked. Then IsValid stays false and Reason
    /// says why, but nothing is logged.
    /// </summary>
    public bool IsCorrupted(Item? item, out WeaponDamageSuspicionReport report, bool log)
    {
        report = new() { Reason = "Unknown", ItemName = item?.Name ?? "Unknown" };
        if (item is null)
            report.Reason = "Null item/definition";
        else if (!item.HasAttribute("StageMultiplier") || !item.HasAttribute("Rarity"))
            report.Reason = "Missing StageMultiplier or Rarity";
        else if (item.Get<float>("StageMultiplier") <= 0)
            report.Reason = "StageMultiplier <= 0";
        else
            Check(item, ref report);

        if (report.IsSuspicious && log)
            CustomDebug.Log($"[ItemDetect] Item={report.ItemName}, Suspicious=True, Reason={report.Reason}");
        return report.IsSuspicious;
    }

    /// <summary>Calculates the item's base stats again. Returns whether any of them was set.</summary>
    public bool RepairCorruptedItemFromAuthoritativeData(Item? item, bool log)
    {
        // A strength of 0 or less would turn each rebuilt stat into 0 or a negative number.
        if (item is null || !item.HasAttribute("Rarity") || item.Get<float>("StageMultiplier") <= 0)
            return false;
        bool changed = false;
        foreach (string stat in (ReadOnlySpan<string>)["Damage", "Defence", "Health"])
        {
            // Skips stats that the item doesn't have, and those without a positive value in the
            // definition, which would be overwritten with 0 or less.
            if (!item.HasAttribute("Base" + stat) || GetTemplateBase(item, stat) <= 0)
                continue;
            // Must be read before the new value is set, because the element factor is calculated
            // from the old damage.
            float before = item.Get<float>("Base" + stat);
            float value = item.Get<float>("StageMultiplier") * (GetRarityMultiplier(item) * GetTemplateBase(item, stat));
            string more = "";
            if (stat == "Damage")
            {
                // The value passed here must not contain the affix bonus yet, because the method
                // adds it itself. With a value of 100, an affix of 20% and a stored damage of 150,
                // the factor is 150 / 120 = 1.25, and the next lines arrive at 150 again.
                float element = ResolveElementalMultiplierForRepair(item, item.Get<Rarity>("Rarity"), value, before, log);
                float percent = GetWeaponDamageAffixPercent(item);
                value *= element * (1 + Math.Max(percent, 0) / 100);
                more = Text($", ElemMult={element:F4}, Affix%={percent:F2}");
            }
            item.Set("Base" + stat, value);
            changed = true;
            if (log)
                CustomDebug.Log(Text($"[ItemRepair] Base{stat} -> Item={item.Name}, {before:F2} => {value:F2}") + more);
        }
        // Runs once after the loop, so that the recalculation finds all new base stats in place.
        if (changed)
            EventManager.RecalculateItemStats(item);
        return changed;
    }

    /// <summary>
    /// Returns the factor by which the item's element multiplies its damage. The factor is calculated from the saved damage. If the result
    /// is outside the element's range, returns the middle of the range, or 1 for mythic items.
    /// </summary>
    public float ResolveElementalMultiplierForRepair(Item item, Rarity rarity, float rebuiltBase, float storedBaseDamage, bool log)
    {
        var (least, most) = GetElementalDamageMultiplierRange(item);
        if (IsOne(least) && IsOne(most))
            return 1;
        float affixes = 1 + Math.Max(GetWeaponDamageAffixPercent(item), 0) / 100;
        // The lower limit prevents a division by zero.
        float inferred = storedBaseDamage / Math.Max(affixes * rebuiltBase, .0001f);
        // Mythic weapons may lack the extra damage of their element. A factor this close to 1
        // becomes exactly 1, even if the range contains it.
        if (rarity == Rarity.Mythic && inferred is >= .98f and <= 1.02f)
            return 1;
        // There is no tolerance here, unlike in CheckDamage. With a range from 1.1 to 1.3, a
        // factor of 1.31 falls back to 1.2.
        if (inferred >= least && inferred <= most)
            return inferred;
        float result = rarity == Rarity.Mythic ? 1 : (least + most) * .5f;
        if (log)
        {
            CustomDebug.Log(Text($"[ItemRepair] Element fallback -> Item={item.Name}, Inferred={inferred:F4}, ")
                + Text($"Legal=[{least:F4},{most:F4}], Using={result:F4}"));
        }
        return result;
    }

    /// <summary>
    /// Expects an item with a rarity and a positive strength, which IsCorrupted has tested. Each
    /// check adds text only for a deviation, so empty text means that the item is fine.
    /// </summary>
    static void Check(Item item, ref WeaponDamageSuspicionReport report)
    {
        report.IsValid = true;
        report.Rarity = item.Get<Rarity>("Rarity");
        report.StageMultiplier = item.Get<float>("StageMultiplier");
        report.RarityMultiplier = GetRarityMultiplier(item);

        var reasons = new StringBuilder();
        CheckLinear(item, "Defence", reasons);
        CheckLinear(item, "Health", reasons);
        // Without stored damage or damage in the definition, the report's damage fields stay 0.
        if (item.Get<float>("BaseDamage") > 0 && GetTemplateBase(item, "Damage") > 0)
            CheckDamage(item, ref report, reasons);
        report.IsSuspicious = reasons.Length > 0;
        report.Reason = report.IsSuspicious ? reasons.ToString() : "OK";
    }

    /// <summary>
    /// Defence and health have no affix or element factor here. A template of 50, a rarity factor
    /// of 2 and a strength of 3 give 300, so 270 to 330 is accepted. A stored value of 0 isn't
    /// reported.
    /// </summary>
    static void CheckLinear(Item item, string stat, StringBuilder reasons)
    {
        float stored = item.Get<float>("Base" + stat), template = GetTemplateBase(item, stat);
        if (stored <= 0 || template <= 0)
            return;
        float expected = template * GetRarityMultiplier(item) * item.Get<float>("StageMultiplier");
        if (Math.Abs(stored - expected) > Tolerance(expected))
            reasons.Append(Text($"Base{stat} stored={stored:F2} expected={expected:F2} tol={Tolerance(expected):F2} | "));
    }

    /// <summary>
    /// With 120 expected before the element and an element range from 1.1 to 1.5, the damage should
    /// be 132 to 180. The tolerance of 18 widens this to 114 to 198.
    /// </summary>
    static void CheckDamage(Item item, ref WeaponDamageSuspicionReport report, StringBuilder reasons)
    {
        report.TemplateBaseDamage = GetTemplateBase(item, "Damage");
        report.StoredBaseDamage = item.Get<float>("BaseDamage");
        report.CurrentDamage = item.Get<int>("Damage");
        report.WeaponDamageBonusPercent = GetWeaponDamageAffixPercent(item);
        report.AffixMultiplier = 1 + Math.Max(report.WeaponDamageBonusPercent, 0) / 100;
        report.NoElementBaseExpected = report.AffixMultiplier * report.TemplateBaseDamage * report.RarityMultiplier * report.StageMultiplier;
        (report.ElementMinMultiplier, report.ElementMaxMultiplier) = GetElementalDamageMultiplierRange(item);
        report.ExpectedMinBaseDamage = report.ElementMinMultiplier * report.NoElementBaseExpected;
        report.ExpectedMaxBaseDamage = report.ElementMaxMultiplier * report.NoElementBaseExpected;
        // Both ends use the tolerance of the upper end.
        report.ToleranceMin = report.ToleranceMax = Tolerance(report.ExpectedMaxBaseDamage);

        float stored = report.StoredBaseDamage;
        bool isInRange = stored >= report.ExpectedMinBaseDamage - report.ToleranceMin && stored <= report.ExpectedMaxBaseDamage + report.ToleranceMax;
        // Mythic weapons are also accepted without the extra damage of their element.
        bool isMythicWithoutElement = report.Rarity == Rarity.Mythic && !(IsOne(report.ElementMinMultiplier) && IsOne(report.ElementMaxMultiplier))
            && Math.Abs(stored - report.NoElementBaseExpected) <= Tolerance(report.NoElementBaseExpected);
        if (isInRange || isMythicWithoutElement)
            return;
        reasons.Append(Text($"BaseDamage stored={stored:F2} expected=[{report.ExpectedMinBaseDamage:F2},{report.ExpectedMaxBaseDamage:F2}] "))
            .Append(Text($"tol={report.ToleranceMax:F2} affix%={report.WeaponDamageBonusPercent:F2} | "));
    }

    static float GetRarityMultiplier(Item item) => RarityRolls.Of(item).BaseStats;

    static (float least, float most) GetElementalDamageMultiplierRange(Item item)
    {
        var rolls = RarityRolls.Of(item);
        // Depends on the order of the enum: values before Fire count as no element and get the
        // factor 1.
        return item.Get<ElementType>("ElementType") >= ElementType.Fire ? (rolls.LeastElement, rolls.MostElement) : (1, 1);
    }

    /// <summary>Returns the base stat from the item's definition, or the stat itself if the definition has no base stat.</summary>
    static float GetTemplateBase(Item item, string stat) =>
        item.Definition.Get<float>("Base" + stat) is > 0 and var value ? value : item.Definition.Get<int>(stat);

    /// <summary>
    /// Asks for the affix first, because the second method returns -1 if it's missing, which would
    /// look like a real percentage.
    /// </summary>
    static float GetWeaponDamageAffixPercent(Item item) => MyTools.Instance.DoesItemBonusStatExistsOnItem(item, Affix.WeaponDamage)
        ? MyTools.Instance.GetItemBonusStatValueFromItem(item, Affix.WeaponDamage, 0)
        : 0;

    /// <summary>
    /// A tenth of the expected value, but at least 2. The minimum applies below 20: for 10, values
    /// from 8 to 12 pass.
    /// </summary>
    static float Tolerance(float expected) => Math.Max(.1f * expected, 2);

    static bool IsOne(float value) => Math.Abs(value - 1) < 1e-6f;

    /// <summary>
    /// Keeps the decimal point the same in every system language. Joining two interpolated strings
    /// with + gives a plain string, which doesn't fit the parameter, so longer texts join the
    /// results of several calls.
    /// </summary>
    static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
