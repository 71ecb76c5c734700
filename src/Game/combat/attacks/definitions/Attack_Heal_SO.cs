namespace Game;

/// <summary>Heals the hero who needs it most.</summary>
public class Attack_Heal_SO : Attack_Base_SO
{
    public Template? particle;
    public float healPercentage;
    public float healPercentageIncrease;

    /// <summary>Heals <see cref="hitEventTime"/> seconds after the cast, not at the animation's mark.</summary>
    public bool useTimeForHitEvent;
    public float hitEventTime;

    public override Attack? Attack(AttackData attackData, Attack? attack)
    {
        var heal = Start(new Attack_Heal(), attackData);
        heal.SetStuff(particle!, attackData);
        attackData.animator!.castListener = heal.CreateParticle;
        return heal;
    }

    /// <summary>Somebody must be hurt.</summary>
    public override bool CanUseSkill(Character_InGame character) =>
        EventManager.GetActivePlayableCharacters()?.Exists(static hero =>
            hero.OrNull()?.Get<Character_InGame>() is { isDead: false } fighter && fighter.currentHealth < fighter.maxHealth) ?? false;
}
