namespace Game;

/// <summary>
/// Leaves a marker in the colour of the item's rarity where a dropped item lands. Must be on the object with the item's particles.
/// </summary>
public class ItemDropParticleTrigger : Component
{
    /// <summary>Templates of the markers, indexed by rarity.</summary>
    public List<Template> objectToInstantiateList = [];
    public Template objToInstantiate;
    public SceneObject? instantiatedObj;
    public Rarity rarity;

    /// <summary>The marker that was created last.</summary>
    public SceneObject? InstantiatedObj => instantiatedObj;

    public void SetRarity(Rarity rarity) => (this.rarity, objToInstantiate) = (rarity, objectToInstantiateList[(int)rarity]);

    protected override void Created()
    {
        var particles = Get<ParticleSystem>();
        if (particles is not { CollidesWith: not 0 })
            Log.Error("ParticleSystem has \"Collision\" module disabled", this);
        else if (!particles.ReportsHits)
            Log.Error("ParticleSystem has \"Collision\"/\"Send Collision Messages\" disabled", this);
    }

    protected override void ParticlesHit(ParticleHit hit)
    {
        instantiatedObj = EffectStock.Take(objToInstantiate, hit.Point, hit.Other.Transform.Rotation);
        InGameAudioManager.Instance?.PlayItemDrop(hit.Other.Transform, rarity);
    }
}
