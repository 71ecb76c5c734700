/*
 * Builds a name from one or two random words, sometimes with a number, and repeats the draw until
 * the name isn't in the caller's set. All randomness comes from the caller's generator, so the
 * same seed and set give the same names. Changing the word lists, their order or the number of
 * draws therefore changes the names and whatever the caller draws afterwards.
 */
namespace Game;

/// <summary>Creates random names like those that players choose for themselves.</summary>
static class RivalNames
{
    static readonly string[] Fronts =
    [
        "Amber", "Ashen", "Brave", "Briar", "Cinder", "Clumsy", "Copper", "Crafty", "Dizzy", "Dusk", "Ember", "Fancy", "Frost", "Gloom", "Golden",
        "Grumpy", "Hasty", "Hollow", "Hungry", "Iron", "Jolly", "Lazy", "Lucky", "Mellow", "Misty", "Moss", "Nimble", "Night", "Pickled", "Plucky",
        "Quiet", "Rusty", "Salty", "Sleepy", "Sly", "Soggy", "Storm", "Tiny", "Velvet", "Wild",
    ];

    static readonly string[] Backs =
    [
        "Anvil", "Badger", "Bard", "Beard", "Biscuit", "Boot", "Candle", "Crow", "Dagger", "Delver", "Ferret", "Fox", "Gnome", "Goose", "Hammer",
        "Heron", "Kettle", "Knight", "Lantern", "Lynx", "Mimic", "Mole", "Moth", "Newt", "Otter", "Owl", "Pike", "Pilgrim", "Raven", "Slime",
        "Spoon", "Sprout", "Tinker", "Toad", "Troll", "Turnip", "Walrus", "Wick", "Witch", "Wolf",
    ];

    static readonly string[] Given =
    [
        "Aiko", "Amara", "Anouk", "Arda", "Bence", "Bruno", "Chidi", "Defne", "Dimitra", "Elif", "Emre", "Farid", "Freya", "Hana", "Ilse", "Inês",
        "Jonas", "Jun", "Kasia", "Kofi", "Lena", "Linh", "Luca", "Mateo", "Mika", "Nadia", "Niamh", "Oksana", "Omar", "Priya", "Rafa", "Ravi",
        "Sanna", "Søren", "Thandi", "Tomáš", "Yuki", "Zoë",
    ];

    /// <param name="taken">All names in use. The new name is added to them.</param>
    public static string Draw(Random random, HashSet<string> taken)
    {
        string Any(string[] words) => words[random.Next(words.Length)];
        // A repeated name costs further random numbers. The loop ends only while unused names
        // remain: the patterns yield about 13,900, more than the 10,000 players that the
        // simulation's setting allows.
        while (true)
        {
            // Of ten equally likely results, 0 to 3 give "AmberFox", 4 "amber_fox", 5 "Fox42", 6
            // "Aiko42", 7 "AmberAiko", and 8 and 9 "AikoTheFox". Numbers run from 2 to 99.
            string name = random.Next(10) switch
            {
                < 4 => Any(Fronts) + Any(Backs),
                4 => $"{Any(Fronts)}_{Any(Backs)}".ToLowerInvariant(),
                5 => Any(Backs) + random.Next(2, 100),
                6 => Any(Given) + random.Next(2, 100),
                7 => Any(Fronts) + Any(Given),
                _ => $"{Any(Given)}The{Any(Backs)}",
            };
            if (taken.Add(name))
                return name;
        }
    }
}
