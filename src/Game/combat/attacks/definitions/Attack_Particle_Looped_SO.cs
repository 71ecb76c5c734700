namespace Game;

/// <summary>Shows an effect that stays for a while and hits repeatedly.</summary>
public class Attack_Particle_Looped_SO : Attack_Particle_SO
{
    /// <summary>
    /// If true, the effect hits whenever it emits new particles, and the attack ends after <see cref="animationDuration"/> seconds.
    /// </summary>
    public bool useEmitterHit;

    /// <summary>
    /// Seconds that the effect lasts. Ignored if <see cref="Attack_Base_SO.hasDuration"/> is set: then the skill's level decides.
    /// </summary>
    public float time;

    /// <summary>
    /// Seconds: before the first hit, between two hits, and after which no more hits come. If attackEndTime is 0, hits come until the end.
    /// </summary>
    public float startAttackingTime, attackFrequency, attackEndTime;
    public float animationDuration;

    public override Attack? Attack(AttackData attackData, Attack? attack)
    {
        attackData.position = spawnRandomlyNearTarget
            ? attackData.Centre(positionOnCharacter).Around(spawnRandomlyNearTargetRadius)
            : attackData.Centre(positionOnCharacter || attackData.positionOnCharacter);
        return Show(Start(new Attack_Particle_Looped(), attackData));
    }
}
