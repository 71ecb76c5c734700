using System.Runtime.CompilerServices;

namespace Tests;

// How the player looks, presses and scrolls, and how he returns to the camp.
partial class Player
{
    /// <summary>Length of a frame in seconds: in a fight, and while the player only waits for a screen.</summary>
    public const double Frame = 1 / 30.0, IdleFrame = .1;

    /// <summary>
    /// Seconds between two taps, between two taps on the same button, for reading the tutorial, and for waiting until a control appears.
    /// </summary>
    const double Pace = .3, SameButtonPace = .1, Reading = 1.5, Patience = 8;

    /// <summary>Steps of the mouse wheel for one scroll. They move a list by less than its height, so that no row is missed.</summary>
    const int Notches = 3;

    const string Guide = "Old Wick";

    /// <summary>Headlines of the popups that open by themselves.</summary>
    static readonly string[] Popups = ["Welcome back!", "Daily gifts", "The event is over", "Don't miss it!"];

    /// <summary>
    /// Buttons that answer a popup or an open question. The player takes the first of these that exists. He needs "Resume" when he has hit the
    /// pause button instead of a chest beside it.
    /// </summary>
    static readonly string[] Answers = ["Claim", "Claim the reward", "No, thanks", "Close", "Not yet", "Keep old", "Cancel", "Continue", "Resume"];

    Eyes _eyes = new();
    bool _hasConsented;

    /// <summary>Thrown when the tutorial or a popup interrupts the player.</summary>
    sealed class Interruption : Exception;

    /// <summary>Thrown when a screen doesn't do what the player expects.</summary>
    sealed class Stumble(string what, Sight view) : Exception($"{what}. He sees: {view.Words.ReplaceLineEndings(" ")}");

    Sight View => _eyes.Look();

    static Vector2 Middle => PhoneFrame.Size / 2;

    bool IsHome => View.Control("MAP") is not null;

    bool GuideSpeaks => View.Says(Guide) && View.Shows("Parchment");

    bool HasPopup => Array.Exists(Popups, View.Says) && WayBack is null;

    bool IsInterrupted => GuideSpeaks || HasPopup;

    /// <summary>The back arrow in the upper left corner, or null. Such arrows further down turn pages.</summary>
    Control? WayBack => View.Signs("Back").FirstOrDefault(static arrow => arrow.Middle.Y > PhoneFrame.Size.Y * .8f);

    /// <summary>
    /// Returns how much of a currency the player has. The amount is beside the currency's picture at the top of the screen.
    /// </summary>
    double Wallet(string picture)
    {
        var bar = View.Within(new(0, PhoneFrame.Size.Y - 48, PhoneFrame.Width, 48));
        return bar.Picture(picture) is { } icon ? bar.All.Where(mark => mark.Words != "" && mark.Middle.X > icon.Middle.X)
            .MinBy(static mark => mark.Middle.X)?.Number ?? 0 : 0;
    }

    void Await(Func<bool> isTrue, [CallerArgumentExpression(nameof(isTrue))] string what = "")
    {
        for (double end = Clock.RealTime + Patience; ; World.Step(IdleFrame))
        {
            if (IsInterrupted)
                throw new Interruption();
            if (isTrue())
                return;
            if (Clock.RealTime > end)
                throw new Stumble("He waited in vain for " + what, View);
        }
    }

    T Await<T>(Func<T?> find, [CallerArgumentExpression(nameof(find))] string what = "") where T : class
    {
        T? found = null;
        Await(() => (found = find()) is not null, what);
        return found!;
    }

    static void Pause(double seconds) => World.Advance(seconds, IdleFrame);

    static void Tap(Vector2 place, double pause = Pace)
    {
        Hand.Tap(PhoneFrame.ToPixel(place));
        Pause(pause);
    }

    void Press(Control control, double pause = Pace) => Tap(IsInterrupted ? throw new Interruption() : control.Middle, pause);

    /// <summary>Waits until a control with this text is enabled, and presses it.</summary>
    void Press(string words, double pause = Pace) => Press(Await(() => Lit(words), words), pause);

    Control? Lit(string words) => View.Controls.Find(control => control.IsLit && control.Says(words));

    static bool TryPress(Control? control, double pause = Pace)
    {
        if (control is not { IsLit: true })
            return false;
        Tap(control.Middle, pause);
        return true;
    }

    void OpenTab(string words)
    {
        if (Await(() => Lit(words), words) is { IsOn: false } tab)
            Press(tab);
    }

    void Back(double pause = Pace) => Press(Await(() => WayBack), pause);

    /// <summary>Closes the frontmost window with its red cross.</summary>
    void Close(double pause = Pace) => Press(Await(() => View.Signs("Close").FirstOrDefault()), pause);

    // ------------------------------------------------------------ lists

