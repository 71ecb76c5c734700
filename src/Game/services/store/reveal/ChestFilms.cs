namespace Game;

/// <summary>Base class for cut-scenes in which a chest opens. Packs with a chest model of their own show that model.</summary>
public abstract class LidFilm : RevealFilm
{
    /// <summary>Position of the lid's hinge, in the units of the chest's model.</summary>
    static readonly Vector3 Hinge = At(0, .56f, -.4f);

    protected abstract float Size { get; }

    /// <summary>Height of the chest's opening above the bottom of the chest.</summary>
    protected float Rim => Hinge.Y * Size;

    protected SceneObject Chest { get; private set; }

    /// <summary>
    /// Builds the chest and returns three tracks: its rotation in degrees, its extra height as a share of the normal height, and the angle
    /// of the open lid in degrees.
    /// </summary>
    protected (NumberTrack spin, NumberTrack stretch, NumberTrack lid) BuildChest(Pack_Random_SO? pack, string otherwise, Colour inlay)
    {
        bool hasOwn = pack is not null && StorePictures.Of(pack.Name + ".Lid") is not null;
        string model = StorePictures.ModelOf(hasOwn ? pack!.Name : otherwise);
        Show(Masonry.Dais(Size * .85f, inlay));
        Chest = Put("Chest");
        var body = Show(Props.Get(model + ".Body"), parent: Chest.Transform).Transform;
        var lid = Show(Props.Get(model + ".Lid"), Hinge, body).Transform;
        lid.Object.Name = "Lid";
        return (
            Number(degrees => body.LocalRotation = Euler(0, degrees, 0)),
            Number(more => body.LocalScale = Size * At(1 - more / 2, 1 + more, 1 - more / 2)),
            Number(degrees => lid.LocalRotation = Euler(-degrees, 0, 0)).Key(0, 0));
    }

    /// <summary>Adds the burst of sparks and coins when the chest opens, and the light that stays in the chest afterwards.</summary>
    /// <param name="wealth">Strength of the effects. 1 is right for a plain chest.</param>
    protected void Erupt(float wealth) => From(Opening, Effect(it => it
        .At(0, .05f).Wave(Shine, 3 * wealth, .6f)
        .At(0, Rim + .3f).Sign(ParticleLook.Star, Tint.Steel, 3 + 1.6f * wealth, .28f).Sparks(Shine, 30 * wealth, 11)
        .At(0, Rim).For(.5f * wealth).Chips(Tint.Gold, 44, 9, Tumbling("Coin", .3f)).Chips(Tint.Gold, 12 * wealth, 9, Tumbling("Diamond", .26f))
        .For(0).GoesOn().At(0, Rim - .2f, -.35f).Beam(Shine, .95f * Size, 3.6f * wealth, 1.2f)
        .At(0, Rim).Embers(Shine, 16 * wealth, .8f).Signs(ParticleLook.Star, Tint.Gold, 4 * wealth, .36f, .9f)));

    /// <summary>Makes the heroes of a pack jump out of the chest. There is room for two; any others aren't shown.</summary>
    protected void SpringOut(List<Character_Data> heroes)
    {
        foreach (var (place, hero) in heroes.Take(2).Index())
        {
            float start = Opening + .2f + .12f * place;
            var stand = At(heroes.Count == 1 ? 0 : place - .5f, Rim + .08f, .15f);
            Moves(Hero(hero, place, cheersAt: start)).Key(start, stand with { Y = -3.2f })
                .Key(start + .3f, stand + At(0, .7f, 0), ease: Ease.OutCubic).Key(start + .52f, stand, ease: Ease.InQuad);
        }
    }
}

/// <summary>A chest drops into a cellar, rattles twice, and bursts open.</summary>
public sealed class ChestFilm : LidFilm
{
    const float Lands = .4f;

    public override float Opening => 1.6f;

    public override float End => 2.5f;

    protected override string Sound => "RevealChest";

    protected override float Size => 1.6f;

    protected override void Write(Pack_Random_SO? pack, List<Character_Data> heroes)
    {
        Show(Props.Get("Reveal.Cellar"), At(0, Floor, 0));
        Fires(0, At(1.9f, Floor + 2.05f, -2.4f), .8f);
        // Gifts and bundles have no chest of their own. They get one that suits their best rarity.
        string suiting = Best switch { < Rarity.Epic => "Wooden Chest", Rarity.Epic => "Iron Chest", _ => "Royal Chest" };
        var (spin, stretch, lid) = BuildChest(pack, suiting, Theme.Gold);
        var light = Radiance(At(0, Rim + .7f, 1), At(0, Rim + .2f, -.25f), 3);
        var chest = Moves(Chest).Key(0, At(0, 6, 0), Quaternion.Identity).Key(Lands, default, Quaternion.Identity, Ease.InQuad);
        spin.Key(0, 50).Key(Lands, -14);
        stretch.Key(0, .2f).Key(Lands, .2f).Key(Lands + .06f, -.28f, Ease.OutQuad).Key(Lands + .34f, 0, Ease.OutBack);
        Once(Lands, static it => it.At(0, .1f).Wave(Tint.Dust, 2.4f).Puffs(Tint.Dust, 16, 1, 1.1f).Chips(Tint.Stone, 10, 5));
        foreach (var (time, side) in (ReadOnlySpan<(float, float)>)[(.85f, 1), (1.2f, -1.5f)])
        {
            float force = MathF.Abs(side);
            chest.Key(time, default, Quaternion.Identity).Key(time + .09f, At(0, .16f * force, 0), Euler(0, 0, 6 * side), Ease.OutQuad)
                .Key(time + .2f, default, Quaternion.Identity, Ease.InQuad);
            lid.Key(time, 0).Key(time + .1f, 11 * force, Ease.OutQuad).Key(time + .2f, 0, Ease.InQuad);
            light.Key(time, 0).Key(time + .1f, .6f * force).Key(time + .24f, 0);
            Once(time + .05f, it => it.At(0, Rim, .6f).Sparks(Shine, 9 * force, 6));
        }
        stretch.Key(Opening - .2f, 0).Key(Opening, -.24f).Key(Opening + .09f, .22f, Ease.OutQuad).Key(Opening + .45f, 0, Ease.OutBack);
        lid.Key(Opening, 0).Key(Opening + .3f, 108, Ease.OutBack);
        light.Key(Opening, 0).Key(Opening + .08f, 2.6f).Key(End, 1, Ease.OutCubic);
        Erupt(wealth: 1);
        SpringOut(heroes);

        var middle = At(0, .8f, 0);
        Shot(0, middle, 11.5f, .56f, turn: -14, down: 10);
        Shot(Lands, middle, 11, .54f, turn: -11, down: 13);
        Shot(Lands + .06f, middle, 11, .525f, turn: -11, down: 13);
        Shot(Opening, middle, 8.4f, .54f, turn: 3, down: 16);
        Shot(Opening + .25f, middle, 10.4f, .54f, turn: 2, down: 18, Ease.OutCubic);
        Shot(End, middle, heroes.Count > 0 ? 11.6f : 10.8f, heroes.Count > 0 ? .47f : .42f, down: heroes.Count > 0 ? 12 : 19);
    }
}

