namespace Game;

/// <summary>Shows icons that fly from a claimed reward to the counter of its currency.</summary>
public sealed class QuestRewardParticle : Component
{
    /// <summary>One particle effect for each <see cref="CurrencyType"/>, in the same order.</summary>
    public List<SceneObject> rewardBursts = [];
    public SceneObject diamondBurst, goldBurst;

    public static QuestRewardParticle Build(Ui ui) => ui.Screen<QuestRewardParticle>("Reward Bursts", bursts =>
    {
        bursts.rewardBursts = [.. Enum.GetValues<CurrencyType>().Select(currency => Burst(ui, currency))];
        (bursts.goldBurst, bursts.diamondBurst) = (bursts.rewardBursts[(int)CurrencyType.Gold], bursts.rewardBursts[(int)CurrencyType.Diamonds]);
    });

    static SceneObject Burst(Ui ui, CurrencyType currency) => ui.Part<RewardParticleSfx>($"{currency} Burst", sound =>
    {
        var burst = sound.At(Anchor.MiddleCenter, 0, 0, 0, 0).Object;
        burst.Add<CanvasParticles>().Picture = GameConstants.Instance.GetCurrencyImage(currency).currencyImage;
        sound._particleSystem = burst.Add<ParticleSystem>(static icons =>
        {
            (icons.PlaysWhenShown, icons.Duration, icons.Bursts) = (false, .2f, [new(0, 5, Times: 3, Every: .05f)]);
            (icons.Shape, icons.Radius, icons.StartSpeed, icons.Drag) = (ParticleShape.Sphere, 8, new(220, 420), 5);
            // The icons arrive after about a second, when most counters begin to rise.
            (icons.Lifetime, icons.StartSize, icons.ColourOverLife) = (new(.95f, 1.35f), new(26, 34), Gradient.White);
            icons.SizeOverLife = new((0, .3f), (.15f, 1), (.75f, 1), (1, .65f));
        });
        burst.Add<ParticleStopListener>();
        sound.audioSource = burst.Add<AudioSource>(static source => source.Group = Mixing.Effects);
        (sound.spawnSfx, sound.collectSfx) = (Sounds.Get("RewardBurst"), Sounds.Get($"CurrencyArrives{(int)currency + 1}"));
    }, hidden: true).Object;

    protected override void Enabled() => EventManager.OnPlayClaimCurrencyParticle += ActivateGemRewardParticle;

    protected override void Disabled() => EventManager.OnPlayClaimCurrencyParticle -= ActivateGemRewardParticle;

    public void ActivateGemRewardParticle(Transform position, CurrencyType currencyType)
    {
        var burst = rewardBursts[(int)currencyType];
        EventManager.RewardParticleCreated(burst, currencyType);
        burst.Transform.Position = position is RectTransform rect ? rect.Middle : position.Position;
        burst.SetActive(true);
        burst.Get<ParticleSystem>()!.Play();
        burst.Get<RewardParticleSfx>()!.PlayStartSfx();
        burst.Get<ParticleStopListener>()!.Listen(ParticleFinished);
    }

    /// <summary>
    /// Hides the effects for Gold and Diamonds, and saves the currencies. The effects for other currencies stay active, and are simply
    /// played again.
    /// </summary>
    void ParticleFinished()
    {
        diamondBurst.SetActive(false);
        goldBurst.SetActive(false);
        EventManager.SaveGame(SaveType.SaveCurrencies);
    }
}

/// <summary>
/// Plays the sounds for the flying icons of a reward: one when they appear, and another one whenever some of them arrive.
/// </summary>
public sealed class RewardParticleSfx : Component
{
    /// <summary>Volume of the sound for an arrival, low because many icons arrive at almost the same time.</summary>
    const float ArrivalVolume = .45f;

    public ParticleSystem _particleSystem;
    public AudioSource audioSource;
    public SoundClip? spawnSfx, collectSfx;

    int oldParticleCount;

    public void PlayStartSfx() => audioSource.PlayOneShot(spawnSfx);

    protected override void Enabled() => oldParticleCount = 0;

    protected override void LateFrame()
    {
        if (_particleSystem.Count < oldParticleCount)
            audioSource.PlayOneShot(collectSfx, ArrivalVolume);
        oldParticleCount = _particleSystem.Count;
    }
}
