using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>The real game of a returning player. It is played from the camp up to the picture.</summary>
public abstract class Visit : Exhibit
{
    /// <summary>Seconds between the end of the play and the picture, unless a scene wants another <see cref="Rest"/>.</summary>
    protected const float Settling = 1.5f;

    protected static GlobalVariables State => GlobalVariables.Instance;

    /// <summary>Any of them can be looked at in another language: GALLERY_LANGUAGE=tr.</summary>
    protected virtual string Language => Environment.GetEnvironmentVariable("GALLERY_LANGUAGE") ?? "en";

    protected virtual float Rest => Settling;

    protected virtual bool WithTools => false;

    public sealed override void Build()
    {
        Shortcut.Return();
        GameStart.Begin(Shortcut.Content, WithTools);
        WaitFor(static () => State.gameState == GameState.InMainScene);
        World.Advance(seconds: 4, frame: .1);
        Locales.Selected = Locales.Available.First(locale => locale.Code == Language);
        Play();
        World.Advance(seconds: Rest);
    }

    protected abstract void Play();

    /// <summary>Wins the first dungeons of the campaign, at the world tier that holds.</summary>
    protected static void Win(int dungeons) => Shortcut.Win(State.allDungeons.Take(dungeons));

    protected static void WaitFor(Func<bool> isTrue)
    {
        for (int tenths = 0; tenths < 300 && !isTrue(); tenths++)
            World.Advance(seconds: .1, frame: .1);
    }
}