/// <summary>A chest floats down into a treasury on a beam of light, shakes in the air, crashes to the ground and opens.</summary>
public sealed class RoyalChestFilm : LidFilm
{
    const float Hovers = 1.4f, Crashes = 2.62f;

    public override float Opening => 2.7f;

    public override float End => 3.9f;

    protected override string Sound => "RevealRoyalChest";

    protected override float Size => 1.85f;

    protected override void Write(Pack_Random_SO? pack, List<Character_Data> heroes)
    {
        Show(Props.Get("Reveal.Treasury"), At(0, Floor, 0));
        Fires(.45f, At(2.05f, Floor + 1.12f, .4f));
        Fires(.9f, At(2.1f, Floor + 3.48f, -2.5f), 1.3f);
        var (spin, stretch, lid) = BuildChest(pack, "Royal Chest", Shine.Main);
        var light = Radiance(At(0, Rim + .9f, 1.3f), At(0, Rim + .5f, -.2f), 3.6f);
        During(0, Opening, Effect(static it => it.GoesOn().Beam(Tint.Gold, 2.6f, 9, .9f).Embers(Tint.Gold, 22, 1.4f)
            .At(0, .04f).Mark(ParticleLook.Rune, Tint.Gold, 1.6f, 1, static rune => rune.Spin = 90)));
        During(Hovers, Crashes, Effect(it => it.GoesOn().At(0, 1.7f).Sparks(Shine, 70, 6, Inwards)));

        var chest = Moves(Chest).Key(0, At(0, 6, 0), Quaternion.Identity).Key(Hovers, At(0, 1, 0), Quaternion.Identity, Ease.OutCubic);
        spin.Key(0, -554).Key(Hovers + .2f, -14, Ease.OutCubic);
        lid.Key(Hovers, 0);
        for (int shake = 1; shake <= 12; shake++)
        {
            float time = Hovers + .07f * shake, side = shake % 2 * 2 - 1;
            chest.Key(time, At(.006f * shake * side, 1 + .012f * shake, 0), Euler(0, 0, .6f * shake * side));
            lid.Key(time, shake % 2 * shake);
        }
        chest.Key(Crashes - .12f, At(0, 1.9f, 0), Quaternion.Identity, Ease.OutQuad).Key(Crashes, default, Quaternion.Identity, Ease.InQuad);
        stretch.Key(Crashes - .12f, 0).Key(Crashes, .2f).Key(Opening, -.3f, Ease.OutQuad)
            .Key(Opening + .1f, .24f).Key(Opening + .5f, 0, Ease.OutBack);
        lid.Key(Opening, 0).Key(Opening + .3f, 106, Ease.OutBack);
        light.Key(Hovers, .3f).Key(Crashes, 1.1f).Key(Opening + .08f, 3.4f).Key(End, 1, Ease.OutCubic);
        Once(Crashes, static it => it.At(0, .1f).Wave(Tint.Gold, 5, .7f).Puffs(Tint.Dust, 22, 1.3f, 1.5f).Chips(Tint.Stone, 20, 8));
        Erupt(wealth: 1.7f);
        SpringOut(heroes);
        Confetti(Opening);
        foreach (var (delay, x, y) in (ReadOnlySpan<(float, float, float)>)[(.35f, -1.5f, 3.6f), (.6f, 1.4f, 4.1f), (.85f, -.4f, 4.6f)])
            Once(Opening + delay, it => it.At(x, y, -1.5f).Flash(Shine, 2.4f).Sparks(Tint.Gold, 26, 7).Sparks(Shine, 16, 5));

        var middle = At(0, .95f, 0);
        Shot(0, At(0, 4.2f, 0), 12, turn: 32, down: -4);
        Shot(Hovers, At(0, 1.7f, 0), 11.5f, turn: 8, down: 8);
        Shot(Crashes - .12f, At(0, 2.1f, 0), 10.4f, turn: -8, down: 10);
        Shot(Opening, middle, 11, .52f, turn: -7, down: 14, Ease.InQuad);
        Shot(Opening + .3f, middle, 13.4f, .58f, turn: -4, down: 15, Ease.OutCubic);
        Shot(End, middle, 12.6f, .43f, down: 17);
    }
}
