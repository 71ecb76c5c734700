namespace Game;

/// <summary>
/// Shows the dialogs and notices of simulated services. They appear in front of the whole game and are always marked "Simulated".
/// </summary>
public sealed class SimulatedScreens : Component
{
    const float StripHeight = 68, SlimStripHeight = 44, StripSeconds = 3.5f;

    /// <summary>Seconds after which a notice counts as read, and so isn't shown again if it is interrupted.</summary>
    const float ReadingSeconds = 2;

    readonly Queue<(Sprite picture, string title, string text)> _strips = [];
    SceneObject? _strip;
    Ui _ui;

    /// <summary>Whether the main scene or a dungeon is visible, without a lesson or the loading screen in front of it.</summary>
    static bool HasRoomForStrips =>
        GlobalVariables.Instance.gameState is GameState.InMainScene or GameState.InGameScene && !PopupManager.IsLessonShown
            && Scenes.Find<LoadingPanel>() is not { obj.ActiveSelf: true };

    public static SimulatedScreens Build(Transform? parent)
    {
        var ui = Ui.Canvas("Simulated Screens", CanvasOrder.Outside, parent);
        return ui.Here.Object.Add<SimulatedScreens>(screens => screens._ui = ui);
    }

    /// <summary>Opens a window that blocks everything else. The builder gets an action that closes the window.</summary>
    public void Dialog(string name, Action<Ui, Action> build, float width = 348) => _ui.Popup<Sheet>(name, sheet =>
    {
        build(_ui, sheet.Close);
        _ui.SimulatedMark().At(Anchor.UpperCenter, 0, -11, 104, 22);
        // At the first launch, a dialog appears before any scene with sounds is loaded. So its buttons need a sound of their own.
        foreach (var click in sheet.GetAllInChildren<ButtonOnClickSfx>(inactive: true))
            click.withoutScene = Sounds.Get("Click1");
    }, width);

    /// <summary>Opens a window with a short text and a single button.</summary>
    public void Notice(string name, string title, string text, Action? closed = null) => Dialog(name, (ui, close) =>
    {
        ui.Label(title, Text.Heading);
        ui.Label(text, Text.Sentence);
        ui.Button("OK", close + closed, Theme.Confirm);
    });

    /// <summary>
    /// Shows a notice that slides in from an edge and leaves by itself. Several notices follow one after the other, and one that is
    /// interrupted too early is shown again.
    /// </summary>
    public void Strip(Sprite picture, string title, string text) => _strips.Enqueue((picture, title, text));

    protected override void Frame()
    {
        if (_strips.Count > 0 && _strip == null && HasRoomForStrips && Scenes.Find<Splash>() is null && !QuietMoment.IsSuspense)
            ShowStrip(_strips.Peek());
    }

    void ShowStrip((Sprite picture, string title, string text) strip) => _strip = _ui.Part<CanvasGroup>("Strip", group =>
    {
        group.BlocksPointer = false;
        _ui.Shade(Pieces.GoldPanel);
        // In a dungeon, the notice must fit between the ribbon of the result and the heroes' heads.
        var (height, down) = GlobalVariables.Instance.gameState == GameState.InGameScene ? (SlimStripHeight, 107) : (StripHeight, TopPanel.Height + 8);
        float picture = height * .76f, left = picture + 16, middle = height / 2;
        _ui.Picture(strip.picture).At(Anchor.MiddleLeft, 8, 0, picture, picture);
        _ui.Label(strip.title, Text.Gold, Anchor.MiddleLeft).Fill(new(left, 10, middle - 20, middle));
        _ui.Label(strip.text, Text.Sentence.Sized(14).Of(Theme.White), Anchor.UpperLeft).Fill(new(left, 10, middle - 1, 2));
        _ui.SimulatedMark().At(Anchor.UpperRight, 10, -9, 84, 19);
        // During a fight, the notice lies above the heroes' cards, because the boss and his loot are further up.
        bool hasCards = Scenes.Find<InGameHeroesMenu>() is not null;
        (hasCards ? group.Bottom(height, up: InGameHeroesMenu.Height + 8, aside: 8) : group.Top(height, down, aside: 8))
            .Object.Add<Sheet>(sheet => sheet.OnRead = () => _ = _strips.Dequeue());
    }).Object;

    sealed class Sheet : Component
    {
        /// <summary>Called when a notice was visible for long enough. Null for a window, which doesn't slide.</summary>
        public Action? OnRead { get; set; }

        public void Close()
        {
            Object.SetActive(false);
            Destroy(Object);
        }

        protected override void Created()
        {
            if (OnRead is not null)
                StartRoutine(Slide());
        }

        IEnumerator<Wait> Slide()
        {
            var rect = Object.Rect;
            // The notice slides in and out over the nearer edge of the screen.
            Vector2 shown = rect.AnchoredPosition, away = new(0, shown.Y > 0 ? -StripHeight - 6 : StripHeight + 6);
            rect.AnchoredPosition = away;
            Move(shown, Ease.OutBack);
            double start = Clock.RealTime;
            yield return Wait.Until(() => Clock.RealTime >= start + StripSeconds || !HasRoomForStrips);
            if (Clock.RealTime >= start + ReadingSeconds)
                OnRead!();
            Move(away, Ease.InQuad);
            yield return Wait.Real(.35f);
            Close();

            void Move(Vector2 to, Ease ease) =>
                Tweens.To(() => rect.AnchoredPosition, place => rect.AnchoredPosition = place, to, .3f).With(ease).On(TweenClock.Real)
                    .LivesWith(this);
        }
    }
}
