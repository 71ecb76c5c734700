namespace Game;

/// <summary>Loads a hero's model and dresses it, outside of a fight. It shows when the hero rises a level or trains.</summary>
public abstract class HeroModelHolder : Component
{
    public HeroLevelUpParticle? heroLevelUpParticle;
    public HeroUpgradeParticle? heroUpgradeParticle;

    /// <summary>None until the model is there.</summary>
    public AnimatorController? animatorController;

    /// <summary>For recipes: what a holder needs beside itself.</summary>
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

    /// <summary>It is dressed by now.</summary>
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
