using Tests;

namespace Game.Tests;

// From time to time, the monkey goes to the camp and then makes one deal, such as a purchase.
partial class Monkey
{
    /// <summary>
    /// Seconds after which the way to the camp counts as blocked. The first fight and the tutorial after it take some minutes.
    /// </summary>
    const int LongestWayHome = 900;

    /// <summary>Names of the controls that lead back to the camp, in the order in which they are tried.</summary>
    static readonly string[] WaysOut =
    [
        "Cancel", "No, thanks", "Not yet", "Keep old", "Leave Overview", "Leave Map", "Continue", "Skip", "Claim loot", "BaseCamp",
        "Close Details", "CloseButton", "Show items", "Back", "Close", "Claim",
    ];

    /// <summary>The taps for each deal in the game, such as a purchase or a reward. All begin in the camp.</summary>
    public static readonly Dictionary<string, string[]> Errands = new()
    {
        ["fight"] = ["PLAY", "ENTER"],
        ["main quest"] = ["Quests", "Claim"],
        ["contract"] = ["Quests", "Contract/Claim"],
        ["mines"] = ["Quests", "Collect"],
        ["expedition"] = ["Map", "Expedition Arrow", "Details", "Claim"],
        ["calendar"] = ["Store", "Daily Gift", "Claim"],
        ["gear chest"] = ["Store", "Iron Chest/Open One", "Confirm"],
        ["hero chest"] = ["Store", "Guild Hero/Open One", "Confirm"],
        ["hero for sale"] = ["Store", "Hire", "Confirm"],
        ["gear for sale"] = ["Store", "Gear Shop/Buy"],
        ["Diamonds"] = ["Store", "gem_2/Purchase", "Purchase/Window/Buy"],
        ["bundle"] = ["Store", "Bundle", "Purchase Bundle", "Purchase/Window/Buy"],
        ["combine"] = [.. ForgeTour.Ways["Combine"], "Craft Button"],
        ["reforge"] = ForgeTour.Ways["Reforged"],
        ["salvage"] = [.. ForgeTour.Ways["Selection"], "Salvage Button", "Confirm"],
        ["enhance"] = [.. HeroTour.Ways["WornItem"], "Enhance"],
        ["train"] = [.. HeroTour.Ways["Training"], "Train Button", "CloseButton"],
        ["retire"] = [.. HeroTour.Ways["Retire"], "Retire Hero Menu/Retire", "Confirm"],
        ["legacy"] = [.. HeroTour.Ways["LegacyUpgrade"], "Buy"],
    };

    static bool IsHome => Scenes.Find<MainMenuPanel>() is { } home && Hand.Reach(home.mapButton.Object) is not null;

    /// <summary>Returns to the camp from anywhere. Fails the test if there is no way.</summary>
    /// <param name="strays">If true, the monkey sometimes presses another control on the way.</param>
    public void GoHome(bool strays = true)
    {
        for (double end = Clock.RealTime + LongestWayHome; !IsHome; World.Advance(seconds: .5, frame: .05))
        {
            if (Clock.RealTime > end)
                Fail("no way leads back to the camp");
            if (TutorialPanel.Current?.WantedTap is { } wanted)
                Do("follow the guide", () => Hand.Tap(wanted));
            else if (strays && _random.Next(8) == 0 && Control() is var (name, place))
                Press(name, place);
            else if (!WaysOut.Any(TryPress))
                Do("tap and wait", () => Hand.Tap(Input.ScreenSize / 2));
        }
    }

    /// <summary>Takes the steps of an errand as far as possible. Returns the first step that isn't possible, or null.</summary>
    public string? Run(string[] errand) => Array.Find(errand, step =>
    {
        for (int attempt = 0; attempt < 50; attempt++)
        {
            World.Advance(seconds: .15, frame: .05);
            if (TryPress(step))
                return false;
            ScrollTo(step);
            // The map only offers the next dungeon after a tap on "Continue".
            if (step == "ENTER")
                TryPress("Continue");
        }
        return true;
    });

    bool TryPress(string step)
    {
        foreach (var thing in Called(step))
        {
            if (Hand.Reach(thing) is not { } pixel)
                continue;
            Press(thing.Path, pixel);
            return true;
        }
        return false;
    }

    public static void ScrollTo(string step)
    {
        if (Called(step).FirstOrDefault() is { } thing && thing.GetInParents<ScrollView>() is { } list)
        {
            var middle = Hand.PixelOf(list.Object);
            Input.Feed(middle, held: false, new(0, (middle.Y - Hand.PixelOf(thing).Y) / 300));
        }
    }

    /// <summary>
    /// Returns the controls that a step can mean. The last name in the step is the control's own, the names before it appear in its path.
    /// </summary>
    static IEnumerable<SceneObject> Called(string step)
    {
        string[] names = step == ForgeTour.Card ? ["Item Card(Clone)"] : step.Split('/');
        return Scenes.FindAll<Selectable>().Select(static control => control.Object)
            .Where(thing => thing.Name == names[^1] && names.All(thing.Path.Contains));
    }
}
