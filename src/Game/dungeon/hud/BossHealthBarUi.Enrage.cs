/*
 * Counts down to the rage of the boss on the health bar and then shows that he is enraged.
 * RefreshEnrageTimer switches between bosses and attaches one listener to the timer of the current
 * boss. The timer's updates drive the text, the pulse and the ticking, and its end leads to
 * ShowEnraged. StopEnrageDisplay undoes all of this and must run while the old boss is still
 * known.
 */
namespace Game;

// The countdown to a boss's rage, which is only shown in the last seconds. It pulses harder and harder, and its colour changes to red.
partial class BossHealthBarUi
{
    const int EnrageTextShowTime = 10;
    const float EnrageTextFadeTime = .25f, EnragePulseDuration = .15f, EnragePulseMinScale = 1.1f, EnragePulseMaxScale = 1.4f;
    const float EnrageTickMinVolume = .5f, EnrageTickMaxVolume = 1;

    static readonly Gradient enrageTextColor = new((0, Colour.Hex(0xd3d1c6)), (.5f, Colour.Hex(0xf7c531)), (1, Colour.Hex(0xf72f30)));

    /// <summary>Parent of the countdown's text and background.</summary>
    public SceneObject enrageCountdown;
    public CustomLocalizedText enrageText;
    public TweenComponent enrageTextFadeTween;
    public SceneObject enragedContainer;
    public AudioSource enrageTickSource;
    public List<SoundClip> enrageTickClips = [];

    /// <summary>
    /// The same object is used for listening and for stopping, whichever boss is counted.
    /// </summary>
    readonly TimerListener enrageTimerListener;
    Enemy_Boss? _counted;
    /// <summary>
    /// The second that was last shown, so that several updates within it cause one beat. The value
    /// -1 matches no shown second.
    /// </summary>
    int lastEnrageSecond = -1;
    bool enrageTextFaded;
    Tween? enrageTextPulse;

    public BossHealthBarUi() => enrageTimerListener = new() { timerUpdate = OnEnrageTimerUpdate, timerEnd = OnEnrageTimerEnd };

    void RefreshEnrageTimer(Enemy_Boss? boss)
    {
        boss = boss is { HasEnrageTimer: true } ? boss : null;
        // Repeated calls for the same boss change nothing, so they don't restart his countdown.
        if (ReferenceEquals(boss, _counted))
            return;
        // Needs the old value of _counted for the name of the timer to leave, so it comes before
        // the assignment.
        StopEnrageDisplay();
        if ((_counted = boss) is null)
            return;
        if (boss!.isEnraged)
        {
            ShowEnraged();
            return;
        }
        enrageTextFaded = false;
        enrageTextFadeTween.Rewind();
        TimerManager.Instance.ListenTimer(boss.EnrageTimerName, enrageTimerListener);
        var timer = TimerManager.Instance.GetTimerWithName(boss.EnrageTimerName);
        // Sets the display at once instead of waiting for the timer's first update. If the timer
        // isn't counting, the boss's full time is used.
        OnEnrageTimerUpdate(timer is { isCounting: true } ? timer.timerData.remainingTime : boss.enemySO.enrageTime);
    }

    void StopEnrageDisplay()
    {
        if (_counted is not null)
            TimerManager.Instance.StopListenTimer(_counted.EnrageTimerName, enrageTimerListener);
        (_counted, lastEnrageSecond) = (null, -1);
        enrageTickSource.Stop();
        enrageTextPulse?.Kill();
        // A killed pulse leaves the scale wherever it was, so it is reset.
        enrageCountdown.Transform.LocalScale = Vector3.One;
        enrageCountdown.SetActive(false);
        enragedContainer.SetActive(false);
    }

    void OnEnrageTimerUpdate(float remainingTime)
    {
        // Rounds up, so 9.2 seconds left count as 10 and 0.3 as 1. With 10.1 left the result is
        // 11, and the countdown stays hidden.
        int second = (int)MathF.Ceiling(remainingTime);
        enrageCountdown.SetActive(second <= EnrageTextShowTime);
        if (second is > 0 and <= EnrageTextShowTime && second != lastEnrageSecond)
            Beat(lastEnrageSecond = second);
        // The fade starts once per countdown, in the last quarter of a second.
        if (remainingTime > EnrageTextFadeTime || enrageTextFaded)
            return;
        enrageTextFaded = true;
        enrageTextFadeTween.Restart();
    }

    void OnEnrageTimerEnd(TimerEndState endState, string timerName) => ShowEnraged();

    void Beat(int second)
    {
        enrageText.Apply(LocalizationTable.UI, "EnrageIn", ("TIME", TimeSpan.FromSeconds(second)));
        // Rises from 0 at second 10 to 1 at second 1; second 5 gives 5/9, about 0.56. Colour, size
        // and volume all follow it, so the scale's peak goes from 1.1 to 1.4.
        float urge = (EnrageTextShowTime - second) / (EnrageTextShowTime - 1f);
        enrageText.tmpUi!.Colour = enrageTextColor.Evaluate(urge);
        enrageTextPulse?.Kill();
        // Without this reset, a new pulse would start from the size at which the last one was
        // stopped, and swing back to it.
        enrageCountdown.Transform.LocalScale = Vector3.One;
        enrageTextPulse = Tweens.Scale(enrageCountdown.Transform, float.Lerp(EnragePulseMinScale, EnragePulseMaxScale, urge), EnragePulseDuration / 2)
            .Loop(2, yoyo: true);
        if (enrageTickClips.Count > 0)
        {
            // Takes the clips in turn, beginning with the first at second 10. With three clips,
            // second 7 gives 3 % 3 = 0, the first again.
            enrageTickSource.PlayOneShot(enrageTickClips[(EnrageTextShowTime - second) % enrageTickClips.Count],
                float.Lerp(EnrageTickMinVolume, EnrageTickMaxVolume, urge));
        }
    }

    /// <summary>
    /// Leaves _counted set, so that another refresh with the same boss keeps this display.
    /// </summary>
    void ShowEnraged()
    {
        enrageTickSource.Stop();
        enrageCountdown.SetActive(false);
        enragedContainer.SetActive(true);
    }
}
