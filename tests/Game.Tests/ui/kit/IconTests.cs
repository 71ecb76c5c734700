/*
 * Gathers the picture addresses in the JSON content and those made from the names of skills, and
 * checks that each leads to a sprite with a real drawing. The content is read first, because that
 * fills Assets.
 */
using System.Text.RegularExpressions;

namespace Game.Tests;

public sealed class IconTests
{
    /// <summary>A failure here names the addresses that Icons.cs should know. Flags are another matter.</summary>
    [Fact]
    public void EveryPictureThatTheContentNamesIsDrawn()
    {
        string content = Path.Combine(AppContext.BaseDirectory, "content");
        using var world = World.Start(new());
        try
        {
            GameStart.ReadContent(content);
        }
        catch (ContentException)
        {
            // Other tests tell of broken rules.
        }
        var named = Directory.EnumerateFiles(content, "*.json", SearchOption.AllDirectories)
            .SelectMany(static file => Regex.Matches(File.ReadAllText(file), """
                "((?:icons|frames|buttons|tiers)/[^"]+)"
                """.Trim()).Select(static match => match.Groups[1].Value))
            .Concat(Assets.All<Skill_Data_SO>().Select(static skill => "icons/skills/" + skill.Name));
        Assert.Equal([], named.Distinct().Where(static address => !IsDrawn(Assets.Find<Sprite>(address))));
    }

    /// <summary>
    /// A plain Sprite is a mere name without a drawing, so only types derived from it count. A
    /// ModelSprite counts if a model of its name exists.
    /// </summary>
    static bool IsDrawn(Sprite? sprite) => sprite switch
    {
        null => false,
        ModelSprite photograph => Model.Everything.Any(model => model.Name == photograph.Model),
        _ => sprite.GetType() != typeof(Sprite),
    };
}
