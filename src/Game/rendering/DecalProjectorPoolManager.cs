namespace Game;

public enum ProjectorSize { Small, Medium, Large }

/// <summary>A ring on the ground from the pool, and the fighter who has it.</summary>
public sealed class ProjectorInstance(SceneObject projectorObject, ProjectorSize projectorSize)
{
    public readonly SceneObject projectorObject = projectorObject;
    public readonly ProjectorSize projectorSize = projectorSize;
    public Character_InGame? assignedEntity;
    public Transform? targetTransform, rootTransform;
    public bool isPriority, isActive;

    /// <summary>
    /// Whether the ring waits to be released because its fighter is out of view. If the fighter comes back within
    /// <see cref="visibilityBufferDuration"/> seconds, he keeps the ring.
    /// </summary>
    public bool isInVisibilityBuffer;
    public float visibilityBufferTimer, visibilityBufferDuration = .5f;

    public void StopBuffer() => (isInVisibilityBuffer, visibilityBufferTimer) = (false, 0);

    /// <summary>
    /// Moves the ring below a bone of the fighter without changing the ring's height. While nothing is drawn, the ring is placed at the
    /// fighter's feet instead, because computing the position of a bone is slow.
    /// </summary>
    public void Follow()
    {
        if ((World.Draw is null ? rootTransform : targetTransform).OrNull() is { } bone)
            projectorObject.Transform.Position = bone.Position with { Y = projectorObject.Transform.Position.Y };
    }
}

/// <summary>
/// Gives fighters the rings on the ground below them. If no ring is free, a hero or boss takes the ring of an ordinary enemy.
/// </summary>
public sealed partial class DecalProjectorPoolManager : Component
{
    /// <summary>Templates for the rings. If one is null, there are no rings of that size.</summary>
    public Template? smallProjectorTemplate, mediumProjectorTemplate, largeProjectorTemplate;

    /// <summary>Number of rings that are built at the start.</summary>
    public int initialPoolSize = 35;

    /// <summary>How many of the rings that are built at the start are reserved for heroes and bosses.</summary>
    public int priorityReservedCount = 5;
    public int maxPoolSize = 100;
    public bool allowDynamicGrowth = true;
    public bool showDebugInfo;

    /// <summary>Free rings that are reserved for heroes and bosses, with one queue for each size.</summary>
    internal readonly Queue<ProjectorInstance>[] priorityPoolBySize = [[], [], []];

    /// <summary>Free rings for all fighters, with one queue for each size.</summary>
    internal readonly Queue<ProjectorInstance>[] regularPoolBySize = [[], [], []];

    /// <summary>The ring of each fighter. Compares references, because a destroyed fighter equals null but must still be found.</summary>
    internal readonly Dictionary<Character_InGame, ProjectorInstance> activeAssignments = new(ReferenceEqualityComparer.Instance);
    Transform poolParent;

    public static DecalProjectorPoolManager? Instance { get => field.OrNull(); private set; }

    protected override void Created()
    {
        if (Instance is not null)
        {
            Destroy(Object);
            return;
        }
        Instance = this;
        poolParent = new SceneObject("ProjectorPool", Transform).Transform;
        string priority = Fill(priorityPoolBySize, priorityReservedCount, least: 1);
        string regular = Fill(regularPoolBySize, initialPoolSize - priorityReservedCount, least: 0);
        if (showDebugInfo)
        {
            LogInfo($"Initialized with {GetPriorityPoolCount()} priority ({priority}) + {GetRegularPoolCount()} regular ({regular}) "
                + $"= {GetTotalPoolCount()} total (target: {initialPoolSize})");
        }
    }

    public Template? GetTemplateForSize(ProjectorSize size) => size switch
    {
        ProjectorSize.Small => smallProjectorTemplate,
        ProjectorSize.Large => largeProjectorTemplate,
        _ => mediumProjectorTemplate,
    };

    public Template? GetProjectorTemplateForSize(ProjectorSize size) => GetTemplateForSize(size);

    public bool HasProjector(Character_InGame entity) => activeAssignments.ContainsKey(entity);

    public int GetPriorityPoolCount() => Count(priorityPoolBySize);

    public int GetRegularPoolCount() => Count(regularPoolBySize);

    public int GetTotalPoolCount() => GetPriorityPoolCount() + GetRegularPoolCount() + activeAssignments.Count;

    public void RequestProjector(Character_InGame? entity, Transform? targetTransform, Transform? rootTransform, bool isPriority, ProjectorSize size)
    {
        if (entity == null || targetTransform == null || rootTransform == null)
        {
            CustomDebug.LogWarning(Tag + "Cannot request projector with null references");
            return;
        }
        bool isWanted = isPriority || IsVisible(entity);
        if (activeAssignments.TryGetValue(entity, out var held))
        {
            if (!held.isInVisibilityBuffer || !isWanted)
                return;
            held.StopBuffer();
            LogInfo("Cancelled visibility buffer for {0} - entity is visible again", entity.Name);
        }
        else if (!isWanted)
        {
            LogInfo("Entity {0} not visible, skipping projector assignment", entity.Name);
        }
        else if ((TakeFree(entity, isPriority, size) ?? TakeOrMake(entity, isPriority, size)) is { } ring)
        {
            Assign(ring, entity, targetTransform, rootTransform, isPriority);
        }
    }

