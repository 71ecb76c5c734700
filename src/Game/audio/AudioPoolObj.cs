namespace Game;

/// <summary>Gives a pooled source back to its <see cref="AudioPooler"/> when its sound has ended.</summary>
public class AudioPoolObj : Component
{
    /// <summary>Game seconds between two looks.</summary>
    const float Check = .05f;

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
            _nextCheck = Clock.Time + Check;
        }
        else if (_hasPlayed)
        {
            Transform.Parent!.Object.Get<AudioPooler>()!.AudioFinishedPlaying(this);
            Object.SetActive(false);
        }
    }
}
