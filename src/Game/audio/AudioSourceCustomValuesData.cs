namespace Game;

/// <summary>How one sound differs from others of its kind. A value of 0 changes nothing.</summary>
public class AudioSourceCustomValuesData
{
    public float minDistance, maxDistance;
    public float volume;
    public float spatialBlend;
    public MixerGroup? audioMixerGroup;
}
