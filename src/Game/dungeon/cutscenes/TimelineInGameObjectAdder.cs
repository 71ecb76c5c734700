namespace Game;

/// <summary>The tracks that the first hero of a class plays, and those of what he holds.</summary>
public sealed class CharactersAndItemsToAddToTimeline
{
    public CharacterClass cClass;
    public string animationTrackName_Character = "";
    public bool addWeaponSlot, addSecondHandSlot;
    public string animationTrackName_Weapon = "", animationTrackName_SecondHand = "";
}

/// <summary>Casts the heroes and the boss of this run for the timeline beside it, by the names of its tracks, and then plays it.</summary>
public sealed class TimelineInGameObjectAdder : Component
{
    public bool addCharacters;
    public List<CharactersAndItemsToAddToTimeline> charactersAndItemsToAddToTimelines = [];
    public bool addBoss;
    public string animationTrackNameBoss = "";

    /// <summary>Particles of the boss, each with the name and the number of the track whose first clip shows them.</summary>
    public bool addBossParticle;
    public List<string> particleNames = [], particleTrackNames = [];
    public List<int> particleTrackIndexes = [];

    Timeline playableDirector;
    bool _hasPlayed;

    /// <summary>What is animated of a fighter. None for one who isn't there.</summary>
    public static SceneObject? ModelOf(SceneObject? fighter) => fighter.OrNull()?.GetInChildren<AnimatorController>(inactive: true)?.Object;

    protected override void Created()
    {
        playableDirector = Get<Timeline>()!;
        if (addCharacters)
            charactersAndItemsToAddToTimelines.ForEach(BindHero);
        if (addBoss)
            playableDirector.Bind(animationTrackNameBoss, ModelOf(EventManager.GetBossObject()));
        if (addBossParticle && EventManager.GetBossObject().OrNull() is { } boss)
            BindParticles(boss);
    }

    protected override void Enabled()
    {
        // Time stands still until it has ended, so it must also play when it is asked for again.
        if (_hasPlayed)
            playableDirector.Play();
    }

    protected override void Started()
    {
        _hasPlayed = true;
        playableDirector.Play();
    }

    void BindHero(CharactersAndItemsToAddToTimeline part)
    {
        var hero = EventManager.GetActivePlayableCharacters()?.Select(static hero => hero.OrNull()?.Get<PlayableCharacter_Base>())
            .FirstOrDefault(hero => hero?.characterData?.characterClass == part.cClass);
        if (hero is null)
            return;
        playableDirector.Bind(part.animationTrackName_Character, ModelOf(hero.Object));
        if (part.addWeaponSlot)
            playableDirector.Bind(part.animationTrackName_Weapon, hero.characterLimbs.weaponSlot);
        if (part.addSecondHandSlot)
            playableDirector.Bind(part.animationTrackName_SecondHand, hero.characterLimbs.offHandSlot);
    }

    void BindParticles(SceneObject boss)
    {
        var tracks = playableDirector.Tracks;
        for (int i = 0; i < particleNames.Count; i++)
        {
            if (!tracks.Exists(track => track.Name == particleTrackNames[i])
                || tracks[particleTrackIndexes[i]] is not ControlTrack { Clips: [var clip, ..] })
                continue;
            foreach (var particles in boss.GetAllInChildren<ParticleSystem>(inactive: true).Where(particles => particles.Name == particleNames[i]))
                clip.Source = particles.Object;
        }
    }
}