    /// <summary>Scrolls the frontmost list. Returns false if the list is at its end.</summary>
    bool Scroll(int notches)
    {
        if (IsInterrupted)
            throw new Interruption();
        if (View.Page is not { } page)
            return false;
        // The pointer is at the edge of the list, because a row of cards in the middle could scroll instead.
        Input.Feed(PhoneFrame.ToPixel(page.Area.Middle with { X = page.Area.X + 2 }), held: false, new(0, notches));
        Pause(.2);
        return View.Page is { } after && MathF.Abs(after.Moved - page.Moved) > 1;
    }

    void ScrollToTheTop()
    {
        while (Scroll(3 * Notches))
        {
        }
    }

    /// <summary>Waits until nothing covers the list. An achievement hides the first rows for some seconds.</summary>
    void AwaitClearView()
    {
        for (double end = Clock.RealTime + Patience; Clock.RealTime < end && View.Controls.Exists(static control => control.IsObscured);)
            Pause(Pace);
    }

    /// <summary>Scrolls through a list from its current position to its end, and returns each card and button once.</summary>
    IEnumerable<Control> Browse()
    {
        HashSet<(float, float)> seen = [];
        do
        {
            AwaitClearView();
            if (View is not { Page: { } page } view)
                yield break;
            foreach (var control in view.Controls.Where(control => control.IsReadable && page.Area.Contains(control.Middle)))
            {
                if (seen.Add((MathF.Round(control.Middle.X / 7.3f), MathF.Round((control.Middle.Y - page.Moved) / 7.3f))))
                    yield return control;
            }
        }
        while (Scroll(-Notches));
    }

    /// <summary>
    /// Scrolls until a control is found that fits, or returns null. The search
    /// begins upwards, because the player has usually just read the list to its end.
    /// </summary>
    Control? Seek(Predicate<Control> isWanted)
    {
        foreach (int way in (ReadOnlySpan<int>)[Notches, -Notches])
        {
            do
            {
                AwaitClearView();
                if (View.Controls.Find(control => control.IsReadable && isWanted(control)) is { } found)
                    return found;
            }
            while (Scroll(way));
        }
        return null;
    }

    Control Find(Predicate<Control> isWanted, [CallerArgumentExpression(nameof(isWanted))] string what = "") =>
        Seek(isWanted) ?? throw new Stumble("He scrolled in vain for " + what, View);

    /// <summary>
    /// Finds a card that the player has read before, or an identical one. The card may have lost its mark "NEW" since then.
    /// </summary>
    Control Find(Control card) => Find(other => other.Words.Replace(" NEW", "") == card.Words.Replace(" NEW", ""), card.Words);

    // ------------------------------------------------------------ the way home

    /// <summary>
    /// Returns to the camp from anywhere. On the way, the player follows the
    /// tutorial, fights to the end, takes rewards and closes all other screens.
    /// </summary>
    void GoHome()
    {
        for (double since = Clock.RealTime; ; Pause(IdleFrame))
        {
            MindTheTime();
            if (FollowGuide() || Fight() || LeaveDungeon() || AnswerPopup() || WatchReveal() || GiveConsent())
                since = Clock.RealTime;
            else if (IsHome)
                return;
            else if (Clock.RealTime > since + 60)
                throw new Stumble("No way leads back to the camp", View);
            else
                _ = TryPress(WayBack) || TryPress(View.Signs("Close").FirstOrDefault()) || Answer();
        }
    }

    /// <summary>
    /// Taps where the tutorial wants it: into the golden frame, or on the text
    /// if there is no frame. Returns false if the tutorial doesn't speak.
    /// </summary>
    bool FollowGuide()
    {
        if (!GuideSpeaks)
            return false;
        Pause(Reading);
        if (View.Says("Reward"))
            Begins("Quests");
        if ((View.All.Find(static mark => mark is { Picture: "Ring", Hue: Hue.Orange }) ?? View.Text(Guide)) is { } wanted)
            Tap(wanted.Middle, pause: 0);
        // Waits a moment, because the tutorial may go on.
        for (double end = Clock.RealTime + 1.5; !GuideSpeaks && Clock.RealTime < end;)
            World.Step(Frame);
        return true;
    }

    bool Answer() => Array.Exists(Answers, words => TryPress(Lit(words)));

    bool AnswerPopup()
    {
        if (!HasPopup)
            return false;
        Begins(View.Says(Popups[0]) ? "Expedition" : "Gifts");
        Pause(1);
        return Answer();
    }

    /// <summary>Skips the animation of something that the player has bought or earned, and takes it.</summary>
    bool WatchReveal()
    {
        if (!View.Says("Tap to skip"))
            return WayBack is null && (TryPress(Lit("Claim")) || TryPress(Lit("Skip")));
        Tap(Middle);
        return true;
    }

    bool GiveConsent()
    {
        if (_hasConsented || WayBack is not null || !TryPress(Lit("Accept"), pause: 0))
            return false;
        _hasConsented = true;
        Consents();
        Pause(Pace);
        return true;
    }
}
