namespace Game;

partial class WorkSlotUi
{
    const float Width = 112, Height = 132, Edge = 2.6f;

    /// <summary>Height of the band at the bottom of the slot, which holds the text.</summary>
    protected const float Band = 40;

    /// <summary>Builds the three slots in a row.</summary>
    public static List<T> BuildRow<T>(Ui ui) where T : WorkSlotUi, new()
    {
        List<T> slots = [];
        ui.Row(() => slots.AddRange(Enumerable.Range(0, WorkSlots.Count).Select(index => ui.Part<T>($"Hero Slot {index}", slot =>
        {
            slot.index = index;
            slot.Lay(ui);
        }).Wide(Width).Tall(Height))), gap: 9, name: "Hero Slots");
        return slots;
    }

    /// <summary>Lets subclasses add marks, which are drawn over the portrait but behind the text.</summary>
    protected virtual void LayMarks(Ui ui) { }

    void Lay(Ui ui)
    {
        var plain = GameConstants.Instance.characterSlotRarityOutlineAndAccentsNormal;
        (defaultOutline, defaultBackground, defaultAccent) = (plain.outline, plain.background, plain.accent);
        (plusSprite, lockedSprite) = (Emblems.Medal(Signs.Plus, Theme.Confirm), Emblems.Medal(Signs.Lock, Theme.Edge));
        button = Ui.Pressable(this, OnClick);
        button.LooksDim = false;

        ui.Layer(Pieces.CardFrame(Theme.Ink), "Shadow");
        // The text isn't part of the frame: a locked slot has a faded frame, but its text must stay readable.
        frame = ui.Box("Frame", () =>
        {
            outlineImg = ui.Shade(defaultOutline).Named("Outline");
            backgroundImg = ui.Layer(defaultBackground, "Background");
            characterAddressableImage = ui.LoadedPicture("Portrait").At(Anchor.UpperCenter, 0, 4, 90, 90);
            characterImg = characterAddressableImage.image;
            plusIcon = ui.Picture(plusSprite).Named("Plus").At(Anchor.UpperCenter, 0, 22, 50, 50);
            classIcon = ui.Picture(Signs.Sword, outline: 1.3f).Named("Class").At(Anchor.UpperRight, 8, 8, 17, 17);
            LayMarks(ui);
            ui.Layer(Pieces.CardFoot, "Band").Bottom(Band, up: Edge, aside: Edge);
            accentLImg = ui.Picture(defaultAccent).At(Anchor.LowerLeft, -4, Band - 3, 11, 11);
            accentRImg = ui.Picture(defaultAccent).At(Anchor.LowerRight, -4, Band - 3, 11, 11);
        }).Fill().Object.Add<CanvasGroup>();
        infoText = ui.Localized(Text.Label.Of(Theme.Cream)).Named("Info").Bottom(Band - 4, up: Edge + 2, aside: 7);
    }
}
