namespace Game;

/// <summary>Decoration that breaks when an area attack hits it. It contains no loot.</summary>
public class DestructibleProp : Component
{
    public List<Body> propRigidbodyParts = [];
    public SceneObject propWhole, propPieces;
    public float explosionForce = 150, explosionRadius = 2, upwardsModifier;

    /// <summary>If true, the pieces are removed after <see cref="destroyDelay"/> real seconds.</summary>
    public bool autoDestroyPieces = true;
    public float destroyDelay = 8;
    public SoundClip? breakSfx;
    public float breakSfxVolume = 1;
    public bool isBroken;

    /// <summary>Breaks the prop. The impact position is ignored: the pieces fly away from the prop's own position.</summary>
    public void Break(Vector3 impactPosition, float forceMultiplier)
    {
        if (isBroken)
            return;
        isBroken = true;
        propWhole.SetActive(false);
        propPieces.SetActive(true);
        Get<Collider>()?.IsEnabled = false;
        foreach (var piece in propRigidbodyParts)
            piece.OrNull()?.AddExplosionForce(explosionForce * forceMultiplier, Transform.Position, explosionRadius, upwardsModifier);
        if (breakSfx != null)
            InGameAudioManager.Instance?.PlayCustomSfx(breakSfx, breakSfxVolume);
        if (autoDestroyPieces)
            StartRoutine(Sweep(propRigidbodyParts, destroyDelay));
    }

    /// <summary>Removes pieces after some real seconds. They shrink at the end, so that they don't vanish suddenly.</summary>
    internal static IEnumerator<Wait> Sweep(List<Body> pieces, float seconds)
    {
        float shrinking = MathF.Min(.3f, seconds);
        double end = Clock.RealTime + seconds;
        yield return Wait.Real(seconds - shrinking);
        while (Clock.RealTime < end)
        {
            foreach (var piece in pieces)
                piece.OrNull()?.Transform.LocalScale = new(MathF.Max(.05f, (float)(end - Clock.RealTime) / shrinking));
            yield return Wait.NextFrame;
        }
        foreach (var piece in pieces)
            Destroy(piece.OrNull()?.Object);
    }

    protected override void Created() => propPieces.SetActive(false);
}
