/*
 * Checks that a particle system handed out by ParticleParts.New can be destroyed and handed out
 * again without traces of its earlier use. Settings collects the writable properties by
 * reflection, Other picks a changed value for each, and Describe takes a snapshot that two systems
 * can be compared by. The second test checks that a delayed Destroy dies with the use it was meant
 * for.
 */
using System.Reflection;

namespace Engine.Tests;

public class ParticlePartsTests
{
    /// <summary>
    /// Reflection brings a newly added public property into the test without an edit here.
    /// Inherited properties are left out by the check on the declaring type.
    /// </summary>
    static readonly PropertyInfo[] Settings = [.. typeof(ParticleSystem).GetProperties()
        .Where(static setting => setting.DeclaringType == typeof(ParticleSystem) && setting.SetMethod is { IsPublic: true })];

    static ParticleSystem Part() => ParticleParts.New("Part", new SceneObject("Effect").Transform);

    static object?[] Describe(ParticleSystem system) =>
    [
        .. Settings.Select(setting => setting.GetValue(system)), system.IsRunning, system.IsPlaying, system.Count,
        system.Object.Path, system.Object.Tag, system.Object.Layer, system.Object.GetAll<Component>().Count,
        system.Transform.Matrix, system.Transform.ChildCount, system.Transform.IsDestroyed,
    ];

    /// <summary>
    /// A null value matches none of the type patterns, so Curve and Shape are recognised by the
    /// declared type of the property. Whatever is left gets a colour, so a property of a new type
    /// needs its own arm, or SetValue throws on the mismatch.
    /// </summary>
    static object Other(object? value, Type type) => value switch
    {
        bool flag => !flag,
        float number => number + .5f,
        int number => number + 1,
        Enum => Enum.ToObject(type, 1),
        Vector3 vector => vector + Vector3.One,
        Spread => new Spread(3, 4),
        Burst[] => new Burst[] { new(0, 5), new(.1f, 5) },
        Gradient => Gradient.White,
        _ when type == typeof(Curve) => new Curve((0, 1), (1, 2)),
        _ when type == typeof(Shape) => new Shape(),
        _ => Colour.Black,
    };

    [Fact]
    public void APartThatComesBackRemembersNothing()
    {
        using var world = World.Start();
        var (fresh, used) = (Part(), Part());
        object?[] atFirst = Describe(fresh);
        foreach (var setting in Settings)
            setting.SetValue(used, Other(setting.GetValue(used), setting.PropertyType));
        (used.Name, used.Object.Tag, used.Object.Layer) = ("Used", "Marked", 3);
        (used.Transform.LocalPosition, used.Transform.LocalEulerAngles, used.Transform.LocalScale) = (Vector3.One, new(10, 20, 30), new(2));
        used.Object.NewChild("Child", default);
        used.Object.Add<Lamp>();
        World.Advance(seconds: .55);
        // The untouched part is described at the same age of .55 seconds that the reused part
        // reaches at the end, so that the particle counts can be compared too.
        object?[] later = Describe(fresh);
        used.IsEnabled = false;
        used.Object.SetActive(false);
        // Destroying the parent takes the part with it. The short advance afterwards lets that
        // happen before a part is requested again.
        EngineObject.Destroy(used.Transform.Parent!.Object);
        World.Advance(seconds: .1);

        Assert.Same(used, Part());
        Assert.Equal(atFirst, Describe(used));
        World.Advance(seconds: .55);
        Assert.Equal(later, Describe(used));
    }

    [Fact]
    public void AnEndThatWasPlannedForAPartDoesNotStrikeTheNextOne()
    {
        using var world = World.Start();
        var first = Part();
        EngineObject.Destroy(first.Object, delay: 1);
        first.StartRoutine(EndAtTheLastMoment());
        List<ParticleSystem> next = [];
        for (int frame = 0; frame < 5; frame++)
        {
            World.Step(.02);
            next.Add(Part());
        }
        World.Advance(seconds: 2);
        // Proves that the first part really was handed out again. Without this, the check below
        // would pass even if nothing were reused.
        Assert.Contains(first, next);
        Assert.All(next, static part => Assert.False(part.IsDestroyed));

        IEnumerator<Wait> EndAtTheLastMoment()
        {
            yield return Wait.EndOfFrame;
            EngineObject.Destroy(first.Transform.Parent!.Object);
        }
    }
}
