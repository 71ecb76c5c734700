namespace Game;

static class SimulatedNote
{
    /// <summary>Adds a line that says that the other players are simulated.</summary>
    public static RectTransform OthersAreSimulated(this Ui ui) => ui.Row(() =>
    {
        ui.SimulatedMark().Wide(76).Tall(18);
        ui.Label("The other players are simulated on this device.", Text.Sentence.Sized(13), Anchor.MiddleLeft).Wide().Wraps = false;
    }, name: "Simulated Note").Tall(18);
}
