namespace Game;

/// <summary>The door into the game, for the program and for tests of the whole.</summary>
public static class GameStart
{
    /// <summary>Reads the few models of the first picture and answers what it shows of them. They may be photographed on any thread.</summary>
    public static IReadOnlyList<CoverPicture> ReadCover(string contentFolder)
    {
        string folder = Path.Combine(contentFolder, "models", "cover");
        if (Directory.Exists(folder))
            Model.ReadAll(folder);
        return Splash.Pictures.FirstOrDefault(static picture => Model.Find(picture.Name) is null) is { } missing
            ? throw new ContentException($"models/cover: no text describes the model \"{missing.Name}\"; the first picture shows it.")
            : Splash.Pictures;
    }

    /// <summary>Shows the first picture, which needs nothing else of the content. It stands until the game begins.</summary>
    public static void ShowCover()
    {
        BootScene.DescribeCover();
        Scenes.Load(BootScene.Cover);
    }

    /// <summary>Shows the player why the game can't begin or go on, in a new world. Of the content it needs the cover and the texts.</summary>
    public static void ShowUnreadable(string contentFolder, string file)
    {
        if (Locales.Available is [_])
        {
            // The game hasn't come as far as speaking the player's language.
            StringTables.Load(contentFolder);
            Locales.Selected = Locales.OfDevice;
        }
        ShowCover();
        UnreadableSaveNotice.Build(file).KeepAcrossScenes();
    }

    /// <summary>Reads the content and opens the first scene. A world must have been started.</summary>
    public static void Begin(string contentFolder, bool withTools = false)
    {
        ReadContent(contentFolder);
        Begin(withTools);
    }

    /// <summary>The same with the content that is there already.</summary>
    /// <param name="withTools">The debug panel and the automated tests are there.</param>
    public static void Begin(bool withTools = false)
    {
        RequireContent();
        Layers.Name(Marks.CharacterLayer, "Character");
        BootScene.Describe(withTools);
        CampScene.Describe();
        DungeonScene.DescribeAll();
        Scenes.Load(BootScene.Name);
    }

    /// <summary>Shapes that are kept for good, and would halt the game if they were made when they are first shown. Asking makes them.</summary>
    public static IEnumerable<Shape> LargeShapes() => [.. Archipelago.Shapes, Props.Get("Coins"), .. EffectShapes.All];

    /// <summary>Without these nothing can start, so all that are missing are named before anything does.</summary>
    internal static void RequireContent() => Require(
        Lacks<GlobalVariables>(GlobalVariables.AssetName), Lacks<GameConstants>(GameConstants.AssetName),
        Lacks<SaveSettings>(SaveSettings.AssetName));

    static void Require(params string?[] problems)
    {
        if (problems.OfType<string>().ToList() is [_, ..] missing)
            throw new ContentException(missing);
    }

    /// <param name="name">None: any one of the kind will do.</param>
    static string? Lacks<T>(string? name = null) where T : DataAsset => name switch
    {
        null when Assets.All<T>() is [] => $"The content has no {typeof(T).Name}; add a family of that kind.",
        not null when Assets.Find<T>(name) is null =>
            $"The content has no {typeof(T).Name} called \"{name}\"; add a family of that kind with this entry.",
        _ => null,
    };

    /// <summary>Texts, models and definitions, without starting anything.</summary>
    public static void ReadContent(string contentFolder)
    {
        StringTables.Load(contentFolder);
        Model.ReadAll(contentFolder);
        // The definitions name them by address.
        Figures.Register();
        AffixObjects.Register();
        Effects.Register();
        Drops.Register();
        Numbers.Register();
        Furnishings.Register();
        Sounds.Register();
        Music.Read(contentFolder);
        Icons.Register();
        Pictures.Register();
        Assets.LoadContent(contentFolder, typeof(GameStart).Assembly);
        // The camp asks for these, and no other entry refers to them.
        Require(
            Lacks<DungeonData_SO>(TestScenePanel.Dungeon), Lacks<ItemDropList_SO>(CraftingPanel.Loot), Lacks<QuestBook>(QuestBook.AssetName),
            Lacks<StoreCatalogue>(), Lacks<Expedition>());
    }
}
