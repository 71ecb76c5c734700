/*
 * Checks the affixes of the game against a table. A Case pairs a measurement, Seen, with a
 * formula, Expected, and EveryAffixDoesWhatItSays runs it in two Trials, whose constructor clears
 * the shared _fight and sets up hero and enemy anew. The plain result and the amounts from Best go
 * into Expected, and the result with the affix has to match. Calls of Shows gather ids in one set
 * across the trials, which is compared at the end. A second test holds the descriptions of mythic
 * affixes against their definitions.
 */
using static Game.Affix;
using static Game.CharacterClass;
using static Game.MythicAffix;
using static Game.Tests.Fight;

namespace Game.Tests;

/// <summary>
/// Tests every affix of the game at its highest value. Each case is played twice, without the affix and with it. The hero hits for 1,000
/// and has 10,000 health. His enemy stands still and doesn't fight back.
/// </summary>
public sealed partial class AffixTableTests : IDisposable
{
    /// <summary>Affixes that do nothing in a fight. They affect gold, experience, expeditions and new weapons.</summary>
    static readonly int[] WithoutEffectInFights = [GoldOfPiles, WeaponDamage, ExperienceOfEnemies, Experience, Gold, GuildContract];

    /// <param name="Expected">Computes the expected result from the result without the affix and the affix's two amounts.</param>
    /// <param name="Within">Largest allowed difference. It is higher for results that depend on chance or are rounded many times.</param>
    sealed record Case(int Affix, Func<Trial, double> Seen, Func<double, double, double, double> Expected, double Within = 1)
    {
        public CharacterClass Class { get; init; } = Warrior;
        public string[] Skills { get; init; } = [];

        /// <summary>Other affixes, which the hero wears both with and without the tested one.</summary>
        public int[] Beside { get; init; } = [];

        /// <summary>Whether the hero keeps his real stats, instead of 1,000 damage and 10,000 health.</summary>
        public bool AsItIs { get; init; }
    }

    /// <summary>
    /// Amounts are in per cent: 1,000 with 20 becomes 1,200. Like the four formulas below, this one
    /// takes a second amount only to fit Expected, and ignores it.
    /// </summary>
    static double More(double plain, double x, double _) => plain * (1 + x / 100);

    static double Less(double plain, double x, double _) => plain * (1 - x / 100);

    /// <summary>
    /// For results that are percentages themselves, the amount is added as points: a chance of 5
    /// with 8 becomes 13, not 5.4.
    /// </summary>
    static double Plus(double plain, double x, double _) => plain + x;

    /// <summary>
    /// x is a share of the hero's 10,000 health, so 3 % gives back 300. This doesn't fit a case
    /// with AsItIs.
    /// </summary>
    static double Healed(double plain, double x, double _) => plain + x * 100;

    /// <summary>
    /// x is a share of the hero's 1,000 damage, so a strike of 50 % adds 500.
    /// </summary>
    static double Struck(double plain, double x, double _) => plain + x * 10;

    /// <summary>
    /// Cast adds up 14 seconds of damage, so the rounding of many small hits can pile up. That is
    /// why 25 are allowed here instead of 1.
    /// </summary>
    static Case Spell(int affix, string skill) => new(affix, trial => trial.Cast(skill), More, 25) { Class = Mage, Skills = [skill] };

    /// <summary>
    /// The blow carries the element and a round 1,000, so a resistance of 40 % leaves 600.
    /// </summary>
    static Case Ward(int affix, ElementType element) => new(affix, trial => Hurt(trial.Hero, 1000, trial.Foe, element), Less);

