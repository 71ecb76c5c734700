namespace Game;

/// <summary>Settings of one sound that replace those of its audio source. Values of 0 are ignored.</summary>
public class AudioSourceCustomValuesData
{
    public float minDistance, maxDistance;
    public float volume;
    public float spatialBlend;
    public MixerGroup? audioMixerGroup;
}
