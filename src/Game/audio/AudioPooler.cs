namespace Game;

/// <summary>The audio sources of one kind of sound. Each source is in exactly one of the two lists.</summary>
public class SfxPool
{
    public List<AudioSource> activePool = [];
    public List<AudioSource> inactivePool = [];
}

/// <summary>
/// Keeps pools of audio sources, so that sources can be reused. A pool grows when all of its sources are busy, and never shrinks.
/// </summary>
public class AudioPooler : Component
{
    const string EmptyName = "Empty Audio Source";

    public Dictionary<int, SfxPool> pooledAudios = [];

    /// <summary>Handles of the loaded clips, one for each label.</summary>
    public List<AssetHandle<IReadOnlyList<SoundClip>>> loadHandle = [];

    /// <summary>Loads all clips with a label. Then adds <c>poolAmount</c> audio sources for each clip to the pool with this id.</summary>
    public void LoadAudiousFromAdressables(string label, int poolAmount, int id, MixerGroup? mixerGroup) =>
        StartRoutine(Load(label, poolAmount, id, mixerGroup));

    public void CreateEmptyAudioSourcePools(int id) => CreatePoolObj(null, id, null);

    public AudioSource CreatePoolObj(SoundClip? clip, int id, MixerGroup? mixerGroup)
    {
        var made = new SceneObject(clip.OrNull()?.Name ?? EmptyName, Transform);
        made.SetActive(false);
        var source = made.Add<AudioSource>(source =>
        {
            source.Clip = clip;
            source.Group = mixerGroup;
            source.PlaysWhenShown = clip != null;
        });
        made.Add<AudioPoolObj>(pooled => (pooled.id, pooled.audioSource) = (id, source));
        if (!pooledAudios.TryGetValue(id, out var pool))
            pooledAudios[id] = pool = new();
        pool.inactivePool.Add(source);
        return source;
    }

    /// <summary>
    /// Returns a random free source of a pool. The sources can have different clips, so the sound varies. Returns null if there is no such
    /// pool.
    /// </summary>
    public AudioSource? GetAudioSource(int id)
    {
        if (!pooledAudios.TryGetValue(id, out var pool))
        {
            CustomDebug.LogError("B?yle bir audio source id yok");
            return null;
        }
        if (pool.inactivePool.Count == 0)
        {
            // A source that was created without a clip keeps the clip that it played last. Its copy must start without one.
            var twin = Dice.Pick(pool.activePool);
            CreatePoolObj(twin.PlaysWhenShown ? twin.Clip : null, id, pool.activePool[0].Group);
        }
        int picked = Dice.Range(0, pool.inactivePool.Count);
        var source = pool.inactivePool[picked];
        pool.inactivePool.RemoveAt(picked);
        pool.activePool.Add(source);
        return source;
    }

    public void AudioFinishedPlaying(AudioPoolObj pooled)
    {
        var pool = pooledAudios[pooled.id];
        if (pool.activePool.Remove(pooled.audioSource))
            pool.inactivePool.Add(pooled.audioSource);
    }

    protected override void Destroyed() => loadHandle.ForEach(handle => handle.Release());

    IEnumerator<Wait> Load(string label, int poolAmount, int id, MixerGroup? mixerGroup)
    {
        var handle = Assets.LoadAll<SoundClip>(label);
        loadHandle.Add(handle);
        yield return Wait.Until(handle.Task);
        foreach (var clip in handle.Result ?? [])
        {
            for (int i = 0; i < poolAmount; i++)
                CreatePoolObj(clip, id, mixerGroup);
        }
    }
}
