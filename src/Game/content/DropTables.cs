namespace Game;

/// <summary>The chances from which a <see cref="DropPercentage_SO"/> is made.</summary>
public struct DropTable
{
    public string name;

    // Chance of each rarity for an item that drops, in per cent. Together they must be 100.
    public float common, rare, epic, legendary, mythic;

    // Chance of each source to drop an item, in per cent.
    public float chest, normal, elite, miniBoss, boss;
}

/// <summary>Makes a <see cref="DropPercentage_SO"/> from each table in the content.</summary>
public sealed class DropTables : AssetTable
{
    public List<DropTable> tables = [];

    protected override IEnumerable<DataAsset> Make() => tables.Select(table => new DropPercentage_SO
    {
        Name = table.name,
        dropRateDict = [.. new[] { table.common, table.rare, table.epic, table.legendary, table.mythic }
            .Select((chance, rarity) => new RarityAndPercentage { rarity = (Rarity)rarity, dropPercentage = chance })
            .Where(row => row.dropPercentage > 0)],
        itemDropFromAndDropPercentages =
        [
            new() { itemDropFrom = DropFrom.General, dropPercentage = table.normal },
            new() { itemDropFrom = DropFrom.Chest, dropPercentage = table.chest },
            new() { itemDropFrom = DropFrom.Enemy_Normal, dropPercentage = table.normal },
            new() { itemDropFrom = DropFrom.Enemy_Elite, dropPercentage = table.elite },
            new() { itemDropFrom = DropFrom.Enemy_MiniBoss, dropPercentage = table.miniBoss },
            new() { itemDropFrom = DropFrom.Enemy_Boss, dropPercentage = table.boss },
        ],
    });

    protected override void Check()
    {
        var rules = new Rules(this);
        for (int i = 0; i < tables.Count; i++)
        {
            var table = tables[i];
            float sum = table.common + table.rare + table.epic + table.legendary + table.mythic;
            rules.Must(MathF.Abs(sum - 100) < .001f, $"{table.name}: its rarities make {sum} per cent; they must make 100.")
                .Must(tables.FindIndex(other => (other with { name = table.name }).Equals(table)) == i,
                    $"{table.name} is a copy of another table; change or remove it.");
        }
        rules.End();
    }
}
