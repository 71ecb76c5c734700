namespace Game;

/// <summary>
/// Lets the player hit enemies by tapping, for a little damage. The effect of a tap also breaks the vases that it touches.
/// </summary>
public sealed class InGameTouchDamageController : Component
{
    const int HitsPerSecond = 8, FirstEffects = 15, MostEffects = 21;

    /// <summary>The party's rating is divided by this to get the damage of a tap.</summary>
    const double RatingPerPoint = 30;
    const float Furthest = 100;
    const int Touchable = 1 << Marks.CharacterLayer | 1 << Marks.FloorLayer | 1 << Marks.WallLayer | 1 << Marks.PropLayer;

    /// <summary>Template of a tap's effect. Objects made from it are inactive while no effect is shown.</summary>
    public Template particle;
    public SceneObject parent;
    public List<SceneObject> poolObjects = [];
    public bool clickEnabled;

    /// <summary>Game seconds since the number of hits was last reset, which happens every second.</summary>
    public float clickTimer = 1;

    /// <summary>Number of hits on enemies in the current second.</summary>
    public int clickCount;

    readonly List<RayHit> _hits = [];

    public void EnableClick() => clickEnabled = true;

    public void DisableClick() => clickEnabled = false;

    internal static int DamageAt(double partyRating) =>
        double.IsFinite(partyRating) ? (int)Math.Clamp(partyRating / RatingPerPoint, 1, int.MaxValue) : 1;

    protected override void Enabled()
    {
        EventManager.OnStartDungeonGameplay += EnableClick;
        EventManager.OnOpenEndGameUi += DungeonCompleted;
    }

    protected override void Disabled()
    {
        EventManager.OnStartDungeonGameplay -= EnableClick;
        EventManager.OnOpenEndGameUi -= DungeonCompleted;
    }

    protected override void Started() => PoolParticles();

    void PoolParticles()
    {
        parent = new("ClickParticleParent");
        while (poolObjects.Count < FirstEffects)
            poolObjects.Add(Instantiate(particle, parent.Transform));
    }

    protected override void Frame()
    {
        if (!clickEnabled || Clock.Scale == 0 && PopupManager.IsLessonShown)
            return;
        if ((clickTimer += Clock.Delta) >= 1)
            (clickTimer, clickCount) = (0, 0);
        // While the mouse or the first finger is held, it keeps hitting, and other fingers are ignored. Otherwise, each other finger hits
        // once, when it is put down.
        if (Input.PointerHeld)
        {
            HandleClick(Input.Pointer);
            return;
        }
        for (int i = 1; i < Input.Fingers.Count; i++)
        {
            if (Input.Fingers[i].IsPressed)
                HandleClick(Input.Fingers[i].Position);
        }
    }

    void DungeonCompleted(bool isCompleted, bool isInvaded) => DisableClick();

    public void HandleClick(Vector2 screenPosition)
    {
        if (clickCount >= HitsPerSecond || !Touches(screenPosition, out var hit))
            return;
        UseParticle(hit.Point);
        if (hit.Collider.Get<Enemy_Base>() is not { } enemy)
            return;
        enemy.TakeDamage(new() { damage = DamageAt(GlobalVariables.Instance.GetPartyRating()), combatTextType = CombatTextType.ClickDamage });
        AnalyticsManager.Instance.ClickOnEnemy();
        clickCount++;
    }

    /// <summary>
    /// Finds the first thing that a tap touches. Broken vases and tall objects that the camera may hide are skipped if there is something
    /// behind them, because they may be invisible.
    /// </summary>
    bool Touches(Vector2 pixel, out RayHit touched)
    {
        touched = default;
        if (Camera.Main is not { } camera)
            return false;
        var (from, way) = camera.ScreenRay(pixel);
        Space.RayAll(from, way, _hits, Furthest, Touchable);
        foreach (var hit in _hits)
        {
            touched = hit;
            if (hit.Collider.Get<HideableObject>() is null && hit.Collider.Get<VaseBreak>() is not { isBroken: true })
                break;
        }
        return _hits.Count > 0;
    }

    void UseParticle(Vector3 position)
    {
        var effect = poolObjects.Find(static effect => !effect.ActiveSelf);
        if (effect is null)
        {
            if (poolObjects.Count >= MostEffects)
                return;
            poolObjects.Add(effect = Instantiate(particle, parent.Transform));
        }
        effect.Transform.Position = position;
        effect.Get<VaseBreakOnTap>()!.Init();
        effect.SetActive(true);
        if (Clock.Scale > .01f)
            InGameAudioManager.Instance?.PlayTap(effect.Transform);
    }
}
