using Game;

namespace Desktop.Tests;

/// <summary>Every look that a hero can have, without a helmet and in the common armour of the class.</summary>
public sealed class HeroLooks : Exhibit
{
    public override void Build()
    {
        Wardrobe.Open();
        Light(Mood.Stage);
        const int Columns = 6;
        Look(new(0, 11.2f, 46), new(0, 6.3f, 0), 16.6f);
        var looks = Assets.All<ModularCharacter_SO>();
        for (int i = 0; i < looks.Count; i++)
        {
            var place = new Vector3((i % Columns - (Columns - 1) / 2f) * 1.2f, (6 - i / Columns) * 1.8f, 0);
            Wardrobe.Hero(looks[i].ID, (CharacterClass)looks[i].characterClass + " Common", place, 14, without: "Helm Cape");
        }
    }
}
