using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Tests;

namespace Game.Tests;

// Eyes and fingers. A card or a marker that is shown tells him of the hero, the item or the dungeon that it stands for.
partial class Player
{
    /// <summary>Seconds of a frame in a fight, and while he only waits for a screen.</summary>
    const double Frame = 1 / 30.0, IdleFrame = .1;

    /// <summary>Seconds between two taps, between two on the same button, for the guide's words, and until he gives up on a control.</summary>
    const double Pace = .3, Drumming = .1, Reading = 2, Patience = 8;

    /// <summary>What leads back to the camp, the first one first.</summary>
    static readonly string[] WaysBack = ["Back", "Close Details", "Leave Overview", "Leave Map"];

    /// <summary>The guide or a popup has come between.</summary>
    sealed class Interruption : Exception;

    /// <summary>A screen doesn't do what he expects.</summary>
    sealed class Stumble(string what) : Exception($"{what}. Shown: {string.Join(", ", Hand.Texts().Take(50))}");

    static MainMenuPanel Home => Shown<MainMenuPanel>();

    static double Wallet(CurrencyType currency)
    {
        var counter = Scenes.FindAll<CurrencyTextSetter>().Find(counter => counter.currencyType == currency && counter.increaseWithTween);
        Await(() => counter?.TweenPlaying != true);
        return counter is null ? 0 : Number(counter.currencyText);
    }

    /// <summary>Waits until a screen is there.</summary>
    static T Shown<T>() where T : Component
    {
        T? screen = null;
        Await(() => (screen = Scenes.Find<T>()) is not null, typeof(T).Name);
        return screen!;
    }

    static void Await(Func<bool> isTrue, [CallerArgumentExpression(nameof(isTrue))] string what = "")
    {
        for (double end = Clock.RealTime + Patience; !isTrue(); World.Step(IdleFrame))
        {
            if (Novice.Shown is not null || Scenes.Find<Popup_Base>() is not null)
                throw new Interruption();
            if (Clock.RealTime > end)
                throw new Stumble("He waited in vain for " + what);
        }
    }

    static void Pause(double seconds) => World.Advance(seconds, IdleFrame);

    static void Press(Component control, double pause = Pace) => Press(control.Object, pause);

    /// <summary>Waits until nothing covers it, and scrolls to it where it lies on a page.</summary>
    static void Press(SceneObject control, double pause = Pace)
    {
        Vector2? pixel = null;
        Await(() => Novice.Shown is null && ((pixel = Reach(control)) is not null || ScrollTowards(control)), control.Path);
        Hand.Tap(pixel!.Value);
        Pause(pause);
    }

    /// <summary>The control of this name within a screen.</summary>
    static void Press(Component screen, string name)
    {
        SceneObject? found = null;
        Await(() => (found = screen.GetAllInChildren<Selectable>().Find(control => control.Name == name)?.Object) is not null, name);
        Press(found!);
    }

    static bool TryPress(SceneObject? control) => TryTap(Reach(control));

    static bool TryTap(Vector2? place)
    {
        if (place is not { } pixel)
            return false;
        Hand.Tap(pixel);
        Pause(Pace);
        return true;
    }

    static Vector2? Reach(SceneObject? control) => control.OrNull() is { ActiveInHierarchy: true } ? Hand.Reach(control!) : null;

    static bool IsLit(Selectable control) => control is { CanBeUsed: true, Object.ActiveInHierarchy: true };

    static bool HasBadge(Component control) => control.Get<NotificationUI>()!.notificationObj.ActiveSelf;

    static bool IsLocked(Button entry) => entry.GetInChildren<LockedButton>()?.IsLocked == true;

    /// <summary>Always false: it isn't there yet.</summary>
    static bool ScrollTowards(SceneObject control)
    {
        if (control.GetInParents<ScrollView>() is { } page && Hand.Middle(control) is { } pixel)
            Turn(page, Math.Clamp((Hand.PixelOf(page.Viewport.Object).Y - pixel.Y) / PhoneFrame.Scale / 120, -4, 4));
        return false;
    }

    static void Turn(ScrollView page, float notches)
    {
        Input.Feed(Hand.PixelOf(page.Viewport.Object), held: false, new(0, notches));
        Pause(.2);
    }

