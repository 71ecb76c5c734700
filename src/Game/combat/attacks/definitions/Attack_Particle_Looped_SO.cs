namespace Game;

/// <summary>An effect that stays for a while and strikes again and again.</summary>
public class Attack_Particle_Looped_SO : Attack_Particle_SO
{
    /// <summary>Strikes whenever its effect gives birth, and ends the attack after <see cref="animationDuration"/>.</summary>
    public bool useEmitterHit;

    /// <summary>Seconds that it stays, unless it has a duration that grows with the skill.</summary>
    public float time;

    /// <summary>Seconds until it may strike, between two strikes, and until it strikes no more (0: to the end).</summary>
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
