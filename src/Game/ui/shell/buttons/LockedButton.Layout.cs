namespace Game;

partial class LockedButton
{
    static readonly Piece Shut = new("Shut", new Field(new(-1, -1, -1, -3), 10, Colour.Hex(0x120c22, .86f)));

    /// <summary>Covers the entry and all that is on it so far.</summary>
    /// <param name="rule">Says what opens it.</param>
    public static LockedButton Build(Ui ui, Component on, Action<LockedButton> rule) => on.Object.Add<LockedButton>(locked =>
    {
        rule(locked);
        ui.Within(on.Transform, () => locked.lockPanel = ui.Box("Lock", () =>
        {
            ui.Shade(Shut);
            var padlock = ui.Picture(Signs.Lock, colour: Theme.Gold, outline: 1.2f).At(Anchor.MiddleCenter, 0, -16, 19, 19);
            locked.requirementText = ui.Localized(Text.Sentence.Sized(12).Of(Theme.Cream)).Fill(new(2, 2, 24, 1));
            var rattle = padlock.Object.Add<TweenComponent>(static tween =>
            {
                (tween.target, tween.from, tween.to) = (TweenTarget.Rotate, new Vector3(0, 0, 28), Vector3.Zero);
                (tween.duration, tween.ease, tween.playsWhenEnabled) = (.6f, Ease.OutElastic, false);
            });
            // Takes the tap away from the entry.
            Ui.Pressable(ui.Here, () => rattle.Restart()).Sinks = false;
        }).Fill().Object);
    });
}
