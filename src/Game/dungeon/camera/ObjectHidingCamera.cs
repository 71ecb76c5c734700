namespace Game;

/// <summary>
/// Hides tall objects between the camera and a hero. They still cast shadows, so that the light in the room doesn't jump.
/// </summary>
public sealed class ObjectHidingCamera : Component
{
    /// <summary>Seconds between two checks, in real time because cut-scenes stop game time.</summary>
    const float Interval = .1f;

    /// <summary>The heroes, who must stay visible.</summary>
    public List<Transform> targets = [];

    public float sphereCastRadius = 2;

    readonly RayHit[] hitBuffer = new RayHit[32];
    readonly Dictionary<Collider, HideableObject> hideableObjectsMap = [];
    List<HideableObject> hiddenObjects = [], previouslyHiddenObjects = [];

    /// <summary>Bit mask of the layers that have hideable objects.</summary>
    int _layers;

    protected override void Enabled() => EventManager.OnDungeonGenerationFinished += RefreshHierarchies;

    protected override void Disabled() => EventManager.OnDungeonGenerationFinished -= RefreshHierarchies;

    protected override void Started()
    {
        if (!World.IsUnseen)
            StartRoutine(Watch());
    }

    public void RefreshHierarchies()
    {
        foreach (var hideable in hideableObjectsMap.Values)
        {
            hideable.SetVisible(true);
            hideable.Parent = null;
            hideable.Children.Clear();
        }
        hideableObjectsMap.Clear();
        previouslyHiddenObjects.Clear();
        foreach (var hideable in Scenes.FindAll<HideableObject>())
        {
            if (hideable.Collider != null)
                hideableObjectsMap[hideable.Collider] = hideable;
        }
        _layers = hideableObjectsMap.Keys.Aggregate(0, static (layers, collider) => layers | 1 << collider.Object.Layer);
        foreach (var hideable in hideableObjectsMap.Values)
        {
            hideable.Parent = HideableObject.FindParent(hideable.Transform);
            hideable.Parent?.Children.Add(hideable);
        }
    }

    IEnumerator<Wait> Watch()
    {
        while (true)
        {
            yield return Wait.Real(Interval);
            if (targets.Count == 0)
                continue;
            foreach (var target in targets)
            {
                if (target.Exists())
                    SendRaycast(target);
            }
            HideObjects();
        }
    }

    void SendRaycast(Transform target)
    {
        var way = target.Position - Transform.Position;
        // The sphere stops just short of the hero, so that objects behind him stay visible.
        float far = way.Length() - 1.1f * sphereCastRadius;
        if (far <= 0)
            return;
        int hits = Space.SphereCast(Transform.Position, sphereCastRadius, Vector3.Normalize(way), hitBuffer, far, _layers);
        foreach (var hit in hitBuffer.AsSpan(0, hits))
        {
            if (!hideableObjectsMap.TryGetValue(hit.Collider, out var hideable))
                continue;
            while (hideable.Parent is { } parent)
                hideable = parent;
            if (!hiddenObjects.Contains(hideable))
                hiddenObjects.Add(hideable);
        }
    }

    void HideObjects()
    {
        foreach (var hideable in hiddenObjects)
        {
            if (!previouslyHiddenObjects.Contains(hideable))
                hideable.SetVisible(false);
        }
        foreach (var hideable in previouslyHiddenObjects)
        {
            if (!hiddenObjects.Contains(hideable))
                hideable.SetVisible(true);
        }
        (hiddenObjects, previouslyHiddenObjects) = (previouslyHiddenObjects, hiddenObjects);
        hiddenObjects.Clear();
    }
}
