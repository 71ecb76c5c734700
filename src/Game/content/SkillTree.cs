/*
 * Turns the skill rows of one hero class into Skill_Data_SO assets, plus a SkillDatas_SO that
 * holds them in the same order. Make builds the skills through Create, links them to their
 * prerequisites by name and keeps the result in _tree. Check reads _tree, so it has to run after
 * Make. It also compares these skills with those of the other trees, and gathers the problems in a
 * Rules object, which throws them together at the end.
 */
namespace Game;

public struct SkillNode
{
    /// <summary>
    /// Must be unique among the skills of all classes, because Check looks for it in every
    /// Skill_Data_SO and not only in this tree.
    /// </summary>
    public int id;

    /// <summary>Name of the skill, and of its attack.</summary>
    public string name;
    public SkillType skillType;
    public ElementType element;

    /// <summary>Names of the skills that lead to this one. Heroes must have learned one of them.</summary>
    public List<string> after;

    /// <summary>Describes the skill. XX, YY, ZZ and QQ stand for numbers.</summary>
    public string explanation;

    /// <summary>Colour of the skill's button, for ultimates.</summary>
    public UltiButtinUiColorEnum colour;
}

/// <summary>Makes all skills of a hero class, in the order of its skill tree.</summary>
public sealed class SkillTree : AssetTable
{
    const string IconFolder = "icons/skills/";
    const int LeastSkills = 10;
    const int MostSkills = 14;
    /// <summary>
    /// The minimums for the three groups add up to 9 (4 + 2 + 3), so even a tree with the least
    /// number of 10 skills has one of free choice.
    /// </summary>
    const int LeastActives = 4;
    const int LeastUltimates = 2;
    const int LeastPassives = 3;

    public CharacterClass characterClass;
    public List<SkillNode> skills = [];

    /// <summary>
    /// Null until Make has run. Its attacks stand at the same indexes as their nodes in skills.
    /// </summary>
    SkillDatas_SO _tree;

    protected override IEnumerable<DataAsset> Make()
    {
        _tree = new() { Name = $"{characterClass} Tree", characterClass = characterClass, attacks = skills.ConvertAll(Create) };
        // Links need this second pass: a node may name a skill that stands later in the list, and
        // Find searches _tree.attacks, which must be complete by then. Zip pairs skill and node by
        // index. A null list becomes an empty one, for skills that nothing leads to.
        foreach (var (skill, node) in _tree.attacks.Zip(skills))
            skill.prequisites = (node.after ?? []).ConvertAll(name => Find(name, node));
        return [.. _tree.attacks, _tree];

        // Throws at once instead of collecting the problem, since a link to a missing skill can't
        // be made. The name must match exactly.
        Skill_Data_SO Find(string name, SkillNode later) => _tree.attacks.Find(skill => skill.Name == name)
            ?? throw new ContentException($"{later.name} comes after \"{name}\", which is not in this tree; choose one of its skills.");
    }

    protected override void Check()
    {
        var rules = new Rules(this)
            .Must(skills.Count is >= LeastSkills and <= MostSkills, $"it has {skills.Count} skills; there must be {LeastSkills} to {MostSkills}.")
            .Must(Count(SkillType.Melee, SkillType.Ranged) >= LeastActives, $"it needs {LeastActives} skills of type Melee or Ranged; add some.")
            .Must(Count(SkillType.Ultimate) >= LeastUltimates, $"it needs {LeastUltimates} ultimates; add some.")
            .Must(Count(SkillType.Passive) >= LeastPassives, $"it needs {LeastPassives} passive skills; add some.")
            .Must(_tree.attacks.Exists(skill => skill.skill_SO is Attack_Passive_SO { applyToAllParty: true }),
                "one of its passive skills needs applyToAllParty.");
        var attacks = skills.FindAll(skill => skill.skillType is SkillType.Melee or SkillType.Ranged);
        const int First = GameManager.ShownMageSkill, Last = GameManager.HiddenMageSkill;
        // Classes other than Mage pass at once. The count is tested before the indexes are used,
        // so a mage with too few attacks gets a problem and not an exception. The order in skills
        // matters here: moving another attack to either end breaks the rule.
        rules.Must(characterClass != CharacterClass.Mage || (attacks.Count > LeastActives && attacks[0].id == First && attacks[^1].id == Last),
            $"it needs {LeastActives + 1} skills of type Melee or Ranged. The first one must have the id {First} and the last one {Last}, "
                + "because the first fight uses them.");
        var all = Assets.All<Skill_Data_SO>();
        foreach (var skill in _tree.attacks)
        {
            // First finds the earliest holder of the id, so of two skills with the same id only
            // the later one is reported. The icon is looked up in Icons and not in skillImage,
            // because Pictures gives an empty picture for an unknown address and skillImage would
            // hide the gap.
            rules.Must(all.First(other => other.skillId == skill.skillId) == skill,
                    $"{skill.Name}: the id {skill.skillId} is taken; give it another.")
                .Must(Icons.Find(IconFolder + skill.Name) is not null, $"{skill.Name} has no icon; add its model to models/skills.model.")
                .Unlike(skill, all, other => Numbers(other.skill_SO));
            CheckImprovements(rules, skill);
        }
        rules.End();
    }

