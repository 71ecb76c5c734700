namespace Game;

/// <summary>
/// Base class for heroes outside of fights. Loads the hero's model with his equipment, and plays an effect when he gains a level or trains.
/// </summary>
public abstract class HeroModelHolder : Component
{
    public HeroLevelUpParticle? heroLevelUpParticle;
    public HeroUpgradeParticle? heroUpgradeParticle;

    /// <summary>Plays the model's animations. Null until the model is loaded.</summary>
    public AnimatorController? animatorController;

    /// <summary>Adds the components that a hero needs besides this one. Called by templates.</summary>
    public void AddParts(SceneObject holder)
    {
        holder.Add<CharacterItemSetter>();
        heroLevelUpParticle = new SceneObject("Level Up", holder.Transform).Add<HeroLevelUpParticle>();
        heroUpgradeParticle = new SceneObject("Upgrade", holder.Transform).Add<HeroUpgradeParticle>();
    }

    protected override void Created() => CharacterModelInstantiator.Failed += LoadFailed;

    protected override void Destroyed() => CharacterModelInstantiator.Failed -= LoadFailed;

    protected void Load(Character_Data hero)
    {
        heroLevelUpParticle?.Init(hero);
        heroUpgradeParticle?.Init(hero);
        string address = GameConstants.Instance.GetCharacterDataSO(hero.characterClass)?.classPrefabAddressable ?? "";
        _ = new CharacterModelInstantiator(Transform, address, model =>
        {
            Get<CharacterItemSetter>()?.Init(hero, model.Get<CharacterLimbs>()!, shouldDestroyUnusedParts: false, static () => { });
            animatorController = model.Get<AnimatorController>();
            ModelLoaded(model);
        });
    }

    /// <summary>Called when the model is loaded and wears the hero's equipment.</summary>
    protected abstract void ModelLoaded(SceneObject model);

    protected virtual void ModelMissing() { }

    protected void SetLayer(SceneObject model, int layer)
    {
        model.SetLayer(layer);
        heroLevelUpParticle?.SetLayer(model);
        heroUpgradeParticle?.SetLayer(model);
    }

    void LoadFailed(Transform parent, string reason)
    {
        if (parent != Transform)
            return;
        CustomDebug.LogError($"A hero can't be shown: {reason}.", Object);
        ModelMissing();
    }
}
