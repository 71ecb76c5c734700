namespace Game;

/// <summary>Defines whom a camera of a cut-scene shows: a hero or the boss.</summary>
public sealed class AssignCharacterOrBossToVCamData
{
    public bool assignCharacter, assignBoss;

    /// <summary>Index of the hero in the party.</summary>
    public int assingIndex;
    public VirtualCamera cam;
}

/// <summary>Points the cameras of the first fight's cut-scenes at the heroes and the boss, as soon as they have spawned.</summary>
public sealed class AssignCharacterToVCamForTimeline : Component
{
    public List<AssignCharacterOrBossToVCamData> assignCharacterOrBossToVCamDatas = [];

    protected override void Enabled()
    {
        EventManager.OnPlayableGroupInstantiated += GroupInstantiated;
        EventManager.OnBossSpawned += BossSpawned;
    }

    protected override void Disabled()
    {
        EventManager.OnPlayableGroupInstantiated -= GroupInstantiated;
        EventManager.OnBossSpawned -= BossSpawned;
    }

    void GroupInstantiated(List<PlayableCharacter_Base> playableGroup)
    {
        // If there are too few heroes, the last hero of the party is shown instead.
        if (EventManager.GetActivePlayableCharacters() is [_, ..] heroes)
            Assign(data => data.assignCharacter ? heroes[Math.Min(data.assingIndex, heroes.Count - 1)] : null);
    }

    void BossSpawned(SceneObject bossObj) => Assign(static data => data.assignBoss ? EventManager.GetBossObject() : null);

    void Assign(Func<AssignCharacterOrBossToVCamData, SceneObject?> fighterOf)
    {
        if (!GlobalVariables.Instance.isFirstFightScene)
            return;
        foreach (var data in assignCharacterOrBossToVCamDatas)
        {
            if (TimelineInGameObjectAdder.ModelOf(fighterOf(data)) is { } model)
                data.cam.Follow = data.cam.LookAt = model.Transform;
        }
    }
}