    /// <param name="immediate">If false, the fighter keeps the ring until he is dead or has been out of view for a moment.</param>
    public void ReleaseProjector(Character_InGame entity, bool immediate)
    {
        if (!activeAssignments.TryGetValue(entity, out var ring))
            return;
        if (immediate)
            Release(ring);
        else
            ring.isInVisibilityBuffer = true;
    }

    /// <summary>
    /// Fills a pool with rings: about 60 % small, 25 % medium and the rest large. Returns the numbers as a text for the log.
    /// </summary>
    string Fill(Queue<ProjectorInstance>[] pool, int count, int least)
    {
        int small = Share(.6), medium = Share(.25), large = Math.Max(1, count - small - medium);
        foreach (var (size, many) in ((int[])[small, medium, large]).Index())
        {
            for (int i = 0; i < many && Make((ProjectorSize)size) is { } ring; i++)
                pool[size].Enqueue(ring);
        }
        return $"S:{small} M:{medium} L:{large}";

        int Share(double share) => (int)Math.Round(count * share) is var many && least > 0 ? Math.Max(least, many) : many;
    }

    ProjectorInstance? Make(ProjectorSize size)
    {
        if (GetTemplateForSize(size) is not { } template)
            return null;
        var made = Instantiate(template, poolParent);
        made.SetActive(false);
        return new(made, size);
    }

    ProjectorInstance? TakeFree(Character_InGame entity, bool isPriority, ProjectorSize size)
    {
        var (reserved, regular) = (priorityPoolBySize[(int)size], regularPoolBySize[(int)size]);
        var queue = !isPriority ? regular
            : reserved.Count > 0 ? reserved
            : regular.Count > 0 ? regular
            : Array.Find(priorityPoolBySize, static other => other.Count > 0);
        if (queue is null || !queue.TryDequeue(out var ring))
            return null;
        LogInfo("Assigned projector to {0} ({1})", entity.Name, isPriority ? "Priority (5 frames)" : "Regular (10 frames)");
        return ring;
    }

    ProjectorInstance? TakeOrMake(Character_InGame entity, bool isPriority, ProjectorSize size)
    {
        LogWarning("No available projectors for {0}", entity.Name);
        if (isPriority && activeAssignments.Values.Any(static lent => !lent.isPriority))
            return TakeFromFurthest(entity);
        if (!allowDynamicGrowth || GetTotalPoolCount() >= maxPoolSize)
            return null;
        var ring = Make(size);
        if (ring is null)
            LogWarning("No template available for size {0}", size);
        else
            LogInfo("Dynamically created new {0} projector for {1}. Total pool size: {2}", size, entity.Name, GetTotalPoolCount() + 1);
        return ring;
    }

    ProjectorInstance? TakeFromFurthest(Character_InGame entity)
    {
        if (mainCamera == null)
        {
            LogWarning("Cannot steal projector for {0} - no camera available", entity.Name);
            return null;
        }
        (ProjectorInstance? ring, float distance) furthest = default;
        foreach (var (fighter, lent) in activeAssignments)
        {
            if (!lent.isPriority && fighter != null && DistanceTo(fighter) > furthest.distance)
                furthest = (lent, DistanceTo(fighter));
        }
        if (furthest.ring is not { } ring)
            return null;
        LogInfo("Stealing projector from {0} for priority entity {1}", ring.assignedEntity!.Name, entity.Name);
        Clear(ring);
        return ring;
    }

    void Assign(ProjectorInstance ring, Character_InGame entity, Transform target, Transform root, bool isPriority)
    {
        (ring.assignedEntity, ring.targetTransform, ring.rootTransform, ring.isPriority, ring.isActive) = (entity, target, root, isPriority, true);
        activeAssignments[entity] = ring;
        ring.Follow();
        ring.projectorObject.SetActive(true);
        ring.projectorObject.Get<GroundConformingProjector>()?.ConfigureForPriority(isPriority);
        Projectors.Dye(ring.projectorObject, isHero: entity is PlayableCharacter_Base);
    }

    void Release(ProjectorInstance ring)
    {
        Clear(ring);
        (ring.isPriority ? priorityPoolBySize : regularPoolBySize)[(int)ring.projectorSize].Enqueue(ring);
        LogInfo("Released projector");
    }

    void Clear(ProjectorInstance ring)
    {
        activeAssignments.Remove(ring.assignedEntity!);
        (ring.assignedEntity, ring.targetTransform, ring.rootTransform, ring.isActive) = (null, null, null, false);
        ring.StopBuffer();
        ring.projectorObject.OrNull()?.SetActive(false);
    }

    static int Count(Queue<ProjectorInstance>[] pool) => pool[0].Count + pool[1].Count + pool[2].Count;

    // Log messages. Their texts are only put together if showDebugInfo is set.

    const string Tag = "[DecalProjectorPool] ";

    void LogInfo(string text, params ReadOnlySpan<object?> values)
    {
        if (showDebugInfo)
            CustomDebug.Log(Tag + string.Format(text, values));
    }

    void LogWarning(string text, params ReadOnlySpan<object?> values)
    {
        if (showDebugInfo)
            CustomDebug.LogWarning(Tag + string.Format(text, values));
    }
}
