namespace Game;

/// <summary>Leaves and grass that are left out in performance mode.</summary>
public class FoliageVisibilityController : Component;
