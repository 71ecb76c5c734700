namespace Game;

/// <summary>
/// Builds effects from particles. The asset address of an effect is "effects/" and its name. The effect of a skill has the name of the
/// skill. A projectile has up to three effects: "Fire Bolt" itself, "Fire Bolt Cast" in the attacker's hand, and "Fire Bolt Hit" where it
/// arrives.
/// </summary>
public static partial class Effects
{
    const float Chest = EffectKit.Chest, Head = EffectKit.Head;

    static readonly Dictionary<string, float> Heights = [];

    public static IReadOnlyCollection<string> Names => Heights.Keys;

    public static Template Get(string name) => Assets.Get<Template>("effects/" + name);

    /// <summary>
    /// Plays an effect above a point on the ground, at the height that the effect was registered with. Returns the effect.
    /// </summary>
    public static SceneObject Show(string name, Vector3 ground, Quaternion? turn = null)
    {
        var shown = EffectStock.Take(Get(name), ground + Vector3.UnitY * Heights[name], turn ?? Quaternion.Identity);
        shown.SetActive(true);
        shown.Get<Impact>()?.Land();
        return shown;
    }

    /// <summary>
    /// Removes an effect that doesn't end by itself. Particles that are still in the air fade instead of vanishing at once.
    /// </summary>
    public static void Dismiss(SceneObject? effect)
    {
        const float Afterglow = 1.7f;
        if (!effect.Exists())
            return;
        for (int i = effect.Transform.ChildCount - 1; i >= 0; i--)
        {
            var part = effect.Transform.GetChild(i).Object;
            if (!part.ActiveInHierarchy || part.Get<ParticleSystem>() is not { Count: > 0 } system)
                continue;
            system.Stop();
            // The particles move to the effect's parent, such as a fighter, and fade there. Remove the end component first. Otherwise, it
            // would destroy the fighter when the particles have ended.
            if (part.Get<DestroyParticleParentAfterParticleEnds>() is { } end)
                EngineObject.Destroy(end);
            part.Transform.SetParent(effect.Transform.Parent);
            EngineObject.Destroy(part, Afterglow);
        }
        EngineObject.Destroy(effect);
    }

    /// <summary>Registers all effects in <see cref="Assets"/>, where content finds them by their addresses.</summary>
    public static void Register()
    {
        Heights.Clear();
        AddBlades();
        AddSpells();
        AddMonsters();
        AddBosses();
        AddLaterBosses();
        AddStrikes();
        AddStates();
        AddAffixes();
        AddLoot();
        AddFilm();
        AddSmithy();
    }

    /// <summary>Registers an effect that destroys itself when it is over. An effect that goes on stays until it is removed.</summary>
    static void Add(string name, Action<EffectKit> recipe, float height = 0) =>
        Add(name, recipe, height, static (_, kit) => kit.Finish<DestroyParticleParentAfterParticleEnds>());

    /// <summary>Registers an effect that is hidden at first and again when it is over, so that it can be shown many times.</summary>
    static void AddPooled(string name, Action<EffectKit> recipe, float height = 0, Action<SceneObject>? with = null) =>
        Add(name, recipe, height, (effect, kit) =>
        {
            var end = kit.Finish<ParticleStopListener>()!;
            effect.Add<HitExplosionParticle>(hiding => hiding.particleStopListener = end);
            with?.Invoke(effect);
            effect.SetActive(false);
        });

    /// <summary>Registers an effect that is part of a larger object and is removed together with it.</summary>
    static void AddOwned(string name, Action<EffectKit> recipe) => Add(name, recipe, 0, static (_, _) => { });

    static void Add(string name, Action<EffectKit> recipe, float height, Action<SceneObject, EffectKit> finish)
    {
        Heights.Add(name, height);
        Assets.Register("effects/" + name, new Template(name, root =>
        {
            var kit = new EffectKit(root, height);
            recipe(kit);
            finish(root, kit);
        }));
    }
}