    /// <summary>
    /// Picks the values by which Unlike recognises a copy. The tuples have 5, 4, 3 and 6 parts, so
    /// attacks from different cases never count as equal. The last case takes the attacks that
    /// match no kind above it.
    /// </summary>
    static object Numbers(Attack_Base_SO attack) => attack switch
    {
        Attack_Passive_SO passive =>
            (passive.statType, passive.elementType, passive.applyToAllParty, passive.passiveBuffPercentage, passive.percentageIncreaseOnLevelUp),
        Attack_Active_Buff_Self_SO buff => (buff.buffType, buff.cooldown, buff.buffPercentage, buff.buffIncreaseWithLevelPercentage),
        Attack_Heal_SO heal => (heal.cooldown, heal.healPercentage, heal.healPercentageIncrease),
        _ => (attack.elementType, attack.statusEffect, attack.cooldown, attack.baseRange,
            attack.damagePercentage, attack.damagePercentageIncreaseWithSkillLevelUp),
    };

    int Count(params SkillType[] types) => skills.Count(skill => types.Contains(skill.skillType));

    /// <summary>
    /// Cooldown is tested only for skills that improve it, at one above the highest entry of
    /// rarityCharacterMaxLevels: with entries 20, 40 and 60, the value at 61 must still be above 0.
    /// </summary>
    static void CheckImprovements(Rules rules, Skill_Data_SO skill)
    {
        skill.SetUpgradeTypeLevels();
        var aspects = skill.upgradeTypes;
        rules.Must(aspects.Count > 0, $"{skill.Name}: its levels improve nothing; add a field such as damagePercentageIncreaseWithSkillLevelUp.")
            .Must(aspects.Distinct().Count() == aspects.Count, $"{skill.Name}: its levels improve one thing twice; remove one of the increases.")
            .Must((skill.skill_SO is Attack_Passive_SO) == (skill.skillType == SkillType.Passive),
                $"{skill.Name}: passive skills, and only they, need an attack of the kind Attack_Passive_SO.")
            .Must(!aspects.Contains(SkillUpgradeType.Cooldown)
                || skill.GetUpgradedValueTotal(SkillUpgradeType.Cooldown, GameConstants.Instance.rarityCharacterMaxLevels.Max() + 1) > 0,
                $"{skill.Name}: a hero who puts all points into it has no cooldown left; lower cooldoownReductionPerLevel.");
    }

    /// <summary>
    /// The node's name is the key to everything else: "Hail Ring" takes the icon at
    /// icons/skills/Hail Ring, the attack named Hail Ring and the text key "Hail Ring Explanation".
    /// Renaming a node therefore means renaming these too. The prerequisites stay unset here; Make
    /// fills them in.
    /// </summary>
    Skill_Data_SO Create(SkillNode node) => new()
    {
        Name = node.name,
        skillId = node.id,
        skillName = node.name,
        skillNameLocalizationKey = node.name,
        skillExplanation = node.explanation,
        skillExplanationLocalizationKey = node.name + " Explanation",
        skillNextLevelExplanation = "",
        skillImage = Assets.Get<Sprite>(IconFolder + node.name),
        skill_SO = Assets.Get<Attack_Base_SO>(node.name),
        requiredPointsToUpgrade = 1,
        skillType = node.skillType,
        attackType = node.element,
        isUltimate = node.skillType == SkillType.Ultimate,
        ultiButtinUiColorEnum = node.colour,
    };
}
