using Tests;

namespace Game.Tests;

// Taps everything that a player at the end of the game can reach. A test checks what each tap leads to.
partial class GrandTour
{
    readonly HashSet<string> _tapped = [];

    /// <summary>
    /// Visits all screens, and calls <paramref name="tap"/> once for each thing
    /// that can be tapped there. Returns to a screen if a tap has left it.
    /// </summary>
    /// <param name="tap">Called with the object and the pixel at which it can be tapped. It may change the game in any way.</param>
    public static void TapEverything(Action<SceneObject, Vector2> tap)
    {
        using var folder = new SaveFolder();
        using var monkey = Monkey.At(Age.End, folder, seed: 1);
        World.Advance(seconds: 8, frame: .1);
        var tour = new GrandTour(monkey, static _ => { });
        foreach (var currency in Enum.GetValues<CurrencyType>())
            Shortcut.SetMoney(currency, WidestAmount);
        ForgeTour.StockUp();
        ForgeTour.FindManyAffixes();

        tour.TapAll(() => tour.Finish(isWon: true), tap);
        tour.TapAll(() => tour.Finish(isWon: false), tap);
        string[][] inDungeon = [["Pause"], ["Pause", "Settings"]];
        foreach (string[] way in inDungeon)
            tour.TapAll(() => tour.Delve(way), tap);
        foreach (var (_, popup, payload) in Shortcut.Popups().ToList())
        {
            tour.TapAll(() =>
            {
                tour.ComeHome();
                EventManager.ShowPopup(popup, payload);
                World.Advance(seconds: 1.5, frame: .1);
            }, tap);
        }
        foreach (string[] way in (string[][])[.. OtherWays, .. HeroTour.Ways.Values, .. ForgeTour.Ways.Values,
            .. Monkey.Errands.Values.Where(static way => way[^1] != "ENTER")])
        {
            tour.ComeTo([]);
            for (int steps = 0; steps <= way.Length; steps++)
            {
                if (steps > 0)
                    tour.Go(way[steps - 1]);
                if (tour.Untapped() is null)
                    continue;
                tour.TapAll(() => tour.ComeTo(way[..steps]), tap);
                tour.ComeTo(way[..steps]);
            }
        }
        Locales.Selected = Locales.Available[0];
    }

    void ComeTo(string[] way)
    {
        ComeHome();
        ForgeTour.ForgetReforging();
        Go(way);
    }

    /// <summary>Returns to the camp by loading it again. This is faster than answering every question that a tap has opened.</summary>
    void ComeHome()
    {
        Scenes.Load(GameManager.MainScene);
        World.Advance(seconds: 1.5, frame: .1);
        if (Hand.Reach("OK") is { } browser)
            Hand.Tap(browser);
        _monkey.GoHome(strays: false);
    }

    void Delve(params string[] way)
    {
        ComeHome();
        Game.Enter(RealGame.SmallDungeon());
        World.Advance(seconds: 1, frame: .1);
        Go(way);
    }

    void Finish(bool isWon)
    {
        Delve();
        if (isWon)
            Game.Win();
        else
            Game.Lose();
        Game.Until(static () => Scenes.Find<DungeonClearMenu>() is not null);
        World.Advance(seconds: 3, frame: .1);
    }

    void TapAll(Action arrive, Action<SceneObject, Vector2> tap)
    {
        bool isThere = false;
        while (true)
        {
            // As long as something can still be reached, there is no need to return to the screen first.
            if (Untapped() is { } next)
            {
                isThere = false;
                _tapped.Add(next.Path);
                tap(next, Hand.Reach(next)!.Value);
                World.Advance(seconds: .3, frame: .1);
                continue;
            }
            if (isThere)
                return;
            arrive();
            isThere = true;
        }
    }

    /// <summary>
    /// Returns something that hasn't been tapped yet, or null. If there is
    /// nothing at once, waits a second for things that are still appearing.
    /// </summary>
    SceneObject? Untapped()
    {
        if (Find() is { } thing)
            return thing;
        World.Advance(seconds: 1, frame: .1);
        return Find();

        SceneObject? Find() => Scenes.FindAll<Selectable>().Where(static control => control.CanBeUsed).Select(static control => control.Object)
            .Concat(Scenes.FindAll<FingerSelectable>().Select(static touch => touch.Object))
            .FirstOrDefault(thing => !_tapped.Contains(thing.Path) && Hand.Reach(thing) is not null);
    }
}
