namespace Game;

/// <summary>Starts the game, for the program and for tests of the whole game.</summary>
public static class GameStart
{
    /// <summary>
    /// Reads the models of the splash screen and returns the list of its pictures. The pictures can be rendered on any thread.
    /// </summary>
    public static IReadOnlyList<CoverPicture> ReadCover(string contentFolder)
    {
        string folder = Path.Combine(contentFolder, "models", "cover");
        if (Directory.Exists(folder))
            Model.ReadAll(folder);
        return Splash.Pictures.FirstOrDefault(static picture => Model.Find(picture.Name) is null) is { } missing
            ? throw new ContentException($"models/cover: no text describes the model \"{missing.Name}\"; the first picture shows it.")
            : Splash.Pictures;
    }

    /// <summary>Shows the splash screen. It needs no content except the models from <see cref="ReadCover"/>.</summary>
    public static void ShowCover()
    {
        BootScene.DescribeCover();
        Scenes.Load(BootScene.Cover);
    }

    /// <summary>
    /// Shows the splash screen with a message that the game can't go on, because this file can't be read. Must be called in a new
    /// <see cref="World"/>, after <see cref="ReadCover"/>.
    /// </summary>
    public static void ShowUnreadable(string contentFolder, string file)
    {
        if (Locales.Available is [_])
        {
            // The game has failed before it loaded the texts, so load them now, in the device's language.
            StringTables.Load(contentFolder);
            Locales.Selected = Locales.OfDevice;
        }
        ShowCover();
        UnreadableSaveNotice.Build(file).KeepAcrossScenes();
    }

    /// <summary>Reads the content and opens the first scene. A <see cref="World"/> must have been started.</summary>
    public static void Begin(string contentFolder, bool withTools = false)
    {
        ReadContent(contentFolder);
        Begin(withTools);
    }

    /// <summary>Opens the first scene. The content must have been read.</summary>
    /// <param name="withTools">Whether to add the debug panel and the automated tests.</param>
    public static void Begin(bool withTools = false)
    {
        RequireContent();
        Layers.Name(Marks.CharacterLayer, "Character");
        BootScene.Describe(withTools);
        CampScene.Describe();
        DungeonScene.DescribeAll();
        Scenes.Load(BootScene.Name);
    }

    /// <summary>
    /// Returns large shapes that stay in memory, and builds those that aren't built yet. Building them when they are first shown would
    /// freeze the game for a moment.
    /// </summary>
    public static IEnumerable<Shape> LargeShapes() => [.. Archipelago.Shapes, Props.Get("Coins"), .. EffectShapes.All];

    /// <summary>Throws if the content lacks definitions that the game can't start without. The exception names all of them.</summary>
    internal static void RequireContent() => Require(
        Lacks<GlobalVariables>(GlobalVariables.AssetName), Lacks<GameConstants>(GameConstants.AssetName),
        Lacks<SaveSettings>(SaveSettings.AssetName));

    static void Require(params string?[] problems)
    {
        if (problems.OfType<string>().ToList() is [_, ..] missing)
            throw new ContentException(missing);
    }

    /// <summary>Returns an error message if the content lacks a definition, otherwise null.</summary>
    /// <param name="name">Name of the definition. If null, any definition of this type will do.</param>
    static string? Lacks<T>(string? name = null) where T : DataAsset => name switch
    {
        null when Assets.All<T>() is [] => $"The content has no {typeof(T).Name}; add a family of that kind.",
        not null when Assets.Find<T>(name) is null =>
            $"The content has no {typeof(T).Name} called \"{name}\"; add a family of that kind with this entry.",
        _ => null,
    };

    /// <summary>Reads texts, models and definitions, without opening a scene.</summary>
    public static void ReadContent(string contentFolder)
    {
        StringTables.Load(contentFolder);
        Model.ReadAll(contentFolder);
        // Definitions refer to these assets by address, so the assets must be registered before the definitions are read.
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
        // The camp needs these definitions. Without this check, a missing one might only be noticed there.
        Require(
            Lacks<DungeonData_SO>(TestScenePanel.Dungeon), Lacks<ItemDropList_SO>(CraftingPanel.Loot), Lacks<QuestBook>(QuestBook.AssetName),
            Lacks<StoreCatalogue>(), Lacks<Expedition>());
    }
}
