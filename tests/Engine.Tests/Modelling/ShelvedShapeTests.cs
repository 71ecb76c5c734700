/*
 * Checks with forced garbage collections that a ShelvedShape still has its shape after two calls
 * of Age, but makes a new one after three unless someone else holds it.
 */
using System.Runtime.CompilerServices;

namespace Engine.Tests;

public class ShelvedShapeTests
{
    [Theory]
    [InlineData(2, false, 1)]
    [InlineData(3, false, 2)]
    [InlineData(3, true, 1)]
    public void AShapeOutlastsTheCampAndIsThenMadeAnewUnlessItIsHeld(int scenesEnded, bool isHeld, int made)
    {
        var (count, holder) = (0, new List<Shape>());
        var shelved = new ShelvedShape(() => new() { Joint = ++count });
        Use(shelved, isHeld ? holder : null);
        for (int i = 0; i < scenesEnded; i++)
            ShelvedShape.Age();
        GC.Collect();
        Assert.Equal(made, shelved.Take().Joint);
        GC.KeepAlive(holder);
    }

    /// <summary>
    /// If this were inlined, the caller's frame could keep the shape alive during the collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static void Use(ShelvedShape shelved, List<Shape>? holder)
    {
        var shape = shelved.Take();
        holder?.Add(shape);
    }
}
