namespace Game;

/// <summary>Names of the tracks in a timeline for the first hero of a class, and for the weapons in his hands.</summary>
public sealed class CharactersAndItemsToAddToTimeline
{
    public CharacterClass cClass;
    public string animationTrackName_Character = "";
    public bool addWeaponSlot, addSecondHandSlot;
    public string animationTrackName_Weapon = "", animationTrackName_SecondHand = "";
}

/// <summary>
/// Binds the heroes and the boss of this run to the tracks with their names, in the timeline on the same object. Then starts the timeline.
/// </summary>
public sealed class TimelineInGameObjectAdder : Component
{
    public bool addCharacters;
    public List<CharactersAndItemsToAddToTimeline> charactersAndItemsToAddToTimelines = [];
    public bool addBoss;
    public string animationTrackNameBoss = "";

    /// <summary>Whether the timeline shows particles of the boss.</summary>
    public bool addBossParticle;

    /// <summary>Names of the particles that the timeline shows.</summary>
    public List<string> particleNames = [];

    /// <summary>For each particle, the name of a track. The particle is only shown if the timeline has a track with this name.</summary>
    public List<string> particleTrackNames = [];

    /// <summary>For each particle, the index of the track whose first clip shows it.</summary>
    public List<int> particleTrackIndexes = [];

    Timeline playableDirector;
    bool _hasPlayed;

    /// <summary>Returns the animated model of a fighter, or null if there is none.</summary>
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
        // Also plays at each later activation. Otherwise, the timeline would never end, and game time would stand still for ever.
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
