namespace Game;

// Effects of enemies' attacks, and of explosions and landings.
partial class Effects
{
    static void AddMonsters()
    {
        AddShots();
        AddEnemySkills();
        AddElementalSkills();
        Add("Summon", static it => it.At(0, .06f)
            .Mark(ParticleLook.Rune, Tint.Shadow, 1.3f, 1.2f, static rune => rune.Spin = 120).Beam(Tint.Shadow, 1.8f, 4.2f, .9f)
            .Puffs(Tint.Shadow, 9, .9f, .6f).Embers(Tint.Shadow, 18, .9f));
        Add("Enrage", static it => it.GoesOn()
            .At(0, .06f).Mark(ParticleLook.Ring, Tint.Rage, 1.5f, .7f).Flames(Tint.Rage, 15, 1.1f, .9f, static fire => fire.Hollow = .8f)
            .At(0, .2f).Embers(Tint.Rage, 16, 1.2f));

        Add("Explosion", static it => it.Reaches(3).Shakes(.5f).Breaks().OnHit().Sounds("Explosion")
            .At(0, .06f).Wave(Tint.Fire, 3.2f, .4f).At(0, .7f).Flash(Tint.Fire, 5, .35f).Puffs(Tint.Dust, 9, 1.4f, .5f)
            .Flames(Tint.Fire, 11, .9f, 1.4f).Sparks(Tint.Fire, 20, 10).Chips(Tint.Stone, 9, 7).Lamp(Tint.Fire, 8, .5f));
        Add("Shockwave", static it => it.Reaches(3.5f).Shakes(.4f).OnHit().Sounds("Shockwave")
            .At(0, .07f).Wave(Tint.Guard, 3.8f, .5f).After(.08f).Wave(Tint.Steel, 3.2f, .5f)
            .After(0).Puffs(Tint.Dust, 12, .8f, .8f, Rush).At(0, .5f).Flash(Tint.Guard, 2.6f));
        Add("Landing", static it => it.At(0, .06f).Wave(Tint.Dust, 1.4f, .4f).Puffs(Tint.Dust, 8, .8f, .5f, Rush));
        Add("Arrival", static it => it.Shakes(1.4f).At(0, .06f).Mark(ParticleLook.Cracks, Tint.Crack, 3, 1.6f)
            .Wave(Tint.Dust, 5, .6f).Puffs(Tint.Dust, 22, 1.7f, 1.4f, Rush).Chips(Tint.Stone, 20, 8));
    }

    static void AddShots()
    {
        Add("Arrow", static it => it.At(0, Chest).Thing(EffectShapes.Arrow, size: 1.2f).At(0, Chest, -.4f).Trail(Tint.Steel, .12f).GoesOn()
            .With<SphereCollider>(static tip => (tip.IsTrigger, tip.Radius) = (true, .15f))
            .With<Arrow>(static arrow => arrow.trail = arrow.GetInChildren<TrailRenderer>(inactive: true)), Chest);
        AddStone("Stone", 1, "ClubHit");
        AddStone("Hurled Boulder", 3.2f, "GroundSlam");
        AddMissile("Spit", Tint.Venom, .5f, static it => it.Sounds("PoisonHit").Flash(Tint.Venom, 1.3f).Chips(Tint.Venom, 12, 4, Liquid));
        AddMissile("Curse", Tint.Shadow, .6f, static it => it.Sounds("ShadowHit").Flash(Tint.Shadow, 1.7f).Puffs(Tint.Shadow, 5, .6f, .3f));
        AddMissile("Hex", Tint.Bog, .6f, static it => it.Sounds("ShadowHit").Flash(Tint.Life, 1.5f).Signs(ParticleLook.Leaf, Tint.Life, 6, .4f, .4f),
            static it => it.Add(ParticleLook.Leaf, Tint.Life, 26, .4f, .42f));
        AddMissile("Grave Spark", Tint.Blood, .6f, static it => it.Sounds("ShadowHit").Flash(Tint.Blood, 1.8f).Sparks(Tint.Blood, 9, 5),
            static it => it.Sign(ParticleLook.Skull, Tint.Steel, .7f, .4f, Prewarm));
        AddMissile("Ember", Tint.Fire, .55f, static it => it.Sounds("FireHit").Flash(Tint.Fire, 1.6f).Flames(Tint.Fire, 4, .3f, .7f));
        AddMissile("Icicle", Tint.Frost, .5f, static it => it.Sounds("FrostHit").Flash(Tint.Frost, 1.5f).Chips(Tint.Frost, 8, 4));
        AddMissile("Jolt", Tint.Storm, .5f, static it => it.Sounds("LightningHit").Flash(Tint.Storm, 1.6f, .2f).Sparks(Tint.Storm, 10, 7));

        Add("Soul Orb", static it => Glow(it.GoesOn().At(0, Chest).After(.4f), Tint.Shadow, 1.1f).Sign(ParticleLook.Skull, Tint.Steel, .8f, .4f)
            .With<ProjectileCharged>(static orb =>
                (orb.muzzle, orb.explosion, orb.chargeTime, orb.parentMuzzleToCharacter) =
                    (Get("Soul Orb Cast"), Get("Soul Orb Hit"), .24f, true)), Chest);
        Add("Soul Orb Cast", static it => it.At(0, Chest).Flash(Tint.Shadow, 2, .45f).For(.3f).Sparks(Tint.Shadow, 50, 4, Inwards), Chest);
        AddPooled("Soul Orb Hit", static it => it.Sounds("CurseDown").At(0, Chest).Flash(Tint.Shadow, 2.8f).Puffs(Tint.Shadow, 8, .9f, .4f)
            .At(0, 2.1f).Sign(ParticleLook.Skull, Tint.Shadow, 1, .6f, Punch), Chest);
    }

