namespace Game;

/// <summary>Base class for cut-scenes in which a double door opens and the new heroes walk out, the best one first.</summary>
public abstract class DoorFilm : RevealFilm
{
    /// <summary>Where the heroes stop in front of the door. The best hero gets the first place.</summary>
    static readonly Vector3[] Places = [At(0, 0, 2.3f), At(-.95f, 0, 1.75f), At(.95f, 0, 1.75f), At(-1.8f, 0, 1.3f), At(1.8f, 0, 1.3f)];

    static readonly Vector3 Ground = At(0, Floor + .04f, 0);

    /// <summary>Builds the house with its double door.</summary>
    /// <param name="half">Half the width of the doorway.</param>
    /// <returns>A track for how far the doors are open, in degrees.</returns>
    protected NumberTrack BuildDoor(string pack, float half, float height)
    {
        string model = StorePictures.ModelOf(pack);
        Show(Props.Get(model + ".House"), At(0, Floor, 0));
        var leaf = Props.Get(model + ".Leaf");
        var right = Show(leaf, At(half, Floor, 0)).Transform;
        var left = Show(new Shape().Add(leaf, Mirror), At(-half, Floor, 0)).Transform;
        right.Object.Name = "Leaf";
        // A bright wall behind the door. With an alpha of 0, a surface shines by itself and needs no lamp.
        Show(new Shape().Box(At(-half - .3f, 0, -1.2f), At(half + .3f, height, -1.1f), Shine.Main.Lighter(.12f).Shade(.85f).Cover(0)),
            At(0, Floor, 0));
        return Number(degrees => (right.LocalRotation, left.LocalRotation) = (Euler(0, degrees, 0), Euler(0, -degrees, 0))).Key(0, 0);
    }

    protected void WalkOut(List<Character_Data> heroes)
    {
        foreach (var (place, hero) in heroes.Take(Places.Length).Index())
        {
            float start = Opening + .1f + .13f * place, arrival = End - .3f + .05f * place;
            var figure = Hero(hero, place, cheersAt: arrival);
            Moves(figure).Key(start, Ground + At(0, 0, -2))
                .Key(start + .1f, Ground + At(0, 0, -.8f), ease: Ease.Linear)
                .Key(float.Lerp(start, arrival, .5f), Ground + At(Places[place].X * .15f, 0, .8f), ease: Ease.Linear)
                .Key(arrival, Ground + Places[place], ease: Ease.Linear);
            Poses(figure).Clip(start, arrival, "Walk", 1.5f);
        }
    }

    /// <summary>Adds the camera's final position, which is closer if there is only one hero.</summary>
    protected void ShowThem(int count, float distance) =>
        Shot(End, Ground + At(0, 1, 2), distance + (count > 1 ? 1.6f : 0), share: .45f, down: 8);
}

/// <summary>Someone knocks three times from inside the tavern. Then the door opens, and the heroes step out into the night.</summary>
public sealed class TavernFilm : DoorFilm
{
    public override float Opening => 1.3f;

    public override float End => 2.9f;

    protected override string Sound => "RevealTavern";

    protected override void Write(Pack_Random_SO? pack, List<Character_Data> heroes)
    {
        Show(Props.Get("Reveal.Yard"), At(0, Floor, 0));
        var door = BuildDoor("Tavern Guest", half: .72f, height: 2.5f);
        foreach (float side in (ReadOnlySpan<float>)[-1, 1])
            Torch(Put("Window", At(side * 1.4f, Floor + 1.6f, 1)), halo: 0);
        var light = Radiance(At(0, 1.2f, .9f), At(0, .9f, .25f), 2.2f);
        foreach (var (time, force) in (ReadOnlySpan<(float, float)>)[(.35f, 1), (.6f, 1.3f), (.85f, 2)])
        {
            door.Key(time, 0).Key(time + .05f, 11 * force, Ease.OutQuad).Key(time + .18f, 0, Ease.InQuad);
            light.Key(time, 0).Key(time + .05f, .35f * force).Key(time + .22f, 0);
            Once(time, it => it.At(0, .9f, .3f).Sparks(Shine, 5 * force, 4).At(0, Floor + .1f, .3f).Puffs(Tint.Dust, 3, .5f, .5f));
        }
        door.Key(Opening, 0).Key(Opening + .3f, 128, Ease.OutBack);
        light.Key(Opening, 0).Key(Opening + .08f, 2.4f).Key(End, .8f, Ease.OutCubic);
        From(Opening, Effect(it => it.At(0, Floor + .1f, .6f).Wave(Shine, 3, .6f).Puffs(Tint.Dust, 10, .9f, .8f)
            .At(0, 1, .4f).Sign(ParticleLook.Star, Tint.Steel, 4.5f, .3f).Sparks(Shine, 30, 9)
            .GoesOn().At(0, Floor, .5f).Embers(Shine, 14, 1.3f)
            .Signs(ParticleLook.Star, Tint.Gold, 3, .3f, 1.2f, static star => star.Nearer = 0)));
        WalkOut(heroes);

        var doorway = At(0, 1.1f, 0);
        Shot(0, doorway, 15, .55f, turn: 16, down: 8);
        Shot(Opening, doorway, 9.2f, .52f, turn: 2, down: 5);
        Shot(Opening + .3f, doorway, 11, .5f, down: 6, ease: Ease.OutCubic);
        ShowThem(heroes.Count, 11.2f);
    }
}

