namespace Game;

/// <summary>Unused. Shows an effect at the start of a flight, and another one where the object hits something.</summary>
public sealed class ProjectileMover : Component
{
    public float speed = 15;

    /// <summary>Metres between the surface and the effect that shows the hit.</summary>
    public float hitOffset;

    /// <summary>
    /// If true, the effect of a hit points back to where the object came from. If false, the effect is rotated by
    /// <see cref="rotationOffset"/> or, if that is zero, aligned with the surface.
    /// </summary>
    public bool UseFirePointRotation;
    public Vector3 rotationOffset;
    public Template? hit, flash;
    public SceneObject[] Detached = [];
    public AttackData attackData;
    public Transform? target;

    public void Init(AttackData attackData) => (this.attackData, target) = (attackData, attackData.targetCharacter?.Transform);

    /// <summary>Follows the target and hits it.</summary>
    public IEnumerator<Wait> Move()
    {
        float distance = target.Exists() ? Vector3.Distance(Transform.Position, target.Position) : 0;
        while (Projectile.Fly(Transform, target, speed, facesTarget: true, ref distance))
            yield return Wait.NextFrame;
        Projectile.Deliver(attackData);
    }

    protected override void Started() => Show(flash, Transform.Position, LookRotation(Transform.Forward));

    protected override void Collided(Collision collision)
    {
        var turn = UseFirePointRotation ? Transform.Rotation * Euler(0, 180, 0)
            : rotationOffset != default ? Euler(rotationOffset)
            : LookRotation(collision.Normal) * Euler(90, 0, 0);
        Show(hit, collision.Point + collision.Normal * hitOffset, turn);
        Projectile.Detach(Detached);
        Destroy(Object);
    }

    static void Show(Template? effect, Vector3 place, Quaternion turn)
    {
        if (effect is null)
            return;
        var shown = Instantiate(effect, place, turn);
        Destroy(shown, shown.GetInChildren<ParticleSystem>()?.Duration ?? 0);
    }
}
