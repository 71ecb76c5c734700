namespace Game;

/// <summary>
/// Puts a cut-scene together, moment by moment. <see cref="At"/> sets the time and <see cref="Of"/> the actor for all calls that follow.
/// The room isn't known beforehand, so all places are relative to a fighter.
/// </summary>
sealed class Screenplay
{
    /// <summary>The actors of a cut-scene. Heroes are named after their class and are in the order of the first party.</summary>
    public enum Part { Mage, Warrior, Rogue, Boss }

    readonly CutScene _scene;
    readonly Timeline _timeline;
    readonly CameraTrack _cameras = new("Cameras");
    readonly SignalTrack _cues = new("Cues");
    readonly Dictionary<Part, AnimationTrack> _parts = [];
    readonly AssignCharacterToVCamForTimeline _casting;
    readonly AudioSource _sounds;
    readonly Lamp _keyLight;
    float _time, _walls = Game.Shot.HighWalls;
    Part _who;

    Screenplay(CutScene scene, AssignCharacterToVCamForTimeline casting)
    {
        (_scene, _timeline, _casting) = (scene, scene.timeline, casting);
        _sounds = casting.Get<AudioSource>()!;
        _keyLight = new SceneObject("Key Light", scene.Transform).Add<Lamp>(static lamp => (lamp.Colour, lamp.Range) = (new(1.5f, 1.2f, .9f), 9));
        _timeline.Add(_cameras);
        _timeline.Add(_cues).Call(0, scene.Begin);
    }

    /// <summary>Builds the timeline of a cut-scene. Its object is inactive, and is activated to play the cut-scene.</summary>
    public static Timeline Build(string name, float seconds, AssignCharacterToVCamForTimeline casting, FilmFrame frame, Action<Screenplay> write)
    {
        var top = new SceneObject(name, casting.Transform);
        top.SetActive(false);
        var timeline = top.Add<Timeline>(made => (made.PlaysOnActivation, made.IgnoreTimeScale, made.Duration) = (false, true, seconds));
        var cast = top.Add<TimelineInGameObjectAdder>();
        var play = new Screenplay(top.Add<CutScene>(scene => (scene.timeline, scene.frame) = (timeline, frame)), casting);
        write(play);
        foreach (var (part, track) in play._parts)
        {
            if (Enum.TryParse(track.Name, out CharacterClass hero))
                cast.charactersAndItemsToAddToTimelines.Add(new() { cClass = hero, animationTrackName_Character = track.Name });
            else
                (cast.addBoss, cast.animationTrackNameBoss) = (true, track.Name);
            // Lets the actors idle between their moves. In the last cut-scene the heroes are dead and lie still.
            if (part == Part.Boss || !play._scene.isLast)
                track.Clip(0, seconds, "Idle");
        }
        cast.addCharacters = true;
        return timeline;
    }

    public Screenplay At(float seconds)
    {
        _time = seconds;
        return this;
    }

    public Screenplay Of(Part who)
    {
        _who = who;
        Track(who);
        return this;
    }

    internal static string NameOfShot(string who) => $"{who} Shot";

    /// <summary>Cuts to a camera that moves around the current actor until the given second.</summary>
    /// <param name="turnsHim">If true, the actor turns by as much as the camera moves aside to avoid obstacles.</param>
    public Screenplay Shot(float until, Standpoint from, Standpoint to, float lens = 40, Ease ease = Ease.InOutSine, bool turnsHim = false)
    {
        var top = new SceneObject(NameOfShot($"{_who}"), _scene.Transform);
        var view = top.Add<VirtualCamera>(made => (made.FieldOfView, made.Damping, made.Priority, made.Noise) = (lens, 0, 0, _scene.noise));
        top.Add<Shot>(made =>
        {
            (made.scene, made.view, made.keyLight, made.walls) = (_scene, view, _keyLight, _walls);
            (made.span, made.from, made.to, made.ease, made.turnsSubject) = (new(_time, until), from, to, ease, turnsHim);
        });
        _cameras.Shot(_time, until, view);
        _casting.assignCharacterOrBossToVCamDatas.Add(
            new() { cam = view, assignBoss = _who == Part.Boss, assignCharacter = _who != Part.Boss, assingIndex = (int)_who });
        return this;
    }