/// <summary>Fires light up at the guild hall, the seal on its gate glows and breaks, and the heroes walk out over the carpet.</summary>
public sealed class GuildFilm : DoorFilm
{
    const float Wakes = 1.3f;

    public override float Opening => 2.5f;

    public override float End => 4.4f;

    protected override string Sound => "RevealGuild";

    protected override void Write(Pack_Random_SO? pack, List<Character_Data> heroes)
    {
        Show(Props.Get("Reveal.Court"), At(0, Floor, 0));
        var door = BuildDoor("Guild Hero", half: .95f, height: 3.3f);
        Fires(.3f, At(2.35f, Floor + 1.12f, 2.4f));
        Fires(.8f, At(1.75f, Floor + 4.32f, .1f), 1.4f);
        var sealAt = At(0, Floor + 1.55f, .14f);
        var seal = Show(Props.Get("Reveal.Seal"), sealAt);
        During(0, Opening, seal);
        Number(degrees => seal.Transform.LocalRotation = Euler(0, 0, degrees)).Key(Wakes, 0).Key(Opening, -900, Ease.InQuad);
        Number(size => seal.Transform.LocalScale = new(size)).Key(Wakes, 1).Key(Opening, 1.45f, Ease.InQuad);
        During(Wakes, Opening, Effect(it => it.GoesOn().At(0, sealAt.Y, .4f).Sparks(Shine, 70, 6, Inwards)
            .Sign(ParticleLook.Rune, Shine, 2.3f, .7f, static rune => rune.Spin = 140)));

        door.Key(Wakes + .4f, 0);
        for (int shake = 1; shake <= 10; shake++)
            door.Key(Wakes + .4f + .08f * shake, shake % 2 * shake * .8f);
        door.Key(Opening + .45f, 122, Ease.OutBack);
        Radiance(At(0, 1.4f, 1.1f), At(0, 1.2f, .3f), 3.4f).Key(Wakes, .1f).Key(Opening, .9f)
            .Key(Opening + .08f, 3.2f).Key(End, .8f, Ease.OutCubic);
        From(Opening, Effect(it => it.At(0, Floor + .1f, .8f).Wave(Shine, 5, .7f).Puffs(Tint.Dust, 16, 1.1f, 1.1f)
            .At(0, sealAt.Y, .5f).Sign(ParticleLook.Star, Tint.Steel, 6, .3f).Sparks(Shine, 60, 13).Chips(Tint.Gold, 26, 8)
            .GoesOn().At(0, Floor, .6f).Embers(Shine, 26, 1.8f)
            .Signs(ParticleLook.Star, Tint.Gold, 6, .34f, 1.7f, static star => star.Nearer = 0)));
        From(End - .3f, Effect(it => it.At(0, Floor + .08f, 2.3f).Wave(Tint.Gold, 2.2f)
            .GoesOn().Mark(ParticleLook.Rune, Shine, .95f, 1.4f, static rune => rune.Spin = 50)));
        Confetti(Opening).Transform.LocalPosition += At(0, .6f, 2.4f);
        WalkOut(heroes);

        Shot(0, At(0, 3.9f, 0), 12, .45f, turn: -26, down: -6);
        Shot(Wakes, At(0, 1.9f, 0), 15.5f, turn: -6, down: 6);
        Shot(Opening, sealAt, 8.6f, turn: 3, down: 3);
        Shot(Opening + .35f, sealAt, 14.5f, .55f, down: 6, ease: Ease.OutCubic);
        ShowThem(heroes.Count, 12.4f);
    }
}
