using System.Globalization;
using System.Text.RegularExpressions;

namespace Game.Tests;

/// <summary>Tries out all attacks and skills of the game, each with a fighter who uses it.</summary>
public sealed class AttackContentTests : IDisposable
{
    /// <summary>Words that a skill's text must contain if the skill causes a status effect. "|" separates alternatives.</summary>
    static readonly Dictionary<StatusEffect, string> Words = new()
    {
        [StatusEffect.Bleed] = "bleed",
        [StatusEffect.Poison] = "poisons",
        [StatusEffect.Fire] = "on fire",
        [StatusEffect.Lightning] = "shocking",
        [StatusEffect.Stun] = "stuns",
        [StatusEffect.Slow] = "slows",
        [StatusEffect.Taunt] = "Taunts",
        [StatusEffect.ReduceArmor] = "takes",
    };

    readonly Fight _fight = new();
    readonly List<string> _faults = [];

    public void Dispose() => _fight.Dispose();

    /// <summary>
    /// Compares what a skill does with the numbers in its text. The words beside a number, such as "metres", say what it stands for.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(10)]
    public void EverySkillOfAHeroDoesWhatItsTextSays(int level)
    {
        foreach (var tree in GlobalVariables.Instance.skillDatas)
        {
            foreach (var skill in tree.attacks.Where(static skill => skill.skillType != SkillType.Passive))
                TrySkill(tree.characterClass, skill, level);
        }
        Assert.True(_faults.Count == 0, string.Join('\n', _faults));
    }

