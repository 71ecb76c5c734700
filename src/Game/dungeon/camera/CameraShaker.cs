namespace Game;

/// <summary>Shakes the virtual camera on the same object on request, unless the player has turned screen shake off.</summary>
public sealed class CameraShaker : Component
{
    CameraNoise? vcam;
    CameraShakeOptions? activeShake;
    Tween? activeShakeAmplitudeTween, activeShakeFrequencyTween;
    Routine? _evenShake;

    protected override void Enabled()
    {
        vcam = Get<VirtualCamera>()?.Noise;
        EventManager.OnShakeCamera += ShakeRequest;
    }

    protected override void Disabled()
    {
        EventManager.OnShakeCamera -= ShakeRequest;
        // Stops the shake. Otherwise a camera that is switched off during a shake would tremble for ever once it is on again.
        Rest();
    }

    public void ShakeRequest(CameraShakeOptions cameraShakeOptions)
    {
        if (GlobalVariables.Instance.gameSettingsData.isScreenShakeOn && (activeShake is null || cameraShakeOptions.Priority >= activeShake.Priority))
            StartShakeCamera(cameraShakeOptions);
    }

    void StartShakeCamera(CameraShakeOptions shake)
    {
        if (vcam is not { } noise)
            return;
        Rest();
        if (!shake.UseDifferentEaseForEnd)
            shake.easeEnd = shake.ease;
        activeShake = shake;
        if (shake.UseEase)
            Glide(noise, shake.Amplitude, shake.Frequency, shake.Duration / 2, shake.ease, () => RewindShake(noise, shake));
        else
            _evenShake = StartRoutine(NormalShake(noise, shake));
    }

    void RewindShake(CameraNoise noise, CameraShakeOptions shake) => Glide(noise, 0, 0, shake.Duration / 2, shake.EaseEnd, Rest);

    IEnumerator<Wait> NormalShake(CameraNoise noise, CameraShakeOptions shake)
    {
        (noise.amplitudeGain, noise.frequencyGain) = (shake.Amplitude, shake.Frequency);
        // Counts whole physics steps: a sum of their lengths as floats could make the shake one step too long.
        for (int steps = (int)MathF.Ceiling(shake.Duration / Clock.StepLength - .001f); steps > 0; steps--)
            yield return Wait.PhysicsStep;
        Rest();
    }

    void Glide(CameraNoise noise, float amplitude, float frequency, float seconds, Ease ease, Action then)
    {
        activeShakeAmplitudeTween =
            Tweens.To(() => noise.amplitudeGain, gain => noise.amplitudeGain = gain, amplitude, seconds).With(ease).LivesWith(this);
        activeShakeFrequencyTween =
            Tweens.To(() => noise.frequencyGain, gain => noise.frequencyGain = gain, frequency, seconds).With(ease).LivesWith(this)
            .OnComplete(then);
    }

    void Rest()
    {
        activeShakeAmplitudeTween?.Kill();
        activeShakeFrequencyTween?.Kill();
        StopRoutine(_evenShake);
        (activeShake, activeShakeAmplitudeTween, activeShakeFrequencyTween, _evenShake) = (null, null, null, null);
        if (vcam is not null)
            (vcam.amplitudeGain, vcam.frequencyGain) = (0, 0);
    }
}

/// <summary>
/// A camera impulse. If <see cref="randomizeVelocity"/> is set, each frame chooses a random velocity that is at most as strong as the
/// previous one, so that the impulse gets weaker.
/// </summary>
public sealed class CustomImpulse : ImpulseSource
{
    public bool randomizeVelocity;

    protected override void Frame()
    {
        if (randomizeVelocity)
            defaultVelocity = new(Within(defaultVelocity.X), Within(defaultVelocity.Y), Within(defaultVelocity.Z));

        static float Within(float most) => Dice.Range(-most, most);
    }
}
