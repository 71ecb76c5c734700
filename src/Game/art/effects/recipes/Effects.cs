namespace Game;

/// <summary>
/// The catalogue of all effects. The address of one is "effects/" and its name. A skill's effect has the name of the skill.
/// What flies has up to three: "Fire Bolt" itself, "Fire Bolt Cast" in the hand that lets it go and "Fire Bolt Hit" where it arrives.
/// </summary>
public static partial class Effects
{
    const float Chest = EffectKit.Chest, Head = EffectKit.Head;

    static readonly Dictionary<string, float> Heights = [];

    public static IReadOnlyCollection<string> Names => Heights.Keys;

    public static Template Get(string name) => Assets.Get<Template>("effects/" + name);

    /// <summary>Plays an effect where somebody stands. It knows by itself whether it happens at his feet, chest or head.</summary>
    public static SceneObject Show(string name, Vector3 ground, Quaternion? turn = null)
    {
        var shown = EffectStock.Take(Get(name), ground + Vector3.UnitY * Heights[name], turn ?? Quaternion.Identity);
        shown.SetActive(true);
        shown.Get<Impact>()?.Land();
        return shown;
    }

    /// <summary>Removes an effect that goes on. What of it is in the air stays and fades, instead of vanishing at a stroke.</summary>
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
            // A bubble fades around its wearer, not where he stood; and its end must not take him along, as it would the effect.
            if (part.Get<DestroyParticleParentAfterParticleEnds>() is { } end)
                EngineObject.Destroy(end);
            part.Transform.SetParent(effect.Transform.Parent);
            EngineObject.Destroy(part, Afterglow);
        }
        EngineObject.Destroy(effect);
    }

    /// <summary>Makes all effects known to <see cref="Assets"/>.</summary>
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

    /// <summary>An effect that removes itself when it is over, if it ever is.</summary>
    static void Add(string name, Action<EffectKit> recipe, float height = 0) =>
        Add(name, recipe, height, static (_, kit) => kit.Finish<DestroyParticleParentAfterParticleEnds>());

    /// <summary>An effect that waits hidden, hides again when it is over, and is shown again and again.</summary>
    static void AddPooled(string name, Action<EffectKit> recipe, float height = 0, Action<SceneObject>? with = null) =>
        Add(name, recipe, height, (effect, kit) =>
        {
            var end = kit.Finish<ParticleStopListener>()!;
            effect.Add<HitExplosionParticle>(hiding => hiding.particleStopListener = end);
            with?.Invoke(effect);
            effect.SetActive(false);
        });

    /// <summary>Part of something larger that removes it.</summary>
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
