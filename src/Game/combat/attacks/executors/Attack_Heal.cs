namespace Game;

/// <summary>Heals the hero who has the smallest share of his health left.</summary>
public class Attack_Heal : Attack
{
    public SceneObject? particle;

    Template _template;

    public void SetStuff(Template particle, AttackData attackData) => _template = particle;

    public virtual void CreateParticle()
    {
        if (GetCharacterWithLowestHp() is not { } hero)
        {
            attackData.animator!.hitListener = null;
            return;
        }
        var attack = (Attack_Heal_SO)attackData.attack_SO;
        attackData.targetCharacter = hero.Get<Character_InGame>();
        particle = EngineObject.Instantiate(_template, hero.Transform.Position, hero.Transform.Rotation, hero.Transform);
        EndWithParticles(particle, play: false);
        SetCameraShake(particle);
        StrikeAt(particle, attack.useTimeForHitEvent, attack.hitEventTime, Heal);
    }

    /// <summary>
    /// Returns the living hero with the smallest share of health, or null. Heroes with no health at
    /// all are only chosen if there are no others.
    /// </summary>
    public SceneObject? GetCharacterWithLowestHp()
    {
        SceneObject? chosen = null;
        double least = 0;
        foreach (var hero in EventManager.GetActivePlayableCharacters() ?? [])
        {
            if (hero.OrNull()?.Get<Character_InGame>() is not { isDead: false } fighter)
                continue;
            double share = fighter.currentHealth / fighter.maxHealth;
            if (least == 0 || share > 0 && share < least)
                (chosen, least) = (hero, share);
        }
        return chosen;
    }

    public void Heal()
    {
        var attack = (Attack_Heal_SO)attackData.attack_SO;
        float percent = attack.Upgraded(SkillUpgradeType.Main, attackData.skillLevel) ?? attack.healPercentage;
        Attacker.HealWithSkill(attackData.targetCharacter!, percent, attack);
        ShakeOnHit();
    }
}
