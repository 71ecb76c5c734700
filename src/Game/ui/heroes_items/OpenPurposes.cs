namespace Game;

/// <summary>Why the roster is open.</summary>
public enum HeroSelectPanelOpenPurpose { NA, HeroSelectForGroup, HeroSelectForOfflineEarnings, HeroSelectForIslandMine }

/// <summary>Why a hero's details are open. The first values are those of <see cref="HeroSelectPanelOpenPurpose"/>.</summary>
public enum HeroDetailsPanelOpenPurpose
{
    NA, HeroSelectForGroup, HeroSelectForOfflineEarnings, HeroSelectForIslandMine, InspectOtherUserHero,
}

/// <summary>Where a tab about a hero was opened from.</summary>
public enum CharacterPanelOpenedFrom { HeroesPanel, HeroInventory, HeroInspectPanel }

/// <summary>Whose item is being looked at.</summary>
public enum ItemDetailsPanelOpenState { Normal, InspectOtherUserItem }
