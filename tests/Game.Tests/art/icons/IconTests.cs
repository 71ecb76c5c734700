using System.Collections;
using System.Reflection;
using Tests;

namespace Game.Tests;

public sealed class IconTests : IDisposable
{
    readonly IDisposable _world = World.Start(new());

    public IconTests()
    {
        try
        {
            GameStart.ReadContent(Shortcut.Content);
        }
        catch (ContentException)
        {
            // Other tests report broken rules of the content.
        }
    }

    public void Dispose() => _world.Dispose();

    /// <summary>If this fails, it lists the missing pictures and the places in the content that use them.</summary>
    [Fact]
    public void EveryPictureOfTheContentIsDrawn()
    {
        var shown = Assets.All<DataAsset>().SelectMany(static asset => SpritesIn(asset, asset.Name))
            .Concat(Assets.All<ItemDefinition>().Where(static item => item.HasAttribute("IconRef"))
                .Select(static item => Load(item.Name, item.Get<AssetReference>("IconRef"))))
            .Concat(Assets.All<Enemy_SO>().Select(static enemy => Load(enemy.Name, enemy.imgRef)))
            .Concat(Assets.All<ModularCharacter_SO>().Select(static look => Load(look.Name, look.characterSprite)))
            .ToArray();
        Assert.True(shown.Length > 500, $"Only {shown.Length} pictures were found.");
        Assert.Equal([], shown.Where(static one => !IsDrawn(one.sprite)).Select(static one => $"{one.place}: {one.sprite?.Name}").Distinct());
    }

    [Fact]
    public void SkillsAndUpgradesAreToldApart()
    {
        var pictures = Assets.All<Skill_Data_SO>().Select(static skill => skill.skillImage)
            .Concat(Assets.All<RetireUpgrade_SO>().Select(static upgrade => upgrade.img)).ToArray();
        Assert.Equal(pictures.Length, pictures.Select(static picture => picture.Name).Distinct().Count());
    }

    /// <summary>
    /// Checks the numbers by which texts refer to pictures: gold, power, mage, enemies,
    /// rogue, warrior and tap, and all numbers in the tables of currencies and elements.
    /// </summary>
    [Fact]
    public void PicturesWithinTextsHaveTheirNumbers()
    {
        TextPictures.Register();
        var table = GameConstants.Instance;
        int[] numbers = [0, 7, 8, 9, 10, 11, 25, .. table.currencyImages.Select(static row => row.currencyTextSpriteNumber),
            .. table.elementUiProperties.Select(static row => row.SpriteId)];
        Assert.Equal([], numbers.Where(static number => !IsDrawn(InlineSprites.Get(number)?.Sprite)));
    }

    static (string place, Sprite? sprite) Load(string owner, AssetReference? picture) => (owner, Assets.Find<Sprite>(picture?.Address ?? ""));

    /// <summary>
    /// Returns all pictures that a definition refers to, also within lists and
    /// rows. Leaves out other definitions, which are checked by themselves.
    /// </summary>
    static IEnumerable<(string place, Sprite? sprite)> SpritesIn(object holder, string place)
    {
        foreach (var field in holder.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
        {
            string here = $"{place}.{field.Name}";
            object? value = field.GetValue(holder);
            if (typeof(Sprite).IsAssignableFrom(field.FieldType))
            {
                yield return (here, (Sprite?)value);
                continue;
            }
            foreach (object? one in value is IEnumerable many and not string ? many.Cast<object?>() : [value])
            {
                if (one is Sprite sprite)
                    yield return (here, sprite);
                else if (one is not (null or EngineObject) && one.GetType().Assembly == typeof(Icons).Assembly && !one.GetType().IsEnum)
                {
                    foreach (var inner in SpritesIn(one, here))
                        yield return inner;
                }
            }
        }
    }

    static bool IsDrawn(Sprite? sprite) => sprite switch
    {
        null => false,
        ModelSprite photograph => Model.Find(photograph.Model) is not null,
        PortraitSprite portrait => Model.Find(portrait.Model) is not null,
        Collage collage => collage.Parts.All(static part => part.Sprite is null || IsDrawn(part.Sprite)),
        _ => sprite.GetType() != typeof(Sprite),
    };
}
