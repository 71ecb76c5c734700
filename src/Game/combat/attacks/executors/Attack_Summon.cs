namespace Game;

/// <summary>
/// Summons enemies one after the other. After the first one, cancelling the
/// attack no longer stops the others, but the death of the summoner does.
/// </summary>
public sealed class Attack_Summon : Attack
{
    /// <summary>Longest wait for the model of a summoned enemy, in seconds.</summary>
    const float Timeout = 3;

    /// <summary>Shortest random pause before the next enemy is summoned, in seconds.</summary>
    const float LeastPause = .1f;

    public bool isCancelled;

    Attack_Summon_SO Definition => (Attack_Summon_SO)attackData.attack_SO;

    Enemy_Base? Summoner => Attacker.OrNull() is Enemy_Base { isDead: false } enemy ? enemy : null;

    public void SetSummonListener()
    {
        if (Definition.useTimeForSummon)
            attackData.animator!.StartRoutine(SummonAfterTime(Definition.summonTime));
        else if (attackData.animate && Definition.HasMove)
            attackData.animator!.castListener = Summon;
        else
            Summon();
    }

    public void Summon()
    {
        if (!isCancelled && Summoner is not null)
            attackData.animator!.StartRoutine(SummonOneByOne());
    }

    public SceneObject? SummonOne()
    {
        if (Summoner is not { } summoner || Definition.GetEnemyToSummon() is not { } kind)
            return null;
        var place = summoner.Transform;
        var summoned = summoner.SummonEnemy(kind, place.Position.Around(Definition.summonRadius), place.Rotation);
        if (summoned.Exists() && Definition.summonParticle is { } particle)
            EngineObject.Instantiate(particle, summoned.Transform.Position, summoned.Transform.Rotation);
        return summoned;
    }

    public override void CancelAttack()
    {
        isCancelled = true;
        if (attackData.animator is { } animator && animator.castListener?.Target == this)
            animator.castListener = null;
    }

    IEnumerator<Wait> SummonAfterTime(float seconds)
    {
        yield return Wait.Seconds(seconds);
        Summon();
    }

    IEnumerator<Wait> SummonOneByOne()
    {
        for (int left = Definition.summonCount; left > 0; left--)
        {
            var summoned = SummonOne();
            if (left == 1)
                yield break;
            for (double end = Clock.Time + Timeout; summoned.Exists() && summoned.GetInChildren<Animator>() is null && Clock.Time < end;)
                yield return Wait.NextFrame;
            if (Definition.maxRandomSummonDelay > 0)
                yield return Wait.Seconds(Dice.Range(LeastPause, Definition.maxRandomSummonDelay));
        }
    }
}
