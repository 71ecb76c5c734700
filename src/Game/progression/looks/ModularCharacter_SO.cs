namespace Game;

/// <summary>A hero's looks.</summary>
public class ModularCharacter_SO : DataAsset
{
    /// <summary>Heroes refer to it. Equals the place in the list of looks, from 1.</summary>
    public int ID;
    public Gender gender;

    // Which variant of each piece; below 0 for none.
    public int headIndex, hairIndex, eyebrowIndex, earIndex, facialHairIndex;

    public Colour hairColor, skinColor, stubbleColor, scarColor, bodyArtColor, eyeColor;

    /// <summary>The portrait.</summary>
    public AssetReference characterSprite;

    /// <summary>For whoever sorts the looks; no rule reads it.</summary>
    public int characterClass;
}
