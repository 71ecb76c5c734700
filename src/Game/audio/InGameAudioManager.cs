namespace Game;

/// <summary>The label of the footstep sounds for one kind of ground.</summary>
public class EnvironmentFootstepAdress
{
    public SoundEnvironment environment;
    public string label;
}

/// <summary>Plays sound effects of a dungeon. Sounds with a position use pooled audio sources.</summary>
public partial class InGameAudioManager : Component
{
    const int Footsteps = 1, ChestOpens = 2, CoinDrops = 3, CoinPickUps = 11, WarriorHits = 7, RogueHits = 8, VaseBreaks = 9, Taps = 10,
        Empty = 0, CommonDrops = 12, LegendaryDrops = 13, EpicDrops = 14, MythicDrops = 15, LevelUps = 20;

    /// <summary>Shortest time between two plays of the same sound, in seconds. Only for vases, taps and level-ups.</summary>
    const float BusyTime = .25f;
    const int EmptySources = 8;

    public static InGameAudioManager? Instance { get => field.OrNull(); private set; }

    public List<EnvironmentFootstepAdress> environmentFootstepAdresses = [];
    public AudioPooler audioPooler;
    public Dictionary<int, bool> audioTimers = [];

    /// <summary>
    /// The id that was passed with the first footstep, or -1 before it. Footsteps with this id are the loudest.
    /// </summary>
    public int firstWalkingCharacterId = -1;
    public MixerGroup footstepMixer, weaponMixer, miscMixer;
    public SoundClip winSfx, loseSfx;
    public AudioSource winLoseAudioSource, levelUpAudioSource, generalAudioSource;
    public List<SoundClip> clickButtonSfxs = [];
    public AudioSource clickButtonAudioSource;

    /// <param name="characterId">Id of the hero, or 0 for all other fighters.</param>
    public void PlayFootstep(int characterId, Transform position)
    {
        if (firstWalkingCharacterId == -1)
            firstWalkingCharacterId = characterId;
        float volume = characterId == firstWalkingCharacterId ? .85f : characterId == 0 ? .2f : .35f;
        PlayAt(position, Footsteps, minDistance: 5, volume: volume);
    }

    /// <summary>Plays the hit sound of a warrior or rogue. Does nothing for other classes.</summary>
    public void PlayHitSound(Transform position, CharacterClass characterClass)
    {
        if (characterClass is CharacterClass.Warrior or CharacterClass.Rogue)
            PlayAt(position, characterClass == CharacterClass.Warrior ? WarriorHits : RogueHits, minDistance: 15, volume: .2f);
    }

    /// <summary>Plays any clip at a position. If a custom value is 0, the audio source keeps its previous value.</summary>
    public void PlayEmptyAudioSource(Transform position, SoundClip? clip, float delay, AudioSourceCustomValuesData? customValues)
    {
        // Without a clip, the source would never play, and so never return to its pool.
        if (clip == null || audioPooler.GetAudioSource(Empty) is not { } source)
            return;
        source.Clip = clip;
        // Without a group, the source would ignore the player's volume settings.
        source.Group = customValues?.audioMixerGroup.OrNull() ?? source.Group.OrNull() ?? miscMixer;
        source.Transform.Position = position.Position;
        if (customValues is not null)
        {
            source.Volume = Chosen(customValues.volume, source.Volume);
            source.MinDistance = Chosen(customValues.minDistance, source.MinDistance);
            source.MaxDistance = Chosen(customValues.maxDistance, source.MaxDistance);
            source.SpatialBlend = Chosen(customValues.spatialBlend, source.SpatialBlend);
        }
        source.Object.SetActive(true);
        source.PlayDelayed(delay);

        static float Chosen(float wanted, float present) => wanted != 0 ? wanted : present;
    }

    public void PlayChestOpen(Transform position) => PlayAt(position, ChestOpens, minDistance: 15);

    public void PlayCoinDrop(Transform position) => PlayAt(position, CoinDrops, minDistance: 5, maxDistance: 200);

    public void PlayCoinPickUp(Transform position) => PlayAt(position, CoinPickUps, minDistance: 5, maxDistance: 200);

    public void PlayVaseBreak(Transform position)
    {
        if (IsAudioTimerReady(VaseBreaks))
            PlayAt(position, VaseBreaks, minDistance: 15, volume: .35f);
    }

    public void PlayTap(Transform position)
    {
        if (IsAudioTimerReady(Taps))
            PlayAt(position, Taps, minDistance: 15, volume: .125f);
    }