    /// <summary>
    /// An affix with two effects can have a row for each, where x and y are its first and second
    /// amount. The order of calls in Seen matters: At comes before Wait(.32), which gives affixes
    /// that depend on low health time to react. PowderKeg's share is taken from an enemy's
    /// 1,000,000 health. ThirdTime's six swings hold two critical hits, each worth 500 more. Rows
    /// that measure chances need many tries and a wider Within.
    /// </summary>
    static readonly Case[] Cases =
    [
        new(Damage, trial => trial.Swing(), More),
        new(AttackSpeed, trial => trial.Haste(), Plus, .01),
        new(CriticalChance, trial => trial.CritChance(), Plus, 2) { AsItIs = true },
        new(CriticalDamage, trial => trial.AlwaysCritical().Swing(), Struck),
        Spell(FireDamage, "Fire Bolt"), Spell(ColdDamage, "Frost Nova"), Spell(LightningDamage, "Chain Spark"), Spell(PoisonDamage, "Venom Cloud"),
        new(Health, trial => trial.Hero.maxHealth, More) { AsItIs = true },
        new(Regeneration, trial => trial.At(50).Wait(5.1).Health, (plain, x, _) => plain + 5 * x * 100),
        new(HealOnAttack, trial => trial.At(50).Do(() => trial.Swing(3)).Health, (plain, x, _) => plain + 3 * x * 100),
        new(HealOnKill, trial => trial.At(50).Kill().Health, Healed),
        new(Healing, trial => trial.At(10).Do(() => trial.Cast("Mending Light")).Health - 1000, More) { Class = Mage, Skills = ["Mending Light"] },
        new(Defence, trial => trial.Hero.defence, More) { AsItIs = true },
        new(BlockChance, trial => Trial.Share(() => trial.Suffer(20) < trial.Hero.DamageAfterArmorApplied(20)), Plus, 2) { AsItIs = true },
        new(DodgeChance, trial => Trial.Share(() => trial.Suffer(20) == 0), Plus, 2) { AsItIs = true },
        Ward(FireResistance, ElementType.Fire), Ward(ColdResistance, ElementType.Cold),
        Ward(LightningResistance, ElementType.Lightning), Ward(PoisonResistance, ElementType.Poison),
        new(MovementSpeed, trial => trial.Pace(), More, .01),
        new(SkillCooldown, trial => trial.Use("Cleave").Left("Cleave"), Less, .01) { Skills = ["Cleave"] },
        new(UltimateCharge, trial => trial.Charge(), More, .01) { Skills = ["Whirlwind"] },

        new(WarRhythm, trial => trial.Swing(), More),
        new(WarRhythm, trial => trial.Use("Cleave").Left("Cleave"), (plain, _, y) => Less(plain, y, 0), .01) { Skills = ["Cleave"] },
        new(KillersCalm, trial => trial.NeverCritical().Swing(), More),
        new(KillersCalm, trial => trial.CritChance(), Plus, 2) { AsItIs = true },
        new(LastBreath, trial => trial.At(30).Wait(.32).Do(() => trial.Shows("Last Breath")).SecondsUnhurt(), Plus, .4),
        new(PowderKeg, trial => trial.Bystander(() => trial.Do(trial.Foe.Die).Wait(1)), (_, x, _) => 1_000_000 * x / 100),
        new(Encore, trial => Trial.Share(() => trial.Repeats("Earthbreaker"), 200), (_, x, _) => x + 1, 7) { Skills = ["Earthbreaker"] },
        new(SecondWind, trial => trial.Do(() => Hurt(trial.Hero, 10_000)).Wait(2.1).Shows("Revive").Health, (_, x, _) => x * 100 + 10),
        new(BloodRush, trial => trial.Kill().Shows("Blood Rush").Haste(), Plus, .01),
        new(ClockworkMind, trial => Math.Max(trial.Wait(9).Use("Brace").Wait(1.5).Left("Brace"), 0),
            (plain, x, _) => Math.Max(plain - CooldownOf("Brace") * x / 100, 0), .01) { Skills = ["Brace"] },
        new(Weatherproof, trial => Hurt(trial.Hero, 1000, trial.Foe, ElementType.Fire),
            (plain, x, _) => plain - x * 10) { Beside = [FireResistance] },
        new(Thorns, trial => trial.Dealt(() => trial.Suffer(1000)), Struck),
        new(RisingStorm, trial => trial.FillUltimate().Shows("Rising Storm").Swing(), More) { Skills = ["Whirlwind"] },
        new(RisingStorm, trial => trial.FillUltimate().Haste(), (plain, _, y) => plain + y, .01) { Skills = ["Whirlwind"] },
        new(HeavyTread, trial => trial.Swing(5), (plain, _, y) => plain + y * 100),
        new(StoneSkin, trial => trial.At(40).Wait(.32).Shows("Stone Skin").Suffer(1000), Less),
        new(FeedingFrenzy, trial => trial.Kill().Kill().Shows("Feeding Frenzy").Haste(), (plain, x, _) => plain + 2 * x, .01),
        new(FeedingFrenzy, trial => trial.Kill().Charge(), More, .01) { Skills = ["Whirlwind"] },
        new(SpikedRim, trial => trial.Dealt(() => trial.Block(2000)), Struck),
        new(SpikedRim, trial => trial.Use("Cleave").Block(10).Left("Cleave"), (plain, _, y) => plain - y, .01) { Skills = ["Cleave"] },
        new(RedHarvest, trial => trial.CritChance(), Plus, 2) { AsItIs = true },
        new(RedHarvest, trial => trial.AlwaysCritical().At(50).Do(() => trial.Swing()).Health, (plain, _, y) => plain + y * 100),
        new(MarchingSong, trial => trial.HasteOfFriend(() => trial.Use("Cleave").Shows("Marching Song").Use("Sunder")),
            (plain, x, _) => plain + 2 * x, .01) { Skills = ["Cleave", "Sunder"] },
        new(MarchingSong, trial => trial.Use("Cleave").Wait(2).Charge(), More, .01) { Skills = ["Cleave", "Whirlwind"] },
        new(ThirdTime, trial => trial.Do(() => trial.Hero.characterData!.GetStat(StatType.CriticalStrikeChance).value = 0).Swing(6),
            (plain, _, _) => plain + 2 * 500),
        // A hit of 100 costs 100 × 100 / (100 + armour / 5) health. The armour is 1,000, plus what the affix adds.
        new(Hardened, trial => trial.Armoured(1000).Do(() => trial.Suffer(100)).Shows("Hardened").Suffer(100),
            (_, x, _) => 10_000 / (100 + 2 * (100 + x))),
        new(Untouched, trial => trial.Use("Brace").Attack().Do(() => trial.Suffer(1)).Attack().Attack().Left("Brace"),
            (plain, x, _) => plain - 2 * x, .01) { Skills = ["Brace"] },
        new(SuddenIdea, trial => Trial.Share(() => trial.Use("Brace").After("Brace", 1).Left("Brace") <= 0, 400), (_, x, _) => x + 1, 7)
            { Skills = ["Brace"] },
        new(ManyColours, trial => trial.Do(() => trial.Cast("Fire Bolt")).Cast("Frost Nova"),
            More) { Class = Mage, Skills = ["Fire Bolt", "Frost Nova"] },
        new(NotToday, trial => trial.At(4).Do(() => trial.Suffer(500)).Shows("Not Today").Wait(2.8).Do(() => trial.Suffer(500)).Health,
            (_, x, _) => x * 100 - 100),
        new(GatheringThunder, trial => trial.After("Frost Nova", 3).Cast("Ball Lightning"), More,
            10) { Class = Mage, Skills = ["Frost Nova", "Ball Lightning"] },
        new(GatheringThunder, trial => trial.After("Frost Nova", 3).Stuns("Chain Spark"), (_, _, _) => 1,
            0) { Class = Mage, Skills = ["Frost Nova", "Chain Spark"] },
        new(FireWithin, trial => trial.Swing(), (plain, x, _) => More(plain, x * Best(FireResistance).x / 100, 0)) { Beside = [FireResistance] },
        new(Echo, trial => trial.EchoOf("Cleave"), (plain, _, _) => 2 * plain) { Skills = ["Cleave"] },
        new(ChangeOfWind, trial => trial.After("Fire Bolt", 2).Cast("Frost Nova"), More) { Class = Mage, Skills = ["Fire Bolt", "Frost Nova"] },
        new(ShortTemper, trial => trial.Dealt(() => trial.Do(() => Trial.Share(() => trial.Suffer(1) > 0, 400)).Wait(1)) / 400,
            (_, x, _) => x * 10 * .26, 90),
        new(CinderTrail, trial => trial.Dealt(() => trial.Use("Fire Bolt").Shows("Kindling").Wait(8)),
            Struck) { Class = Mage, Skills = ["Fire Bolt"] },
        new(Matador, trial => trial.Dealt(() => trial.Dodge().Shows("Red Cape").Wait(1)), Struck),
        new(Matador, trial => trial.Dodge().Dodge().Charge(), More, .01) { Skills = ["Whirlwind"] },
        // The first poison has its normal strength. The affix decides how strong
        // the second one is. Each ticks seven times, with critical damage.
        new(FesteringWounds, trial => trial.AlwaysCritical().Dealt(() => trial.Do(() => trial.Swing(2)).Shows("Festering Wounds").Wait(8)),
            (plain, x, _) => plain + 7 * 1.5 * (90 + x * 10), 15) { Class = Rogue },
        new(Obsession, trial => trial.Do(() => trial.Swing(4)).CritChance(), (plain, x, _) => plain + 3 * x, 2) { AsItIs = true },
        new(Cornered, trial => trial.At(35).Wait(.32).Shows("Cornered").Do(() => trial.Suffer(100)).Health, (_, x, _) => 3500 + x * 100),
        new(Cornered, trial => trial.At(35).Wait(.32).Swing(2), (plain, _, y) => plain + y * 10),
        new(Drumbeat, trial => trial.Swing(4), Struck),
        new(Drumbeat, trial => trial.Use("Brace").Attack().Attack().Left("Brace"), (plain, _, _) => plain - 1, .01) { Skills = ["Brace"] },
        new(SlipAway, trial => trial.Dodge().Shows("Slip Away").CritChance(), Plus, 2) { AsItIs = true },
        new(SlipAway, trial => trial.Dodge().Pace(), (plain, _, y) => plain + 2.5 * y / 100, .01),
        new(BadBlood, trial => trial.Dealt(() => trial.Do(() => trial.After("Poisoned Edge", 100)).Wait(1)) / 100,
            (_, x, y) => y * 10 * (x + 1) / 100, 100)
            { Class = Rogue, Skills = ["Poisoned Edge"] },
        new(FifthHammer, trial => trial.Swing(6), Struck),
        // The affix's second amount is the damage of the spread poison, in per cent of the old one.
        new(Epidemic, trial => trial.SpreadOf("Poisoned Edge"), (_, _, y) => y) { Class = Rogue, Skills = ["Poisoned Edge"] },
    ];