    /// <summary>Scrolls through a list from where it stands to its end, and sees each cell once.</summary>
    static IEnumerable<T> Browse<T>(PooledList list) where T : Component
    {
        Pause(Pace);
        for (int next = 0, turns = 0; next < list.Data.Count; turns++)
        {
            if (list.Cells.FirstOrDefault(cell => cell.Index == next) is { } shown)
            {
                (next, turns) = (next + 1, 0);
                yield return shown.Get<T>()!;
            }
            else if (turns < 200)
            {
                Turn(list.View, list.Cells.Any(cell => cell.Index > next) ? 3 : -3);
            }
            else
            {
                throw new Stumble("A list doesn't scroll");
            }
        }
    }

    static void PressCell<T>(PooledList list, Func<T, bool> isWanted) where T : Component =>
        Press(Browse<T>(list).FirstOrDefault(isWanted) ?? throw new Stumble("A card is gone from its list"));

    static double Number(Label label) => Numbers(label).FirstOrDefault();

    /// <summary>As they are written: "1,250", "3.4K".</summary>
    static List<double> Numbers(Label label) => [.. Amount().Matches(label.PlainText).Select(static amount =>
        double.Parse(amount.Groups[1].Value, CultureInfo.InvariantCulture) * Math.Pow(1000,
            " KMB".IndexOf(amount.Groups[2].Value, StringComparison.Ordinal)))];

    [GeneratedRegex(@"(\d[\d,]*\.?\d*)([KMB]?)")]
    private static partial Regex Amount();

    /// <summary>From anywhere: does what the guide says, fights to the end, takes what is offered and closes the rest.</summary>
    void GoHome()
    {
        for (double since = Clock.RealTime; ; Pause(IdleFrame))
        {
            if (FollowGuide() || Fight() || TakeWhatIsOffered())
                since = Clock.RealTime;
            else if (Reach(Scenes.Find<MainMenuPanel>()?.mapButton.Object) is not null)
                return;
            else if (Clock.RealTime > since + 60)
                throw new Stumble("No way leads back to the camp");
            else
                StepBack();
        }
    }

    bool FollowGuide()
    {
        if (Novice.Shown is not { } step)
            return false;
        if (!_novice.Seen.Contains(step.tutorialId))
            Pause(Reading);
        if (Scenes.Find<QuestMenuPanel>() is not null)
            Chronicle.Doing = "Quests";
        _novice.FollowGuide();
        // He may have more to say.
        for (double end = Clock.RealTime + 1.5; Novice.Shown is null && Clock.RealTime < end;)
            World.Step(Frame);
        return true;
    }

    bool TakeWhatIsOffered()
    {
        if (Scenes.Find<StoreItemClaimPanel>() is { } reveal)
            return TryPress(reveal.claimButton) || TryPress(reveal.showAcquiredLootsUi.skipButton) || TryTap(Input.ScreenSize / 2);
        if (Scenes.Find<Popup_Base>() is not { } popup)
            return Visits == 0 && _novice.Seen.Count == 0 && GiveConsent();
        Chronicle.Doing = popup is Popup_OfflineEarnings ? "Expedition" : "Gifts";
        Pause(1);
        return popup.GetAllInChildren<Button>().Where(static button => button.Get<AdButton>() is null)
            .OrderBy(static button => button.Name != "Claim").Any(static button => TryPress(button.Object));
    }

    bool GiveConsent()
    {
        if (Hand.Reach("Accept") is not { } pixel)
            return false;
        Hand.Tap(pixel);
        Chronicle.NoteConsent();
        Pause(Pace);
        return true;
    }

    static void StepBack()
    {
        var buttons = Scenes.FindAll<Button>();
        _ = buttons.Exists(static button => button.Get<ClosePanelButton>() is not null && TryPress(button.Object))
            || WaysBack.Any(way => buttons.Exists(button => button.Name == way && TryPress(button.Object)));
    }

    /// <summary>Closes the screen in front.</summary>
    static void Close() => Await(static () => Scenes.FindAll<ClosePanelButton>().Exists(static close => TryPress(close.Object)));
}
