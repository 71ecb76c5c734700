namespace Game;

/// <summary>Registers heroes, enemies, weapons, portraits and icons of armour as assets. The .model files must be read first.</summary>
public static class Figures
{
    /// <summary>Models of all things that heroes can hold. Each is registered in the colours of every rarity.</summary>
    static IEnumerable<Model> Weapons => Model.Everything.Where(static model => model.Has("hand"));

    public static IEnumerable<Model> Enemies => Model.Everything.Where(static model => model.Has("race"));

    public static void Register()
    {
        Fighters.Register();
        foreach (string name in (ReadOnlySpan<string>)["Warrior", "Mage", "Rogue"])
            Assets.Register("figures/" + name, () => new Template(name, HeroRig.Build));
        foreach (var weapon in Weapons)
        {
            foreach (var rarity in Enum.GetValues<Rarity>())
                Assets.Register($"figures/hand/{weapon.Name} {rarity}", () => HeldThing(weapon, rarity));
        }
        foreach (var enemy in Enemies)
        {
            foreach (var rank in Enum.GetValues<Rank>())
                Assets.Register($"figures/{enemy.Name}{(rank == Rank.Minion ? "" : " " + rank)}", () => EnemyModel.Template(enemy, rank));
            foreach (var (element, colour) in EnemyModel.Elements)
                Assets.Register($"figures/{enemy.Name} Miniboss {element}", () => EnemyModel.Template(enemy, Rank.Miniboss, colour));
        }
        foreach (string armour in ArmourTable.Names)
            Assets.Register<Sprite>("icons/armour/" + armour, () => ArmourIcon.Of(Assets.Get<ModularArmor>(armour)));
        for (int id = 1; Model.Find($"Look{id}") is { } look; id++)
            Assets.Register<Sprite>("portraits/" + look.Name, () => new PortraitSprite(look.Name));
    }

    static Template HeldThing(Model thing, Rarity rarity) => new(thing.Name, made =>
    {
        made.Add<FigurePart>(part => (part.Model, part.Palette) = (thing, rarity.ToString()));
        // Shields, whose models have the note "away", leave no trail.
        if (thing.Has("away"))
            return;
        var (_, high) = thing.Build().Bounds(Matrix4x4.Identity);
        AddTrail(made, new(0, high.Y, 0), Vector3.Zero, Tint.Of(rarity).Main);
    });

    /// <summary>Adds the trail that a weapon leaves in the air when it swings. Does nothing if no effects are registered.</summary>
    public static void AddTrail(SceneObject weapon, Vector3 tip, Vector3 grip, Colour colour)
    {
        if (Assets.Find<Template>("effects/Weapon Trail") is { } trail)
            EngineObject.Instantiate(trail, weapon.Transform).Add<SwingTrail>().Fit(tip, grip, colour);
    }
}
