namespace Game;

/// <summary>Creates the invisible objects that some affixes attach to fighters.</summary>
static class AffixObjects
{
    public const string Explosion = "ItemBonusStatExplosionAfterDeath", Shockwave = "ItemBonusStatShockwave";

    public static string AddressOf(string name) => $"Assets/Prefabs/Particles/Combat/other/{name}.prefab";

    public static void Register()
    {
        Assets.Register(AddressOf(Explosion), new Template(Explosion, static made =>
            made.Add<ItemBonusStatExplosionAfterDeathObj>().attackSO = Assets.Get<Attack_Particle_SO>("Explosion")));
        Assets.Register(AddressOf(Shockwave), new Template(Shockwave, static made =>
            made.Add<ItemBonusStatShockwaveObj>().attackSO = Assets.Get<Attack_Particle_SO>("Shockwave")));
    }

    /// <summary>
    /// Attaches a copy of a template to the fighter, once the template is loaded. Does nothing if he already has an object with this name.
    /// </summary>
    public static async void Attach<T>(string name, SceneObject fighter, Action<T> init) where T : Component
    {
        var loading = Assets.Load<Template>(AddressOf(name));
        if (await loading.Task is { } template && fighter.Exists() && fighter.Transform.Find(name) is null)
        {
            var made = EngineObject.Instantiate<T>(template, fighter.Transform);
            made.Name = name;
            init(made);
        }
        loading.Release();
    }
}
