namespace Game;

/// <summary>How hard and how long the camera shakes.</summary>
public class CameraShakeOptions;
