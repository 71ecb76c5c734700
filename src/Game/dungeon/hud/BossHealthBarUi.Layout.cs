/*
 * Lays out the boss bar and keeps the objects that UpdateHpBar and the enrage display change
 * later. Build creates the panel with its texts and bar, then two pills at the lower edge: the
 * enrage countdown and the enraged badge. Panel and pills start hidden, and ActivateBossHealthBar
 * shows the panel. Both pills occupy the same place, since Below gives them the same position and
 * size.
 */
namespace Game;

partial class BossHealthBarUi
{
    static readonly Piece Countdown = new("Countdown", new Field(default, 99, Theme.Ink.Cover(.78f)));

    /// <summary>Builds the bar. While it is shown, it covers the dungeon's name.</summary>
    public static BossHealthBarUi Build(Ui ui) => ui.Part<BossHealthBarUi>("Boss Health Bar", bar =>
    {
        bar.panel = ui.Box("Panel", () =>
        {
            ui.Layer(Pieces.PanelOf(Theme.Ink, MinibossColour), "Field");
            // UpdateHpBar switches this box off for a miniboss, which leaves the field in
            // MinibossColour as the panel's look.
            bar.accent = ui.Box("Accent", () =>
            {
                ui.Layer(Pieces.PanelOf(Theme.Ink, Theme.Danger), "Field");
                ui.Picture(Emblems.Studs(BossColour, isUpright: false)).At(Anchor.UpperCenter, 0, -6.5f, 32, 13);
            }).Fill().Object;
            bar.infoText = ui.Label("", Text.Value.Of(Colour.Hex(0xffd9a0)).Sized(16)).Named("Name").Top(18, down: 5, aside: 10);
            // Created before the bar, because ui.Bar takes it as its text.
            bar.hpText = ui.Label("", Text.Small.Of(Theme.White).Sized(12)).Named("Health");
            ui.Layer(Pieces.Pill, "Rim").Bottom(17, up: 4.5f, aside: 8.5f);
            bar.slider = ui.Bar(BossColour, text: bar.hpText).Bottom(14, up: 6, aside: 10);
            bar.fill = bar.slider.Bar!;
            ui.Here.Object.Add<TweenComponent>(static come =>
                (come.target, come.from, come.to, come.duration, come.ease) =
                    (TweenTarget.Move, new Vector2(0, 60), Vector2.Zero, .35f, Ease.OutCubic));
        }).Fill().Hidden();

        bar.enrageCountdown = Below(ui, "Enrage Countdown", Countdown, () => bar.enrageText = ui.Localized(Text.Heading).Fill(new(8, 8, 0, 0)));
        bar.enrageCountdown.Add<CanvasGroup>();
        // Showing the countdown doesn't start this fade, as playsWhenEnabled is false. It has to
        // be started through enrageTextFadeTween.
        bar.enrageTextFadeTween = bar.enrageCountdown.Add<TweenComponent>(static fade =>
            (fade.target, fade.from, fade.to, fade.duration, fade.playsWhenEnabled) = (TweenTarget.Fade, 1, 0, EnrageTextFadeTime, false));
        bar.enragedContainer = Below(ui, "Enraged", Pieces.Badge, () => ui.Row(() =>
        {
            ui.Picture(Signs.Flame, 16, Theme.Gold, outline: 1);
            ui.Label("Enraged!", Text.Value);
        }, gap: 4).Fill());
        bar.enragedContainer.Pops(from: 2.2f, seconds: .45f, Ease.OutBounce);
        bar.enrageTickSource = SoundSources.OneShots(bar.Transform, "Ticks");
        bar.enrageTickClips = Sounds.Row("EnrageTick");
    });

    static SceneObject Below(Ui ui, string name, Piece field, Action build)
    {
        var pill = ui.Box(name, () =>
        {
            ui.Layer(field, "Field");
            build();
        }).At(Anchor.LowerCenter, 0, -21, 160, 28);
        // Centres the pivot, so that the badge's pop scales around its middle.
        pill.Pivot = new(.5f);
        return pill.Hidden();
    }
}
