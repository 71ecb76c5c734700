namespace Game;

/// <summary>Where the player chooses the world tier: a page for each.</summary>
public sealed partial class WorldTierPanel : Component, IFollowsLanguage
{
    /// <summary>From tier 1 upwards.</summary>
    public List<WorldTierPanelContainer> containers = [];
    public PageView scrollSnap;
    public Button changeTierButton, previousButton, nextButton;
    public CustomLocalizedText buttonText, headerFirstWord, headerRestOfText;

    bool _opens;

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

    void IFollowsLanguage.LanguageChanged() => SetLocalizedHeader();

    protected override void Enabled()
    {
        SetLocalizedHeader();
        foreach (var page in containers)
            page.Init();
        scrollSnap.PageChanged.Add(PageChanged);
        _opens = true;
    }

    protected override void Disabled() => scrollSnap.PageChanged.Remove(PageChanged);

    /// <summary>The pages have their places only once all of the window is there, and this is still before it is first drawn.</summary>
    protected override void LateFrame()
    {
        if (_opens)
            GoToScreen();
        _opens = false;
    }

    void SetLocalizedHeader()
    {
        string header = Localizer.GetLocalizedString(LocalizationTable.UI, "WorldTier");
        int blank = header.IndexOf(' ');
        headerFirstWord.Apply(blank > 0 ? header[..blank] : header);
        if (blank > 0)
            headerRestOfText.Apply(header[(blank + 1)..]);
        else
            headerRestOfText.ApplyEmpty();
    }
}

/// <summary>The page of one tier.</summary>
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

/// <summary>Explains a tier, and what it changes.</summary>
public sealed class TierSelectCardUi : Component, IFollowsLanguage
{
    public int tier;
    public CustomLocalizedText explanationText;

    public void SetTexts()
    {
        var modifiers = GameConstants.Instance.tierModifiers.Find(row => row.tier == tier).tierModifiers ?? [];
        explanationText.Apply(Localizer.GetLocalizedString(LocalizationTable.UI, $"Tier_{tier}_Explanation")
            + string.Concat(modifiers.Select(Explain)));
    }

    void IFollowsLanguage.LanguageChanged() => SetTexts();

    protected override void Enabled() => SetTexts();

    static string Explain(TierModifier modifier)
    {
        string text = Localizer.GetLocalizedString(LocalizationTable.UI, $"TierModifier_{modifier.id}_Explanation")
            .Replace("XX", $"{modifier.modifier}");
        return modifier.id == DungeonInvasionModeData.GoldModifier ? text.Replace("YY", $"{modifier.modifier * .5f}") : text;
    }
}
