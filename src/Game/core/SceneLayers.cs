namespace Game;

/// <summary>
/// Layers of the main scene, which contains the camp, the map and the 3D backgrounds of screens. Each of them has its own layer, light and
/// camera, and is invisible to the cameras of the others.
/// </summary>
public static class SceneLayers
{
    /// <summary>Layer of the first hero in the camp. The other two heroes have the next two layers.</summary>
    public const int CampHero = 12;

    /// <summary>Layer of the 3D backgrounds of screens and of the heroes in front of them.</summary>
    public const int Stage = 15;

    public const int Map = 16;

    /// <summary>Layer of the invisible colliders that the map uses to find the island at which the camera looks.</summary>
    public const int MapIslands = 17;

    public const int Smithy = 18;

    /// <summary>
    /// Layer of the character who guides the player through the tutorials. He has a camera and a light of his own, in every scene.
    /// </summary>
    public const int Guide = 28;

    public const int CampHeroesMask = 0b111 << CampHero, CampMask = ~(1 << Stage | 1 << Map | 1 << Smithy | 1 << Guide);
}
