namespace Game;

/// <summary>Loot that can be seen in a dungeon.</summary>
public abstract class Drop_Base : Component;

/// <summary>A pile of gold: it springs up, lies there, and flies to the heroes coin by coin.</summary>
public class Drop_Gold : Drop_Base
{
    /// <summary>Game seconds that it lies there.</summary>
    const float Lies = 1.5f;

    /// <summary>Units in a second, and how near a coin must come.</summary>
    const float Speed = 15, Arrived = .1f;

    /// <summary>Every pile uses it only within its own turn.</summary>
    static readonly Particle[] particles = new Particle[20];

    /// <summary>Tells when the pile has sprung up.</summary>
    public ParticleStopListener particleStopListener;

    /// <summary>The coins that lie there, then those that fly. Both are hidden until their time.</summary>
    public SceneObject goldObj, goldCollectParticle;

    /// <summary>Shown on a hero for every coin that arrives.</summary>
    public Template goldCollectParticleOnPlayer;
    public double amount;
    public DropManager dropManager;

    /// <summary>Of the heroes that lived when the flight began. Each gets one coin, the first one all others.</summary>
    public List<Transform> chests = [];

    protected override void Created() => particleStopListener.Listen(() => StartRoutine(Collect()));

    IEnumerator<Wait> Collect()
    {
        goldObj.SetActive(true);
        InGameAudioManager.Instance?.PlayCoinDrop(goldObj.Transform);
        yield return Wait.Seconds(Lies);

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
        // Coins that have arrived leave the effect and others move up, so each is known by its seed.
        uint[] coins = [.. particles.Take(flight.Read(particles)).Select(static coin => coin.Seed)];
        while (chests.Count > 0 && Steer(flight, coins))
            yield return Wait.NextFrame;
        dropManager.Collect(amount);
        Destroy(Object);
    }

    /// <summary>False when all have arrived, or when one has nobody to fly to.</summary>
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
            if (Vector3.Distance(coin.Position, goal) >= Arrived)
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

    /// <summary>A run has a thousand coins, so a hero keeps the effects that have ended for the next ones.</summary>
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
