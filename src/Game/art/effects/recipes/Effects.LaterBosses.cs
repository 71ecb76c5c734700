namespace Game;

// More effects of the attacks of individual bosses.
partial class Effects
{
    static void AddLaterBosses()
    {
        Add("Bouquet Flight", static it => it.At(0, Chest).Thing(EffectShapes.Bouquet, size: 2.4f).GoesOn()
            .Add(ParticleLook.Leaf, Tint.Life, 20, .6f, .3f).Trail(Tint.Steel, .16f), Chest);
        Add("Catch the Bouquet", static it => it.Reaches(1.9f).Warns(1.9f).Throws("Bouquet Flight", arc: 3.4f).OnHit().Sounds("CurseDown")
            .At(0, .06f).Mark(ParticleLook.Rune, Tint.Shadow, 1.9f, 1.2f, static rune => rune.Spin = 60).Wave(Tint.Blood, 2.1f, .45f)
            .At(0, .5f).Signs(ParticleLook.Leaf, Tint.Blood, 16, .5f, 1.4f).Chips(Tint.Life, 10, 5).Flash(Tint.Shadow, 2.6f));
        // A gavel falls on the same spot every second. The attack strikes whenever the gavel lands.
        Add("Going, Going, Gone", static it => it.Reaches(2.2f).Shakes(.8f).Breaks().GoesOn()
            .At(0, .07f).Mark(ParticleLook.Ring, Tint.Rage, 2.4f, .8f).Mark(ParticleLook.Glow, Tint.Rage, 2.6f, .8f, Faint)
            .After(.5f).Every(1).At(0, 6).Falling(EffectShapes.Gavel, 1, .01f, 3.4f, .5f)
            .OnHit().Sounds("GroundSlam").At(0, .06f).Mark(ParticleLook.Cracks, Tint.Crack, 2, .8f).Wave(Tint.Gold, 2.4f, .4f)
            .Puffs(Tint.Dust, 8, .9f, .9f, Rush).Chips(Tint.Gold, 10, 6, Coins).At(0, 2.6f).Sign(ParticleLook.Shout, Tint.Gold, 1.4f, .5f, Punch));
        Add("Pins and Needles", static it => it.Reaches(2).GoesOn()
            .At(0, .07f).Mark(ParticleLook.Ring, Tint.Rage, 2.2f, .8f)
            .After(.6f).At(0, 5).Falling(EffectShapes.Pin, 16, 1.8f, 1.5f, .45f)
            .After(1).At(0, .08f).Splashes(Tint.Steel, 14, 1.8f).Mark(ParticleLook.Cracks, Tint.Steel, 2, .9f, Faint).OnHit().Sounds("ArrowHit"));
        Add("Two Free Graves", static it => it.At(0, .06f).Mark(ParticleLook.Rune, Tint.Life, 3.4f, 1.5f, static rune => rune.Spin = 50)
            .After(.35f).Wave(Tint.Bog, 4, .6f).Puffs(Tint.Stone, 12, 1, 2.6f).At(0, 4).Sign(ParticleLook.Skull, Tint.Life, 1.6f, 1.1f, Punch));
        Add("Open Grave", static it => it.Sounds("DeathBones")
            .At(0, .05f).Mark(ParticleLook.Glow, Tint.Crack, 1.5f, 1.6f).Mark(ParticleLook.Cracks, Tint.Crack, 1.4f, 1.6f)
            .Puffs(Tint.Stone, 9, 1, .7f).Chips(Tint.Crack, 16, 6));
        Add("Quick March", static it => Row(it.ReachesAhead(2.4f, 9).WarnsAhead(2.4f, 9).Shakes(.7f).Breaks().OnHit().Sounds("Drumbeat"),
            EffectShapes.Bone, Tint.Dust));
        // The bomb lies on the ground while its fuse burns down.
        Add("Long Fuse", static it => it.Reaches(3.3f).Warns(3.3f).Shakes(1.5f).Breaks()
            .At(0, .35f).Spikes(EffectShapes.Bomb, 1, .01f, 4.6f, static bomb => (bomb.Lifetime, bomb.StartTurn) = (2.5f, 12))
            .At(.1f, 1.9f).For(2.2f).Sparks(Tint.Fire, 60, 4)
            .For(0).OnHit().Sounds("Explosion").At(0, .06f).Mark(ParticleLook.Cracks, Tint.Crack, 3.2f, 1.4f).Wave(Tint.Fire, 3.7f, .45f)
            .At(0, .7f).Flash(Tint.Fire, 5.5f, .35f).Flames(Tint.Fire, 18, 2.2f, 1.6f).Puffs(Tint.Crack, 12, 1.6f, 1.4f, Rush)
            .Sparks(Tint.Fire, 24, 11).Chips(Tint.Stone, 14, 8).Lamp(Tint.Fire, 9, .6f));
        Add("Thunderhoof", static it => Run(it, Tint.Storm).WarnsAhead(1.8f, 7).At(0, .08f).Add(ParticleLook.Bolt, Tint.Storm, 14, .25f, 1.1f));
        Add("Thunderhoof Hit", static it => it.Sounds("LightningHit")
            .At(0, 0).Bolt(Tint.Storm, 5, .26f).At(0, Chest).Flash(Tint.Storm, 2.8f).Sparks(Tint.Storm, 18, 8), Chest);
        Add("Dish Flight", static it => it.At(0, Chest).Thing(EffectShapes.Dish, size: 2.6f).GoesOn()
            .Add(ParticleLook.Bubble, Tint.Venom, 14, .5f, .3f).Trail(Tint.Steel, .16f), Chest);
        Add("Today's Special", static it => it.Reaches(1.8f).Warns(1.8f).Throws("Dish Flight", arc: 2.6f).OnHit().Sounds("PoisonHit")
            .At(0, .05f).Mark(ParticleLook.Glow, Tint.Bog, 2, 1.4f).Wave(Tint.Venom, 2, .4f).At(0, .3f).Chips(Tint.Steel, 8, 6)
            .Chips(Tint.Venom, 14, 5, Liquid).Signs(ParticleLook.Bubble, Tint.Venom, 8, .5f, 1.2f)
            .At(0, 2.3f).Sign(ParticleLook.Skull, Tint.Venom, 1.1f, .8f, Punch));
        Add("Fetch", static it => Line(it, Leash, .16f).WarnsAhead(1.5f, 8));
        Add("Silence, Please", static it => it.Reaches(5).Warns(5).Shakes(.7f)
            .At(0, .06f).Mark(ParticleLook.Rune, Tint.Guard, 5, 2.3f, static rune => rune.Spin = -40)
            .At(0, 4.6f).Sign(ParticleLook.Shout, Tint.Guard, 2, 2.2f)
            .OnHit().Sounds("CurseDown").At(0, .08f).Wave(Tint.Guard, 5.4f, .6f).After(.12f).Wave(Tint.Steel, 5.4f, .6f)
            .After(0).At(0, .5f).Signs(ParticleLook.Shout, Tint.Steel, 14, .7f, 4).At(0, 2).Flash(Tint.Guard, 5, .4f));
    }

    static readonly Gradient Leash = new((0, Colour.Hex(0xc2304a)), (1, Colour.Hex(0xf07c68)));
}
