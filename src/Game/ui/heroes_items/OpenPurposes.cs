namespace Game;

/// <summary>What the roster was opened for: to choose a hero for the party, the expedition or an island mine.</summary>
public enum HeroSelectPanelOpenPurpose { NA, HeroSelectForGroup, HeroSelectForOfflineEarnings, HeroSelectForIslandMine }

/// <summary>
/// What a hero's details were opened for. The first four values must match <see cref="HeroSelectPanelOpenPurpose"/>, which is cast to this
/// type.
/// </summary>
public enum HeroDetailsPanelOpenPurpose
{
    NA, HeroSelectForGroup, HeroSelectForOfflineEarnings, HeroSelectForIslandMine, InspectOtherUserHero,
}

/// <summary>From where a tab about a hero was opened: the party's tab bar, the roster, or another player's party.</summary>
public enum CharacterPanelOpenedFrom { HeroesPanel, HeroInventory, HeroInspectPanel }

/// <summary>Whether the item whose details are open belongs to the player or to another player.</summary>
public enum ItemDetailsPanelOpenState { Normal, InspectOtherUserItem }
