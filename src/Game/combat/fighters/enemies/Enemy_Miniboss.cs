namespace Game;

/// <summary>
/// An enemy that is stronger than an elite and weaker than a boss. It has an extra skill and, if there is one, a model in the colour of
/// that skill's element.
/// </summary>
public class Enemy_Miniboss : Enemy_Base
{
    ElementType _elementOfSkill;

    protected override string ModelAddress
    {
        get
        {
            string coloured = $"{base.ModelAddress} {_elementOfSkill}";
            return Assets.Has<Template>(coloured) ? coloured : base.ModelAddress;
        }
    }

    public override void Init(EnemySpawner enemySpawner, Enemy_SO enemySO, bool isGameStarted)
    {
        base.Init(enemySpawner, enemySO, isGameStarted);
        int tier = EventManager.GetInvasionTier();
        if (tier == 2)
            SetStrength(damage * 1.07f, maxHealth * 1.15f);
        else if (tier == 3)
            SetStrength(damage * 1.15f, maxHealth * (double)1.3f);
    }

    public override void SetResistances()
    {
        base.SetResistances();
        FindAndAddEliteSkillToSkills();
    }

    /// <summary>
    /// Adds a skill of the element that the enemy resists. If he resists none, or there is no such skill, adds a random one.
    /// </summary>
    void FindAndAddEliteSkillToSkills()
    {
        var all = GameConstants.Instance.minibossEnemySkillDatas;
        if (all.Count == 0)
            return;
        var element = resistances.Count > 0 ? resistances[0].resistanceType : Dice.Pick(Enum.GetValues<ElementType>());
        var fitting = all.FindAll(row => row.elementType == element);
        var chosen = Dice.Pick(fitting.Count > 0 ? fitting : all);
        _skills.Add(chosen.attackSO);
        _elementOfSkill = chosen.elementType;
    }
}
