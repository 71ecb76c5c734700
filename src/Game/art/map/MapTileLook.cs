namespace Game;

/// <summary>
/// Shows the state of a dungeon on the map, by the colour of the rim around its plinth. A dungeon that is
/// unlocked but not completed also has a pulsing ring, and an invaded one burns.
/// </summary>
public sealed class MapTileLook : Component
{
    static readonly Colour Gold = Colour.Hex(0xffd050, .35f), Red = Colour.Hex(0xff3a30, .35f);

    static readonly Shape Locked = Rim(Colour.Hex(0x7a7690)), Open = Rim(Gold), Won = Rim(Colour.Hex(0x58d048, .35f)), Invaded = Rim(Red);

    public Archipelago archipelago;
    public MeshRenderer rim;

    /// <summary>The pulsing ring around the plinth. Created when first needed, because few dungeons have one.</summary>
    SceneObject? _beacon;

    /// <summary>The fire of an invaded dungeon. Created when first needed, because few dungeons burn.</summary>
    SceneObject? _fire;

    /// <param name="ground">Position of the ground below the plinth.</param>
    public static void AddTo(SceneObject tile, Archipelago archipelago, Vector3 ground, float size) => tile.Add<MapTileLook>(look =>
    {
        look.archipelago = archipelago;
        look.rim = new SceneObject("Rim", tile.Transform) { Transform = { Position = ground, LocalScale = At(size, 1, size) } }
            .Add<MeshRenderer>(static rim => (rim.IsStill, rim.Shadows) = (true, ShadowMode.Off));
    });

    public void Show(DungeonData_SO dungeon)
    {
        var invasion = dungeon.InvasionModeData;
        bool isInvaded = invasion.IsShownAsInvaded(), isOpen = dungeon is { isUnlocked: true, isCompleted: false };
        bool isToWin = isOpen || invasion.isInInvasionMode && invasion.highestCompletedTier < EventManager.GetInvasionTier();
        rim.Shape = isInvaded ? Invaded : isToWin ? Open : dungeon.isCompleted ? Won : Locked;
        if (isOpen)
            _beacon ??= Ring(Gold);
        if (isInvaded)
            _fire ??= Burn();
        _beacon?.SetActive(isOpen);
        _fire?.SetActive(isInvaded);

        var landmark = archipelago.Landmarks[dungeon.id];
        landmark.SharedMaterial = null;
        if (isInvaded)
            landmark.Material.Set("_StatusColor", Colour.Hex(0xa01830, .42f));
    }

    static Shape Rim(Colour colour) => new Shape().Add(new Shape().Loft(colour, 6, 2, (.04f, .82f, .82f), (.13f, .77f, .77f)), TurnY(30));

    SceneObject Ring(Colour colour)
    {
        var ring = rim.Object.NewChild("Ring", At(0, .12f, 0));
        ring.Add<MeshRenderer>(band => (band.Shape, band.Shadows) = (new Shape().Band(.9f, .98f, colour.Cover(0)), ShadowMode.Off));
        ring.Sways(TweenTarget.Scale, 1, 1.14f, .8f);
        return ring;
    }

    SceneObject Burn()
    {
        var fire = rim.Object.NewChild("Fire", default);
        Ring(Red).Transform.SetParent(fire.Transform);
        fire.NewChild("Scorch", At(0, .1f, 0)).Add<Patch>(static patch => (patch.Size, patch.Colour) = (3.6f, Colour.Hex(0x701028, .75f)));
        fire.NewChild("Glow", At(0, .6f, .5f)).Add<Glow>(static glow => (glow.Size, glow.Colour) = (2.2f, Colour.Hex(0xff2c10, .4f)));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            var flame = fire.NewChild("Flame", At(side * .66f, .1f, .3f));
            flame.Add<MeshRenderer>(static renderer => (renderer.Shape, renderer.Shadows) = (Props.Get("Flame", "Invaded"), ShadowMode.Off));
            flame.Sways(TweenTarget.Scale, At(.55f, .5f, .55f), At(.48f, .68f, .48f), .3f + side * .05f);
        }
        return fire;
    }
}
