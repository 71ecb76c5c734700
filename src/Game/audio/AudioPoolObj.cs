namespace Game;

/// <summary>Returns a pooled audio source to its <see cref="AudioPooler"/> when the sound has ended.</summary>
public class AudioPoolObj : Component
{
    /// <summary>Seconds of game time between two checks whether the sound has ended.</summary>
    const float CheckInterval = .05f;

    public int id;
    public AudioSource audioSource;
    bool _hasPlayed;
    double _nextCheck;

    protected override void Enabled() => (_hasPlayed, _nextCheck) = (false, 0);

    protected override void Frame()
    {
        if (Clock.Time < _nextCheck)
            return;
        if (audioSource.IsPlaying)
        {
            _hasPlayed = true;
            _nextCheck = Clock.Time + CheckInterval;
        }
        else if (_hasPlayed)
        {
            Transform.Parent!.Object.Get<AudioPooler>()!.AudioFinishedPlaying(this);
            Object.SetActive(false);
        }
    }
}
