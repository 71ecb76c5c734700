namespace Game;

/// <summary>Lists the affixes that can be reforged: at first all except mythic ones, later only the one that was reforged before.</summary>
public sealed class ReforgePanelAffixPanel : Component
{
    const int MostAffixes = 4;

    public List<ReforgePanelAffixMenuAffixUi> affixUis = [];

    /// <summary>Note for an item that was reforged before: only the same affix can be reforged again.</summary>
    public SceneObject lockedUi;

    /// <summary>Note for an item that was never reforged: the player should choose the affix well.</summary>
    public SceneObject placeHolder;

    internal static ReforgePanelAffixPanel Build(Ui ui, Action<Toggle> changed) => ui.Part<ReforgePanelAffixPanel>("Affixes", panel =>
    {
        SceneObject Note(Sign sign, Action words) => ui.Panel(() => ui.Hint(sign, Theme.Gold, words), Pieces.Inset, name: "Note")
            .At(ReforgePanel.BesideCard, 54, 277, 52).Object;
        panel.placeHolder = Note(Signs.Hammer, () => ui.Label("Choose well: only one affix per item can be rerolled.", Text.Sentence).AsHint());
        panel.lockedUi = Note(Signs.Lock, () => ui.Label("Only this affix can be rerolled.", Text.Sentence).AsHint());

        var group = panel.Object.Add<ToggleGroup>(static made => made.AllowsNone = true);
        ui.Column(() =>
        {
            for (int place = 1; place <= MostAffixes; place++)
                panel.affixUis.Add(ReforgePanelAffixMenuAffixUi.BuildChoice(ui, $"Affix {place}", group, changed));
        }, gap: 4).Fill(new(0, 0, ItemCardUi.Height + 10, 0));
    }, hidden: true);

    public void Init(Item item)
    {
        Clear();
        var affixes = ItemBonusStats.Of(item);
        int bound = item.Get<int>("RerolledAffixIndex");
        bool isBound = CanBeRolled(affixes, bound);
        lockedUi.SetActive(isBound);
        placeHolder.SetActive(!isBound);
        Object.SetActive(true);
        if (isBound)
        {
            affixUis[0].Init(bound, affixes, bound, item.Rarity());
            affixUis[0].Get<Toggle>()!.IsOn = true;
            return;
        }
        for (int i = 0; i < affixUis.Count; i++)
        {
            if (CanBeRolled(affixes, i))
                affixUis[i].Init(-1, affixes, i, item.Rarity());
        }
    }

    public void Disable()
    {
        Clear();
        Object.SetActive(false);
    }

    static bool CanBeRolled(ItemBonusStats affixes, int index) =>
        index >= 0 && index < affixes.statids.Count
        && GameConstants.Instance.FindAffix(affixes.statids[index]) is not (null or ItemStatBonusMythicSO);

    void Clear()
    {
        foreach (var row in affixUis)
        {
            row.Get<Toggle>()!.IsOn = false;
            row.Object.SetActive(false);
        }
    }
}
