/*
 * Defines how vases, barrels, chests and the hero's cage are put together, and registers them by
 * address. Each template pairs a name with a function that fills an empty SceneObject with
 * colliders, renderers and the component that runs it in play. Vases and other breakables share
 * Fragile, which prepares the whole thing and its hidden pieces, while chests and the cage connect
 * taps to their own components. The static members are initialised from top to bottom, so the
 * lists must stay below the templates that they hold.
 */
namespace Game;

/// <summary>Templates of things in dungeons that can be broken or opened, such as vases and chests.</summary>
public static class Furnishings
{
    const string Folder = "Assets/Prefabs/Dungeon/";

    public const string CageAddress = "Assets/Prefabs/Other/HeroRescueProp_InGame.prefab";

    /// <summary>
    /// Names become part of the addresses, so each must be unique. The red vase is named "Vase
    /// RedGlaze", which keeps it apart from the blue one made from the same model.
    /// </summary>
    public static readonly Template
        BlueVase = Vase("Vase"), RedVase = Vase("Vase", "RedGlaze"), Amphora = Vase("Amphora"), ClayPot = Vase("ClayPot"), Urn = Vase("Urn"),
        Barrel = Breakable("Barrel"), Crate = Breakable("Crate"), Basket = Breakable("Basket"), Coffin = Breakable("Coffin"),
        WoodenChest = Chest("Wooden Chest"), IronChest = Chest("Iron Chest", "IronBands"), RoyalChest = Chest("Royal Chest", "RoyalChest");

    /// <summary>The cage of a hero who can be freed. Three taps break it.</summary>
    public static readonly Template Cage = new("HeroRescueProp_InGame", BuildCage);

    /// <summary>
    /// Assigned after Cage, although BuildCage uses it. That works as long as no cage is built
    /// before the static members are initialised.
    /// </summary>
    static readonly Template FreedHero = new("Freed Hero", HeroRig.Build);

    public static IReadOnlyList<Template> Chests { get; } = [WoodenChest, IronChest, RoyalChest];

    /// <summary>
    /// Register goes through this list only, so a new template must be added here to get an
    /// address. FreedHero is not in it, because the cage refers to it directly.
    /// </summary>
    public static IReadOnlyList<Template> Everything { get; } =
    [
        BlueVase, RedVase, Amphora, ClayPot, Urn, Barrel, Crate, Basket, Coffin, .. Chests, Cage,
    ];

    /// <summary>
    /// The cage is recognised by identity, not by name. Others follow the pattern: "Iron Chest"
    /// becomes "Assets/Prefabs/Dungeon/Iron Chest.prefab".
    /// </summary>
    public static string AddressOf(Template template) => ReferenceEquals(template, Cage) ? CageAddress : $"{Folder}{template.Name}.prefab";

    /// <summary>Registers all templates in <see cref="Assets"/>, where they are found by their addresses.</summary>
    public static void Register()
    {
        foreach (var template in Everything)
            Assets.Register(AddressOf(template), template);
    }

    // ------------------------------------------------------------ things that break

    static Template Vase(string model, string? glaze = null) => new(glaze is null ? model : $"{model} {glaze}", vase =>
    {
        var (whole, pieces) = Fragile(vase, Props.Get(model, glaze), Marks.VasePieceTag);
        vase.Tag = Marks.VaseTag;
        // Pieces is switched off by now, so the search for bodies has to include inactive objects.
        vase.Add<VaseBreak>(mark =>
            (mark.vaseWhole, mark.vasePieced, mark.vaseRigidbodyParts) = (whole, pieces, pieces.GetAllInChildren<Body>(inactive: true)));
    });

    static Template Breakable(string model) => new(model, prop =>
    {
        // Unlike those of a vase, these pieces carry no tag of their own.
        var (whole, pieces) = Fragile(prop, Props.Get(model), SceneObject.Untagged);
        prop.Add<DestructibleProp>(mark =>
        {
            (mark.propWhole, mark.propPieces, mark.propRigidbodyParts) = (whole, pieces, pieces.GetAllInChildren<Body>(inactive: true));
            (mark.breakSfx, mark.breakSfxVolume) = (Assets.Find<SoundClip>("PropBreak"), .9f);
        });
    });

    /// <summary>Adds the undamaged thing and its broken pieces. The pieces stay hidden until the thing breaks.</summary>
    static (SceneObject whole, SceneObject pieces) Fragile(SceneObject thing, Shape shape, string pieceTag)
    {
        thing.Layer = Marks.PropLayer;
        var (low, high) = shape.Bounds(Matrix4x4.Identity);
        // One box around the whole shape. It belongs to the thing itself and not to "Whole", so
        // hiding the undamaged model does not remove it.
        var shell = thing.Add<BoxCollider>(box => (box.Centre, box.Size) = ((low + high) / 2, high - low));
        var whole = new SceneObject("Whole", thing.Transform) { Layer = Marks.PropLayer };
        whole.Add<MeshRenderer>(renderer => (renderer.Shape, renderer.IsStill) = (shape, true));
        var pieces = new SceneObject("Pieces", thing.Transform);
        // Switched off before the shards are added, so that none of them is active while it is
        // being set up.
        pieces.SetActive(false);
        foreach (var (piece, middle) in Shards.Of(shape))
        {
            var shard = new SceneObject("Piece", pieces.Transform) { Tag = pieceTag, Layer = Marks.PropLayer };
            shard.Transform.LocalPosition = middle;
            shard.Add<MeshRenderer>(renderer => renderer.Shape = piece);
            // The collider has the same centre as the piece but four fifths of its size: .5 m
            // becomes .4. This leaves some play between neighbours when they are set loose.
            var (from, to) = piece.Bounds(Matrix4x4.Identity);
            // A broken vase keeps its collider. The pieces start inside and have to pass through.
            Space.Ignore(shell, shard.Add<BoxCollider>(box => (box.Centre, box.Size) = ((from + to) / 2, (to - from) * .8f)));
            // With less mass, the pieces would fly over the walls.
            shard.Add<Body>(static body => body.Mass = 1);
        }
        return (whole, pieces);
    }

