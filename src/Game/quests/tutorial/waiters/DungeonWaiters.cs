using static Game.TutorialScene;

namespace Game;

// Waiters for steps that take place in a dungeon.

/// <summary>
/// Waits for the start of the first fight. The constructor already subscribes to the event, because the fight may start before the step
/// does.
/// </summary>
public sealed class TutorialWaiter_DungeonStart : TutorialWaiter
{
    public TutorialWaiter_DungeonStart(int tutorialId) : base(tutorialId) => EventManager.OnStartDungeonGameplay += ConditionCompleted;

    /// <summary>Also accepts a fight that is already running, in case the waiter was stopped and has started again.</summary>
    public override void CheckForCondition() => CompleteIf(IsDungeon && GlobalVariables.Instance.isFirstFightScene);

    public override void ConditionCompleted()
    {
        EventManager.OnStartDungeonGameplay -= ConditionCompleted;
        base.ConditionCompleted();
    }

    public override void Stop()
    {
        EventManager.OnStartDungeonGameplay -= ConditionCompleted;
        base.Stop();
    }
}

/// <summary>Charges the ultimate of the hero in the middle, and waits until it is ready.</summary>
public sealed class TutorialWaiter_UltiFill(int tutorialId) : TutorialWaiter(tutorialId)
{
    const int PartySlot = 1, Charge = 10;

    public override void CheckForCondition()
    {
        if (GlobalVariables.Instance.selectedCharacterGroup[PartySlot]?.selectedSkills[Skills.UltimateSlot] is not { } ultimate)
            return;
        ultimate.ultimateCurrentFill += Charge;
        // The ultimate is checked again after a moment, because the hero may have fallen, or the player may have used it already.
        if (ultimate.ultimateCurrentFill >= ultimate.ultimateMaxFill)
            Confirm(Wait.Seconds(.3f), () =>
                CompleteIf(Scenes.Find<InGameHeroesMenu>()?.heroInGamePanels[PartySlot].ultimateUi.IsUltimateReady == true));
    }
}

/// <summary>Base class of waiters that look for an object in the dungeon which the player can see and tap.</summary>
public abstract class TutorialWaiter_InDungeon(int tutorialId) : TutorialWaiter(tutorialId)
{
    /// <summary>
    /// Least distance of a target from the edges of the screen, so that no panel covers it and there is room for the hand.
    /// </summary>
    static readonly Padding Margin = new(40, 40, 125, InGameHeroesMenu.Height + 16);

    /// <summary>Horizontal and vertical distance, in canvas units, within which a fighter or a chest counts as hiding an object.</summary>
    static readonly Vector2 Crowding = new(34, 48);

    protected static bool IsInView(SceneObject? thing) =>
        thing != null && (thing.GetInChildren<FigureRenderer>() ?? thing.GetInChildren<Renderer>()) is { } body && Camera.AnySees(body)
        && IsOnScreen(thing, Margin) && !IsCrowded(thing) && !IsCovered(thing, body.Bounds);

    /// <summary>
    /// Returns whether a wall or a prop hides the middle of the object's upper half. Checks meshes instead of colliders, because walls that
    /// aren't drawn hide nothing.
    /// </summary>
    static bool IsCovered(SceneObject thing, Bounds body)
    {
        Vector3 eye = Camera.Main!.Transform.Position, upperHalf = body.Middle + new Vector3(0, body.Extents.Y / 2, 0);
        Vector3 low = Vector3.Min(eye, upperHalf), high = Vector3.Max(eye, upperHalf);
        return Renderer.All.OfType<MeshRenderer>().Any(cover => cover.Object.Layer is Marks.WallLayer or Marks.PropLayer
            && cover.Shadows != ShadowMode.ShadowsOnly
            && Vector3.LessThanAll(cover.Bounds.Low, high) && Vector3.LessThanAll(low, cover.Bounds.High)
            && cover.Shape?.Crosses(upperHalf, eye, cover.Transform.Matrix) == true
            && !thing.GetAllInChildren<MeshRenderer>().Contains(cover));
    }

