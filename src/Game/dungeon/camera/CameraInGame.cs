namespace Game;

/// <summary>Decides who is in the picture of a fight: the party as long as it keeps together, the boss once it has noticed them.</summary>
public sealed partial class CameraInGame : Component
{
    public const string ObjectName = "Main Camera";

    /// <summary>The first slots of both groups belong to the party.</summary>
    const int HeroSlots = 3;

    /// <summary>Seconds in which somebody comes into the picture or leaves it.</summary>
    const float Fade = 1;

    /// <summary>A slot for each hero. Once only one is left, the others hold what he aims at.</summary>
    public TargetGroup ctg;

    /// <summary>The same slots, and one more for the boss.</summary>
    public TargetGroup ctg_Boss;
    public VirtualCamera vcam, vcam_Boss;
    public ObjectHidingCamera objectHideTarget;
    public CameraBrain brain;

    /// <summary>The list that everybody holds who has heard of the party: the dead are taken out of it here, for all of them.</summary>
    public List<PlayableCharacter_Base> characters = [];

    /// <summary>What changes the weight of each slot now. There is never more than one.</summary>
    readonly Tween<float>?[] _fades = new Tween<float>?[HeroSlots];
    int lastUsedCamIndex = 1;

    /// <summary>Joins the picture of the boss fight.</summary>
    public SceneObject? HeroRescueCage { get; set; }

    /// <summary>Also while the cameras are put away for the close-up, the party's group is the one that counts.</summary>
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
        // The picture must not come gliding from the middle of the world while the loading screen goes.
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
        // He may have been the only one in the picture.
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

    // ------------------------------------------------------------ what the last hero aims at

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

    /// <summary>Two slots take turns, so that one enemy can still be leaving while the next one comes.</summary>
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

    /// <summary>Where the weight is heading.</summary>
    float WantedWeight(TargetGroup group, int slot) => _fades[slot] is { IsPlaying: true } fade ? fade.EndValue : group.targets[slot].weight;
}
