namespace Game;

/// <summary>Decoration that belongs to one landscape only.</summary>
public class DungeonObjectController : Component
{
    public Biome biomeToActivate;
}