    /// <summary>
    /// Returns whether a fighter hides the object. Chests can hide vases, too. Other enemies don't count as hiding an enemy, because a tap
    /// on any of them ends the step.
    /// </summary>
    static bool IsCrowded(SceneObject thing)
    {
        var (point, enemies) = (PointOf(thing), SceneObject.FindAllWithTag(Marks.EnemyTag));
        return CharacterInstantiator.LivingHeroes().Exists(hero => Hides(hero.Object)) || !enemies.Contains(thing) && enemies.Exists(Hides)
            || thing.Tag == Marks.VaseTag && SceneObject.FindAllWithTag(Marks.ChestTag).Exists(Hides);

        bool Hides(SceneObject other) => Vector2.LessThanAll(Vector2.Abs(PointOf(other) - point), Crowding);
    }

    /// <summary>Returns the distance to the nearest living hero. If there is none, it is infinite.</summary>
    protected static float DistanceToParty(SceneObject thing) => CharacterInstantiator.LivingHeroes()
        .Select(hero => Vector3.Distance(hero.Transform.Position, thing.Transform.Position)).DefaultIfEmpty(float.PositiveInfinity).Min();

    public sealed override void CheckForCondition()
    {
        if (IsDungeon)
            Search();
    }

    /// <summary>
    /// Also hides all damage numbers a frame later. Otherwise, they would stay in front of the target while the step stops the fight.
    /// </summary>
    public override void ConditionCompleted()
    {
        MyTools.Instance.WaitOneFrameToCallAction(static () => Scenes.Find<DamageNumbersManager>()?.HideAll());
        base.ConditionCompleted();
    }

    protected abstract void Search();
}

public sealed class TutorialWaiter_ChestInGame(int tutorialId) : TutorialWaiter_InDungeon(tutorialId)
{
    /// <summary>
    /// Name of the vases on tiles that can have a chest. The step waits until a closed chest and such a vase are both in view.
    /// </summary>
    const string VaseOfTheRoom = "vase_04_02";

    protected override void Search()
    {
        if (SceneObject.FindAllWithTag(Marks.ChestTag).FindLast(IsShut) is not { } chest
            || !SceneObject.FindAllWithTag(Marks.VaseTag).Exists(IsRoomVase))
        {
            return;
        }
        Confirm(Wait.Seconds(.5f), () => CompleteAt(IsShut(chest) ? chest : null));
    }

    static bool IsShut(SceneObject chest) => IsInView(chest) && !chest.Get<ChestInGame>()!.isOpened;

    static bool IsRoomVase(SceneObject vase) =>
        vase.Name == VaseOfTheRoom && vase.GetInChildren<Renderer>() is { } body && Camera.AnySees(body);
}

/// <summary>
/// Points at the enemy or vase that is nearest to the party. A tap on another one of the same kind also ends the step.
/// </summary>
/// <param name="reach">Greatest distance from the party, in units.</param>
public abstract class TutorialWaiter_NearestOnScreen(int tutorialId, string tag, float reach) : TutorialWaiter_InDungeon(tutorialId)
{
    readonly List<FingerSelectable> _selectable = [];
    FingerTap? _taps;
    int _layersBefore;

    protected static InGameTouchDamageController Blows => Scenes.Find<InGameTouchDamageController>()!;

    public override void Stop()
    {
        EndSelection();
        base.Stop();
    }

    protected abstract bool IsWhole(SceneObject thing);

    /// <summary>
    /// Hits the object. Taps normally do no damage while a step is visible, so the tap that ends the step calls this method.
    /// </summary>
    protected virtual void Strike(SceneObject thing) => Blows.HandleClick(PixelOf(thing));