    readonly Fight _fight = new();

    public void Dispose() => _fight.Dispose();

    [Fact]
    public void EveryAffixDoesWhatItSays()
    {
        // Both sides are sorted, and Union drops the repeated ids of affixes with several rows. A
        // new affix without a row fails here, unless it is listed in WithoutEffectInFights, and so
        // does a row for an id that the game doesn't have.
        Assert.Equal(GameConstants.Instance.itemStatBonusSO_Bases.Select(static affix => affix.id).Order(),
            Cases.Select(static one => one.Affix).Union(WithoutEffectInFights).Order());
        // Faults are collected rather than asserted one by one, so that one run reports every
        // affix that is off.
        List<string> faults = [];
        HashSet<int> shown = [];
        foreach (var one in Cases)
        {
            var (x, y) = Best(one.Affix);
            // The plain trial is measured completely before the second one is created. This order
            // is needed, because a new trial clears the fight that both use. Only isWorn differs,
            // so a difference in the result comes from the affix, or from chance.
            double plain = one.Seen(new(_fight, one, isWorn: false, shown)), seen = one.Seen(new(_fight, one, isWorn: true, shown));
            double expected = one.Expected(plain, x, y);
            // The second condition guards the case itself: if the plain result already lies within
            // the tolerance, the case proves nothing. With a Within of 2, a plain 5 and an
            // expected 7 are a fault even if 7 is seen. The 1e-3 absorbs floating-point residue,
            // also where Within is 0.
            if (Math.Abs(seen - expected) > one.Within + 1e-3 || Math.Abs(plain - expected) <= one.Within)
                faults.Add($"{GameConstants.Instance.FindAffix(one.Affix)!.Name} ({one.Affix}): {plain} without, {seen} with, {expected} expected");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        // These are the ids of the affixes whose particles Shows found in the air. A missing
        // effect fails as well as an extra one, so a case that newly calls Shows with success
        // needs its id added here.
        Assert.Equal([102, 105, 106, 110, 112, 113, 116, 118, 122, 125, 128, 129, 130, 132, 134], shown.Order());
    }

    /// <summary>
    /// Compares an affix's description in its definition with the numbers beside it. Players see a copy of this text in the text tables.
    /// </summary>
    [Fact]
    public void TheTextsNameTheTimesAndLimitsThatTheDefinitionsHave()
    {
        foreach (var affix in GameConstants.Instance.itemStatBonusSO_Bases.OfType<ItemStatBonusMythicSO>())
        {
            // Both texts have to agree with the numbers: the one in the definition, and the
            // translation for the first available locale.
            foreach (string text in (string[])
                [affix.bonusExplanation, StringTables.Find(LocalizationTable.Affixes, affix.localizedExplanationKey, Locales.Available[0])!])
            {
                // A text without the pattern passes, as an affix may have no duration or limit.
                // Otherwise the first match is compared as text, so a duration of 5 needs exactly
                // "5", and "5.0" fails.
                Says(@"for ([\d.]+) seconds", affix.duration);
                Says(@"Cooldown: (\d+) seconds", affix.cooldown);
                Says(@"stacks (\d+) times", affix.maxStackCount);
                Says(@"Below (\d+)% health", affix.healthPercentageRequired);
                // This catches what Says lets through: a second amount without its YY in the text,
                // a cooldown that isn't mentioned, and the reverse of both. The name stands on
                // both sides only to appear in the message of a failure.
                Assert.Equal((affix.Name, affix.haveSecondBonus, affix.cooldown > 0), (affix.Name, text.Contains("YY"), text.Contains("Cooldown: ")));

                void Says(string pattern, float value) => Assert.True(
                    System.Text.RegularExpressions.Regex.Match(text, pattern) is not { Success: true } match || match.Groups[1].Value == $"{value}",
                    $"{affix.Name}: {text}");
            }
        }
    }

    /// <summary>
    /// The pattern "is var" only names the found affix and matches even null, so an unknown id ends
    /// in a NullReferenceException. An affix that isn't mythic has no second amount and gets 0 for
    /// y.
    /// </summary>
    static (double x, double y) Best(int id) =>
        GameConstants.Instance.FindAffix(id)! is var affix ? (affix.maxBonusAmount, (affix as ItemStatBonusMythicSO)?.maxBonusAmount2 ?? 0) : default;

    /// <summary>
    /// Reads the cooldown from the definition, before affixes shorten it. ClockworkMind's expected
    /// result needs this, as it takes off x per cent of the whole cooldown and not of the remaining
    /// time. Single throws if no skill or more than one has the name.
    /// </summary>
    static double CooldownOf(string skill) => Assets.All<Skill_Data_SO>().Single(one => one.skillName == skill).skill_SO.cooldown;
}
