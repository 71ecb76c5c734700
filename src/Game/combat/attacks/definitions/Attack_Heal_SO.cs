namespace Game;

/// <summary>Heals the hero who has the smallest share of his health left.</summary>
public class Attack_Heal_SO : Attack_Base_SO
{
    public Template? particle;
    public float healPercentage;
    public float healPercentageIncrease;

    /// <summary>
    /// If true, the healing comes <see cref="hitEventTime"/> seconds after the animation event "Cast", otherwise at the event "Hit".
    /// </summary>
    public bool useTimeForHitEvent;
    public float hitEventTime;

    public override Attack? Attack(AttackData attackData, Attack? attack)
    {
        var heal = Start(new Attack_Heal(), attackData);
        heal.SetStuff(particle!, attackData);
        attackData.animator!.castListener = heal.CreateParticle;
        return heal;
    }

    /// <summary>Returns whether a living hero has lost health.</summary>
    public override bool CanUseSkill(Character_InGame character) =>
        EventManager.GetActivePlayableCharacters()?.Exists(static hero =>
            hero.OrNull()?.Get<Character_InGame>() is { isDead: false } fighter && fighter.currentHealth < fighter.maxHealth) ?? false;
}
