namespace Game;

// Effects of hits, taps and loot, and of a few events, such as a chest that opens.
partial class Effects
{
    static void AddLoot()
    {
        AddPooled("Hit", static it => it.At(0, Chest).Flash(Tint.Gold, 1.3f, .18f)
            .Sign(ParticleLook.Star, Tint.Steel, 1.5f, .2f, static star => (star.StartTurn, star.ColourOverLife) = ((0, 90), Tint.Gold.Hot))
            .Sparks(Tint.Gold, 7, 5.5f), Chest);
        AddPooled("Tap", static it => it.At(0, .07f).Wave(Tint.Steel, .95f, .35f).Flash(Tint.Steel, 1.3f, .2f)
            .At(0, .25f).Signs(ParticleLook.Star, Tint.Gold, 6, .36f, .35f), with: static tap =>
            {
                var reach = tap.Add<SphereCollider>(static reach => (reach.IsTrigger, reach.Radius, reach.IsEnabled) = (true, .6f, false));
                tap.Add<VaseBreakOnTap>(breaking => breaking.sphereCollider = reach);
            });

        // The sea around the expedition's island while the island rises.
        Add("Island Surge", static it => it.At(0, .08f).For(1.8f).Splashes(Tint.Steel, 50, 1.6f).Puffs(Tint.Steel, 30, 1, .9f)
            .After(.9f).For(0).Wave(Tint.Steel, 3, 1.2f).Chips(Tint.Frost, 30, 7)
            .After(1.9f).For(.9f).Puffs(Tint.Steel, 60, 1.4f, 2.3f).Splashes(Tint.Steel, 40, 3.4f)
            .After(2.5f).For(0).Wave(Tint.Steel, 5, 1.4f).At(0, 1.2f).Signs(ParticleLook.Star, Tint.Gold, 18, .6f, 2));

        // The stages of a pile of gold: the coins spring up, lie on the ground, fly to the heroes and arrive with small flashes.
        Add("Gold Spawn", static it => it.At(0, .15f).Flash(Tint.Gold, 1.7f).Chips(Tint.Gold, 13, 5.2f, Coins)
            .Signs(ParticleLook.Star, Tint.Gold, 5, .36f, .5f), 0,
            static (_, kit) => kit.Finish<ParticleStopListener>());
        Add("Gold Glitter", static it => it.GoesOn().At(0, .1f).Signs(ParticleLook.Star, Tint.Gold, 5, .34f, .45f));
        AddOwned("Gold Flight", static it => it.At(0, 1.1f).Add(ParticleLook.Coin, Tint.Gold, 20, 12, .34f, static coins =>
        {
            // Drop_Gold steers the coins and removes each one when it arrives.
            (coins.Shape, coins.Radius, coins.StartSpeed, coins.Spin, coins.ColourOverLife) = (ParticleShape.Sphere, 1.05f, 0, (-300, 300), Brass);
            (coins.MaxParticles, coins.Shines) = (20, false);
        }));
        Add("Gold Arrival", static it => it.At(0, Chest).Flash(Tint.Gold, 1, .2f).Signs(ParticleLook.Star, Tint.Gold, 4, .4f, .2f), Chest);
        Add("Experience", static it => it.At(0, 1).Embers(Tint.Guard, 14, .5f).Signs(ParticleLook.Star, Tint.Guard, 5, .36f, .5f));

        // A dropped item flies up and falls. A light in the colour of its rarity marks where the item lands.
        AddOwned("Item Drop", static it => it.At(0, 1).Chips(Tint.Gold, 1, 4.6f, static item =>
        {
            (item.Look, item.Angle, item.StartSize, item.Lifetime) = (ParticleLook.Star, 20, .7f, 2.2f);
            (item.SizeOverLife, item.ColourOverLife) = (null, Gradient.White);
            item.CollidesWith = 1 << Marks.FloorLayer | 1 << Marks.WallLayer | 1 << Marks.PropLayer;
        }));
        foreach (var rarity in Enum.GetValues<Rarity>())
        {
            int worth = (int)rarity;
            var tint = Tint.Of(rarity);
            Add($"Loot {rarity}", it =>
            {
                it.GoesOn().At(0, .06f).Mark(ParticleLook.Ring, tint, .5f + .07f * worth, 1).Mark(ParticleLook.Glow, tint, .8f + .1f * worth, 1)
                    .At(0, 0).Beam(tint, .55f + .13f * worth, 1.5f + .75f * worth, 1.2f);
                it.At(0, .1f).Embers(tint, 3 + 3 * worth, .4f);
                if (rarity >= Rarity.Legendary)
                    it.At(0, .06f).Mark(ParticleLook.Rune, tint, 1, 1.4f, static rune => rune.Spin = 50)
                        .At(0, .2f).Signs(ParticleLook.Star, tint, 4, .4f, .7f).At(0, 1).Lamp(tint, 4, 1, 1.6f);
            });
        }
        Add("Chest Glitter", static it => it.GoesOn().At(0, .06f).Mark(ParticleLook.Glow, Tint.Gold, 1.3f, 1.4f)
            .At(0, .7f).Signs(ParticleLook.Star, Tint.Gold, 4, .42f, .6f));
        Add("Chest Glow", static it => it.At(0, .6f).Flash(Tint.Gold, 2.4f, .5f).Beam(Tint.Gold, 1.7f, 3, 1)
            .Chips(Tint.Gold, 12, 5.5f, Coins).Embers(Tint.Gold, 14, .5f).Lamp(Tint.Gold, 5, .9f));
        Add("Cage Burst", static it => it.At(0, .06f).Wave(Tint.Gold, 2.6f).Puffs(Tint.Dust, 12, 1.2f, .8f).Beam(Tint.Gold, 2, 4, .9f)
            .At(0, 1).Flash(Tint.Gold, 3.4f, .35f).Chips(Tint.Stone, 18, 7).Sparks(Tint.Gold, 16, 8)
            .Embers(Tint.Gold, 16, .8f).Lamp(Tint.Gold, 6, .9f));
        Add("Vase Dust", static it => it.At(0, .35f).Puffs(Tint.Dust, 7, .8f, .25f).Flash(Tint.Steel, 1, .14f));
    }

    static readonly Gradient Brass = new((0, Colour.Hex(0xffd24c)));

    static void Coins(ParticleSystem coins) => (coins.Look, coins.ColourOverLife, coins.SizeOverLife, coins.StartSize, coins.Lifetime) =
        (ParticleLook.Coin, Brass, null, .3f, (.38f, .56f));
}
