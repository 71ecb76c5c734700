namespace Game;

/// <summary>A chest that opens with a tap. Now and then, it turns out to be a mimic.</summary>
public class ChestInGame : Component
{
    public bool isOpened;
    public Transform dropPosition;
    public Animator animator;

    /// <summary>Renderer of the chest. Unused.</summary>
    public Renderer rend;

    /// <summary>Effect that draws attention to the chest until it is opened.</summary>
    public SceneObject? glitter;
    public bool canSpawnMimic = true;
    public List<Enemy_SO> mimicEnemySOs = [];

    /// <summary>
    /// Chance of the first roll for a mimic, in per cent. Each failed roll adds the same amount, and a mimic resets the chance.
    /// </summary>
    static float MimicChance => EventManager.GetInvasionTier() switch
    {
        2 => .6f,
        3 => 1,
        _ => .3f,
    };

    public void OnClick()
    {
        if (isOpened)
            return;
        isOpened = true;
        Destroy(glitter);
        if (!WakeMimic())
            Open();
    }

    protected override void Started()
    {
        InGameStats.Instance?.ChestSpawned();
        if (canSpawnMimic)
            mimicEnemySOs.ForEach(static kind => kind.OrNull()?.Prepare());
    }

    bool WakeMimic()
    {
        var kinds = mimicEnemySOs.FindAll(static kind => kind != null);
        if (!canSpawnMimic || kinds.Count == 0 || EventManager.OnGetCurrentTutorialStep?.Invoke() is not null)
            return false;
        if (!DebugOptions.Current.GuaranteedMimic && !MyTools.Instance.ControlledRandom(0, 100, "Mimic", MimicChance, true))
            return false;
        if (EventManager.SpawnSurpriseEnemy(Dice.Pick(kinds), Transform.Position, Transform.Rotation, true, null) is not { } woken)
            return false;
        woken.Get<SpawnSequenceRequest>()?.ReplacedObject = Object;
        var mimic = woken.Get<Enemy_Base>()!;
        mimic.ChangeAggroRange(-1);
        mimic.MarkAsMimic();
        return true;
    }

    void Open()
    {
        EventManager.ContractRequirementIncreased(ContractKind.OpenedChest, 1, "");
        EventManager.CreateDrop(dropPosition, CreateDropType.Normal, DropFrom.Chest);
        animator.SetTrigger("open");
        Effects.Show("Chest Glow", Transform.Position);
        InGameAudioManager.Instance?.PlayChestOpen(Transform);
        Get<CameraShakeSource>()?.ShakeCamera();
        AnalyticsManager.Instance.ClickOnChest();
        InGameStats.Instance?.ChestOpened();
    }
}
