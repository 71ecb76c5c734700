using static Game.CharacterClass;
using static Game.Tests.Fight;

namespace Game.Tests;

// Plays the cases of the table.
partial class AffixTableTests
{
    /// <summary>
    /// A fight between a hero and his enemies. Methods that do something return the trial,
    /// so that calls can be chained. Methods that measure something return a number.
    /// </summary>
    sealed class Trial
    {
        readonly Fight _fight;
        readonly Case _case;
        readonly HashSet<int> _shown;
        readonly List<Enemy_Base> _foes = [];

        public Trial(Fight fight, Case one, bool isWorn, HashSet<int> shown)
        {
            (_fight, _case, _shown) = (fight, one, shown);
            fight.Clear();
            var record = Record(one.Class, one.Skills);
            record.levelData.currentLevel = 200;
            foreach (int affix in isWorn ? [.. one.Beside, one.Affix] : one.Beside)
                Wear(record, affix);
            NewFoe(Maths.At(0, 0, one.Class == Mage ? 3.4f : 1.5f));
            Hero = fight.Hero(record, health: one.AsItIs ? null : 10_000);
            Hero.ForceAttackTarget(Foe);
            Hero.enableRetreat = false;
            Advance(.1);
        }

        public PlayableCharacter_Base Hero { get; }

        public Enemy_Base Foe => _foes.First(static foe => !foe.isDead);

        public double Health => Hero.currentHealth;

        AttackController Attacks => Hero.attackControler;

        Enemy_Base NewFoe(Vector3 at)
        {
            _foes.Add(_fight.Enemy(at));
            return _foes[^1];
        }

        public Trial Do(Action action)
        {
            action();
            return this;
        }

        public Trial Wait(double seconds) => Do(() => Advance(seconds));

        public Trial At(double percent) => Do(() => Hero.currentHealth = Hero.maxHealth / 100 * percent);

        public Trial Armoured(double defence) => Do(() => Hero.characterData!.GetStat(StatType.Defence).value = defence);

        public Trial AlwaysCritical() => Do(() => Hero.characterData!.GetStat(StatType.CriticalStrikeChance).value = 100);

        public Trial NeverCritical() => Do(() => Hero.characterData!.GetStat(StatType.CriticalStrikeChance).value = -100);

        /// <summary>Marks the affix as visible if its effect has particles in the air, now or 0.2 seconds later.</summary>
        public Trial Shows(string effect)
        {
            var systems = Scenes.FindAll<ParticleSystem>().FindAll(system => system.Transform.Parent?.Object.Name == effect + "(Clone)");
            if (systems.Count > 0 && !IsInAir())
                Advance(.2);
            if (IsInAir())
                _shown.Add(_case.Affix);
            return this;

            bool IsInAir() => systems.Exists(static system => system.Count > 0);
        }

        // ------------------------------------------------------------ damage to enemies

        public double Dealt(Action action)
        {
            double before = _foes.Sum(static foe => foe.maxHealth - foe.currentHealth);
            action();
            return _foes.Sum(static foe => foe.maxHealth - foe.currentHealth) - before;
        }

        /// <summary>Lets the hero fight until he has made this many attacks, and returns their damage.</summary>
        public double Swing(int attacks = 1) => Dealt(() =>
        {
            int last = Attacks.totalAttackCount + attacks;
            _fight.Begin(Hero);
            _fight.Until(() => Attacks.totalAttackCount >= last && !Attacks.isAttacking);
            (Hero.startPlaying, Hero.shouldAttack) = (false, false);
        });

        public Trial Kill() => Do(() =>
        {
            NewFoe(Foe.Transform.Position);
            Foe.currentHealth = 1;
            Hit(Hero, Foe);
        });

        Attack_Base_SO Skill(string name) => Hero.skills.Single(skill => skill.skillName == name).skill_SO;

        public AttackData UseOf(string skill) => new() { attackerCharacter = Hero, targetCharacter = Foe, attack_SO = Skill(skill) };

        /// <summary>Uses a skill, even during its cooldown. After that, the whole cooldown lies ahead.</summary>
        public Trial Use(string skill) => Do(() =>
        {
            TimerManager.Instance.StopTimer(Attacks.GetSkillCooldownName(Skill(skill)));
            Attacks.UseSkill(Skill(skill), 100);
        });

        /// <summary>Reports this many uses of a skill to the affixes, without using the skill.</summary>
        public Trial After(string skill, int uses) => Do(() =>
        {
            for (int i = 0; i < uses; i++)
                Hero.UsingSkill(UseOf(skill));
        });

        /// <summary>Reports a basic attack to the affixes, without making one.</summary>
        public Trial Attack() => Do(() =>
        {
            Attacks.totalAttackCount++;
            Hero.UsingBasicAttack(new() { attackerCharacter = Hero, targetCharacter = Foe, attack_SO = Hero.basic_Attacks[0] });
        });