    static void AddEnemySkills()
    {
        Add("Gutting Cut", static it => it.OnHit().Sounds("OpenVein")
            .At(0, Chest).Cut(Tint.Rage, 2.8f, 60, .26f).After(.05f).Cut(Tint.Rage, 2.8f, -20, .26f).Chips(Tint.Blood, 10, 4, Liquid));
        Add("Savage Bite", static it => it.OnHit().Sounds("BiteHit")
            .At(0, 1.5f).Sign(ParticleLook.Chevron, Tint.Steel, 1.1f, .25f,
                static jaw => (jaw.StartTurn, jaw.StartSpeed, jaw.Way) = (180, 2, -Vector3.UnitY))
            .At(0, .3f).Sign(ParticleLook.Chevron, Tint.Steel, 1.1f, .25f, static jaw => (jaw.StartSpeed, jaw.Way) = (2, Vector3.UnitY))
            .At(0, Chest).Chips(Tint.Blood, 12, 4, Liquid));
        Add("Cold Grasp", static it => it.OnHit().Sounds("CurseDown")
            .At(0, 0).Spikes(EffectShapes.Bone, 5, .75f, .85f).At(0, .2f).Puffs(Tint.Shadow, 5, .6f, .5f));
        Add("Overhead Blow", static it => it.Reaches(1.3f).Warns(1.3f).OnHit().Sounds("ClubHit")
            .At(0, .06f).Mark(ParticleLook.Cracks, Tint.Crack, 1.2f, .9f).Wave(Tint.Steel, 1.5f, .35f)
            .Puffs(Tint.Dust, 8, .8f, .5f, Rush).Chips(Tint.Stone, 10, 5));
        Add("Pounce", static it => it.Reaches(1.2f).OnHit().Sounds("ClawHit")
            .At(-.25f, Chest).Cut(Tint.Rage, 2.2f, 24).At(.25f, Chest).Cut(Tint.Rage, 2.2f, 24).At(0, .1f).Puffs(Tint.Dust, 7, .7f, .5f, Rush));
        Add("Charge", static it => Run(it, Tint.Steel));
        Add("Charge Hit", static it => it.Sounds("ShieldHit")
            .At(0, Chest).Flash(Tint.Gold, 2.4f).Sparks(Tint.Steel, 16, 8).Sign(ParticleLook.Star, Tint.Gold, 2, .3f, Punch), Chest);
        Add("Hook and Chain", static it => Line(it, Iron, .13f));
        Add("Hook Hit", static it => it.Sounds("Chain").At(0, Chest).Flash(Tint.Steel, 1.8f).Sparks(Tint.Steel, 12, 6)
            .At(0, .1f).For(.4f).Puffs(Tint.Dust, 24, .7f, .2f));
        Add("Life Siphon", static it =>
        {
            var beam = it.GoesOn().At(0, Chest).Sign(ParticleLook.Glow, Tint.Blood, 1.3f, .4f).Sparks(Tint.Blood, 30, 4, Inwards).Spot("Beam");
            var aim = beam.Add<SiphonLookAtTarget>();
            Tie(beam, () => aim.target.OrNull()?.Transform.Position + Vector3.UnitY, Drained, .3f, .22f);
            it.OnHit().Sounds("Siphon");
        }, Chest);
        Add("Arrow Rain", static it => it.Reaches(2).GoesOn().At(0, .07f).Mark(ParticleLook.Ring, Tint.Rage, 2.2f, .8f)
            .After(.6f).At(0, 5).Rain(Tint.Gold, 50, 1.9f, static arrows => (arrows.StartSize, arrows.Stretch) = ((.45f, .6f), .1f))
            .After(1).At(0, .08f).Splashes(Tint.Gold, 20, 1.8f).Puffs(Tint.Dust, 8, .6f, 1.6f).OnHit().Sounds("ArrowHit"));
        Add("Rock Flight", static it => it.At(0, Chest).Thing(EffectShapes.Boulder, size: 1.9f).Trail(Tint.Dust, .35f).GoesOn(), Chest);
        Add("Lobbed Rock", static it => Rubble(it.Reaches(1.5f).Warns(1.5f).Throws("Rock Flight", arc: 2.6f).OnHit().Sounds("ClubHit"), 1.5f));
        Add("Acid Pool", static it => it.Reaches(1.5f).GoesOn().After(.45f)
            .At(0, .05f).Mark(ParticleLook.Glow, Tint.Bog, 2, 1).Mark(ParticleLook.Ring, Tint.Venom, 1.6f, 1)
            .Splashes(Tint.Venom, 7, 1.2f).At(0, .1f).Signs(ParticleLook.Bubble, Tint.Venom, 9, .42f, 1.2f).OnHit().Sounds("PoisonHit"));
        Add("Dark Prayer", static it => it.Reaches(1.8f).Warns(1.8f).OnHit().Sounds("ShadowHit")
            .At(0, .06f).Mark(ParticleLook.Rune, Tint.Shadow, 1.8f, 1.1f, static rune => rune.Spin = -70)
            .At(0, .2f).Beam(Tint.Shadow, 2.3f, 3.6f, .6f).Embers(Tint.Shadow, 22, 1.2f)
            .At(0, 2.5f).Sign(ParticleLook.Skull, Tint.Shadow, 1.1f, .9f, Punch));
        Add("Call for Help", static it => it.At(0, .06f).Mark(ParticleLook.Rune, Tint.Shadow, 2.4f, 1.3f, static rune => rune.Spin = 90)
            .After(.4f).Wave(Tint.Shadow, 4, .6f).Embers(Tint.Shadow, 20, 2));
    }

