namespace Game;

partial class LockedButton
{
    static readonly Piece Shut = new("Shut",
        new(new(-1, -1, -1, -3), 10, Colour.Hex(0x120c22, .5f), Colour.Hex(0x120c22, .9f)),
        new(new(1.5f, 1.5f, 32, 1), 8, Colour.Hex(0x1c1632)));

    /// <summary>Adds a lock that covers a button and everything that was added to it before.</summary>
    /// <param name="rule">Sets the condition that opens the lock.</param>
    public static LockedButton Build(Ui ui, Component on, Action<LockedButton> rule) => on.Object.Add<LockedButton>(locked =>
    {
        rule(locked);
        locked.trim = on.Object.Add<RectMask>(static mask => mask.Overhang = new(1, 1));
        ui.Within(on.Transform, () => locked.lockPanel = ui.Box("Lock", () =>
        {
            ui.Shade(Shut);
            var padlock = ui.Picture(Signs.Lock, colour: Theme.Gold, outline: 1.2f).At(Anchor.UpperCenter, 0, 7, 21, 21);
            locked.requirementText = ui.Localized(Text.Sentence.Sized(12).Of(Theme.Cream)).Fill(new(3, 3, 32, 2));
            var rattle = padlock.Object.Add<TweenComponent>(static tween =>
            {
                (tween.target, tween.from, tween.to) = (TweenTarget.Rotate, new Vector3(0, 0, 28), Vector3.Zero);
                (tween.duration, tween.ease, tween.playsWhenEnabled) = (.6f, Ease.OutElastic, false);
            });
            // Catches taps, so that they don't reach the button below.
            Ui.Pressable(ui.Here, () => rattle.Restart()).Sinks = false;
        }).Fill().Object);
    });
}
