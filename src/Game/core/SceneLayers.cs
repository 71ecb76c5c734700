namespace Game;

/// <summary>
/// The camp, the map and the stages of screens share the main scene. Each has its layer, its sun and its camera, and sees nothing of the
/// others.
/// </summary>
public static class SceneLayers
{
    /// <summary>Of the hero on the first seat; the two others follow.</summary>
    public const int CampHero = 12;

    /// <summary>Heroes that a screen shows, and what they stand on.</summary>
    public const int Stage = 15;

    public const int Map = 16;

    /// <summary>Never drawn: says which island a camera looks at.</summary>
    public const int MapIslands = 17;

    public const int Smithy = 18;

    /// <summary>The guide of the tutorials, in every scene. Only his own camera sees him, and his sun.</summary>
    public const int Guide = 28;

    public const int CampHeroesMask = 0b111 << CampHero, CampMask = ~(1 << Stage | 1 << Map | 1 << Smithy | 1 << Guide);
}
