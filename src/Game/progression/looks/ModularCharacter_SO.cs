namespace Game;

/// <summary>The looks of a hero.</summary>
public class ModularCharacter_SO : DataAsset
{
    /// <summary>Number by which heroes refer to these looks: the place in the list of all looks, starting at 1.</summary>
    public int ID;
    public Gender gender;

    // Index of the variant for each part of the head; below 0 for none.
    public int headIndex, hairIndex, eyebrowIndex, earIndex, facialHairIndex;

    public Colour hairColor, skinColor, stubbleColor, scarColor, bodyArtColor, eyeColor;

    /// <summary>Portrait of a hero with these looks.</summary>
    public AssetReference characterSprite;

    /// <summary>Class that the looks were made for. Currently unused.</summary>
    public int characterClass;
}
