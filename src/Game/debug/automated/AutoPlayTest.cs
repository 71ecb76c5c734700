/*
 * Lets a dungeon run without a player, driven by the events of EventManager. The start of gameplay
 * gathers the scene's targets and starts a repeating routine for each action that is switched on
 * in DebugOptions: firing ultimates, breaking vases, opening chests and damaging enemies. Other
 * events only feed the lists and the counters. The end of the dungeon, won or lost, counts the
 * result, stops the routines and restarts the dungeon after a pause, so the cycle begins again.
 */
using System.Globalization;

namespace Game;

/// <summary>
/// Plays a dungeon again and again and counts what happens. The counters are static, because each run has a new component.
/// </summary>
public sealed class AutoPlayTest : Component
{
    /// <summary>Game seconds between the end of a run and the restart of the dungeon.</summary>
    const float PauseBetweenRuns = 7;

    /// <summary>A tap's damage in this test is the party's rating divided by this number.</summary>
    const double RatingPerPoint = 50;

    public static int dungeonsEntered, dungeonsCompleted, dungeonsFailed, enemiesKilled, itemsCollected;
    public static double goldCollected;
    public static DateTime startTime;

    public List<InGameUltimateUI> ultiButtons = [];
    public List<Renderer> vases = [];
    public List<ChestInGame> chests = [];
    public List<Enemy_Base> enemies = [];

    /// <summary>
    /// The invariant culture keeps the gold's decimal separator the same in every language.
    /// </summary>
    public static string Report => string.Create(CultureInfo.InvariantCulture,
        $"Dungeons Entered : {dungeonsEntered}\nDungeons Completed : {dungeonsCompleted}\nDungeons Failed : {dungeonsFailed}\n"
        + $"Enemies Killed : {enemiesKilled}\nItems Collected : {itemsCollected}\nGold Collected : {goldCollected}\n"
        + $"Test Time : {Readout.TimeSince(startTime)}");

    static DebugOptions Options => DebugOptions.Current;

    /// <summary>
    /// Leaves startTime alone. It is set again when a component is enabled while dungeonsEntered is
    /// 0.
    /// </summary>
    public static void ResetCounters() => goldCollected = dungeonsEntered = dungeonsCompleted = dungeonsFailed = enemiesKilled = itemsCollected = 0;

    public void RestartDungeon() => Get<DungeonManager>()!.RestartDungeon();

    /// <summary>
    /// The clamp gives every tap at least 1 damage and keeps the cast within the range of int. A
    /// rating of 1000 gives 20; a rating of 30 gives 0.6, which is raised to 1.
    /// </summary>
    internal static int TapDamageAt(double partyRating) => (int)Math.Clamp(partyRating / RatingPerPoint, 1, int.MaxValue);

    /// <summary>
    /// Whether the object's position or a corner of its bounds lies within the edges of
    /// the screen. The depth is ignored, so an object behind the camera can count, too.
    /// </summary>
    internal static bool IsOnScreen(Renderer? renderer)
    {
        if (!renderer.Exists() || Camera.Main is not { } camera)
            return false;
        var box = renderer.Bounds;
        bool isSeen = Shows(renderer.Transform.Position);
        // The three bits of the number choose the sign on each axis, so 0 to 7 cover all corners.
        // Corner 5 is binary 101 and gives (1, -1, 1). The loop ends at the first visible point.
        for (int corner = 0; corner < 8 && !isSeen; corner++)
            isSeen = Shows(box.Middle + box.Extents * At((corner >> 2 & 1) * 2 - 1, (corner >> 1 & 1) * 2 - 1, (corner & 1) * 2 - 1));
        return isSeen;

        bool Shows(Vector3 point) => camera.WorldToViewport(point) is { X: >= 0 and <= 1, Y: >= 0 and <= 1 };
    }

    protected override void Enabled()
    {
        Listen(true);
        // Only a component enabled before the first counted dungeon sets the time, so later runs
        // don't restart the clock.
        if (dungeonsEntered == 0)
            startTime = Clock.Now;
    }

    protected override void Started() => Readout.Show(this, static () => Report);

    protected override void Disabled() => Listen(false);

    void Listen(bool listens)
    {
        EventManager.Listen(ref EventManager.OnStartDungeonGameplay, StartDungeonGameplay, listens);
        EventManager.Listen(ref EventManager.OnDungeonCompleted, DungeonCompleted, listens);
        EventManager.Listen(ref EventManager.OnEnemySpawned, EnemySpawned, listens);
        EventManager.Listen(ref EventManager.OnEnemyDied, EnemyDied, listens);
        EventManager.Listen(ref EventManager.OnItemDropInGame, ItemDropped, listens);
        EventManager.Listen(ref EventManager.OnSetGoldPickupText, GoldCollected, listens);
    }

