namespace Game;

public sealed class ObjectWithDelay
{
    public SceneObject? obj;

    /// <summary>Seconds to wait after the previous object before this object is shown.</summary>
    public float delay;
}

/// <summary>Shows objects one after the other when a hero enters the trigger.</summary>
public sealed class ParticleTriggerWithCollider : Component
{
    public List<ObjectWithDelay> objectsWithDelay = [];
    public bool enableOnce = true, hasEnabled;

    protected override void TriggerEntered(Collider other)
    {
        if (!hasEnabled && other.Object.Tag == Marks.HeroTag)
            StartRoutine(Reveal());
    }

    IEnumerator<Wait> Reveal()
    {
        foreach (var next in objectsWithDelay)
        {
            if (next.obj == null)
                continue;
            yield return Wait.Seconds(next.delay);
            next.obj.OrNull()?.SetActive(true);
        }
        hasEnabled = enableOnce;
    }
}
