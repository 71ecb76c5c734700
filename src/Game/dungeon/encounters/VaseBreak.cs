namespace Game;

/// <summary>A vase that breaks when it is tapped or hit by an area attack. It may hold gold.</summary>
public class VaseBreak : Component
{
    internal const float Force = 150, Reach = 2;

    /// <summary>Real seconds for which the pieces stay.</summary>
    const float PiecesStay = 8;

    public List<Body> vaseRigidbodyParts = [];
    public SceneObject vaseWhole;

    /// <summary>Parent of the pieces, inactive until the vase breaks.</summary>
    public SceneObject vasePieced;
    public bool isBroken;

    /// <summary>Whether the vase can't be broken yet, because the tutorial still needs a vase to point at.</summary>
    bool IsKeptForLesson => EventManager.OnGetCurrentTutorialStep?.Invoke() switch
    {
        { tutorialId: Lesson.AnEnemy } => true,
        { tutorialId: Lesson.AVase } step => step.isWaiting || Get<FingerSelectable>() is null,
        _ => false,
    };

    public void BreakVase(Vector3 impactPosition, float forceMultiplier)
    {
        if (isBroken || IsKeptForLesson)
            return;
        isBroken = true;
        InGameStats.Instance?.VaseBroken();
        vaseWhole.Get<Renderer>()!.IsEnabled = false;
        vasePieced.SetActive(true);
        foreach (var piece in vaseRigidbodyParts)
            piece.AddExplosionForce(forceMultiplier * Force, (impactPosition + Transform.Position) / 2, Reach);
        Effects.Show("Vase Dust", Transform.Position);
        EventManager.CreateDrop(Transform, CreateDropType.GoldOnly, DropFrom.General);
        InGameAudioManager.Instance?.PlayVaseBreak(Transform);
        StartRoutine(DestructibleProp.Sweep(vaseRigidbodyParts, PiecesStay));
        AnalyticsManager.Instance.ClickOnVase();
    }

    protected override void Started()
    {
        InGameStats.Instance?.VaseSpawned();
        EffectStock.Add(Effects.Get("Vase Dust"), 1);
    }
}

/// <summary>
/// Breaks the vases within reach of a tap, and scatters the pieces of broken vases. Must be on the object of the tap's effect.
/// </summary>
public class VaseBreakOnTap : Component
{
    /// <summary>The area in which the tap breaks vases. Only enabled while the tap's effect is shown.</summary>
    public SphereCollider sphereCollider;
    public bool isInited;
    public string _tagVase = Marks.VaseTag, _tagVaseBroken = Marks.VasePieceTag;

    public void Init() => isInited = sphereCollider.IsEnabled = true;

    protected override void Disabled() => isInited = sphereCollider.IsEnabled = false;

    protected override void TriggerEntered(Collider other)
    {
        if (!isInited)
            return;
        if (other.Object.Tag == _tagVase)
            other.GetInParents<VaseBreak>()?.BreakVase(Transform.Position, 1);
        else if (other.Object.Tag == _tagVaseBroken)
            other.GetInParents<Body>()?.AddExplosionForce(VaseBreak.Force, (other.Transform.Position + Transform.Position) / 2, VaseBreak.Reach);
    }
}
