/*
 * Sets up two copies of each entry in Furnishings.Everything, one untouched and one used, so that
 * both states can be compared. Build lays a floor and places the pairs in rows of five. Use then
 * finds out by its component what kind of thing the front copy is, and Break handles the kinds
 * that fall to pieces.
 */
using Game;

namespace Desktop.Tests;

/// <summary>All things in a dungeon that can be broken or opened: at the back as they are found, and in front broken or open.</summary>
public sealed class TilesFurnishings : Exhibit
{
    const int Columns = 5;

    public override float Moment => 1.1f;

    public override void Build()
    {
        Light(Mood.Dungeon with { Sun = new(.9f, .88f, 1) });
        Look(new(0, 19, 16.5f), new(0, 0, .4f));
        // The fixed seed gives the floor the same colours in each run.
        var random = new Random(3);
        Still(Masonry.Floor(-8, -12, 16, 24, 1, (_, _) => Colour.Hex(random.Pick<uint>(0x59566b, 0x625f74, 0x514e63)), random),
            shadows: ShadowMode.Off);
        // The box is 1 high and centred at -.5, so its upper side lies at height 0, where the
        // things stand.
        Thing("Floor").Add<BoxCollider>(box => (box.Centre, box.Size) = (new(0, -.5f, 0), new(30, 1, 40)));
        for (int i = 0; i < Furnishings.Everything.Count; i++)
        {
            // Thing 7 is in column 2 of row 1, which gives x = 0 and z = (1 - 2) * 3.6 - 1 = -4.6.
            var place = new Vector3((i % Columns - 2) * 2.1f, 0, (i / Columns - 2) * 3.6f - 1);
            EngineObject.Instantiate(Furnishings.Everything[i], place, Quaternion.Identity);
            Use(EngineObject.Instantiate(Furnishings.Everything[i], place + new Vector3(.2f, 0, 1.7f), Quaternion.Identity));
        }
    }

    static void Use(SceneObject thing)
    {
        if (thing.Get<VaseBreak>() is { } vase)
            Break(thing, vase.vaseWhole, vase.vasePieced, vase.vaseRigidbodyParts);
        else if (thing.Get<DestructibleProp>() is { } prop)
            Break(thing, prop.propWhole, prop.propPieces, prop.propRigidbodyParts);
        else if (thing.Get<ChestInGame>() is { } chest)
            chest.animator.SetTrigger("open");
        else if (thing.Get<HeroRescueCage>() is { } cage)
        {
            cage.cageIntact.SetActive(false);
            cage.cageBroken.SetActive(true);
        }
    }

    /// <summary>
    /// Swaps the whole model for its pieces before pushing them apart, and switches off the
    /// collider of the whole.
    /// </summary>
    static void Break(SceneObject thing, SceneObject whole, SceneObject pieces, List<Body> bodies)
    {
        whole.SetActive(false);
        pieces.SetActive(true);
        thing.Get<BoxCollider>()!.IsEnabled = false;
        foreach (var body in bodies)
            body.AddExplosionForce(150, thing.Transform.Position + new Vector3(0, .1f, .2f), 2);
    }
}
