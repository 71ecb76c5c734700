using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>The real game of a returning player. It is played from the camp up to the picture.</summary>
public abstract class Visit : Exhibit
{
    /// <summary>Seconds between the end of the play and the picture.</summary>
    protected const float Settling = 1.5f;

    protected static GlobalVariables State => GlobalVariables.Instance;

    /// <summary>Any of them can be looked at in another language: GALLERY_LANGUAGE=tr.</summary>
    protected virtual string Language => Environment.GetEnvironmentVariable("GALLERY_LANGUAGE") ?? "en";

    /// <summary>Seconds from the end of the play to the picture.</summary>
    protected virtual float Rest => 1.5f;

    protected virtual bool WithTools => false;

    public sealed override void Build()
    {
        Novice.Graduate();
        Simulation.Tell("consent.answer", "accept");
        global::Tests.HeroTour.SkipDailyGifts();
        GameStart.Begin(GalleryWindow.Content, WithTools);
        for (int tenths = 0; tenths < 300 && State.gameState != GameState.InMainScene; tenths++)
            World.Advance(seconds: .1, frame: .1);
        World.Advance(seconds: 4, frame: .1);
        Locales.Selected = Locales.Available.First(locale => locale.Code == Language);
        Play();
        World.Advance(seconds: Rest);
    }

    protected abstract void Play();

    /// <summary>Wins the first dungeons of the campaign, at the world tier that holds.</summary>
    protected static void Win(int dungeons)
    {
        foreach (var dungeon in State.allDungeons.Take(dungeons))
        {
            dungeon.DungeonCompleted();
            EventManager.DungeonCompleted(true, dungeon.id);
        }
    }

    protected static Character_Data Hire(CharacterClass characterClass, Rarity rarity)
    {
        var hero = new CharacterCreator().CreateCharacter(characterClass, rarity, -1);
        Scenes.Find<Character_Initer>()!.InitCharacter(hero, false);
        return hero;
    }
}
