namespace Game;

/// <summary>Sits on the effect of a charging fighter. It hits once, just after touching an opponent, and then ends the charge.</summary>
public sealed class Charge : Component
{
    /// <summary>Seconds after which a charge ends even without a hit.</summary>
    const float Longest = 3;

    /// <summary>Seconds between the touch and the hit.</summary>
    const float AfterTouch = .1f;

    public Action hitAction, endAction;
    public Template? endParticle;
    public bool entered;
    public Transform? endParticlePosition;
    public bool isTargetEnemy, ended;

    public void Init(Action hitAction, Action endAction, Template? endParticle, bool isTargetEnemy)
    {
        (this.hitAction, this.endAction, this.endParticle, this.isTargetEnemy) = (hitAction, endAction, endParticle, isTargetEnemy);
        endParticlePosition = Transform.Find("charge/EndParticlePosition");
        CallLater(Longest, End);
    }

    protected override void TriggerEntered(Collider other)
    {
        if (entered || other.Object.Tag != (isTargetEnemy ? Marks.EnemyTag : Marks.HeroTag)
            || other.Get<Charge>() is not null || other.GetInParents<Character_InGame>() is null)
            return;
        entered = true;
        // Stops the fighter, or he would run on until the hit.
        GetInParents<Character_InGame>()?.StopRunning();
        CreateHitParticle();
        CallLater(AfterTouch, Hit);
    }

    public void CreateHitParticle()
    {
        if (endParticlePosition is { } place && endParticle is not null)
            Instantiate(endParticle, place.Position, place.Rotation);
    }

    public void Hit()
    {
        hitAction();
        End();
    }

    public void End()
    {
        if (ended)
            return;
        ended = true;
        endAction();
    }
}