    // ------------------------------------------------------------ things that open

    static Template Chest(string name, string? palette = null) => new(name, chest =>
    {
        chest.Tag = Marks.ChestTag;
        chest.Layer = Marks.PropLayer;
        // The centre is at half the height, so the box stands on the ground.
        chest.Add<BoxCollider>(box => (box.Centre, box.Size) = (At(0, .45f, 0), At(1.2f, .9f, .8f)));
        chest.Add<CameraShakeSource>(static source => source.cameraShakeOptions = new() { amplitude = .6f, frequency = 1.2f, duration = .25f });
        var figure = Figure.Add("TreasureChest", chest.Transform, palette: palette);
        figure.Object.SetLayer(Marks.PropLayer);
        var drop = new SceneObject("Drop Position", chest.Transform);
        // The front of the collider is at z = .4, so loot appears .6 m clear of it.
        drop.Transform.LocalPosition = At(0, .5f, 1);
        chest.Add<ChestInGame>(mark =>
        {
            (mark.animator, mark.rend, mark.dropPosition) = (figure, figure.Get<Renderer>()!, drop.Transform);
            mark.glitter = EngineObject.Instantiate(Effects.Get("Chest Glitter"), chest.Transform);
            chest.Add<FingerSelectable>().Selected.Bind(_ => mark.OnClick());
            // The list is filled once, when the chest is built. Enemies must be in Assets by then,
            // or this chest does not know them.
            mark.mimicEnemySOs = [.. Assets.All<Enemy_SO>().Where(IsMimic)];
        });
    });

    /// <summary>Returns whether an enemy can come out of a chest: only mimics that are elites or minibosses can.</summary>
    static bool IsMimic(Enemy_SO enemy) =>
        enemy.monsterAdress?.StartsWith("figures/Mimic", StringComparison.Ordinal) == true
        && enemy.enemyType is (EnemyType.Elite or EnemyType.MiniBoss);

    /// <summary>
    /// Builds both states of the cage at once, as the children "Intact" and "Broken".
    /// HeroRescueCage receives both, together with the effect, so breaking the cage needs no new
    /// models.
    /// </summary>
    static void BuildCage(SceneObject cage)
    {
        cage.Layer = Marks.PropLayer;
        cage.Add<BoxCollider>(box => (box.Centre, box.Size) = (At(0, 1.1f, 0), At(1.6f, 2.2f, 1.6f)));
        cage.Add<CameraShakeSource>(static source => source.cameraShakeOptions = new() { amplitude = .9f, frequency = 1.5f, duration = .3f });
        var bars = Model.Get("RescueCage");
        var animator = cage.Add<Animator>(animator => (animator.Skeleton, animator.Moveset) = (bars.Skeleton, Moveset.For(bars)));

        // Makes a child on the layer for props. The optional action runs before the part is
        // returned, so the caller gets it fully equipped.
        SceneObject Part(string name, Transform parent, Action<SceneObject>? with = null)
        {
            var part = new SceneObject(name, parent) { Layer = Marks.PropLayer };
            with?.Invoke(part);
            return part;
        }
        // Holds the bars and the prisoner, so that both vanish when this one object is switched
        // off.
        var intact = Part("Intact", cage.Transform);
        Part("SM_Prop_Cage_02_Cage_Whole", intact.Transform, part => part.Add<FigureRenderer>(renderer => renderer.Shape = Figure.ShapeOf(bars)));
        var broken = Part("Broken", cage.Transform, part => part.Add<MeshRenderer>(renderer => renderer.Shape = Props.Get("BrokenCage")));
        EngineObject.Instantiate(FreedHero, Part("Prisoner", intact.Transform).Transform).Transform.LocalPosition = At(0, .2f, 0);
        var dust = Part("Breaking Effect", cage.Transform, part => EngineObject.Instantiate(Effects.Get("Cage Burst"), part.Transform));
        // Only the intact cage shows at first. The broken one and the dust wait until they are
        // switched on.
        broken.SetActive(false);
        dust.SetActive(false);
        cage.Add<HeroRescueCage>(mark =>
        {
            (mark.animator, mark.cageIntact, mark.cageBroken, mark.brokenCageEffect) = (animator, intact, broken, dust);
            // At the same height as the prisoner, but a child of the cage and not of "Intact", so
            // it stays active when the intact cage is hidden.
            mark.heroSpawnPoint = Part("Hero", cage.Transform, static part => part.Transform.LocalPosition = At(0, .2f, 0)).Transform;
            mark.sideQuestIndicator =
                cage.Add<MarkerTarget>(static marker => (marker.Marker, marker.Offset) = (HeroRescueCage.Indicator, At(0, 1, 0)));
            cage.Add<FingerSelectable>().Selected.Bind(_ => mark.Click());
            // This is the template, not the prisoner on show, which is a separate instance inside
            // "Intact".
            mark.hero = FreedHero;
            mark.breakSound = Assets.Find<SoundClip>("CageBreak");
            mark.hitSounds = Sounds.Row("CageHit");
        });
    }
}
