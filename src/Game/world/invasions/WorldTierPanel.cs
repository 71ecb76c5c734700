namespace Game;

/// <summary>A window in which the player chooses the world tier. Each tier has a page.</summary>
public sealed partial class WorldTierPanel : Component
{
    /// <summary>The pages of all tiers, starting with tier 1.</summary>
    public List<WorldTierPanelContainer> containers = [];
    public PageView scrollSnap;
    public Button changeTierButton, previousButton, nextButton;
    public CustomLocalizedText buttonText, headerFirstWord, headerRestOfText;

    bool _hasJustOpened;

    public void GoToScreen()
    {
        int page = EventManager.GetInvasionTier() - 1;
        scrollSnap.GoTo(page, atOnce: true);
        PageChanged(page);
    }

    public void PageChanged(int pageIndex)
    {
        var page = containers[pageIndex];
        page.toggle.SetSilently(true);
        bool isCurrent = page.Tier == EventManager.GetInvasionTier();
        changeTierButton.Interactable = !isCurrent && page.IsUnlocked();
        buttonText.Apply(LocalizationTable.UI, isCurrent ? "CurrentTier" : "ChangeTier");
        (previousButton.Interactable, nextButton.Interactable) = (pageIndex > 0, pageIndex < containers.Count - 1);
    }

    public void OnClickChangeTier()
    {
        if (containers.Find(static page => page.IsSelected()) is { } chosen)
            EventManager.SetInvasionTier(chosen.Tier);
        Object.SetActive(false);
    }

    protected override void Enabled()
    {
        SetLocalizedHeader();
        foreach (var page in containers)
            page.Init();
        scrollSnap.PageChanged.Add(PageChanged);
        _hasJustOpened = true;
    }

    protected override void Disabled() => scrollSnap.PageChanged.Remove(PageChanged);

    /// <summary>
    /// Scrolls to the current tier in the frame in which the window opens.
    /// This can't happen earlier, because the pages have no positions before.
    /// </summary>
    protected override void LateFrame()
    {
        if (_hasJustOpened)
            GoToScreen();
        _hasJustOpened = false;
    }

    void SetLocalizedHeader()
    {
        static string[] Words() => Localizer.GetLocalizedString(LocalizationTable.UI, "WorldTier").Split(' ', 2);
        headerFirstWord.Apply("{XX}", ("XX", static () => Words()[0]));
        headerRestOfText.Apply("{XX}", ("XX", static () => Words() is [_, var rest] ? rest : ""));
    }
}

/// <summary>A page for one tier in <see cref="WorldTierPanel"/>.</summary>
public sealed class WorldTierPanelContainer : Component
{
    public int tier;
    public Toggle toggle;
    public SceneObject activeIndicator, lockedOutline;
    public Image activeOutline;

    public int Tier => tier;

    public void Init()
    {
        activeOutline.IsEnabled = tier == EventManager.GetInvasionTier();
        activeIndicator.SetActive(activeOutline.IsEnabled);
        toggle.Interactable = IsUnlocked();
        lockedOutline.SetActive(!toggle.Interactable);
    }

    public bool IsUnlocked() => EventManager.IsTierUnlocked(tier);

    public bool IsSelected() => toggle.IsOn;
}

/// <summary>Shows the description of a tier and its effects.</summary>
public sealed class TierSelectCardUi : Component
{
    public int tier;
    public CustomLocalizedText explanationText;

    public void SetTexts()
    {
        var modifiers = GameConstants.Instance.tierModifiers.Find(row => row.tier == tier).tierModifiers ?? [];
        explanationText.Apply("{XX}", ("XX", () => Localizer.GetLocalizedString(LocalizationTable.UI, $"Tier_{tier}_Explanation")
            + string.Concat(modifiers.Select(Explain))));
    }

    protected override void Enabled() => SetTexts();

    /// <summary>
    /// Returns the text for one effect of a tier. The translations of this text can contain the amount as {XX}, and half the amount as
    /// {YY}.
    /// </summary>
    static string Explain(TierModifier modifier) => Localizer.GetLocalizedString(LocalizationTable.UI, $"TierModifier_{modifier.id}_Explanation",
        [new("XX", Writing.Number(modifier.modifier)), new("YY", Writing.Number(modifier.modifier * .5f))]);
}
