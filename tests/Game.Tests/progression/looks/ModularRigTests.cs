/*
 * Tests the model of a hero by itself, without the setter that normally dresses it. The rig keeps
 * variants for each piece and remembers in activeParts which one is shown; the tests switch
 * variants, colours and gender and then check the objects in its arrays. The content from Tailor
 * must be loaded before the rig can be created, and it stays loaded until Dispose.
 */
namespace Game.Tests;

public sealed class ModularRigTests : IDisposable
{
    readonly Tailor _tailor = new();
    /// <summary>
    /// Field initialisers run from top to bottom, so this line must stay below the one that creates
    /// the Tailor. Otherwise the template of the figure would not be loaded yet.
    /// </summary>
    readonly ModularCharacterManager _rig = Tailor.Rig();

    public void Dispose() => _tailor.Dispose();

    Renderer PartOf(ModularBodyPart part, int variant) => _rig.GetPartFromID(part, variant)!.Get<Renderer>()!;

    [Fact]
    public void ANewModelShowsABareBodyAndHasVariantsForEveryPiece()
    {
        foreach (var part in Enum.GetValues<ModularBodyPart>())
        {
            Assert.True(_rig.GetCharacterBody()[part].Length >= (part == ModularBodyPart.Ear ? 3 : 4), $"{part} has hardly any variants.");
            // Pieces of the base body start with variant 0, the bare skin. The others start with
            // -1 or without an entry, and both mean that nothing is shown.
            Assert.Equal(part.IsBaseBodyPart() ? 0 : -1, _rig.activeParts.GetValueOrDefault(part, -1));
        }
        Assert.Equal(11, _rig.maleBaseBody.Count);
    }

    [Fact]
    public void OnlyOneVariantOfAPieceIsShown()
    {
        var bald = _rig.GetPartFromPartType(ModularBodyPart.Hair);
        Assert.Null(bald);
        _rig.ActivatePart(ModularBodyPart.Hair, 1);
        // Variant 3 must replace variant 1, and asking for it twice must not switch it off again.
        _rig.ActivatePart(ModularBodyPart.Hair, 3);
        _rig.ActivatePart(ModularBodyPart.Hair, 3);
        Assert.Equal([3], Enumerable.Range(0, _rig.hairParts.Length).Where(i => _rig.hairParts[i].ActiveSelf));

        _rig.DeactivatePart(ModularBodyPart.Hair);
        // Hiding a piece that is already hidden must be harmless.
        _rig.DeactivatePart(ModularBodyPart.Hair);
        Assert.DoesNotContain(_rig.hairParts, static hair => hair.ActiveSelf);
    }

    [Fact]
    public void PiecesOfTheSameColoursShareTheirMaterial()
    {
        // The torso and the left leg get equal colours from two separate arrays, so materials must
        // be shared by the values and not by the array. Blue differs from red in one of its two
        // colours, which is enough for another material.
        ColorPropertyLinker[] red = [new("_Color_Primary", Colour.Hex(0xc03020)), new("_Color_Metal_Dark", Colour.Black)];
        ColorPropertyLinker[] blue = [new("_Color_Primary", Colour.Hex(0x2030c0)), new("_Color_Metal_Dark", Colour.Black)];
        _rig.SetPartColor(ModularBodyPart.Torso, 0, red);
        _rig.SetPartColor(ModularBodyPart.LegLeft, 0, [new("_Color_Primary", Colour.Hex(0xc03020)), new("_Color_Metal_Dark", Colour.Black)]);
        _rig.SetPartColor(ModularBodyPart.Hips, 0, blue);
        Assert.Same(PartOf(ModularBodyPart.Torso, 0).SharedMaterial, PartOf(ModularBodyPart.LegLeft, 0).SharedMaterial);
        Assert.NotSame(PartOf(ModularBodyPart.Torso, 0).SharedMaterial, PartOf(ModularBodyPart.Hips, 0).SharedMaterial);
        // Colours that weren't set stay as they were, and other pieces keep their material.
        Assert.Equal(_rig.CharacterMaterial.GetColour("_Color_Skin"), PartOf(ModularBodyPart.Torso, 0).SharedMaterial!.GetColour("_Color_Skin"));
        Assert.Same(_rig.CharacterMaterial, PartOf(ModularBodyPart.LegRight, 0).SharedMaterial);
    }

    [Fact]
    public void AnotherGenderKeepsEverythingButTheBrows()
    {
        _rig.ActivatePart(ModularBodyPart.Torso, 2);
        _rig.ActivatePart(ModularBodyPart.Eyebrow, 1);
        // The variant number is carried over to the other gender: torso 2 of the man becomes torso
        // 2 of the woman. The chosen brows are dropped instead.
        _rig.SwapGender(Gender.Female);
        Assert.False(_rig.maleTorsoParts[2].ActiveSelf);
        Assert.True(_rig.femaleTorsoParts[2].ActiveSelf);
        Assert.DoesNotContain(_rig.femaleEyebrowParts.Concat(_rig.maleEyebrowParts), static brow => brow.ActiveSelf);
        Assert.Null(_rig.GetPartFromPartType(ModularBodyPart.Eyebrow));
    }

    [Fact]
    public void TheBareBodyHidesOnlyWhereNoArmourIs()
    {
        _rig.ActivatePart(ModularBodyPart.Torso, 2);
        // The torso shows variant 2, which is not bare, and stays. The hips still show the bare
        // variant 0 and disappear.
        _rig.ToggleBaseBodyDisplay(false);
        Assert.True(_rig.maleTorsoParts[2].ActiveSelf);
        Assert.False(_rig.maleHipsParts[0].ActiveSelf);
        _rig.ToggleBaseBodyDisplay(true);
        Assert.True(_rig.maleHipsParts[0].ActiveSelf);
    }

    [Fact]
    public void WhatAFighterNeverShowsIsDestroyed()
    {
        _rig.StartRoutine(_rig.DestroyUnusedParts());
        // The pieces are destroyed by a routine, so time must pass before they are gone.
        World.Advance(.1);
        Assert.Null(_rig.GetPartFromID(ModularBodyPart.Torso, 2));
        // The wanted variant no longer exists. The rig must then keep showing the bare torso and
        // still record 0 as the active variant.
        _rig.ActivatePart(ModularBodyPart.Torso, 2);
        Assert.Equal(0, _rig.activeParts[ModularBodyPart.Torso]);
        Assert.True(_rig.maleTorsoParts[0].ActiveSelf);
    }
}
