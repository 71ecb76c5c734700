namespace Game;

/// <summary>On the effect of somebody who charges: strikes once, just after it has touched the other side, and ends the charge.</summary>
public sealed class Charge : Component
{
    // Seconds.
    const float Longest = 3, AfterTouch = .1f;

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
        // Or he would run on into those beside his victim.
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
