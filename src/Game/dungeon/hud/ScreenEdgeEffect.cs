namespace Game;

/// <summary>Fades a glowing band along the edges of the screen in and out. If there is a sound, the band pulses in time with it.</summary>
public sealed class ScreenEdgeEffect : Component
{
    public AudioSource? pulseAudio;

    /// <summary>Number of beats in the sound, which plays in a loop.</summary>
    public int beatsPerLoop;
    public float fadeInDuration = .6f, fadeOutDuration = .5f;
    public Ease fadeInEase = Ease.OutBack, fadeOutEase = Ease.InQuad;

    Image image;
    Material material;
    float targetOpacity, targetEdgeWidth, pulseAudioVolume, visibility;
    Tween? fadeTween;

    public bool IsShown { get; private set; }

    protected override void Created()
    {
        image = Get<Image>()!;
        image.Material = material = new(image.Material!);
        (targetOpacity, targetEdgeWidth) = (material.GetFloat("_EffectOpacity"), material.GetFloat("_EdgeWidth"));
        // Scales the band with the height of the window, as the canvas does in a wide window.
        material.Set("_ReferenceResolution", new Vector4(PhoneFrame.Width, PhoneFrame.LeastHeight, 0, 0));
        material.Set("_MatchWidthOrHeight", 1);
        SetUpSound();
        SetVisibility(0);
    }

    protected override void Frame()
    {
        // The fight fills a wide window completely. So the band must follow the edges of the window, not those of the phone-sized column.
        Object.Rect.SizeDelta = new(2 * PhoneFrame.Corner.X / PhoneFrame.Scale, 0);
        if (pulseAudio is { IsPlaying: true })
            material.Set("_PulseExternalTime", pulseAudio.PlayPosition);
    }

    public void Show(bool instant)
    {
        if (IsShown)
            return;
        IsShown = true;
        if (pulseAudio is not null)
            pulseAudio.Volume = pulseAudioVolume;
        if (pulseAudio is { IsPlaying: false })
        {
            pulseAudio.Play();
            material.Set("_PulseExternalTime", 0);
        }
        FadeTo(1, instant ? 0 : fadeInDuration, fadeInEase);
    }

    public void Hide(bool instant)
    {
        if (!IsShown)
            return;
        IsShown = false;
        FadeTo(0, instant ? 0 : fadeOutDuration, fadeOutEase);
    }

    void SetUpSound()
    {
        if (pulseAudio?.Clip is not { } clip)
        {
            pulseAudio = null;
            return;
        }
        (pulseAudioVolume, pulseAudio.Loops, pulseAudio.PlaysWhenShown) = (pulseAudio.Volume, true, false);
        pulseAudio.Stop();
        material.Set("_PulseUseExternalTime", 1);
        if (beatsPerLoop > 0)
            material.Set("_PulseRate", beatsPerLoop * 60 / clip.Length);
    }

    void FadeTo(float end, float seconds, Ease ease)
    {
        fadeTween?.Kill();
        if (seconds <= 0)
            SetVisibility(end);
        else
            fadeTween = Tweens.To(() => visibility, SetVisibility, end, seconds).With(ease).LivesWith(this);
    }

    /// <summary>Sets how visible the band is. Values above 1 only make it wider, for a fade that overshoots.</summary>
    void SetVisibility(float value)
    {
        visibility = value;
        float share = Math.Clamp(value, 0, 1);
        material.Set("_EffectOpacity", share * targetOpacity);
        material.Set("_EdgeWidth", MathF.Max(value, 0) * targetEdgeWidth);
        image.IsEnabled = value > 0;
        if (IsShown || pulseAudio is null)
            return;
        pulseAudio.Volume = share * pulseAudioVolume;
        if (value <= 0)
            pulseAudio.Stop();
    }
}
