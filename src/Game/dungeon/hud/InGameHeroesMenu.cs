namespace Game;

/// <summary>The cards of the party along the lower edge of the screen during a fight.</summary>
public sealed class InGameHeroesMenu : Component
{
    /// <summary>Height of the strip with the cards at the lower edge of the screen.</summary>
    public const float Height = HeroInGamePanel.Height + 12;

    public List<HeroInGamePanel> heroInGamePanels = [];

    public static InGameHeroesMenu Build(Ui ui) => ui.Screen<InGameHeroesMenu>("Heroes Panel", menu =>
    {
        for (int place = -1; place <= 1; place++)
            menu.heroInGamePanels.Add(Put(HeroInGamePanel.Build(ui), place));
    });

    protected override void Enabled() => EventManager.OnPlayableGroupInstantiated += InitHeroInGamePanels;

    protected override void Disabled() => EventManager.OnPlayableGroupInstantiated -= InitHeroInGamePanels;

    /// <summary>
    /// Fills the cards in the order of the party's slots, which can differ from
    /// the order of the list. The cards are centred, and empty slots are left out.
    /// </summary>
    void InitHeroInGamePanels(List<PlayableCharacter_Base> playableGroup)
    {
        foreach (var (index, card) in heroInGamePanels.Index())
            Put(card, index - (playableGroup.Count == 2 ? .5f : 1)).Object.SetActive(false);
        var party = GlobalVariables.Instance.selectedCharacterGroup;
        int next = playableGroup.Count == 1 ? 1 : 0;
        foreach (var fighter in playableGroup.OrderBy(fighter => party.IndexOf(fighter.characterData)))
            heroInGamePanels[next++].Init(fighter);
    }

    /// <param name="place">Distance from the middle, in cards.</param>
    static HeroInGamePanel Put(HeroInGamePanel card, float place) => card.At(
        Anchor.LowerCenter, place * (HeroInGamePanel.Width + 5), Height - HeroInGamePanel.Height, HeroInGamePanel.Width, HeroInGamePanel.Height);
}
