/*
 * Checks how the look and the equipment of a hero decide which pieces of his model are visible,
 * what he holds and how heavy his mesh is. Tailor loads the content and dresses the heroes; the
 * tests then change a slot, let time pass where the effect needs a frame, and read the model. The
 * last two tests look at the armour and the looks themselves, without a hero. Most of Tailor's
 * methods are static, but they rely on the content that its constructor loads, so an instance must
 * exist first.
 */
namespace Game.Tests;

public sealed class DressingTests : IDisposable
{
    // Ids of looks: a man with a beard, an elf with a beard, and a woman.
    const int Bearded = 1, Elf = 33, Woman = 2;

    /// <summary>
    /// No test calls this object directly, yet it must be there: its constructor fills the assets
    /// and tables from which Tailor.Dress takes everything. xUnit creates the test class anew for
    /// each test, so each one starts from freshly loaded content.
    /// </summary>
    readonly Tailor _tailor = new();

    public void Dispose() => _tailor.Dispose();

    static ModularCharacterManager RigOf(CharacterItemSetter hero) => hero.characterLimbs.Get<ModularCharacterManager>()!;

    /// <summary>
    /// Gives null when no variant of the piece is visible, which is how the tests below recognise a
    /// hidden piece.
    /// </summary>
    static string? Shown(CharacterItemSetter hero, ModularBodyPart part) => RigOf(hero).GetPartFromPartType(part)?.Name;

    [Fact]
    public void AnEmptySlotShowsTheBodyUntilArmourTakesItsPlace()
    {
        var hero = Tailor.Dress(Bearded, (EquipmentSlotType.Boots, "Warrior Epic Boots"));
        Assert.Equal("Bare.Torso", Shown(hero, ModularBodyPart.Torso));
        Tailor.Change(hero, EquipmentSlotType.Chest, "Warrior Epic Chest");
        Assert.Equal("Plate.Torso", Shown(hero, ModularBodyPart.Torso));
        // A chest also brings shoulder pieces. The bare chest has none, so they must be gone again
        // once the slot is empty.
        Assert.Equal("Crested.ShoulderAttachment", Shown(hero, ModularBodyPart.ShoulderAttachmentLeft));
        // The legs come from the boots that he has worn from the start, so changing the chest must
        // leave them alone.
        Assert.Equal("Plate.Leg", Shown(hero, ModularBodyPart.LegLeft));
        Tailor.Change(hero, EquipmentSlotType.Chest, null);
        Assert.Equal("Bare.Torso", Shown(hero, ModularBodyPart.Torso));
        Assert.Null(Shown(hero, ModularBodyPart.ShoulderAttachmentLeft));
    }

    /// <summary>
    /// The five flags say whether head, brows, ears, beard and hair are visible. The mage's helm
    /// hides just the hair, the rogue's helm also hides the beard, the closed helm hides all five,
    /// and no helm hides nothing.
    /// </summary>
    [Theory]
    [InlineData("Warrior Mythic Helm 2", false, false, false, false, false)]
    [InlineData("Mage Rare Helm", true, true, true, true, false)]
    [InlineData("Rogue Common Helm 2", true, true, true, false, false)]
    [InlineData(null, true, true, true, true, true)]
    public void HeadgearHidesWhatItCovers(string? helm, bool head, bool brows, bool ears, bool beard, bool hair)
    {
        // The hero wears a closed helm first. Everything that it hid must come back.
        var hero = Tailor.Dress(Elf, (EquipmentSlotType.Helm, "Warrior Mythic Helm"));
        Tailor.Change(hero, EquipmentSlotType.Helm, helm);
        Assert.Equal(
            (head, brows, ears, beard, hair),
            (Shown(hero, ModularBodyPart.Head) is not null, Shown(hero, ModularBodyPart.Eyebrow) is not null,
                Shown(hero, ModularBodyPart.Ear) is not null,
                Shown(hero, ModularBodyPart.FacialHair) is not null, Shown(hero, ModularBodyPart.Hair) is not null));
    }

    [Fact]
    public void ALookMayHaveNoHead()
    {
        // An index of -1 means that the look has no such piece. The look is changed in the game's
        // tables, so this must happen before the hero is dressed from them.
        GameConstants.Instance.modularCharacters.Find(look => look.ID == Bearded)!.headIndex = -1;
        var hero = Tailor.Dress(Bearded);
        Assert.Equal((null, "Bare.Torso"), (Shown(hero, ModularBodyPart.Head), Shown(hero, ModularBodyPart.Torso)));
    }