    public void PlayItemDrop(Transform position, Rarity rarity)
    {
        int pool = rarity switch
        {
            Rarity.Common or Rarity.Rare => CommonDrops,
            Rarity.Epic => EpicDrops,
            Rarity.Legendary => LegendaryDrops,
            _ => MythicDrops,
        };
        PlayAt(position, pool, minDistance: 9, maxDistance: 200);
    }

    public void PlayWinLose(bool isWin) => winLoseAudioSource.Show(isWin ? winSfx : loseSfx);

    public void PlayLevelUp()
    {
        if (!IsAudioTimerReady(LevelUps))
            return;
        levelUpAudioSource.Object.SetActive(true);
        levelUpAudioSource.PlayOneShot(levelUpAudioSource.Clip);
    }

    public void PlayCustomSfx(SoundClip? clip, float volume)
    {
        generalAudioSource.Volume = volume;
        generalAudioSource.PlayOneShot(clip);
    }

    public void PlayClickSound(int id) => clickButtonAudioSource.PlayOneShot(clickButtonSfxs.At(id));

    protected override void Created()
    {
        Destroy(Instance);
        Instance = this;
    }

    protected override void Started()
    {
        if (FootstepLabel() is { } footsteps)
            audioPooler.LoadAudiousFromAdressables(footsteps, 1, Footsteps, footstepMixer);
        audioPooler.LoadAudiousFromAdressables("ChestOpenSfx", 1, ChestOpens, miscMixer);
        audioPooler.LoadAudiousFromAdressables("CoinDropSfx", 3, CoinDrops, miscMixer);
        audioPooler.LoadAudiousFromAdressables("CoinPickUpSfx", 3, CoinPickUps, miscMixer);
        audioPooler.LoadAudiousFromAdressables("WarriorHitSfx", 1, WarriorHits, weaponMixer);
        audioPooler.LoadAudiousFromAdressables("RogueHitSfx", 1, RogueHits, weaponMixer);
        audioPooler.LoadAudiousFromAdressables("VaseBreakSfx", 2, VaseBreaks, miscMixer);
        audioPooler.LoadAudiousFromAdressables("TapInGameSfx", 2, Taps, miscMixer);
        for (int i = 0; i < EmptySources; i++)
            audioPooler.CreateEmptyAudioSourcePools(Empty);
        // The numbers of these labels don't follow the order of the rarities.
        audioPooler.LoadAudiousFromAdressables("LootDrop3", 2, CommonDrops, miscMixer);
        audioPooler.LoadAudiousFromAdressables("LootDrop2", 1, LegendaryDrops, miscMixer);
        audioPooler.LoadAudiousFromAdressables("LootDrop1", 1, EpicDrops, miscMixer);
        audioPooler.LoadAudiousFromAdressables("LootDrop4", 1, MythicDrops, miscMixer);
    }

    /// <summary>
    /// Returns the label of the footstep sounds for the current dungeon. An island's own ground replaces that of its landscapes, except for
    /// stone floors.
    /// </summary>
    string? FootstepLabel()
    {
        if (GlobalVariables.Instance.CurrentDungeon_SO is not { } dungeon)
            return null;
        var (floor, land) = (GameConstants.Instance.Landscape(dungeon.biome)?.environment, Climate.Of(dungeon.islandIndex).Ground);
        var underfoot = floor == SoundEnvironment.Stone || land == SoundEnvironment.NA ? floor : land;
        return environmentFootstepAdresses.Find(ground => ground.environment == underfoot)?.label;
    }

    /// <summary>Returns whether this sound may play now. If it may, further calls return false for <see cref="BusyTime"/>.</summary>
    bool IsAudioTimerReady(int id)
    {
        if (audioTimers.GetValueOrDefault(id))
            return false;
        StartRoutine(AudioTimer(id));
        return true;
    }

    IEnumerator<Wait> AudioTimer(int id)
    {
        audioTimers[id] = true;
        yield return Wait.Seconds(BusyTime);
        audioTimers[id] = false;
    }

    void PlayAt(Transform position, int pool, float minDistance, float? maxDistance = null, float? volume = null)
    {
        if (audioPooler.GetAudioSource(pool) is not { } source)
            return;
        source.SpatialBlend = 1;
        source.MinDistance = minDistance;
        source.MaxDistance = maxDistance ?? source.MaxDistance;
        source.Volume = volume ?? source.Volume;
        source.Transform.Position = position.Position;
        source.Object.SetActive(true);
    }
}
