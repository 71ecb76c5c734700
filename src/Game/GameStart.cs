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

    /// <summary>Without these nothing can start, so all that are missing are named before anything does.</summary>
    internal static void RequireContent()
    {
        List<string> missing = [];
        Require<GlobalVariables>(GlobalVariables.AssetName);
        Require<GameConstants>(GameConstants.AssetName);
        Require<SaveSettings>(SaveSettings.AssetName);
        if (missing.Count > 0)
            throw new ContentException(missing);

        void Require<T>(string name) where T : DataAsset
        {
            if (Assets.Find<T>(name) is null)
                missing.Add($"The content has no {typeof(T).Name} called \"{name}\"; add a family of that kind with this entry.");
        }
    }

    /// <summary>Texts, models and definitions, without starting anything.</summary>
    public static void ReadContent(string contentFolder)
    {
        StringTables.Load(contentFolder);
        Model.ReadAll(contentFolder);
        // The definitions name them by address.
        Figures.Register();
        Effects.Register();
        Drops.Register();
        Numbers.Register();
        Furnishings.Register();
        Sounds.Register();
        Music.Read(contentFolder);
        Icons.Register();
        Pictures.Register();
        Assets.LoadContent(contentFolder, typeof(GameStart).Assembly);
    }
}
