using Tests;

namespace Game.Tests;

// For whoever wants to know what each tap of a rich player leads to.
partial class GrandTour
{
    readonly HashSet<string> _tapped = [];

    /// <summary>Has everything tapped that a finger can reach at any stop, each thing once, and comes back there for the next one.</summary>
    /// <param name="tap">Gets the thing and where a finger meets it, and may do with it what it likes.</param>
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

    /// <summary>The long way home would be to answer every question.</summary>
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
            // Whatever is still in reach needs no way back.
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

    /// <summary>Waits for what is still on its way.</summary>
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
