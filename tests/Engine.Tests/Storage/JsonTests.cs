/*
 * Pins down the JSON that Json.Records, Json.General and Json.WithKinds write, and what they
 * accept when they read it back. Records fills in nulls, General keeps an untyped value as it is,
 * and WithKinds adds type names and only reads the kinds it was given. The initial values of the
 * nested classes show whether reading has left a member alone.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace Engine.Tests;

public sealed class JsonTests
{
    enum Colour { Red, Green }

    class Thing
    {
        public int id = 3;
        /// <summary>
        /// Neither this field nor the property below appears in the expected text.
        /// </summary>
        [NonSerialized] public int hidden = 1;
        public int Twice => id * 2;
    }

    sealed class Hero : Thing
    {
        public string name = null!;
        public float health = 2;
        public double gold = 1e16;
        public Colour colour = Colour.Green;
        public bool alive = true;
        public Thing pet = null!;
        public List<int> levels = [1, 2];
        public string[] words = ["a", null!];
        public List<Bought> bought = [new() { pack = 4, count = 5 }];
    }

    struct Bought
    {
        public int pack;
        public int count;
    }

    sealed class Box
    {
        public object? value;
    }

    sealed class Shelf
    {
        public List<Thing> things = [new Hero()];
        public DateTime made = new(2026, 1, 5, 1, 2, 3, DateTimeKind.Utc);
    }

    [Fact]
    public void ARecordIsWrittenInTheOrderOfItsFieldsAndWithoutNulls()
    {
        var before = CultureInfo.CurrentCulture;
        // Turkish uses a decimal comma, which must not get into the numbers.
        CultureInfo.CurrentCulture = new("tr-TR");
        string text = Json.Records.Write(new Hero());
        CultureInfo.CurrentCulture = before;
        Assert.Equal(
            """{"id":3,"name":"","health":2.0,"gold":10000000000000000.0,"colour":1,"alive":true,"pet":{"id":3},"levels":[1,2]"""
            + ""","words":["a",""],"bought":[{"pack":4,"count":5}]}""",
            text);
    }

    [Fact]
    public void MissingMembersKeepWhatTheyHad()
    {
        var hero = Json.Records.Read<Hero>("""{"levels":[7],"name":null,"bought":[{"pack":8}],"unknown":{}}""");
        Assert.Equal(3, hero.id);
        // The list replaces [1, 2] instead of adding to it. The element of bought is a new one, so
        // its count is 0 and not 5.
        Assert.Equal([7], hero.levels);
        Assert.Equal(new Bought { pack = 8 }, Assert.Single(hero.bought));
        hero.health = 50;
        Json.Records.Overwrite(hero, """{"id":9}""");
        Assert.Equal((9, 50f), (hero.id, hero.health));
    }

    /// <summary>
    /// In the last three texts the id comes before the error and still must not reach the hero, so
    /// nothing may be changed until the whole text has been read.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("""{"id":9""")]
    [InlineData("""{"id":9,"levels":[1,"x"]}""")]
    [InlineData("""{"id":9,"health":{}}""")]
    public void ABrokenTextIsRefusedAndChangesNothing(string text)
    {
        var hero = new Hero();
        Assert.ThrowsAny<JsonException>(() => Json.Records.Overwrite(hero, text));
        Assert.Equal(3, hero.id);
        Assert.False(Json.Records.TryRead<Hero>(text, out _));
    }

    [Fact]
    public void EveryFloatComesBack()
    {
        var random = new Random(1);
        for (int i = 0; i < 5_000; i++)
        {
            // Next never returns a negative number, so these floats have no minus sign. Patterns
            // that are infinite or not a number are skipped.
            float value = BitConverter.Int32BitsToSingle(random.Next());
            if (float.IsFinite(value))
                Assert.Equal(value, Json.Records.Read<Hero>(Json.Records.Write(new Hero { health = value })).health);
        }
    }

    /// <summary>
    /// A text that looks like a date has to stay a string, although Newtonsoft.Json turns it into a
    /// DateTime by default.
    /// </summary>
    [Theory]
    [InlineData("5", 5L)]
    [InlineData("2.0", 2.0)]
    [InlineData("true", true)]
    [InlineData("\"2026-01-05T01:02:03Z\"", "2026-01-05T01:02:03Z")]
    public void AnObjectComesBackAsAPlainValue(string text, object value)
    {
        Assert.Equal(value, Json.General.Read<Box>($$"""{"value":{{text}}}""").value);
        Assert.Equal($$"""{"value":{{text}}}""", Json.General.Write(new Box { value = value }));
    }

    [Fact]
    public void KindsAreReadFromAClosedListOnly()
    {
        string text = Json.WithKinds(indented: false).Write(new Shelf());
        Assert.StartsWith("""{"things":[{"$type":"Hero, Engine.Tests","id":3,"name":null,""", text);
        Assert.EndsWith("""],"made":"2026-01-05T01:02:03Z"}""", text);

        var shelf = Json.WithKinds(indented: true, typeof(Hero)).Read<Shelf>(text);
        Assert.IsType<Hero>(Assert.Single(shelf.things));
        // Comparing DateTime values ignores their kind, so the kind is checked separately.
        Assert.Equal((new Shelf().made, DateTimeKind.Utc), (shelf.made, shelf.made.Kind));
        // Writing needs no list, but reading refuses a kind that isn't in it. General ignores the
        // name and creates the declared type.
        Assert.False(Json.WithKinds(indented: false).TryRead<Shelf>(text, out _));
        Assert.IsType<Thing>(Json.General.Read<Shelf>(text).things[0]);
    }
}
