namespace Game;

/// <summary>
/// Layers of the main scene, which the camp, the map and the stages of screens share. Each of them has its own layer, light and camera, and
/// doesn't see the others.
/// </summary>
public static class SceneLayers
{
    /// <summary>Layer of the first hero in the camp. The other two heroes have the next two layers.</summary>
    public const int CampHero = 12;

    /// <summary>Layer of the heroes that a screen shows, and of what they stand on.</summary>
    public const int Stage = 15;

    public const int Map = 16;

    /// <summary>Layer of invisible colliders that tell which island the camera looks at.</summary>
    public const int MapIslands = 17;

    public const int Smithy = 18;

    /// <summary>Layer of the character who guides through the tutorials, in every scene. He has a camera and a light of his own.</summary>
    public const int Guide = 28;

    public const int CampHeroesMask = 0b111 << CampHero, CampMask = ~(1 << Stage | 1 << Map | 1 << Smithy | 1 << Guide);
}
