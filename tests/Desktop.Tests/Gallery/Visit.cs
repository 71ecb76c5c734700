using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>
/// A scene from the real game. It begins in the camp, with a player who has finished the tutorials. <see cref="Play"/> leads from there to
/// what the picture shows.
/// </summary>
public abstract class Visit : Exhibit
{
    /// <summary>Seconds between the end of <see cref="Play"/> and the picture, unless a scene overrides <see cref="Rest"/>.</summary>
    protected const float Settling = 1.5f;

    protected static GlobalVariables State => GlobalVariables.Instance;

    /// <summary>Code of the language, such as "tr". The environment variable GALLERY_LANGUAGE changes it for most scenes.</summary>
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

    /// <summary>Wins the first dungeons of the campaign at the current world tier.</summary>
    protected static void Win(int dungeons) => Shortcut.Win(State.allDungeons.Take(dungeons));

    protected static void WaitFor(Func<bool> isTrue)
    {
        for (int tenths = 0; tenths < 300 && !isTrue(); tenths++)
            World.Advance(seconds: .1, frame: .1);
    }
}
