/*
 * Keeps a pool of hit flashes as children of one object. While enabled, it answers a hit event by
 * moving a free effect to the given transform and activating it. Being inactive is the only sign
 * that an effect is free.
 */
namespace Game;

/// <summary>Shows a flash on enemies who are hit. An effect deactivates itself when it has ended, and is then used again.</summary>
public sealed class DamageEffectsManager : Component
{
    const int Stock = 20;

    public Template damageEffect;
    public List<SceneObject> damageEffects = [];

    public static DamageEffectsManager Build() =>
        new SceneObject("Damage Effects").Add<DamageEffectsManager>(static effects => effects.damageEffect = Effects.Get("Hit"));

    protected override void Enabled() => EventManager.OnActivateHitExplosionParticle += ActivateDamageEffect;

    protected override void Disabled() => EventManager.OnActivateHitExplosionParticle -= ActivateDamageEffect;

    protected override void Started()
    {
        for (int i = 0; i < Stock; i++)
            AddOne();
    }

    void ActivateDamageEffect(Transform transform)
    {
        // If all effects are active, the pool grows for good: a 21st flash at once adds a 21st
        // effect.
        var effect = damageEffects.FindLast(static effect => !effect.ActiveSelf) ?? AddOne();
        // The position is copied once, so the flash doesn't follow a moving enemy.
        effect.Transform.Position = transform.Position;
        effect.SetActive(true);
    }

    SceneObject AddOne()
    {
        damageEffects.Add(Instantiate(damageEffect, Transform));
        return damageEffects[^1];
    }
}
