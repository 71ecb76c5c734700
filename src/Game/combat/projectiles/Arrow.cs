namespace Game;

/// <summary>An arrow that flies straight ahead and sticks in the first hero it touches.</summary>
public sealed class Arrow : Component
{
    /// <summary>Seconds from the shot until the arrow disappears, even if it sticks in a hero by then.</summary>
    const float Life = 7;

    /// <summary>Frames for which the arrow flies on after touching a hero.</summary>
    internal const int FramesToSinkIn = 3;

    public Attack_Arrow_SO attack;
    public TrailRenderer? trail;
    public float speed;
    public bool shouldMove = true, isHit;
    public AttackData attackData;

    /// <summary>Aims the arrow at the target. Without an attacker or a target, the arrow isn't turned and never disappears.</summary>
    public void Init(AttackData attackData)
    {
        (this.attackData, attack) = (attackData, (Attack_Arrow_SO)attackData.attack_SO);
        speed = attack.speed;
        if (attackData.attackerCharacter == null || attackData.targetCharacter == null)
            return;
        Transform.LookAt(attackData.targetCharacter!.Chest().Position);
        Destroy(Object, Life);
    }

    protected override void PhysicsStep()
    {
        if (shouldMove)
            Transform.LocalPosition += Transform.Forward * (speed * Clock.Delta);
    }

    protected override void TriggerEntered(Collider other)
    {
        if (!isHit && other.Object is { Tag: Marks.HeroTag, Layer: Marks.CharacterLayer })
            StartRoutine(Strike(other));
    }

    IEnumerator<Wait> Strike(Collider touched)
    {
        for (int i = 0; i < FramesToSinkIn; i++)
            yield return Wait.EndOfFrame;
        if (touched == null || (touched.GetInParents<Character_InGame>() ?? touched.GetInChildren<Character_InGame>()) is not { } hero)
            yield break;
        (shouldMove, isHit, attackData.targetCharacter) = (false, true, hero);
        Projectile.Deliver(attackData);
        // Moves the arrow's head into the hero's chest, because the distance flown since the contact depends on the frame rate.
        var chest = hero.Chest();
        Transform.Position = chest.Position - Transform.Forward * .5f;
        Transform.SetParent(chest);
        Get<Collider>()?.IsEnabled = false;
        if (trail is not null)
            trail.IsEmitting = trail.IsEnabled = false;
    }
}