    void EnemySpawned(Enemy_Base enemy) => enemies.Add(enemy);

    void EnemyDied(Enemy_Base enemy) => enemiesKilled++;

    void ItemDropped(Item item) => itemsCollected++;

    void GoldCollected(Vector3 position, double amount) => goldCollected += amount;

    void StartDungeonGameplay()
    {
        if (Options.UseUltimateWhileAutoPlaying)
        {
            ultiButtons = Scenes.FindAll<InGameUltimateUI>();
            StartRoutine(Every(.5f, FireUltimates));
        }
        if (Options.BreakVases)
        {
            // OfType drops the tagged objects that have no renderer.
            vases = [.. SceneObject.FindAllWithTag(Marks.VaseTag).Select(static vase => vase.GetInChildren<Renderer>()).OfType<Renderer>()];
            StartRoutine(Every(1, BreakVases));
        }
        if (Options.OpenChests)
        {
            chests = SceneObject.FindAllWithTag(Marks.ChestTag).ConvertAll(static chest => chest.Get<ChestInGame>()!);
            StartRoutine(Every(1, OpenChests));
        }
        // Enemies have been added since they spawned, so no search is needed here. Without
        // tapping, nothing removes the dead ones, so those gathered so far are dropped.
        if (Options.TapOnEnemies)
            StartRoutine(Every(.3f, TapEnemy));
        else
            enemies.Clear();
        dungeonsEntered++;
    }

    void DungeonCompleted(bool isSuccesfull, int dungeonId)
    {
        if (Options.RandomizeSkillEveryDungeon)
        {
            foreach (var hero in GlobalVariables.Instance.selectedCharacterGroup.OfType<Character_Data>())
                RandomizeSkills(hero);
        }
        (isSuccesfull ? ref dungeonsCompleted : ref dungeonsFailed)++;
        // The routines never end by themselves and would otherwise go on working during the pause.
        StopAllRoutines();
        CallLater(PauseBetweenRuns, RestartDungeon);
    }

    /// <summary>
    /// Waits before the work, so the first call comes one interval after the start.
    /// </summary>
    static IEnumerator<Wait> Every(float seconds, Action work)
    {
        while (true)
        {
            yield return Wait.Seconds(seconds);
            work();
        }
    }

    void FireUltimates()
    {
        foreach (var ultimate in ultiButtons)
        {
            if (ultimate.IsUltimateReady)
                ultimate.ultimateButton.Get<Button>()!.Clicked.Raise();
        }
    }

    void BreakVases()
    {
        // FindAll returns a new list, so the loop can remove vases from the original. Those off
        // screen stay for a later round.
        foreach (var vase in vases.FindAll(IsOnScreen))
        {
            vase.GetInParents<VaseBreak>()!.BreakVase(vase.Transform.Position, 1);
            vases.Remove(vase);
        }
    }

    void OpenChests()
    {
        foreach (var chest in chests.FindAll(IsSeen))
        {
            chest.OnClick();
            chests.Remove(chest);
        }
    }

    void TapEnemy()
    {
        // Dead enemies must go first, because the search below takes the first visible enemy in
        // order of spawning, and only that one is hit.
        enemies.RemoveAll(static enemy => enemy.isDead);
        enemies.Find(IsSeen)?.TakeDamage(new()
        {
            damage = TapDamageAt(GlobalVariables.Instance.GetPartyRating()),
            combatTextType = CombatTextType.ClickDamage,
        });
    }

    static bool IsSeen(Component thing) => thing.Exists() && IsOnScreen(thing.GetInChildren<Renderer>());

    /// <summary>
    /// Chooses random skills for a hero, whether he has learned them or not. A slot keeps its skill if no other one is left.
    /// </summary>
    static void RandomizeSkills(Character_Data hero)
    {
        var tree = GlobalVariables.Instance.skillDatas.Find(tree => tree.characterClass == hero.characterClass)!;
        for (int slot = 0; slot < hero.selectedSkills.Count; slot++)
        {
            // The check for duplicates applies only to normal slots. It sees the slots already
            // changed and also excludes the slot's own skill. With skills A to D and A, B, C
            // selected, the first slot can only get D, then the second only A. The ultimate slot
            // may draw its present skill again.
            var candidates = tree.attacks.FindAll(skill => slot == Skills.UltimateSlot
                ? skill.skillType == SkillType.Ultimate
                : skill.skillType is not (SkillType.Passive or SkillType.Ultimate)
                    && !hero.selectedSkills.Exists(selected => selected?.skillId == skill.skillId));
            // The draw comes from the skills of the class, but the slot needs the hero's own entry
            // with the same id.
            if (candidates.Count > 0 && Dice.Pick(candidates) is var drawn)
                hero.selectedSkills[slot] = hero.skillDatas.Find(skill => skill.skillId == drawn.skillId);
        }
    }
}
