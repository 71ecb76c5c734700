namespace Game;

/// <summary>
/// Builds the smith's two animations: one plays behind the menu, the other when the player crafts an item. Both are inactive at first.
/// </summary>
static class ForgeTimelines
{
    /// <summary>Times at which the hammer lands in the animation clip "SmithWork", in seconds.</summary>
    static readonly float[] Taps = [.7f, 1.5f, 2.3f];

    /// <summary>
    /// Times at which the hammer lands in the animation clip "SmithStrike", in seconds. They match the three blows of the sound "Crafting".
    /// </summary>
    static readonly float[] Blows = [.6f, 1.02f, 1.44f];

    const float IdleLength = 5, Reveal = 1.95f, Result = 2.9f, End = 3.2f;

    public static SceneObject Idle(ForgeYard smithy)
    {
        var timeline = Hidden("Idle Timeline");
        timeline.Add(new AnimationTrack("Smith") { Binding = smithy.smith }).Clip(0, IdleLength, "SmithWork");
        timeline.Add(new MoveTrack("Camera") { Binding = smithy.camera.Object }).Key(0, ForgeYard.AboveMenu.place, ForgeYard.AboveMenu.turn);
        var signals = timeline.Add(new SignalTrack("Sparks"));
        foreach (float tap in Taps)
            signals.Call(tap, smithy.Tap);
        timeline.Stopped += static again => again.Play();
        return timeline.Object;
    }

    public static SceneObject Craft(ForgeYard smithy, CraftingMenu menu)
    {
        var (far, near, nearest) = (ForgeYard.AboveMenu, ForgeYard.AtAnvil, ForgeYard.AtResult);
        var timeline = Hidden("Craft Timeline");
        timeline.PlaysOnActivation = false;
        timeline.Add(new AnimationTrack("Smith") { Binding = smithy.smith }).Clip(0, End, "SmithStrike");

        var camera = timeline.Add(new MoveTrack("Camera") { Binding = smithy.camera.Object }).Key(0, far.place, far.turn);
        var signals = timeline.Add(new SignalTrack("Signals")).Call(Blows[0], static () => MainSceneAudioManager.Instance?.PlayCraft());
        foreach (float blow in Blows)
        {
            signals.Call(blow, smithy.Strike);
            camera.Key(blow, near.place, near.turn).Key(blow + .04f, near.place + At(0, .07f, 0), near.turn).Key(blow + .2f, near.place, near.turn);
        }
        camera.Key(Reveal, near.place, near.turn).Key(Result, nearest.place, nearest.turn, Ease.OutQuad).Key(End, far.place, far.turn);

        signals.Call(Reveal, menu.craftingPanel.PlayItemCraftRarityAudio)
            .Call(Reveal, () => smithy.Announce(menu.craftingPanel.craftedRarity))
            .Call(Result, menu.ShowCraftingMenuAndResultFromTimelineSignal);
        return timeline.Object;
    }

    static Timeline Hidden(string name)
    {
        var holder = new SceneObject(name);
        holder.SetActive(false);
        return holder.Add<Timeline>();
    }
}
