using static Game.CharacterClass;
using static Game.Tests.Fight;

namespace Game.Tests;

// How a case of the table is played.
partial class AffixTableTests
{
    /// <summary>One hero and its foe. What does something answers the trial, what looks at something a number.</summary>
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

        /// <summary>Notes whether the affix's own effect is there, and has something in the air now or soon.</summary>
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

        // ------------------------------------------------------------ dealing

        public double Dealt(Action action)
        {
            double before = _foes.Sum(static foe => foe.maxHealth - foe.currentHealth);
            action();
            return _foes.Sum(static foe => foe.maxHealth - foe.currentHealth) - before;
        }

        /// <summary>What so many attacks of its own accord deal.</summary>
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

        /// <summary>With its full cooldown before it.</summary>
        public Trial Use(string skill) => Do(() =>
        {
            TimerManager.Instance.StopTimer(Attacks.GetSkillCooldownName(Skill(skill)));
            Attacks.UseSkill(Skill(skill), 100);
        });

        /// <summary>The affixes are told of so many uses.</summary>
        public Trial After(string skill, int uses) => Do(() =>
        {
            for (int i = 0; i < uses; i++)
                Hero.UsingSkill(UseOf(skill));
        });

        /// <summary>The same for a basic attack.</summary>
        public Trial Attack() => Do(() =>
        {
            Attacks.totalAttackCount++;
            Hero.UsingBasicAttack(new() { attackerCharacter = Hero, targetCharacter = Foe, attack_SO = Hero.basic_Attacks[0] });
        });

        /// <summary>What it deals with all that it leaves behind.</summary>
        public double Cast(string skill) => Dealt(() => Use(skill).Wait(14));

        public double Stuns(string skill) => Use(skill).Wait(1.5).Foe.isStunned ? 1 : 0;

        /// <summary>The most that one use deals, in a fight without plain attacks.</summary>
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

        /// <summary>Per cent of a tick of the skill's poison that a bystander takes when the poisoned foe dies.</summary>
        public double SpreadOf(string skill)
        {
            Use(skill).Wait(1.5);
            double tick = ((StatusEffect_Timed_Damage)Foe.GetStatusEffect(StatusEffect.Poison)!)._Damage;
            return Bystander(Foe.Die) / tick * 100;
        }

        // ------------------------------------------------------------ taking

        /// <summary>A hit of the foe, on full health for a hero who is as it is.</summary>
        public double Suffer(int damage) => Hurt((_case.AsItIs ? Do(() => Hero.currentHealth = Hero.maxHealth) : this).Hero, damage, Foe);

        public Trial Block(int damage) => Do(() => Hero.blockChance = 100).Do(() => Suffer(damage));

        public Trial Dodge() => Do(() => Hero.dodgeChance = 100).Do(() => Suffer(1));

        public double SecondsUnhurt() => _fight.Until(() => Suffer(1) > 0);

        // ------------------------------------------------------------ chances, speeds and times

        /// <summary>Per cent.</summary>
        public static double Share(Func<bool> happens, int tries = 5000) => Enumerable.Range(0, tries).Count(_ => happens()) * 100.0 / tries;

        public double CritChance() => Share(() => Hero.ShouldCrit(new(), null));

        /// <summary>Whether an ultimate comes by itself. It is broken off, and the affix taken off meanwhile, so that it leads to no other.</summary>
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

        /// <summary>Seconds of its cooldown.</summary>
        public double Left(string skill) =>
            TimerManager.Instance.GetTimerWithName(Attacks.GetSkillCooldownName(Skill(skill)))!.timerData.remainingTime;

        /// <summary>Per cent of the usual speed at which it swings.</summary>
        public double Haste() => Do(() => Swing()).Hero.animatorController.GetAttackSpeed() * 100;

        public double HasteOfFriend(Action action)
        {
            var friend = _fight.Hero(at: Maths.At(20, 0, 0));
            action();
            return friend.characterData!.GetStatValue(StatType.AttackSpeed) * 100;
        }

        /// <summary>Metres a second, on the way to a far foe.</summary>
        public double Pace()
        {
            Foe.agent.Warp(Maths.At(0, 0, 30));
            _fight.Begin(Hero);
            return Wait(1).Hero.agent.Velocity.Length();
        }

        /// <summary>What one attack adds to the ultimate.</summary>
        public double Charge() => Do(() => Swing()).Hero.skills.Single(static skill => skill.isUltimate).ultimateCurrentFill;

        public Trial FillUltimate() => Do(() => Hero.skills.Single(static skill => skill.isUltimate).ultimateCurrentFill = 99.9f).Do(() =>
        {
            Hero.skills.Single(static skill => skill.isUltimate).ultimateMaxFill = 100;
            Swing();
        });
    }
}
