namespace Game;

partial class MyTools
{
    readonly Dictionary<int, Random> randoms = [];

    /// <summary>The same seed is often asked many times in a row, and its first number never changes.</summary>
    (int? seed, int number) _first;

    /// <summary>Begins a series of draws with this seed.</summary>
    public void CreateRandomWithSeed(int seed) => randoms[seed] = new(seed);

    public void RemoveRandomWithSeed(int seed) => randoms.Remove(seed);

    /// <summary>Both ends can come.</summary>
    /// <param name="seed">0 draws freely.</param>
    /// <param name="createNewRandomAndUseItOnce">
    /// True always gives the first draw of the seed. False goes on with the series that <see cref="CreateRandomWithSeed"/> began.
    /// </param>
    public float Random(float minInclusive, float maxInclusive, int seed, bool createNewRandomAndUseItOnce)
    {
        if (seed == 0)
            return Dice.Range(minInclusive, maxInclusive);
        // Invasions are built again from their seeds, so the steps of rounding stay as they are.
        return (float)(Sample(seed, createNewRandomAndUseItOnce) * (maxInclusive - minInclusive)) + minInclusive;
    }

    /// <summary>The highest value is left out.</summary>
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

    /// <summary>A chance that grows with every failure and starts anew after a success, also when the game was closed in between.</summary>
    /// <param name="successPercentage">The chance of the first try; 0 takes that of the table.</param>
    /// <param name="increaseByChance">Each failure adds the first chance once more. Otherwise it adds what the table says.</param>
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

    /// <summary>The same text gives the same seed on every machine.</summary>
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

    /// <summary>From 0 to just below 1.</summary>
    double Sample(int seed, bool once)
    {
        if (once && _first.seed != seed)
            _first = (seed, new Random(seed).Next());
        return (once ? _first.number : randoms[seed].Next()) / (double)int.MaxValue;
    }
}