        /// <summary>Returns the damage of a skill within 14 seconds, including everything that it leaves behind.</summary>
        public double Cast(string skill) => Dealt(() => Use(skill).Wait(14));

        public double Stuns(string skill) => Use(skill).Wait(1.5).Foe.isStunned ? 1 : 0;

        /// <summary>Uses a skill 25 times, without basic attacks in between, and returns the highest damage of a single use.</summary>
        public double EchoOf(string skill)
        {
            Hero.shouldAttack = Attacks.isBasicAttackOnCooldown = true;
            return Enumerable.Range(0, 25).Max(_ => Dealt(() => Use(skill).Shows("Echo").Wait(3.2)));
        }

        public double Bystander(Action action)
        {
            var bystander = NewFoe(Foe.Transform.Position + Maths.At(1.5f, 0, 0));
            Wait(.1).Do(action);
            return bystander.maxHealth - bystander.currentHealth;
        }

        /// <summary>
        /// Poisons an enemy and lets him die. Returns the damage that another
        /// enemy beside him takes, in per cent of one tick of the poison.
        /// </summary>
        public double SpreadOf(string skill)
        {
            Use(skill).Wait(1.5);
            double tick = ((StatusEffect_Timed_Damage)Foe.GetStatusEffect(StatusEffect.Poison)!)._Damage;
            return Bystander(Foe.Die) / tick * 100;
        }

        // ------------------------------------------------------------ damage to the hero

        /// <summary>
        /// Lets the enemy hit the hero, and returns how much health that costs.
        /// A hero with his real stats is healed first, so that he survives.
        /// </summary>
        public double Suffer(int damage) => Hurt((_case.AsItIs ? Do(() => Hero.currentHealth = Hero.maxHealth) : this).Hero, damage, Foe);

        public Trial Block(int damage) => Do(() => Hero.blockChance = 100).Do(() => Suffer(damage));

        public Trial Dodge() => Do(() => Hero.dodgeChance = 100).Do(() => Suffer(1));

        public double SecondsUnhurt() => _fight.Until(() => Suffer(1) > 0);

        // ------------------------------------------------------------ chances, speeds and durations

        /// <summary>Returns how often something happens, in per cent of all tries.</summary>
        public static double Share(Func<bool> happens, int tries = 5000) => Enumerable.Range(0, tries).Count(_ => happens()) * 100.0 / tries;

        public double CritChance() => Share(() => Hero.ShouldCrit(new(), null));

        /// <summary>
        /// Returns whether an affix repeats the ultimate by itself. The affixes
        /// are taken off while this waits, so that the repeat isn't repeated, too.
        /// </summary>
        public bool Repeats(string ultimate)
        {
            Hero.UsingUltimate(UseOf(ultimate));
            int before = Attacks.ultimateAttackCount;
            var gear = Hero.characterData!.equippedItems.GetItemBySlot(EquipmentSlotType.Weapon)!;
            string affixes = gear.Get<string>("ItemBonusStats")!;
            gear.Set("ItemBonusStats", "");
            Attacks.CancelAttack();
            World.Advance(1.2, .3);
            gear.Set("ItemBonusStats", affixes);
            return Attacks.ultimateAttackCount > before;
        }

        /// <summary>Returns the remaining seconds of a skill's cooldown.</summary>
        public double Left(string skill) =>
            TimerManager.Instance.GetTimerWithName(Attacks.GetSkillCooldownName(Skill(skill)))!.timerData.remainingTime;

        /// <summary>Returns the speed of the hero's attacks, in per cent of the usual speed.</summary>
        public double Haste() => Do(() => Swing()).Hero.animatorController.GetAttackSpeed() * 100;

        public double HasteOfFriend(Action action)
        {
            var friend = _fight.Hero(at: Maths.At(20, 0, 0));
            action();
            return friend.characterData!.GetStatValue(StatType.AttackSpeed) * 100;
        }

        /// <summary>Returns how fast the hero walks towards a distant enemy, in metres per second.</summary>
        public double Pace()
        {
            Foe.agent.Warp(Maths.At(0, 0, 30));
            _fight.Begin(Hero);
            return Wait(1).Hero.agent.Velocity.Length();
        }

        /// <summary>Makes one attack, and returns how far the ultimate is charged then.</summary>
        public double Charge() => Do(() => Swing()).Hero.skills.Single(static skill => skill.isUltimate).ultimateCurrentFill;

        public Trial FillUltimate() => Do(() => Hero.skills.Single(static skill => skill.isUltimate).ultimateCurrentFill = 99.9f).Do(() =>
        {
            Hero.skills.Single(static skill => skill.isUltimate).ultimateMaxFill = 100;
            Swing();
        });
    }
}
