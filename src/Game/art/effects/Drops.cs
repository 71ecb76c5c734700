namespace Game;

/// <summary>Loot as it appears in a dungeon: "drops/Gold" is a pile, "drops/Item" any item.</summary>
public static class Drops
{
    /// <summary>Effects must have been registered.</summary>
    public static void Register()
    {
        Assets.Register("drops/Gold", new Template("Gold", BuildGold));
        Assets.Register("drops/Item", new Template("Item", BuildItem));
    }

    static void BuildGold(SceneObject pile)
    {
        var spawn = Part("Gold Spawn", pile);
        var coins = new SceneObject("Coins", pile.Transform) { Transform = { LocalScale = new(1.5f) } };
        coins.Add<MeshRenderer>(renderer => renderer.Shape = Props.Get("Coins"));
        Part("Gold Glitter", coins);
        var flight = Part("Gold Flight", pile).GetInChildren<ParticleSystem>()!.Object;
        coins.SetActive(false);
        flight.SetActive(false);
        pile.Add<Drop_Gold>(drop =>
        {
            (drop.goldObj, drop.goldCollectParticle) = (coins, flight);
            drop.particleStopListener = spawn.GetInChildren<ParticleStopListener>()!;
            drop.goldCollectParticleOnPlayer = Effects.Get("Gold Arrival");
        });
    }

    static void BuildItem(SceneObject drop)
    {
        Part("Item Drop", drop).GetInChildren<ParticleSystem>()!.Object.Add<ItemDropParticleTrigger>(static trigger =>
            trigger.objectToInstantiateList = [.. Enum.GetNames<Rarity>().Select(static rarity => Effects.Get("Loot " + rarity))]);
        // It outlives the rest, so it can't sit on the top.
        new SceneObject("Cleaner", drop.Transform).Add<Drop_Item>();
    }

    static SceneObject Part(string effect, SceneObject of) => EngineObject.Instantiate(Effects.Get(effect), of.Transform);
}
