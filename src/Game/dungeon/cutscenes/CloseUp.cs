namespace Game;

/// <summary>
/// The camera that opens the first fight, in front of the heroes' faces. <see cref="FirstTimePlayInGameController"/> then moves it up and
/// over their heads.
/// </summary>
public sealed class CloseUp : Component
{
    public const string ObjectName = "Close-up";

    const float Way = FirstTimePlayInGameController.Glide * FirstTimePlayInGameController.Seconds / Clock.StepLength;
    const float NearLens = 72, FarLens = 46;

    /// <summary>
    /// Where the camera starts, relative to the party. High enough to look over a wall,
    /// because the first room is too small to show three heroes in a row from inside.
    /// </summary>
    static readonly Standpoint Start = new(-13, 6.3f, 4.7f, .45f);

    public static readonly Template Template = new(ObjectName, static top => top.Add<CloseUp>(closeUp =>
    {
        top.Name = ObjectName;
        closeUp.party = new SceneObject("Party", top.Transform).Add<TargetGroup>();
        new SceneObject("Key Light", top.Transform)
            .Add<Lamp>(static lamp => (lamp.Colour, lamp.Range) = (new(1.5f, 1.2f, .9f), 11));
        closeUp.view = top.Add<VirtualCamera>(view =>
            (view.LookAt, view.LookOffset, view.FieldOfView, view.Damping) = (closeUp.party.Transform, At(0, Start.Aim, 0), NearLens, .5f));
        closeUp.waiting = top.Add<Timeline>(static timeline => timeline.PlaysOnActivation = false);
    }));

    public VirtualCamera view;
    public TargetGroup party;

    /// <summary>Animations of the heroes before the fight begins.</summary>
    public Timeline waiting;

    Vector3 _start;

    protected override void Enabled()
    {
        EventManager.OnPlayableGroupInstantiated += TakePlace;
        EventManager.OnInGameTimelineFinished += ShowPlaceName;
    }

    protected override void Disabled()
    {
        EventManager.OnPlayableGroupInstantiated -= TakePlace;
        EventManager.OnInGameTimelineFinished -= ShowPlaceName;
    }

    protected override void LateFrame() =>
        view.FieldOfView = float.Lerp(NearLens, FarLens, Math.Min(1, Vector3.Distance(_start, Transform.Position) / Way));

    void TakePlace(List<PlayableCharacter_Base> heroes)
    {
        party.targets = [.. heroes.Select(static hero => new TargetSlot(hero.Transform, 1, 1))];
        var middle = heroes.Aggregate(Vector3.Zero, static (sum, hero) => sum + hero.Transform.Position) / heroes.Count;
        _start = Transform.Position = middle + Start.Offset(Shot.FreeSide(middle, heroes[0].Transform.Forward, Start, Start, others: []));
        Transform.Rotation = LookRotation(middle + CameraInGame.ToCamera * Way - _start);
        view.Snap();

        ReadOnlySpan<(string clip, float at, float seconds)> moves = [("LookAround", .3f, 3), ("Cheer", 3.2f, 1.5f), ("Stretch", .8f, 2.8f)];
        for (int i = 0; i < heroes.Count; i++)
        {
            var (clip, at, seconds) = moves[i];
            waiting.Add(new AnimationTrack(clip) { Binding = heroes[i].Object }.Clip(at, at + seconds, clip));
        }
    }

    void ShowPlaceName(int index)
    {
        if (index != InGameTimelineController.Opening)
            return;
        waiting.Play();
        var dungeon = GlobalVariables.Instance.currentDungeon_SO!;
        Scenes.Find<FilmFrame>()?.Say(
            new(LocalizationTable.Dungeons, dungeon.locationNameKey), new(LocalizationTable.Dungeons, dungeon.dungeonNameKey), Theme.Gold, 4.4f);
    }
}
