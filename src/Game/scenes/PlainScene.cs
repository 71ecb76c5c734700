namespace Game;

/// <summary>Stands in for a scene that nobody has described yet: its landscape, and the party in the middle of it.</summary>
public sealed class PlainScene : Component
{
    static readonly Vector3 ToCamera = new(4, 8.5f, 9.5f);

    /// <summary>Where the heroes stand, and how they are turned: towards the camera and each other.</summary>
    static readonly (Vector3 place, float turn)[] Places = [(new(-1.7f, 0, .3f), 50), (new(0, 0, -.5f), 23), (new(1.7f, 0, -.4f), -5)];

    Biome_SO? _landscape;
    Action _ready;

    /// <summary>One for each landscape.</summary>
    public static void DescribeMissing()
    {
        var landscapes = GameConstants.Instance.biomes;
        foreach (var landscape in landscapes)
            Describe(landscape.sceneName, landscape, EventManager.StartDungeonGameplay);
    }

    static void Describe(string name, Biome_SO? landscape, Action ready)
    {
        if (!Scenes.Knows(name))
            Scenes.Describe(name, () => new SceneObject(name).Add<PlainScene>(scene => (scene._landscape, scene._ready) = (landscape, ready)));
    }

    protected override void Started()
    {
        _ready();
        if (_landscape?.dungeonFlow is not { } flow)
            return;
        // Nobody needs to see how it is built.
        var splash = Splash.Build();
        Object.Add<Sunlight>(sun => sun.Mood = Place.Of(flow.biome).Mood);
        var dungeon = Object.Add<RuntimeDungeon>();
        dungeon.flow = flow;
        dungeon.Completed += _ => Destroy(splash);
        dungeon.Completed += Enter;
        dungeon.Generate();
    }

    static void Enter(RuntimeDungeon dungeon)
    {
        var middle = dungeon.Plan!.Tiles.First(static tile => tile.Tile.Kind == TileKind.Start).Middle;
        var party = GlobalVariables.Instance.selectedCharacterGroup;
        for (int i = 0; i < party.Count; i++)
        {
            if (party[i] is { } hero)
                Stand(hero, middle + Places[i].place, Places[i].turn);
        }
        var eye = new SceneObject("Camera") { Tag = "MainCamera" };
        eye.Transform.Position = middle + ToCamera;
        eye.Transform.LookAt(middle + At(0, .8f, 0));
        eye.Add<Camera>(static camera => camera.FieldOfView = 43);
    }

    static void Stand(Character_Data hero, Vector3 place, float turn)
    {
        var model = Instantiate(Assets.Get<Template>($"figures/{hero.characterClass}"), place, Euler(0, turn, 0));
        model.Add<CharacterItemSetter>().Init(hero, model.Get<CharacterLimbs>()!, shouldDestroyUnusedParts: true, static () => { });
    }
}