    protected sealed override void Search()
    {
        var things = SceneObject.FindAllWithTag(tag).FindAll(IsWhole);
        if (things.Where(thing => DistanceToParty(thing) <= reach && IsInView(thing)).MinBy(DistanceToParty) is not { } nearest)
            return;
        Confirm(Wait.NextFrame, () =>
        {
            if (!IsInView(nearest) || !IsWhole(nearest))
                return;
            MakeSelectable(things.FindAll(static thing => thing != null), nearest.Layer);
            CompleteAt(nearest);
        });
    }

    void MakeSelectable(List<SceneObject> things, int layer)
    {
        var selected = new Listeners<FingerSelectable?>();
        selected.Add(tapped =>
        {
            Strike(tapped!.Object);
            EndSelection();
        });
        _selectable.AddRange(things.Select(thing => thing.Add<FingerSelectable>(touch => touch.Selected = selected)));
        _taps = Blows.Get<FingerTap>()!;
        (_layersBefore, _taps.LayerMask) = (_taps.LayerMask, _taps.LayerMask | 1 << layer);
    }

    void EndSelection()
    {
        _taps?.LayerMask = _layersBefore;
        _taps = null;
        _selectable.ForEach(static touch => EngineObject.Destroy(touch));
        _selectable.Clear();
    }
}

public sealed class TutorialWaiter_EnemyOnScreen : TutorialWaiter_NearestOnScreen
{
    public TutorialWaiter_EnemyOnScreen(int tutorialId) : base(tutorialId, Marks.EnemyTag, reach: 4) => waitBeforeChecking = 6;

    protected override bool IsWhole(SceneObject thing) => thing.Get<Enemy_Base>() is { isDead: false };
}

public sealed class TutorialWaiter_VaseOnScreen : TutorialWaiter_NearestOnScreen
{
    public TutorialWaiter_VaseOnScreen(int tutorialId) : base(tutorialId, Marks.VaseTag, reach: 5) => waitBeforeChecking = 4;

    protected override bool IsWhole(SceneObject thing) => thing.Get<VaseBreak>() is { isBroken: false };

    /// <summary>Breaks the vase even if a fighter stands in front of it and takes the hit.</summary>
    protected override void Strike(SceneObject thing)
    {
        base.Strike(thing);
        thing.Get<VaseBreak>()!.BreakVase(thing.Transform.Position, 1);
    }
}

/// <summary>
/// Waits until the cage is visible and the party is near it, or until the cage has been visible for a while. Until then, the cage can't be
/// opened.
/// </summary>
public sealed class TutorialWaiter_HeroRescueCageOnScreen : TutorialWaiter_InDungeon
{
    const float Reach = 10;

    /// <summary>Number of checks in which the cage must be visible if the party isn't near it.</summary>
    const int ChecksInView = 15;

    HeroRescueCage? _cage;
    int _seen;

    public TutorialWaiter_HeroRescueCageOnScreen(int tutorialId) : base(tutorialId) => waitBeforeChecking = 4;

    public override void Stop()
    {
        if (_cage != null && _cage.cageIntact.ActiveSelf)
            _cage.isClickable = true;
        base.Stop();
    }

    protected override void Search()
    {
        // The cage is only searched for in the dungeon of the side quest, because searching the whole scene is slow.
        if (GlobalVariables.Instance.currentDungeon_SO?.id != EventManager.GetActiveSideQuestSO()?.dungeonID)
            return;
        if (_cage == null)
            (_cage, _seen) = (Scenes.Find<HeroRescueCage>(), 0);
        if (_cage is not { cageIntact.ActiveSelf: true } cage)
            return;
        (cage.isClickable, cage.isForTutorial) = (false, true);
        if (IsInView(cage.Object) && ++_seen >= ChecksInView || DistanceToParty(cage.Object) <= Reach)
            Confirm(Wait.Seconds(.1f), () => CompleteAt(cage != null && (cage.isClickable = IsInView(cage.Object)) ? cage.Object : null));
    }
}
