namespace Game;

/// <summary>
/// Layers that keep the camp, the map and the 3D backgrounds of screens apart: the camera of one doesn't draw the others.
/// </summary>
public static class SceneLayers
{
    /// <summary>Layer of the first hero in the camp. The other two heroes have the next two layers.</summary>
    public const int CampHero = 12;

    /// <summary>Layer of the 3D backgrounds of screens, except the forge, and of the heroes in front of them.</summary>
    public const int Stage = 15;

    public const int Map = 16;

    /// <summary>Layer of the invisible colliders that the map uses to find the island at which the camera looks.</summary>
    public const int MapIslands = 17;

    public const int Smithy = 18;

    /// <summary>Layer of the characters who speak in the tutorials. They have a camera of their own.</summary>
    public const int Guide = 28;

    public const int CampHeroesMask = 0b111 << CampHero, CampMask = ~(1 << Stage | 1 << Map | 1 << Smithy | 1 << Guide);
}
