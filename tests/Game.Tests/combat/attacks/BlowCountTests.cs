namespace Game.Tests;

/// <summary>Checks that each attack hits equally often at any attack speed and at any frame rate.</summary>
public sealed class BlowCountTests : IDisposable
{
    static readonly int[] FrameRates = [60, 30, 20];

    /// <summary>
    /// Attack speeds to test; 1 is the usual one. The last one is the highest that
    /// a hero can reach, with the best equipment, passive skills and affixes.
    /// </summary>
    static readonly float[] Speeds = [1, 1.3f, 1.6f, 2, 2.6f, 3.3f];

    readonly Fight _fight = new();
    readonly List<string> _faults = [];

    public void Dispose() => _fight.Dispose();

    [Fact]
    public void EverySkillOfAHeroLandsAndIsRepeatedAtAnySpeed()
    {
        foreach (var tree in GlobalVariables.Instance.skillDatas)
        {
            foreach (var skill in tree.attacks.Where(static skill => skill.skillType != SkillType.Passive))
            {
                int blows = Blows(tree.characterClass, skill, 1, FrameRates[0], echoes: false);
                Expect(blows, Speeds[^1], FrameRates[0], echoes: false);
                foreach (int rate in FrameRates[1..])
                    Expect(blows, 1, rate, echoes: false);
                foreach (float speed in skill.skillType == SkillType.Ultimate ? [] : Speeds)
                {
                    foreach (int rate in (int[])[FrameRates[0], FrameRates[^1]])
                        Expect(2 * blows, speed, rate, echoes: true);
                }

                void Expect(int wanted, float speed, int rate, bool echoes)
                {
                    int seen = Blows(tree.characterClass, skill, speed, rate, echoes);
                    if (seen != wanted || seen == 0)
                        _faults.Add($"{skill.skillName} at speed {speed} and {rate} frames, echoes {echoes}: {seen} blows instead of {wanted}");
                }
            }
        }
        Assert.True(_faults.Count == 0, string.Join('\n', _faults));
    }

    /// <summary>Also tests each attack of a slowed enemy, at half the speed.</summary>
    [Fact]
    public void AnAttackOfAnEnemyLandsAsOftenAtAnyFrameRate()
    {
        foreach (var (kind, attack) in EnemyAttacks.All(_fight).Where(static one => one.Attack is not Attack_Summon_SO))
        {
            int uses = attack.useMultipleTimesBeforeCooldown ? attack.numberOfTimesToUseBeforeCooldown : 1;
            int[] blows = [.. FrameRates.Select(rate => Blows(kind, attack, 1, rate)), Blows(kind, attack, .5f, FrameRates[0])];
            if (blows.Distinct().Count() > 1 || blows[0] < uses)
                _faults.Add($"{kind.Name}: {attack.Name} lands {string.Join(", ", blows)} times");
        }
        Assert.True(_faults.Count == 0, string.Join('\n', _faults));
    }

    /// <summary>
    /// Starts a fight, and makes the skill ready once the hero stands in front
    /// of his enemy. Returns how often the skill hits, heals or adds a buff.
    /// </summary>
    int Blows(CharacterClass kind, Skill_Data_SO definition, float speed, int frameRate, bool echoes)
    {
        _fight.Clear();
        (definition.skill_SO.cooldown, definition.skill_SO.upgradeCooldown) = (100, false);
        var record = Fight.Record(kind, definition.skillName);
        if (echoes)
            Fight.Wear(record, MythicAffix.Echo, amount: 100);
        var hero = _fight.Hero(record);
        _fight.Enemy(At(0, 0, hero.stoppingDistance - .1f));
        record.GetStat(StatType.AttackSpeed).value = speed;
        (hero.enableRetreat, hero.currentHealth) = (false, 1000);
        // Basic attacks take as long as usual but hit nobody, so that only the skill's hits are counted.
        for (int i = 0; i < hero.basic_Attacks.Count; i++)
            hero.basic_Attacks[i] = new HarmlessAttack(hero.basic_Attacks[i]);

        int blows = 0;
        hero.hitListener += () => blows++;
        EventManager.OnSetCombatText += CountHeal;
        _fight.Begin(hero);
        _fight.Until(() => hero.attackControler.basicAttackCount > 1);
        if (hero.skills[0].isUltimate)
            hero.UseUltimate(isRepeat: false, 100);
        else
            ItemBonusStatController.CutCooldown(hero, hero.skills[0], 100);
        HashSet<BuffParticle> buffs = [];
        for (int frames = 9 * frameRate; frames > 0; frames--)
        {
            World.Step(1.0 / frameRate);
            if (definition.skill_SO is Attack_Active_Buff_Self_SO)
                buffs.UnionWith(hero.GetAllInChildren<BuffParticle>());
        }
        EventManager.OnSetCombatText -= CountHeal;
        return blows + buffs.Count;

        void CountHeal(Vector3 position, CombatTextType type, double amount) => blows += type == CombatTextType.Heal ? 1 : 0;
    }

    int Blows(Enemy_SO kind, Attack_Base_SO attack, float speed, int frameRate)
    {
        _fight.Clear();
        var hero = _fight.Hero(Fight.Record(CharacterClass.Warrior), health: int.MaxValue);
        var enemy = _fight.Enemy(kind, At(0, 0, 2), beforeModel: enemy =>
            (enemy.skills, enemy.basic_Attacks) = ([AttackLoopTests.AsSkill(attack)], [new() { Name = "Nothing" }]));
        if (attack is PlacedAttack placed)
            placed.spawnRandomlyNearTargetRadius = .1f;
        enemy.TurnTo(hero.Transform);
        enemy.currentAttackingTarget = hero.Transform;
        enemy.animatorController.attackSpeedMultiplier = speed;
        enemy.animatorController.ApplyAttackSpeed();
        int blows = 0;
        enemy.hitListener += () => blows++;
        enemy.attackControler.UseSkill(0, 100);
        for (int frames = 9 * frameRate; frames > 0; frames--)
            World.Step(1.0 / frameRate);
        return blows;
    }

    sealed class HarmlessAttack : Attack_Base_SO
    {
        public HarmlessAttack(Attack_Base_SO like) => (Name, triggerNumber, actionNumber, isAffectedByAttackSpeed) =
            ("Flourish", like.triggerNumber, like.actionNumber, like.isAffectedByAttackSpeed);

        public override Attack? Attack(AttackData attackData, Attack? attack)
        {
            TakeAttackSpeed(attackData);
            return Start(new Pose(), attackData);
        }

        sealed class Pose : Attack;
    }
}