    /// <summary>Adds the effects of the skills that minibosses get from their element.</summary>
    static void AddElementalSkills()
    {
        Add("Ground Slam", static it => it.Reaches(2.6f).Warns(2.6f).Shakes(1).Breaks().OnHit().Sounds("GroundSlam")
            .At(0, .06f).Mark(ParticleLook.Cracks, Tint.Crack, 2.5f, 1.2f).Wave(Tint.Gold, 3, .45f)
            .Puffs(Tint.Dust, 14, 1.1f, 1.5f, Rush).Spikes(EffectShapes.Stone, 8, 2.3f, 1.1f).Chips(Tint.Stone, 14, 6));
        Add("Ring of Embers", static it => it.Reaches(2.8f).Warns(2.8f).OnHit().Sounds("FireHit")
            .At(0, .06f).Wave(Tint.Fire, 3.2f, .6f).For(.7f).Flames(Tint.Fire, 110, 2.6f, 1.15f, static fire => fire.Hollow = .85f)
            .For(0).At(0, .3f).Embers(Tint.Fire, 26, 2.6f).Flash(Tint.Fire, 3.4f).Lamp(Tint.Fire, 7, .8f));
        Add("Shards of Winter", static it => Row(it.ReachesAhead(2, 8).OnHit().Sounds("FrostNova"), EffectShapes.Ice, Tint.Frost));
        Add("Storm Spikes", static it =>
        {
            it.Reaches(2.6f).Warns(2.6f).OnHit().Sounds("LightningHit").At(0, .06f).Mark(ParticleLook.Rune, Tint.Storm, 2.6f, .9f);
            ReadOnlySpan<(float x, float z)> places = [(0, .3f), (1.7f, -.9f), (-1.8f, -.5f), (.9f, 1.7f), (-1, 1.8f)];
            for (int i = 0; i < places.Length; i++)
                it.After(i * .07f).At(places[i].x, 0, places[i].z).Bolt(Tint.Storm, 4.2f, .22f)
                    .Flash(Tint.Storm, 1.5f, .22f).Sparks(Tint.Storm, 6, 6);
            it.After(0).At(0, 1).Lamp(Tint.Storm, 8, .5f);
        });
        Add("Plague Breath", static it => it.ReachesAhead(2.6f, 7.5f).Sounds("PoisonCast").GoesOn()
            .At(0, 1.2f, .6f).Puffs(Tint.Venom, 34, 1.6f, .2f, static breath =>
            {
                (breath.Shape, breath.Way, breath.Angle) = (ParticleShape.Cone, Vector3.Normalize(new(0, -.1f, 1)), 13);
                (breath.StartSpeed, breath.Drag, breath.StartColour) = ((9, 13), 1.4f, Colour.White.Cover(.55f));
            })
            .After(.2f).At(0, .3f, 3.5f).Signs(ParticleLook.Bubble, Tint.Venom, 12, .4f, 1.6f));
    }

