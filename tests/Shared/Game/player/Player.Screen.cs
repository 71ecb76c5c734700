using System.Runtime.CompilerServices;

namespace Tests;

// Looking, pressing and scrolling, and the way back to the camp.
partial class Player
{
    /// <summary>Seconds of a frame in a fight, and while he only waits for a screen.</summary>
    public const double Frame = 1 / 30.0, IdleFrame = .1;

    /// <summary>Seconds between two taps, between two on the same button, for the guide's words, and until he gives up on a control.</summary>
    const double Pace = .3, Drumming = .1, Reading = 1.5, Patience = 8;

    /// <summary>Of the wheel: less than the shortest list is high.</summary>
    const int Notches = 3;

    const string Guide = "Old Wick";

    /// <summary>The headlines of what comes unasked.</summary>
    static readonly string[] Popups = ["Welcome back!", "Daily gifts", "The event is over", "Don't miss it!"];

    /// <summary>What he answers them, and a question that he has left open: the first one that is offered.</summary>
    static readonly string[] Answers = ["Claim", "Take the reward", "No, thanks", "Close", "Not yet", "Keep old", "Cancel", "Continue"];

    Eyes _eyes = new();
    bool _hasConsented;

    /// <summary>The guide or a popup has come between.</summary>
    sealed class Interruption : Exception;

    /// <summary>A screen doesn't do what he expects.</summary>
    sealed class Stumble(string what, Sight view) : Exception($"{what}. He sees: {view.Words.ReplaceLineEndings(" ")}");

    Sight View => _eyes.Look();

    static Vector2 Middle => PhoneFrame.Size / 2;

    bool IsHome => View.Control("MAP") is not null;

    bool GuideSpeaks => View.Says(Guide) && View.Shows("Parchment");

    bool HasPopup => Array.Exists(Popups, View.Says) && WayBack is null;

    bool IsInterrupted => GuideSpeaks || HasPopup;

    /// <summary>The arrow in the upper left corner. Those further down turn pages.</summary>
    Control? WayBack => View.Signs("Back").FirstOrDefault(static arrow => arrow.Middle.Y > PhoneFrame.Size.Y * .8f);

    /// <summary>The number beside that picture along the top edge.</summary>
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

    /// <summary>Waits until a button with these words is lit.</summary>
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

    /// <summary>With the red cross of the window in front.</summary>
    void Close(double pause = Pace) => Press(Await(() => View.Signs("Close").FirstOrDefault()), pause);

    // ------------------------------------------------------------ lists

    /// <summary>False at the end of the list.</summary>
    bool Scroll(int notches)
    {
        if (IsInterrupted)
            throw new Interruption();
        if (View.Page is not { } page)
            return false;
        // At the rim, where no strip of cards takes the wheel for itself.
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

    /// <summary>A note that comes down from the top edge hides the first rows for some seconds.</summary>
    void AwaitClearView()
    {
        for (double end = Clock.RealTime + Patience; Clock.RealTime < end && View.Controls.Exists(static control => control.IsObscured);)
            Pause(Pace);
    }

    /// <summary>Scrolls through a list from where it stands to its end, and sees each of its cards and buttons once.</summary>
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

    /// <summary>Scrolls until he sees it: up first, because he has mostly just read the list.</summary>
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

    /// <summary>The card that he has read before, or its twin. Only the first time is it marked as new.</summary>
    Control Find(Control card) => Find(other => other.Words.Replace(" NEW", "") == card.Words.Replace(" NEW", ""), card.Words);

    // ------------------------------------------------------------ the way home

    /// <summary>From anywhere: does what the guide says, fights to the end, takes what is offered and closes the rest.</summary>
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

    /// <summary>He taps into the golden frame at the hand, and on the words where there is no hand.</summary>
    bool FollowGuide()
    {
        if (!GuideSpeaks)
            return false;
        Pause(Reading);
        if (View.Says("Reward"))
            Begins("Quests");
        if ((View.All.Find(static mark => mark is { Picture: "Ring", Hue: Hue.Orange }) ?? View.Text(Guide)) is { } wanted)
            Tap(wanted.Middle, pause: 0);
        // He may have more to say.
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

    /// <summary>The film and the cards of something that he has bought or earned.</summary>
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
