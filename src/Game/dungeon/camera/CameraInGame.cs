namespace Game;

/// <summary>
/// Decides who is in view during a fight: the party as long as it keeps together, and the boss from his entrance on.
/// </summary>
public sealed partial class CameraInGame : Component
{
    public const string ObjectName = "Main Camera";

    /// <summary>Number of slots for the party, which are the first ones in both target groups.</summary>
    const int HeroSlots = 3;

    /// <summary>Seconds in which a fighter gradually enters or leaves the view.</summary>
    const float Fade = 1;

    /// <summary>
    /// What the camera usually follows, with a slot for each hero. When only a mage is left, the other slots hold his targets.
    /// </summary>
    public TargetGroup ctg;

    /// <summary>What the camera follows in a boss fight. The slots of the party come first, then the boss's slot.</summary>
    public TargetGroup ctg_Boss;
    public VirtualCamera vcam, vcam_Boss;
    public ObjectHidingCamera objectHideTarget;
    public CameraBrain brain;

    /// <summary>
    /// The living heroes. Other components use the same list, so a dead hero who is removed here is removed for them, too.
    /// </summary>
    public List<PlayableCharacter_Base> characters = [];

    /// <summary>The latest tween of each slot's weight. It may have ended.</summary>
    readonly Tween<float>?[] _fades = new Tween<float>?[HeroSlots];
    int lastUsedCamIndex = 1;

    /// <summary>A cage with a hero to rescue, which is also kept in view during the boss fight.</summary>
    public SceneObject? HeroRescueCage { get; set; }

    /// <summary>
    /// The target group that the camera follows now. While both views are off for the close-up, this is the party's group.
    /// </summary>
    TargetGroup ActiveGroup => vcam.IsActiveAndEnabled || !vcam_Boss.IsActiveAndEnabled ? ctg : ctg_Boss;

    protected override void Enabled() => Listen(true);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnPlayableGroupInstantiated, GroupInstantiated, listens);
        EventManager.Listen(ref EventManager.OnHeroDied, CharacterDied, listens);
        EventManager.Listen(ref EventManager.OnPlayInGameTimeline, TimelineStarted, listens);
        EventManager.Listen(ref EventManager.OnInGameTimelineFinished, TimelineFinished, listens);
        EventManager.Listen(ref EventManager.OnAddBossToCameraFollow, AddBossToCameraFollow, listens);
        EventManager.Listen(ref EventManager.OnRemoveBossFromCameraFollow, RemoveBossFromCameraFollow, listens);
        EventManager.Listen(ref EventManager.OnAddEnemyToCameraFollow, AddEnemyToVcam, listens);
        EventManager.Listen(ref EventManager.OnCharacterIndicatorClickedInGame, CharacterIndicatorClicked, listens);
        EventManager.Listen(ref EventManager.OnEnemyDied, EnemyDied, listens);
    }

    public void AddNewGameobjectToCameraGroup(SceneObject? newObj)
    {
        if (newObj != null && ctg.Object.ActiveInHierarchy)
            ctg.targets = [.. ctg.targets, new(newObj.Transform, 1, 1)];
    }

    void GroupInstantiated(List<PlayableCharacter_Base> playableGroup)
    {
        for (int i = 0; i < playableGroup.Count; i++)
        {
            ctg.targets[i].target = playableGroup[i].Transform;
            objectHideTarget.targets.Add(playableGroup[i].Transform);
        }
        characters = playableGroup;
        // Jumps to the party. Otherwise the camera would glide there from the middle of the world while the loading screen fades.
        vcam.Snap();
        StartRoutine(CharacterCameraDistanceController());
    }

    void CharacterDied(SceneObject hero)
    {
        characters.RemoveAll(character => character.Object == hero);
        Forget(ctg, hero.Transform);
        Forget(ctg_Boss, hero.Transform);
        if (characters is [var last])
        {
            for (int slot = 0; slot < ctg.targets.Length; slot++)
                ctg.targets[slot].target = slot == 0 ? last.Transform : null;
            SetWeight(ctg, 0, 1);
        }
        // The dead hero may have been the only one in view.
        if (characters.Count > 0 && !IsAnotherHeroShown(-1))
            AddCloseCharacterToCamera(0);
    }

    static void Forget(TargetGroup group, Transform target)
    {
        foreach (ref var slot in group.targets.AsSpan())
        {
            if (slot.target == target)
                slot.target = null;
        }
    }

    void TimelineStarted(int index) => brain.IgnoreTimeScale = true;

    void TimelineFinished(int index) => brain.IgnoreTimeScale = false;

    // ------------------------------------------------------------ targets of the last hero

    void AddEnemyToVcam(SceneObject enemyObj, bool add)
    {
        if (add)
            AddEnemyToVcamFollow(enemyObj);
        else
            RemoveEnemyFromVcamFollow(enemyObj);
    }

    void EnemyDied(Enemy_Base enemy)
    {
        if (enemy != null)
            RemoveEnemyFromVcamFollow(enemy.Object);
    }

    /// <summary>
    /// Adds an enemy to the view. Slots 1 and 2 take turns, so that one enemy can still be fading out while the next one fades in.
    /// </summary>
    void AddEnemyToVcamFollow(SceneObject enemy)
    {
        int slot = lastUsedCamIndex = lastUsedCamIndex == 1 ? 2 : 1;
        (ctg.targets[slot].target, ctg.targets[slot].weight) = (enemy.Transform, 0);
        FadeWeight(ctg, slot, .5f);
    }

    void RemoveEnemyFromVcamFollow(SceneObject enemy)
    {
        int slot = ctg.targets.Length - 1;
        while (slot >= 0 && ctg.targets[slot].target != enemy.Transform)
            slot--;
        if (slot is 1 or 2)
            FadeWeight(ctg, slot, 0).OnComplete(EnemyRemovedFromVcamTweenComplete);
    }

    void EnemyRemovedFromVcamTweenComplete()
    {
        foreach (ref var slot in ctg.targets.AsSpan())
        {
            if (slot.weight == 0)
                slot.target = null;
        }
    }

    // ------------------------------------------------------------ weights

    Tween FadeWeight(TargetGroup group, int slot, float to)
    {
        _fades[slot]?.Kill();
        return (_fades[slot] = Tweens.To(() => group.targets[slot].weight, weight => group.targets[slot].weight = weight, to, Fade)).LivesWith(this);
    }

    void SetWeight(TargetGroup group, int slot, float weight)
    {
        _fades[slot]?.Kill();
        group.targets[slot].weight = weight;
    }

    /// <summary>Returns the weight that a slot has, or that it is fading to.</summary>
    float WantedWeight(TargetGroup group, int slot) => _fades[slot] is { IsPlaying: true } fade ? fade.EndValue : group.targets[slot].weight;
}
