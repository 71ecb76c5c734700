namespace Game;

/// <summary>Plays an effect around one hero's model.</summary>
public abstract class HeroEffect : Component
{
    /// <summary>Particle system of the last effect that was played.</summary>
    public ParticleSystem? particle;

    /// <summary>Puts the effects on the layer of the hero's model, so that only cameras that show the model also show them.</summary>
    public void SetLayer(SceneObject model) => Object.SetLayer(model.Layer);

    protected void Play(string effect)
    {
        var shown = Instantiate(Effects.Get(effect), Transform);
        shown.SetLayer(Object.Layer);
        particle = shown.GetInChildren<ParticleSystem>();
    }
}

public sealed class HeroLevelUpParticle : HeroEffect
{
    public Character_Data? character;

    public void Init(Character_Data character) => this.character = character;

    protected override void Enabled() => EventManager.OnHeroLeveledUp += LeveledUp;

    protected override void Disabled() => EventManager.OnHeroLeveledUp -= LeveledUp;

    void LeveledUp(Character_Data hero)
    {
        if (hero == character)
            Play("Level Up");
    }
}

public sealed class HeroUpgradeParticle : HeroEffect
{
    public Character_Data? characterData;

    public void Init(Character_Data characterData) => this.characterData = characterData;

    protected override void Enabled() => EventManager.OnUpgrade += Upgraded;

    protected override void Disabled() => EventManager.OnUpgrade -= Upgraded;

    void Upgraded(Character_Data hero)
    {
        if (hero == characterData)
            Play("Upgrade");
    }
}