    static readonly Gradient Iron = new((0, Colour.Hex(0x8c94b0)), (1, Colour.Hex(0xd8dcf0)));
    static readonly Gradient Drained = new((0, Colour.Hex(0xff5a6c, .95f)), (1, Colour.Hex(0x9c1858, .6f)));

    static void Tie(SceneObject from, Func<Vector3?> to, Gradient colour, float width, float sway)
    {
        var line = from.Add<LineRenderer>(line => (line.ColourOverLength, line.StartWidth, line.EndWidth) = (colour, width, width));
        from.Add<Tether>(tether => (tether.line, tether.end, tether.sway) = (line, to, sway));
    }

    /// <summary>Adds dust behind and sparks in front of a fighter who charges at his target.</summary>
    static EffectKit Run(EffectKit it, Tint sparks)
    {
        it.Reaches(.9f, ahead: 1).GoesOn().At(0, .15f, -.3f).Puffs(Tint.Dust, 30, .9f, .3f)
            .At(0, Chest, .7f).Add(ParticleLook.Spark, sparks, 22, .2f, .5f);
        new SceneObject("EndParticlePosition", it.At(0, 0).Spot("charge").Transform).Transform.LocalPosition = new(0, Chest, 1.7f);
        return it;
    }

    /// <summary>Adds a hook on a line, which pulls the target to the attacker.</summary>
    static EffectKit Line(EffectKit it, Gradient colour, float width)
    {
        var (hand, hook) = (it.GoesOn().At(0, 1.1f, .4f).Spot("Chain"), it.Spot("Hook"));
        hook.Add<MeshRenderer>(static iron => iron.Shape = EffectShapes.Hook);
        Tie(hand, () => hook.Transform.Position, colour, width, .1f);
        return it.With<ChainThrow>(chain =>
            (chain.chainEnd, chain.chainStart, chain.particleToSpawnOnTarget) = (hand, hook, Get("Hook Hit")));
    }

    /// <summary>Adds a thrown stone that follows its target, and the burst where the stone hits.</summary>
    static void AddStone(string name, float size, string sound)
    {
        string burst = name + " Hit";
        Add(name, it => it.At(0, Chest).Thing(EffectShapes.Boulder, size).Trail(Tint.Dust, .25f * size).GoesOn().Shakes(.3f * size)
            .With<Projectile>(stone => stone.explosion = Get(burst)), Chest);
        Add(burst, it => it.Sounds(sound)
            .At(0, Chest).Puffs(Tint.Dust, 4 + 2 * size, .4f + .25f * size, .2f * size).Chips(Tint.Stone, 4 + 4 * size, 3 + size), Chest);
    }

    /// <summary>Adds the cracks, dust and stones of something heavy that hits the ground.</summary>
    static EffectKit Rubble(EffectKit it, float radius) =>
        it.At(0, .06f).Mark(ParticleLook.Cracks, Tint.Crack, radius * .8f, .9f).Wave(Tint.Dust, radius, .35f)
        .Puffs(Tint.Dust, 8, .8f, radius / 3, Rush).Chips(Tint.Stone, 12, 5.5f);

    /// <summary>Adds a row of spikes that shoot out of the ground one after the other, away from the attacker.</summary>
    static void Row(EffectKit it, Shape spike, Tint dust)
    {
        for (int i = 0; i < 7; i++)
            it.After(i * .04f).At(0, 0, 1.3f + i).Spikes(spike, 4, .7f, 1 + i * .1f);
        it.After(0).At(0, .1f, 4).For(.3f)
            .Puffs(dust, 40, .8f, 1, static puffs => (puffs.Shape, puffs.Box) = (ParticleShape.Box, new(1.4f, .1f, 6.5f)));
    }

    /// <summary>Makes sparks fly towards the middle instead of away from it.</summary>
    static void Inwards(ParticleSystem sparks) =>
        (sparks.Radius, sparks.Hollow, sparks.StartSpeed, sparks.Lifetime, sparks.Drag, sparks.Gravity) = (1, 1, -3.5f, .26f, 0, 0);
}
