namespace Game;

/// <summary>The old affix and the new one. The roll is paid for, so the only way out is to choose.</summary>
public sealed class ReforgeLastChancePanel : Component
{
    /// <summary>The old one, the new one.</summary>
    public List<ReforgePanelAffixMenuAffixUi> affixUis = [];

    public SceneObject panel;
    public Action<ItemBonusStats>? GetNewAffixAction, KeepOldAffixAction;
    public ItemBonusStats newStat, oldStat;

    /// <param name="confirmation">Closes with either choice: it still holds the last, lower price.</param>
    internal static ReforgeLastChancePanel Build(Ui ui, SceneObject confirmation) => ui.Popup<ReforgeLastChancePanel>("Choice", choice =>
    {
        // Both look alike: the new one may be the worse.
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
        Option("New", "Take new", choice.OnClickGetNew);
    }, width: 376, hidden: true);

    /// <param name="newStat">Holds the new affix alone.</param>
    /// <param name="bonusStatIndex">Where the old one stands among those of the item.</param>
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
