namespace Game;

/// <summary>Templates for loot that appears in a dungeon: "drops/Gold" is a pile of gold, "drops/Item" an item.</summary>
public static class Drops
{
    /// <summary>
    /// Registers both templates. Their copies contain effects, so <see cref="Effects.Register"/> must be called before the first copy is
    /// built.
    /// </summary>
    public static void Register()
    {
        Assets.Register("drops/Gold", new Template("Gold", BuildGold));
        Assets.Register("drops/Item", new Template("Item", BuildItem));
    }

    /// <summary>
    /// Builds loot and its effects before a fight. The drop rates decide how many loot markers are built for each rarity.
    /// </summary>
    public static void Stock(DropPercentage_SO? rates)
    {
        const int Piles = 24, Arrivals = 120, Items = 64, Markers = 64;
        if (Assets.Find<Template>("drops/Gold") is not { } pile)
            return;
        // Reserve memory for the particles of all arrival effects, because the coins of a boss arrive almost at the same time.
        ParticleSystem.Reserve(3 * Arrivals);
        EffectStock.Add(pile, Piles);
        EffectStock.Add(Effects.Get("Gold Arrival"), Arrivals);
        EffectStock.Add(Assets.Get<Template>("drops/Item"), Items);
        foreach (var row in rates?.dropRateDict ?? [])
            EffectStock.Add(Effects.Get("Loot " + row.rarity), (int)MathF.Ceiling(Markers * row.dropPercentage / 100));
    }

    static void BuildGold(SceneObject pile)
    {
        var spawn = Part("Gold Spawn", pile);
        var coins = new SceneObject("Coins", pile.Transform) { Transform = { LocalScale = new(1.5f) } };
        coins.Add<MeshRenderer>(renderer => renderer.Shape = Props.Get("Coins"));
        Part("Gold Glitter", coins);
        var flight = Part("Gold Flight", pile).GetInChildren<ParticleSystem>(inactive: true)!.Object;
        coins.SetActive(false);
        flight.SetActive(false);
        pile.Add<Drop_Gold>(drop =>
        {
            (drop.goldObj, drop.goldCollectParticle) = (coins, flight);
            drop.particleStopListener = spawn.GetInChildren<ParticleStopListener>(inactive: true)!;
            drop.goldCollectParticleOnPlayer = Effects.Get("Gold Arrival");
        });
    }

    static void BuildItem(SceneObject drop)
    {
        Part("Item Drop", drop).GetInChildren<ParticleSystem>(inactive: true)!.Object.Add<ItemDropParticleTrigger>(static trigger =>
            trigger.objectToInstantiateList = [.. Enum.GetNames<Rarity>().Select(static rarity => Effects.Get("Loot " + rarity))]);
        // Drop_Item needs an object of its own, because it outlives the rest of the drop.
        new SceneObject("Cleaner", drop.Transform).Add<Drop_Item>();
    }

    static SceneObject Part(string effect, SceneObject of) => EngineObject.Instantiate(Effects.Get(effect), of.Transform);
}
