namespace Game;

partial class MyTools
{
    readonly Dictionary<int, Random> randoms = [];

    /// <summary>Cache of the last seed and its first random number, because the same seed is often used many times in a row.</summary>
    (int? seed, int number) _first;

    /// <summary>Starts a series of random numbers from this seed.</summary>
    public void CreateRandomWithSeed(int seed) => randoms[seed] = new(seed);

    public void RemoveRandomWithSeed(int seed) => randoms.Remove(seed);

    /// <summary>Returns a random number from the range.</summary>
    /// <param name="seed">The seed of the number; 0 uses the game's random generator.</param>
    /// <param name="createNewRandomAndUseItOnce">
    /// True always returns the first number of the seed. False continues the series that <see cref="CreateRandomWithSeed"/> started.
    /// </param>
    public float Random(float minInclusive, float maxInclusive, int seed, bool createNewRandomAndUseItOnce)
    {
        if (seed == 0)
            return Dice.Range(minInclusive, maxInclusive);
        // The cast to float rounds the number. Don't change it: invasions are created again from their seeds and must stay the same.
        return (float)(Sample(seed, createNewRandomAndUseItOnce) * (maxInclusive - minInclusive)) + minInclusive;
    }

    /// <summary>Returns a random whole number from the range. The maximum is exclusive.</summary>
    /// <inheritdoc cref="Random(float, float, int, bool)"/>
    public int Random(int minInclusive, int maxExclusive, int seed, bool createNewRandomAndUseItOnce)
    {
        if (seed == 0)
            return Dice.Range(minInclusive, maxExclusive);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(minInclusive, maxExclusive);
        return minInclusive + (int)(Sample(seed, createNewRandomAndUseItOnce) * ((double)maxExclusive - minInclusive));
    }

    /// <inheritdoc cref="Random(float, float, int, bool)"/>
    public double Random(double minInclusive, double maxInclusive, int seed, bool createNewRandomAndUseItOnce) => seed == 0
        ? (maxInclusive - minInclusive) * Sample(Dice.Range(1, int.MaxValue), true) + minInclusive
        : (float)((maxInclusive - minInclusive) * Sample(seed, createNewRandomAndUseItOnce)) + minInclusive;

    /// <summary>
    /// Returns true with a chance that grows after every failure and is reset by a success. The number of failures is saved.
    /// </summary>
    /// <param name="successPercentage">
    /// Chance of the first try, in per cent. If this is 0 and <paramref name="increaseByChance"/> is false, the chance from
    /// <see cref="GameConstants.controlledRandomValues"/> is used.
    /// </param>
    /// <param name="increaseByChance">
    /// If true, each failure adds <paramref name="successPercentage"/> to the chance. Otherwise, it adds the increase from
    /// <see cref="GameConstants.controlledRandomValues"/>.
    /// </param>
    public bool ControlledRandom(float minInclusive, float maxInclusive, string randomName, float successPercentage, bool increaseByChance)
    {
        int failures = Preferences.GetInt(randomName);
        float roll = Random(minInclusive, maxInclusive, 0, true);
        float increase = successPercentage;
        if (!increaseByChance)
        {
            var row = GameConstants.Instance.controlledRandomValues.Find(row => row.randomName == randomName);
            if (row is null)
                CustomDebug.LogError($"The table of growing chances has no row \"{randomName}\", so its chance doesn't grow.");
            increase = row?.increaseValue ?? 0;
            if (successPercentage == 0)
                successPercentage = row?.successPercentage ?? 0;
        }
        float chance = successPercentage + increase * failures;
        CustomDebug.Log("succes percentage : " + chance);
        bool success = roll <= chance;
        Preferences.Set(randomName, success ? 0 : failures + 1);
        return success;
    }

    /// <summary>Returns a seed for a text. The same text gives the same seed on every machine.</summary>
    public int SeedFromString(string s)
    {
        uint hash = 2166136261;
        foreach (char letter in s)
            hash = unchecked((hash ^ letter) * 16777619);
        return unchecked((int)hash);
    }

    public void ShuffleListWithSeed<T>(IList<T> list, int seed)
    {
        var random = new Pcg32(unchecked((ulong)seed));
        for (int i = list.Count - 1; i > 0; i--)
        {
            int other = (int)((ulong)random.NextUInt() * (uint)(i + 1) >> 32);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    /// <summary>Returns a random number from 0 to just below 1.</summary>
    double Sample(int seed, bool once)
    {
        if (once && _first.seed != seed)
            _first = (seed, new Random(seed).Next());
        return (once ? _first.number : randoms[seed].Next()) / (double)int.MaxValue;
    }
}