    [Fact]
    public void EveryAttackOfEveryEnemyHasItsMoveStrikesAndEnds()
    {
        HashSet<Type> tried = [.. Assets.All<Skill_Data_SO>().Select(static skill => skill.skill_SO.GetType())];
        foreach (var (kind, attack) in EnemyAttacks.All(_fight))
        {
            TryAttack(kind, attack);
            tried.Add(attack.GetType());
        }
        Assert.True(_faults.Count == 0, string.Join('\n', _faults));

        var kinds = typeof(Attack_Base_SO).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(Attack_Base_SO)) && !type.IsAbstract);
        Assert.Empty(kinds.Except(tried));
    }

    [Fact]
    public void EveryBossHasASkillThatNobodyElseHas()
    {
        var skills = Assets.All<Enemy_SO>()
            .ToDictionary(static kind => kind, static kind => EngineObject.Instantiate(kind.enemyInGame).Get<Enemy_Base>()!._Skills);
        Assert.All(skills.Keys.Where(static kind => kind.IsBoss), boss =>
            Assert.NotEmpty(skills[boss].Except(skills.Where(other => other.Key != boss).SelectMany(static other => other.Value))));
    }

    [Fact]
    public void EverySoundOfAnEffectIsThere()
    {
        foreach (string name in Effects.Names)
        {
            foreach (var sound in EngineObject.Instantiate(Effects.Get(name)).GetAll<EffectSound>())
                Assert.NotNull(Sounds.Get(sound.soundName));
        }
    }

    void TrySkill(CharacterClass kind, Skill_Data_SO definition, int level)
    {
        _fight.Clear();
        var record = Fight.Record(kind, definition.skillName);
        var skill = record.selectedSkills.OfType<Skill_Data>().Single();
        skill.skillLevel = level;
        var attack = definition.skill_SO;
        // With the plural of each unit: "{QQ} seconds".
        string text = Regex.Replace(
            StringTables.Find(LocalizationTable.Skills, definition.skillExplanationLocalizationKey)!, @"\{\w+:\w+\|(\w+)\}", "$1");
        var numbers = new SkillExplanationStringMaker().GetLocalizedExplanationReplacers(skill);
        float? Number(string unit) => numbers.Where(number => text.Contains("{" + number.key + "}" + unit))
            .Select(static number => (float?)float.Parse(number.value!, CultureInfo.InvariantCulture)).FirstOrDefault();
        void Must(bool holds, string fault) => _faults.AddRange(holds ? [] : [$"{definition.Name}: {fault}"]);

        var hero = _fight.Hero(record);
        hero.currentHealth = 1000;
        var target = _fight.Enemy(At(0, 0, hero.stoppingDistance - .1f));
        // One enemy stands just inside the skill's area, and one just outside.
        float reach = (Number(" metres") ?? 20) + target.BodyRadius;
        var middle = attack is Attack_Particle_SO { positionOnCharacter: true } ? default : target.Transform.Position;
        var (inside, outside) = (_fight.Enemy(middle + At(reach - .2f, 0, 0)), _fight.Enemy(middle - At(reach + .1f, 0, 0)));
        hero.currentAttackingTarget = target.Transform;
        hero.attackControler.UseSkill(0, 100);
        if (skill.isUltimate)
        {
            hero.attackControler.currentAttack!.CancelAttack();
            hero.attackControler.usingSkill = false;
            hero.UseUltimate(isRepeat: false, 100);
        }

        List<double> blows = [];
        double last = target.currentHealth, suffered = 0, buffed = 0, stayed = 0, mostReduced = 0, buff = 0;
        target.damageListener += () =>
        {
            blows.Add(last - target.currentHealth);
            last = target.currentHealth;
        };
        bool reachesInside = false;
        for (double time = 0; time < 13; time += Fight.Frame)
        {
            World.Step(Fight.Frame);
            suffered += target.DoesStatusEffectExists(attack.statusEffect) ? Fight.Frame : 0;
            buffed += hero.activeBuffs.Count * Fight.Frame;
            stayed += attack.hasDuration && time < 7 && Scenes.Find<TimedSkill>() is not null ? Fight.Frame : 0;
            (mostReduced, buff) = (Math.Max(mostReduced, target.reduceArmorAmount), hero.activeBuffs.FirstOrDefault()?.buffPercentage ?? buff);
            reachesInside |= inside.currentHealth < inside.maxHealth || inside.statusEffects.Count > 0;
            Must(time is < 6.5 or >= 6.5 + Fight.Frame || hero.attackControler is { usingSkill: false, usingUltimate: false }, "never ends");
        }

        if (attack is Attack_Heal_SO)
        {
            Must(Math.Abs(hero.currentHealth - 1000 - 100 * Number("%")!.Value) < 1, $"heals to {hero.currentHealth}");
            return;
        }
        if (attack is Attack_Active_Buff_Self_SO)
        {
            Must(buff == Number("%") && text.Contains($" {Math.Round(buffed)} seconds"), $"gives {buff} % for {buffed:0.0} s");
            return;
        }
        if (attack.dealDamage)
        {
            // Counts only hits with the damage that the text promises. All others are ticks of a status effect.
            double promised = Number("% damage")!.Value * 10 * (attack.isGuaranteedCrit ? 1.5 : 1);
            int times = blows.Count(blow => Math.Abs(blow - promised) <= 2);
            int meant = text.StartsWith("Two", StringComparison.Ordinal) ? 2 : text.StartsWith("Six", StringComparison.Ordinal) ? 6
                : attack.hasDuration ? Math.Max(times, 3) : 1;
            Must(times == meant, $"should hit {meant} times for {promised}, and does {string.Join(' ', blows)}");
        }
        Must(Number(" metres") is null || reachesInside, "falls short");
        Must(outside.currentHealth == outside.maxHealth && outside.statusEffects.Count == 0, "reaches too far");
        Must(attack.statusEffect == StatusEffect.None || suffered > 0, $"brings no {attack.statusEffect}");
        Must(attack.statusEffect == StatusEffect.None || text.Contains(Words[attack.statusEffect]),
            $"hides its {attack.statusEffect}");
        Must(attack.statusEffect != StatusEffect.ReduceArmor || mostReduced == Number("% more"), $"makes hits {mostReduced} % harder");
        Must(Number("% damage every half second") is not { } tick || blows.Exists(blow => Math.Abs(blow - tick * 10) <= 1), "burns for something else");
        // An effect may last about a second longer than its text says, because it only ends at its next half second or tick.
        if (Number(" seconds") is { } seconds && (attack.hasDuration ? stayed : suffered) is var lasted)
            Must(lasted >= seconds - .05 && lasted <= seconds + 1.1, $"lasts {lasted:0.0} s instead of {seconds}");
    }

    void TryAttack(Enemy_SO kind, Attack_Base_SO attack)
    {
        _fight.Clear();
        _fight.Dungeon.enemies.Add(Assets.Get<Enemy_SO>("Grub Sneak"));
        var hero = _fight.Hero();
        var enemy = _fight.Enemy(kind, At(0, 0, 2), beforeModel: enemy =>
        {
            enemy.skills = [AttackLoopTests.AsSkill(attack)];
            enemy.basic_Attacks = [new() { Name = "Nothing" }];
        });
        // Some attacks hit a random place near the target and could miss him. Here they fall close to him.
        if (attack is Attack_Particle_SO particle)
            particle.spawnRandomlyNearTargetRadius = .5f;
        enemy.TurnTo(hero.Transform);
        enemy.currentAttackingTarget = hero.Transform;
        enemy.attackControler.UseSkill(0, 100);
        Fight.Advance(3.5);
        if (enemy.attackControler.usingSkill)
            _faults.Add($"{kind.Name}: {attack.Name} never ends.");
        if (attack is Attack_Summon_SO ? Scenes.FindAll<Enemy_Base>().Count == 1 : hero.currentHealth == hero.maxHealth)
            _faults.Add($"{kind.Name}: {attack.Name} does nothing.");
    }
}
