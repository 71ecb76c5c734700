/*
 * Builds one ModularCharacter_SO per hero model, taking gender, class and colours from the model's
 * words and paints, and the face from the parts it wears.
 */
namespace Game;

/// <summary>Creates the looks of heroes from the models named "Look1", "Look2" and so on.</summary>
public class LookTable : AssetTable
{
    protected override IEnumerable<DataAsset> Make()
    {
        // Counting stops at the first missing number: with Look1, Look2 and Look4, only two looks
        // are made.
        for (int id = 1; Model.Find($"Look{id}") is { } model; id++)
        {
            yield return new ModularCharacter_SO
            {
                Name = $"Look {id}",
                ID = id,
                gender = model.Word("sex") == "woman" ? Gender.Female : Gender.Male,
                headIndex = Variant(ModularBodyPart.Head),
                hairIndex = Variant(ModularBodyPart.Hair),
                eyebrowIndex = Variant(ModularBodyPart.Eyebrow),
                earIndex = Variant(ModularBodyPart.Ear),
                facialHairIndex = Variant(ModularBodyPart.FacialHair),
                hairColor = model.Paints["hair"],
                skinColor = model.Paints["skin"],
                stubbleColor = model.Paints["stubble"],
                scarColor = model.Paints["scar"],
                bodyArtColor = model.Paints["art"],
                eyeColor = model.Paints["eyes"],
                characterSprite = new("portraits/" + model.Name),
                characterClass = (int)Enum.Parse<CharacterClass>(model.Word("for")!),
            };

            // Gives -1 if the model wears no variant of the part, which SetFace takes as hidden.
            // Otherwise the index goes to ActivatePart, so HeroParts must list variants in the
            // order of the model's nodes.
            int Variant(ModularBodyPart part) => HeroParts.Of(part).FindIndex(variant => model.Worn.Contains(variant.Name));
        }
    }
}
