namespace Game;

/// <summary>Shows an effect that stays for a while and hits repeatedly.</summary>
public class Attack_Particle_Looped_SO : Attack_Particle_SO
{
    /// <summary>
    /// If true, the effect hits whenever it emits new particles, and the attack ends after <see cref="animationDuration"/> seconds.
    /// </summary>
    public bool useEmitterHit;

    /// <summary>
    /// Seconds that the effect lasts. Ignored if <see cref="Attack_Base_SO.hasDuration"/> or <see cref="useEmitterHit"/> is set.
    /// </summary>
    public float time;

    /// <summary>Seconds before the first hit. If <see cref="attackFrequency"/> is greater, it is used instead.</summary>
    public float startAttackingTime;

    /// <summary>Seconds between two hits.</summary>
    public float attackFrequency;

    /// <summary>Seconds after which there are no more hits. If 0, hits continue until the effect ends.</summary>
    public float attackEndTime;
    public float animationDuration;

    public override Attack? Attack(AttackData attackData, Attack? attack)
    {
        attackData.position = spawnRandomlyNearTarget
            ? attackData.Centre(positionOnCharacter).Around(spawnRandomlyNearTargetRadius)
            : attackData.Centre(positionOnCharacter || attackData.positionOnCharacter);
        return Show(Start(new Attack_Particle_Looped(), attackData));
    }
}
