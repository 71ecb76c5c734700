namespace Game;

/// <summary>Keeps a list of the opponents within the trigger of an effect.</summary>
public class AoeTrigger : Component
{
    public List<Transform> targetsCurrentlyInTrigger = [];

    /// <summary>If true, the effect hits enemies, otherwise heroes.</summary>
    public bool damageToEnemy = true;
    public string targetTag;

    public List<Transform> TargetsCurrentlyInTrigger
    {
        get => targetsCurrentlyInTrigger;
        set => targetsCurrentlyInTrigger = value;
    }

    public void SetDamageToEnemy(bool damageToEnemy) =>
        (this.damageToEnemy, targetTag) = (damageToEnemy, damageToEnemy ? Marks.EnemyTag : Marks.HeroTag);

    protected override void Enabled() => SetDamageToEnemy(damageToEnemy);

    protected override void TriggerEntered(Collider other)
    {
        if (other.Object.Tag == targetTag)
            targetsCurrentlyInTrigger.Add(other.Transform);
    }

    protected override void TriggerLeft(Collider other)
    {
        if (other.Object.Tag == targetTag)
            targetsCurrentlyInTrigger.Remove(other.Transform);
    }
}