    [Fact]
    public void AHandHoldsOneThing()
    {
        // A shield and a second weapon share the slot of the off hand, although they are different
        // equipment slots. The shield must therefore push out the dagger.
        var hero = Tailor.Dress(Bearded, (EquipmentSlotType.Weapon, "figures/hand/Sword Epic"),
            (EquipmentSlotType.OffhandWeapon, "figures/hand/Dagger Rare"));
        var dagger = hero.offHand;
        Assert.Same(hero.characterLimbs.offHandSlot.Transform, dagger!.Transform.Parent);
        Tailor.Change(hero, EquipmentSlotType.Shield, "figures/hand/Shield Epic");
        Tailor.Change(hero, EquipmentSlotType.Weapon, null);
        // The dagger is destroyed while time passes, not within the call that replaces it. Without
        // this step the slot could still count two children.
        World.Advance(.1);
        Assert.True(dagger.IsDestroyed);
        Assert.Equal(1, hero.characterLimbs.offHandSlot.Transform.ChildCount);
        Assert.Null(hero.mainHand);
    }

    [Fact]
    public void AWeaponLeavesATrailWheneverItSwings()
    {
        var hero = Tailor.Dress(Bearded, (EquipmentSlotType.Weapon, "figures/hand/Axe Rare"),
            (EquipmentSlotType.Shield, "figures/hand/Buckler Rare"));
        // The hero holds an axe and a buckler, but there is exactly one trail.
        var trail = Assert.Single(hero.GetInChildren<WeaponTrailController>()!.Trail);
        var animator = hero.GetInChildren<Animator>()!;
        // The second round proves that the trail and the animator recover from the first blow and
        // can start again.
        for (int swing = 0; swing < 2; swing++)
        {
            animator.Play("Slash");
            World.Advance(.3);
            Assert.True(trail.Exists() && trail.IsEmitting);
            // After the blow, the whole figure stands still for a moment, and so does the trail.
            World.Advance(.2);
            Assert.False(trail.IsEmitting);
            Assert.Equal(0, animator.Speed);
            // The pause ends by itself. The animator must be back at its normal speed of 1 before
            // the next swing.
            World.Advance(2);
            Assert.Equal(1, animator.Speed);
        }
    }

    /// <summary>A screen may show several heroes on the same model, one after the other.</summary>
    [Fact]
    public void AModelCanBeDressedAgain()
    {
        var hero = Tailor.Dress(Bearded, (EquipmentSlotType.Helm, "Warrior Mythic Helm"), (EquipmentSlotType.Weapon, "figures/hand/Sword Epic"));
        // The same setter and the same limbs are used again, with a look of the other gender.
        // Unused pieces must not be destroyed here, because a later look may need them.
        hero.characterdata.modularCharacterId = Woman;
        hero.Init(hero.characterdata, hero.characterLimbs, shouldDestroyUnusedParts: false, () => { });
        World.Advance(.1);
        Assert.Equal(Gender.Female, RigOf(hero).CharacterGender);
        // The slot may have other children, so just those with a FigurePart are counted. One means
        // that the first sword has gone and a single new one has taken its place.
        Assert.Equal(1, hero.characterLimbs.weaponSlot.Transform.Children.Count(static child => child.Object.Get<FigurePart>().Exists()));
    }

    [Fact]
    public void OnlyItsOwnHeroChangesAModel()
    {
        var (one, other) = (Tailor.Dress(Bearded), Tailor.Dress(Woman));
        // The change is announced through an event of the whole game that both setters can hear.
        // Each has to compare the hero in the event with its own, or the first one would change
        // too.
        Tailor.Change(other, EquipmentSlotType.Chest, "Rogue Rare Chest");
        Assert.Equal("Bare.Torso", Shown(one, ModularBodyPart.Torso));
        Assert.Equal("Jerkin.Torso", Shown(other, ModularBodyPart.Torso));
        Assert.Equal(Gender.Female, RigOf(other).CharacterGender);
    }

    /// <summary>A hero is drawn as a single mesh, whatever he wears. The mesh is only built again when something changes.</summary>
    [Fact]
    public void ADressedHeroIsDrawnAtOneGo()
    {
        var hero = Tailor.Dress(Woman, (EquipmentSlotType.Chest, "Mage Epic Chest"), (EquipmentSlotType.Weapon, "figures/hand/Staff Epic"));
        int built = 0;
        var combiner = hero.characterLimbs.Get<MeshCombiner>()!;
        // Dress has already requested a mesh, but it is built in a later frame. Listening before
        // time advances therefore catches the first build, and several pieces put on at once still
        // count as one.
        combiner.Updated += _ => built++;
        World.Advance(.5);
        Assert.Equal(1, built);
        // No other renderer may be left, neither of the single pieces nor of the staff. This is
        // what makes the hero a single thing to draw.
        Assert.Same(combiner.Combined, Assert.Single(Renderer.All));
        var before = combiner.Combined.Shape!;
        Tailor.Change(hero, EquipmentSlotType.Weapon, null);
        World.Advance(.5);
        Assert.Equal(2, built);
        // The staff was part of the combined mesh, so the mesh without it must have fewer
        // triangles.
        Assert.True(combiner.Combined.Shape!.Triangles < before.Triangles);
    }

