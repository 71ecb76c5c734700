/*
 * Plays a timetable of camera movements. Build creates the people, four virtual cameras and the
 * table of steps; Move then starts the steps that are due and calculates the gradual changes
 * directly from the time. Show switches between the virtual cameras by activating one and
 * deactivating the others, and the brain on the real camera blends between them. The steps must
 * stay sorted by time, because Move looks at the next one alone.
 */
using Game;

namespace Desktop.Tests;

/// <summary>
/// All movements of a camera, one after the other: it frames a group, follows a hero, blends to another view, shakes, trembles from a blow,
/// zooms and turns around.
/// </summary>
public sealed class CameraMoves : Exhibit
{
    readonly List<Transform> _people = [];
    TextMesh _title;
    VirtualCamera _group, _follow, _near, _turning;
    ImpulseSource _blow;
    Transform _runner;
    /// <summary>
    /// Index of the next step to begin. It only grows, and equals the number of steps when all have
    /// begun.
    /// </summary>
    int _step;

    /// <summary>The movements: the second at which each one begins, its title, and the code that starts it.</summary>
    (float at, string title, Action begin)[] _steps;

    /// <summary>
    /// One picture for each step, taken before the next begins: 7.12 lies between the blow at 7.05
    /// and the zoom at 7.6. Whoever moves a step must move its picture, too.
    /// </summary>
    public override float[] Moments => [.9f, 2.15f, 3.2f, 4.35f, 5.4f, 6.35f, 7.12f, 8.2f, 9.6f];

    public override void Build()
    {
        var camera = Look(new(0, 10, 10), default);
        // A blend of .9 that starts at second 4 is over at 4.9, just before the title says
        // "Arrived" at 5.
        camera.Object.Add<CameraBrain>(static brain => brain.DefaultBlend = .9f);
        _title = Words("", At(0, 1.2f, 4.8f), .3f, 0xffd050, camera.Transform);
        Light(Mood.Day with { ShadowWidth = 34 });
        Land(new Random(6));

        var group = Thing("Group").Add<TargetGroup>();
        string[] people = ["Knight", "Mage", "Ranger"];
        for (int i = 0; i < people.Length; i++)
            _people.Add(Fighter(people[i], OnCircle(i * 2.1f, 1.2f), 180 - i * 40, isHero: true).Transform);
        // The runner remains a member of the group, so Move carries him along the circle while the
        // second camera follows him.
        _runner = _people[0];
        group.targets = [.. _people.Select(static one => new TargetSlot(one, 1, 1.1f))];

        _group = View("Group", At(4, 12, 12), default, view => (view.Follow, view.Framing) = (group.Transform, new() { distance = 8 }));
        _group.Damping = .4f;
        _follow = View("Follow", At(0, 6, 7), default, view => (view.Follow, view.FollowOffset, view.LookAt) = (_runner, At(2, 6, 7), _runner));
        _near = View("Near", At(2.4f, 3.2f, 8), At(0, .9f, 0), static view => view.FieldOfView = 34);
        _turning = View("Turning", At(0, 2.6f, 6), At(0, .8f, 0),
            view => (view.Follow, view.Framing, view.Aim) = (group.Transform, new() { distance = 9 }, new() { vertical = 24 }));
        // This camera is turned a little in every frame. With damping, it would lag behind.
        _turning.Damping = 0;
        _blow = Thing("Blow").Add<ImpulseSource>(static blow => blow.defaultVelocity = At(0, -9, 0));
        // Steps with an empty action change just the title. Their movement is calculated in Move
        // from the same seconds, 1 and 7.6, so these numbers must be changed in both places. The
        // same holds for 8.6.
        _steps =
        [
            (0, "Frames a group", () => Show(_group)),
            (1, "The group spreads", () => { }),
            (2.2f, "Follows one", () => Show(_follow)),
            (4, "Blends over", () => Show(_near)),
            (5, "Arrived", () => { }),
            (5.8f, "Shakes", () => _near.Noise = new() { amplitudeGain = 1.2f, frequencyGain = 6 }),
            (7.05f, "Is struck", () =>
            {
                // The shaking ends first, so that the blow is seen by itself.
                _near.Noise = null;
                _blow.GenerateImpulse();
            }),
            (7.6f, "Zooms out", () => { }),
            (8.6f, "Turns around", () => Show(_turning)),
        ];
    }

    static VirtualCamera View(string name, Vector3 from, Vector3 at, Action<VirtualCamera> setUp)
    {
        var view = Thing(name, from);
        // Switched off before the camera is added, so that no view is active until Show picks one.
        view.SetActive(false);
        view.Transform.LookAt(at);
        return view.Add(setUp);
    }

    void Show(VirtualCamera wanted)
    {
        foreach (var view in (ReadOnlySpan<VirtualCamera>)[_group, _follow, _near, _turning])
            view.Object.SetActive(view == wanted);
    }

    public override void Move(float time)
    {
        // A loop, because a long frame can pass the beginning of several steps. They still begin
        // in order.
        while (_step < _steps.Length && time >= _steps[_step].at)
        {
            _title.Text = _steps[_step].title;
            _steps[_step++].begin();
        }
        // The first factor rises from second 1 to 2, the second falls from 3 to 4; in between the
        // group stays spread. The radius grows from 1.2 to 4.8 at a spread of 1.
        float spread = Smooth(Math.Clamp(time - 1, 0, 1)) * Smooth(Math.Clamp(4 - time, 0, 1));
        for (int i = 0; i < _people.Count; i++)
            _people[i].Position = OnCircle(i * 2.1f + .5f, 1.2f + 3.6f * spread);
        _near.FieldOfView = 34 + 36 * Smooth(Math.Clamp(time - 7.6f, 0, 1));
        // 70 degrees per second, counted from the moment this view is shown: 0 at 8.6 and 70 at
        // the picture at 9.6.
        _turning.Aim!.horizontal = (time - 8.6f) * 70;
    }

    static void Land(Random random)
    {
        var ground = Terrain.Field(-18, -18, 18, 18, 1.2f, static (_, _) => -.02f,
            static place => Colour.Mix(Colour.Hex(0x5fae3c), Colour.Hex(0x93cf4e), Noise(place.X * .4f, place.Z * .4f)));
        Still(ground, shadows: ShadowMode.Off);
        for (int i = 0; i < 26; i++)
        {
            // At least 6 from the middle, and so outside the widest circle of the people, which is
            // 4.8.
            var place = OnCircle(i * .8f, random.Between(6, 15));
            Prop(random.Pick("Tree", "Pine", "Rock1", "Rock2"), place.X, place.Z, random.Next(360), random.Between(.8f, 1.2f));
        }
    }
}