    public Screenplay Move(string clip, float seconds, float speed = 1)
    {
        Track(_who).Clip(_time, _time + seconds, clip, speed);
        return this;
    }

    /// <summary>Schedules an effect at the position of the current actor.</summary>
    public Screenplay Effect(string name) => With(model => _scene.Show(name, model.Transform.Position, model.Transform.Rotation));

    public Screenplay Seen(bool isSeen) => With(model => _scene.SetSeen(model, isSeen));

    /// <summary>
    /// Turns all heroes towards the usual camera. The walls on that side are low, so they hardly block shots of the faces.
    /// </summary>
    public Screenplay FaceTheAudience()
    {
        _walls = Game.Shot.LowWalls;
        foreach (var hero in (ReadOnlySpan<Part>)[Part.Mage, Part.Warrior, Part.Rogue])
            Of(hero).With(model => _scene.Turn(model, CameraInGame.ToCamera));
        return this;
    }

    public Screenplay Face(Part other)
    {
        var track = Track(other);
        return With(model =>
        {
            if (track.Binding.OrNull() is { } goal)
                _scene.Turn(model, goal.Transform.Position - model.Transform.Position);
        });
    }

    /// <summary>
    /// Moves a living hero to a place between the boss and her door, and turns him to her. He stands <c>units</c> away from her and
    /// <c>aside</c> units to her left, but not behind the door. He stays there after the cut-scene.
    /// </summary>
    public Screenplay StandBeforeTheBoss(float units, float aside) => PutBeforeTheBoss(units, aside, isDead: false);

    /// <summary>Moves a dead hero to the place to which <see cref="StandBeforeTheBoss"/> would move a living one.</summary>
    public Screenplay LieBeforeTheBoss(float units, float aside) => PutBeforeTheBoss(units, aside, isDead: true);

    Screenplay PutBeforeTheBoss(float units, float aside, bool isDead)
    {
        var boss = Track(Part.Boss);
        return With(model =>
        {
            const float PastTheDoor = 2;
            if (boss.Binding.OrNull()?.Transform.Position is not { } her || Scenes.Find<BossRoomDoor>() is not { } door
                || model.GetInParents<Character_InGame>() is not { } hero || hero.isDead != isDead)
                return;
            var toDoor = (door.Transform.Position - her) with { Y = 0 };
            var place = her + Vector3.Transform(new(aside, 0, MathF.Min(units, toDoor.Length() - PastTheDoor)), LookRotation(toDoor));
            if (Ground.Nearest(place, within: 2, out var free))
                hero.Get<WalkAgent>()!.Warp(free);
            hero.Transform.Rotation = LookRotation(-toDoor);
        });
    }

    public Screenplay WalkUp(float units, float seconds) => Move("Walk", seconds).With(model => _scene.WalkUp(model, units, seconds));

    public Screenplay Sound(string name, float volume = 1)
    {
        var clip = Sounds.Get(name);
        return Cue(() => _sounds.PlayOneShot(clip, volume));
    }

    public Screenplay Shake(float strength, float seconds = .5f) => Cue(() => _scene.Shake(strength, seconds));

    public Screenplay Dim(float share, float seconds) => Cue(() => _scene.Dim(share, seconds));

    public Screenplay Caption(LocalizedString? title, LocalizedString line, Colour colour, float seconds) =>
        Cue(() => _scene.frame.Say(title, line, colour, seconds));

    /// <summary>Schedules a fade of the whole screen from one opacity of black to another: 0 is clear, 1 is black.</summary>
    public Screenplay Fade(float from, float to, float seconds) => Cue(() => _scene.frame.Fade(from, to, seconds));

    /// <summary>Marks the last cut-scene: the black bars stay at its end, because another scene follows.</summary>
    public Screenplay IsLast()
    {
        _scene.isLast = true;
        return this;
    }

    /// <summary>Schedules an action that gets the current actor's model. The action is skipped if the actor is missing.</summary>
    public Screenplay With(Action<SceneObject> act)
    {
        var track = Track(_who);
        return Cue(() =>
        {
            if (track.Binding.OrNull() is { } model)
                act(model);
        });
    }

    Screenplay Cue(Action act)
    {
        _cues.Call(_time, act);
        return this;
    }

    AnimationTrack Track(Part who) => _parts.TryGetValue(who, out var track) ? track : _parts[who] = _timeline.Add(new AnimationTrack($"{who}"));
}
