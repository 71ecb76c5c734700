namespace Game;

/// <summary>Decides what a fighter does whenever he may attack.</summary>
public sealed partial class AttackController
{
    public Character_InGame character;
    public List<Skill_Data> skills;
    public Skill_Data? ultimate;
    public List<Attack_Base_SO> basic_Attacks;
    public AnimatorController animatorController;
    public bool[] isSkillOnCooldown = [];
    public bool isBasicAttackOnCooldown, usingSkill, usingUltimate, isAttacking;
    public Attack_Base_SO? currentAttackSO;
    public Attack? currentAttack;
    public int basicAttackCount, skillAttackCount, ultimateAttackCount, totalAttackCount;
    public float ultiFillMultiplier = 1;

    public AttackController(Character_InGame character, AnimatorController animatorController, List<Attack_Base_SO> basic_Attacks, List<Skill_Data> skills) =>
        (this.character, this.animatorController, this.basic_Attacks, this.skills) = (character, animatorController, basic_Attacks, skills);

    public Attack_Base_SO? CurrentAttackSO => currentAttackSO;
    public bool IsAttacking => isAttacking;

    public void Attack() { }
    public void AttackEnd() { }
    public void CancelAttack() { }
    public void StunEnd() { }
    public void Release() { }
    public void UseSkill(Attack_Base_SO skill, float effectiveness) { }
    public void UseSkillOutsideOfCombat(Attack_Base_SO skill) { }
    public Attack_Base_SO? GetSkillToUseOutsideOfCombat() => null;
    public Attack_Particle_Extra_Distance_SO? IsExtraDistanceSkillAvailableAndOnNotCooldown() => null;
    public void UseSkillsWithExtraDistance(Attack_Base_SO attack) { }
    public void SetUltimateActive(float effectiveness) { }
    public float GetSkillCooldown(Attack_Base_SO skillSO, int skillLevel) => 0;
    public bool IsSkillOnCooldown(int skillIndex) => false;
    public string GetSkillCooldownName(Attack_Base_SO skillSO) => "";
    public Skill_Data? GetRandomSkillOnCooldown() => null;
    public List<Skill_Data> GetAllSkillsOnCooldown() => [];
    public float GetUltimateFillPercentage() => 0;
    public void IncreaseUltiFillMultiplier(float amount) { }
    public void DecreaseUltiFillMultiplier(float amount) { }
}
