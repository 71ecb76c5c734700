namespace Game;

/// <summary>Base class of loot that is visible in a dungeon.</summary>
public abstract class Drop_Base : Component;

/// <summary>A pile of gold: the coins pop up, lie on the ground for a moment, and then fly to the heroes.</summary>
public class Drop_Gold : Drop_Base
{
    /// <summary>Game seconds for which the coins lie on the ground.</summary>
    const float SecondsOnGround = 1.5f;

    /// <summary>Speed of a flying coin, in units per second.</summary>
    const float Speed = 15;

    /// <summary>Distance to the hero at which a coin has arrived, in units.</summary>
    const float ArrivalDistance = .1f;

    /// <summary>Buffer for reading the coins. All piles share it, because none needs its content for longer than a call.</summary>
    static readonly Particle[] particles = new Particle[20];

    /// <summary>Reports when the coins have popped up.</summary>
    public ParticleStopListener particleStopListener;

    /// <summary>The coins on the ground. Only active while they lie there.</summary>
    public SceneObject goldObj;

    /// <summary>The coins that fly to the heroes. Inactive until they take off.</summary>
    public SceneObject goldCollectParticle;

    /// <summary>Effect that is shown on a hero for every coin that arrives.</summary>
    public Template goldCollectParticleOnPlayer;
    public double amount;
    public DropManager dropManager;

    /// <summary>
    /// The torsos of the heroes who were alive when the coins took off. Each hero gets one coin, and the first hero also gets the rest.
    /// </summary>
    public List<Transform> chests = [];

    protected override void Created() => particleStopListener.Listen(() => StartRoutine(Collect()));

    IEnumerator<Wait> Collect()
    {
        goldObj.SetActive(true);
        InGameAudioManager.Instance?.PlayCoinDrop(goldObj.Transform);
        yield return Wait.Seconds(SecondsOnGround);

        EventManager.SetGoldPickupText(Transform.Position, amount);
        goldObj.SetActive(false);
        goldCollectParticle.SetActive(true);
        foreach (var hero in CharacterInstantiator.LivingHeroes())
        {
            if (hero.characterLimbs.OrNull()?.chest.OrNull() is { } chest)
                chests.Add(chest.Transform);
        }
        yield return Wait.EndOfFrame;

        var flight = goldCollectParticle.Get<ParticleSystem>()!;
        // Coins are identified by their seeds, because their indexes change whenever a coin has arrived.
        uint[] coins = [.. particles.Take(flight.Read(particles)).Select(static coin => coin.Seed)];
        while (chests.Count > 0 && Steer(flight, coins))
            yield return Wait.NextFrame;
        dropManager.Collect(amount);
        Destroy(Object);
    }

    /// <summary>
    /// Moves the coins towards the heroes. Returns false when all coins have arrived, or when the hero of a coin is gone.
    /// </summary>
    bool Steer(ParticleSystem flight, uint[] coins)
    {
        int count = flight.Read(particles), flying = 0;
        foreach (ref var coin in particles.AsSpan(0, count))
        {
            int number = Array.IndexOf(coins, coin.Seed);
            if (number < 0 || coin.Remaining <= 0)
                continue;
            var chest = chests[number < chests.Count ? number : 0];
            if (chest == null)
                return false;
            var goal = flight.IsLocal ? flight.Transform.ToLocal(chest.Position) : chest.Position;
            coin.Position = MoveTowards(coin.Position, goal, Speed * Clock.Delta);
            if (Vector3.Distance(coin.Position, goal) >= ArrivalDistance)
            {
                flying++;
                continue;
            }
            coin.Remaining = -1;
            ShowArrival(chest);
            InGameAudioManager.Instance?.PlayCoinPickUp(chest);
        }
        flight.Write(particles.AsSpan(0, count));
        return flying > 0;
    }

    /// <summary>
    /// Shows a coin's arrival on a hero. Effects that have ended stay on the hero and are used again, because a run has very many coins.
    /// </summary>
    void ShowArrival(Transform chest)
    {
        for (int i = 0; i < chest.ChildCount; i++)
        {
            if (chest.GetChild(i).Object is { ActiveSelf: false } ended
                && ended.Name.StartsWith(goldCollectParticleOnPlayer.Name, StringComparison.Ordinal))
            {
                ended.SetActive(true);
                return;
            }
        }
        EffectStock.Take(goldCollectParticleOnPlayer, chest).GetInChildren<DestroyParticleParentAfterParticleEnds>()?.isKept = true;
    }
}
