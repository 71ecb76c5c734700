using static System.FormattableString;

namespace Game;

partial class AttackController
{
    /// <summary>Share of each skill's cooldown that is still left when a hero enters a run.</summary>
    const float ShareAtTheStart = .25f;

    /// <summary>Smallest share of a skill's cooldown that affixes can leave when the cooldown starts.</summary>
    const float LeastShare = .5f;

    /// <summary>Whether each skill is on cooldown, in the order of <see cref="skills"/>. Always true for the ultimate.</summary>
    public bool[] isSkillOnCooldown;
    public bool isBasicAttackOnCooldown;

    readonly TimerListener _listener;
    readonly List<string> _listened = [];
    readonly Dictionary<Attack_Base_SO, string> _names = [];

    string BasicCooldownName => field ??= Invariant($"{character.uniqueCharacterId}_BasicAttack_{character.Object.InstanceId}");

    /// <summary>Returns the name of a skill's countdown in the <see cref="TimerManager"/>.</summary>
    public string GetSkillCooldownName(Attack_Base_SO skillSO)
    {
        if (!_names.TryGetValue(skillSO, out string? name))
            _names[skillSO] = name = SkillCooldownName(character, skillSO);
        return name;
    }

    /// <summary>
    /// Returns the name of a skill's countdown. Also works for a fighter who has no attack controller yet, because his model isn't loaded.
    /// </summary>
    public static string SkillCooldownName(Character_InGame fighter, Attack_Base_SO skillSO) =>
        Invariant($"{fighter.uniqueCharacterId}_{skillSO.skillName}_{fighter.Object.InstanceId}");

    /// <summary>
    /// Returns a skill's cooldown in seconds. Affixes shorten it first. For heroes,
    /// a retire upgrade then takes off a percentage of the original length.
    /// </summary>
    public float GetSkillCooldown(Attack_Base_SO skillSO, int skillLevel)
    {
        float whole = skillSO.Upgraded(SkillUpgradeType.Cooldown, skillLevel) ?? skillSO.cooldown;
        float seconds = MathF.Max(character.itemBonusStatController?.SetSkillCooldown(whole) ?? whole, whole * LeastShare);
        if (IsHero)
            seconds -= whole * (float)RetireBonus.Get(RetireBonus.SkillCooldown) / 100;
        return MathF.Max(seconds, 0);
    }

    public bool IsSkillOnCooldown(int skillIndex) => isSkillOnCooldown[skillIndex];

    /// <summary>Returns all skills that are on cooldown, except the ultimate.</summary>
    public List<Skill_Data> GetAllSkillsOnCooldown()
    {
        var cooling = new List<Skill_Data>();
        for (int i = 0; i < skills.Count; i++)
        {
            if (isSkillOnCooldown[i] && !skills[i].isUltimate)
                cooling.Add(skills[i]);
        }
        return cooling;
    }

    public Skill_Data? GetRandomSkillOnCooldown() => GetAllSkillsOnCooldown() is { Count: > 0 } cooling ? Dice.Pick(cooling) : null;

    public void TimerEnd(TimerEndState endState, string timerName)
    {
        for (int i = 0; i < skills.Count; i++)
        {
            if (!skills[i].isUltimate && GetSkillCooldownName(skills[i].skill_SO) == timerName)
                isSkillOnCooldown[i] = false;
        }
        if (timerName == BasicCooldownName)
            isBasicAttackOnCooldown = false;
    }

    /// <summary>
    /// Stops all countdowns of the fighter. Called when he is destroyed, because countdowns outlive scenes and would keep him in memory.
    /// </summary>
    public void Release()
    {
        foreach (string name in _listened)
        {
            TimerManager.Instance.StopListenTimer(name, _listener);
            TimerManager.Instance.StopTimer(name);
        }
        _listened.Clear();
    }

    void SetUpCooldowns()
    {
        for (int i = 0; i < skills.Count; i++)
        {
            if (skills[i].isUltimate)
                continue;
            Listen(GetSkillCooldownName(skills[i].skill_SO));
            if (IsHero && skills[i].skill_SO.cooldown > 0)
                StartCooldown(i, ShareAtTheStart);
        }
        if (basic_Attacks.Exists(static attack => attack.cooldown != 0))
            Listen(BasicCooldownName);
    }

    void Listen(string name)
    {
        TimerManager.Instance.ListenTimer(name, _listener);
        _listened.Add(name);
    }

    void StartCooldown(int index, float share = 1)
    {
        var skill = skills[index];
        isSkillOnCooldown[index] = StartCooldown(GetSkillCooldownName(skill.skill_SO), GetSkillCooldown(skill.skill_SO, skill.skillLevel) * share);
    }

    /// <summary>
    /// Starts a countdown, and returns whether it is running. A countdown of 0 seconds never starts, so it would never report its end.
    /// </summary>
    static bool StartCooldown(string name, float seconds)
    {
        TimerManager.Instance.StartTimer(name, seconds, false);
        return TimerManager.Instance.GetTimerWithName(name)!.isCounting;
    }
}