    /// <summary>A fight shows three heroes and twenty enemies, so a hero in a fight must have few triangles.</summary>
    [Theory]
    [InlineData("Warrior", "SweptSword", "Shield")]
    [InlineData("Mage", "SunStaff", null)]
    [InlineData("Rogue", "Kris", "Kris")]
    public void FightersAreLightInWhateverTheyWear(string type, string weapon, string? offHand)
    {
        // Every rarity is tried in both cuts, and each outfit is built twice: once for a fight and
        // once for the camp.
        foreach (var rarity in Enum.GetValues<Rarity>())
        {
            foreach (string cut in (ReadOnlySpan<string>)["", " 2"])
            {
                (EquipmentSlotType, string?)[] worn =
                [
                    (EquipmentSlotType.Helm, $"{type} {rarity} Helm{cut}"), (EquipmentSlotType.Chest, $"{type} {rarity} Chest{cut}"),
                    (EquipmentSlotType.Gloves, $"{type} {rarity} Gloves{cut}"), (EquipmentSlotType.Boots, $"{type} {rarity} Boots{cut}"),
                    (EquipmentSlotType.Misc, $"{type} {rarity} Cape{cut}"), (EquipmentSlotType.Weapon, $"figures/hand/{weapon} {rarity}"),
                    (EquipmentSlotType.OffhandWeapon, offHand is null ? null : $"figures/hand/{offHand} {rarity}"),
                ];
                int inFight = Triangles(isFighter: true), inCamp = Triangles(isFighter: false);
                // Both limits must hold. With 3000 triangles in camp a fighter must stay below
                // 1800; from 3750 upwards the fixed limit of 2250 is the stricter one.
                Assert.True(inFight < 2250 && inFight < inCamp * .6f, $"{type} {rarity}{cut}: {inFight} triangles in a fight, {inCamp} in camp.");

                int Triangles(bool isFighter)
                {
                    // Combine is called directly, so the count is ready at once and no time has to
                    // pass. The outfit is read from the loop around this function.
                    var combiner = Tailor.Dress(Bearded, isFighter, worn).characterLimbs.Get<MeshCombiner>()!;
                    combiner.Combine();
                    return combiner.Combined.Shape!.Triangles;
                }
            }
        }
    }

    [Fact]
    public void ArmourComesInEveryRarityForEveryClassAndCoversItsWholeType()
    {
        // Three classes, five rarities, five kinds of armour and two cuts make 150 names.
        Assert.Equal(3 * 5 * 5 * 2, ArmourTable.Names.Count());
        Assert.All(ArmourTable.Names, static name =>
        {
            var armour = Assets.Get<ModularArmor>(name);
            // Except leaves the body parts that this type of armour should cover but doesn't
            // bring, so the result must be empty.
            Assert.Empty(ModularArmorParts.GetBodyParts(armour.armorType).Except(armour.armorParts.Select(static part => part.bodyType)));
            Assert.Equal(7, armour.armorColors.Length);
            // At least one piece must differ from the bare body. Variant 0 is bare skin for the
            // pieces of the base body, but for others, such as shoulder pieces, it is already a
            // piece of armour.
            Assert.Contains(armour.armorParts, static part => part.partID > 0 || (part.partID == 0 && !part.bodyType.IsBaseBodyPart()));
            Assert.True(Model.Get(Assets.Get<Sprite>("icons/armour/" + name).Name).Build().Triangles > 20, $"{name} has no picture.");
        });
    }

    [Fact]
    public void EveryLookIsWholeAndKnowsItsPlace()
    {
        var looks = Assets.All<ModularCharacter_SO>();
        // The ids must run from 1 to 42 without a gap or a duplicate, and the assets must come in
        // that order.
        Assert.Equal(Enumerable.Range(1, 42), looks.Select(static look => look.ID));
        Assert.All(looks, static look =>
        {
            Assert.True(look.headIndex >= 0 && look.eyebrowIndex >= 0, $"{look.Name} lacks a face.");
            Assert.True(Assets.Has<Sprite>(look.characterSprite.Address), $"{look.Name} has no portrait.");
        });
        // Two looks that agree in all five values would count once, so equal counts prove that no
        // look is a copy of another.
        Assert.Equal(looks.Count,
            looks.DistinctBy(static look => (look.headIndex, look.hairIndex, look.hairColor, look.facialHairIndex, look.skinColor)).Count());
    }
}
