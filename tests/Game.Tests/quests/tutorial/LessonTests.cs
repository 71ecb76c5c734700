using System.Reflection;

namespace Game.Tests;

/// <summary>The code calls the steps of the tutorials by name. The numbers behind these names must be the same as in the content.</summary>
public sealed class LessonTests
{
    [Fact]
    public void EveryNameStandsForTheLessonThatIsCalledSo()
    {
        using var game = new RealGame();
        var tutorials = Assets.All<TutorialData_SO>();
        List<(string, int)> inContent = [.. Assets.All<Tutorial_SO>().Select(static step => (Plain(step.Name), step.tutorialId)).Order()];
        Assert.Equal(inContent, Constants(typeof(Lesson)).Order());
        foreach (var (name, place) in Constants(typeof(Lesson.Place)))
            Assert.Contains(tutorials, tutorial => tutorial.tutorialSteps.ElementAtOrDefault(place) is { } step && Plain(step.Name) == name);
        foreach (var tutorial in tutorials)
            Assert.Contains((tutorial.Name.Split(' ')[0], tutorial.tutorialId), Constants(typeof(Tutorial)));
    }

    static List<(string name, int value)> Constants(Type type) =>
        [.. type.GetFields(BindingFlags.Public | BindingFlags.Static).Select(static one => (one.Name, (int)one.GetRawConstantValue()!))];

    /// <summary>
    /// Turns the name of a step in the content into the name in the code: "Lesson: The Invaders' Card" becomes "TheInvadersCard".
    /// </summary>
    static string Plain(string entry) => string.Concat(entry.Split(": ")[1].Split(' ').Select(static word => char.ToUpperInvariant(word[0]) + word[1..]))
        .Replace("'", "", StringComparison.Ordinal);
}
