namespace Game;

/// <summary>Lets the player choose between the old affix and the new one. The roll is already paid, so there is no way to cancel.</summary>
public sealed class ReforgeLastChancePanel : Component
{
    /// <summary>Rows with the old affix and the new one, in this order.</summary>
    public List<ReforgePanelAffixMenuAffixUi> affixUis = [];

    public SceneObject panel;
    public Action<ItemBonusStats>? GetNewAffixAction, KeepOldAffixAction;
    public ItemBonusStats newStat, oldStat;

    /// <param name="confirmation">
    /// Popup in which the player confirmed the roll. Closes with either choice, because the price that it shows is out of date.
    /// </param>
    internal static ReforgeLastChancePanel Build(Ui ui, SceneObject confirmation) => ui.Popup<ReforgeLastChancePanel>("Choice", choice =>
    {
        // Both options look alike, because the new affix may be the worse one.
        void Option(string name, string words, Action take) => ui.Panel(() =>
        {
            choice.affixUis.Add(ReforgePanelAffixMenuAffixUi.Build(ui, "Affix"));
            var chosen = ui.Button(words, take, Theme.Confirm);
            chosen.Clicked.Bind(() => confirmation.SetActive(false));
            ClosePanelButton.On(chosen, choice.Object);
        }, gap: 8, name: name);

        choice.panel = choice.Object;
        (choice.Get<Canvas>()!.OverrideSorting, choice.Get<Canvas>()!.SortingOrder) = (true, CanvasOrder.Decision);
        ui.Label("Which affix do you keep?", Text.Heading.Sized(26));
        Option("Old", "Keep old", choice.OnClickKeepOld);
        Option("New", "Keep new", choice.OnClickGetNew);
    }, width: 376, hidden: true);

    /// <param name="newStat">Contains only the new affix.</param>
    /// <param name="bonusStatIndex">Index of the old affix among the item's affixes.</param>
    public void Init(Item item, ItemBonusStats newStat, ItemBonusStats oldStat, int bonusStatIndex,
        Action<ItemBonusStats>? GetNewAffixAction, Action<ItemBonusStats>? KeepOldAffixAction)
    {
        (this.newStat, this.oldStat, this.GetNewAffixAction, this.KeepOldAffixAction) = (newStat, oldStat, GetNewAffixAction, KeepOldAffixAction);
        affixUis[0].Init(bonusStatIndex, oldStat, bonusStatIndex, item.Rarity());
        affixUis[1].Init(0, newStat, 0, item.Rarity());
        panel.SetActive(true);
    }

    public void OnClickGetNew() => GetNewAffixAction?.Invoke(newStat);

    public void OnClickKeepOld() => KeepOldAffixAction?.Invoke(oldStat);
}
