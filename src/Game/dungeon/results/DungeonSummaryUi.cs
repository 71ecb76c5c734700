/*
 * Copies the statistics of the finished run from InGameStats into the labels, once, when the
 * component starts. List spreads a dictionary of damage over the prepared rows, in the
 * dictionary's order, and returns the sum for the heading above them. Formatted times and amounts
 * are handed over as functions, whereas plain counts are written as finished strings.
 */
namespace Game;

/// <summary>Shows the statistics of a run that is over.</summary>
public sealed partial class DungeonSummaryUi : Component
{
    public Label dungeonClearTimeText, enemiesSlainText, heroesLostText, healDoneText, chestsOpenedText, vasesBrokenText, tapDamageText;
    public SceneObject tapDamageObj;
    public CustomLocalizedText totalDamageDoneText, totalDamageTakenText;
    public List<DungeonSummary_DamageDoneTakenUi> damageDoneUis = [], damageTakenUis = [];

    protected override void Started()
    {
        // Without statistics, the labels and rows simply stay as they were built.
        if (InGameStats.Instance is not { } run)
            return;
        dungeonClearTimeText.Say(() => Writing.Time(TimeSpan.FromSeconds(run.dungeonFinishTime)));
        (enemiesSlainText.Text, heroesLostText.Text) = ($"{run.killedEnemyCount}", $"{run.heroesDied}");
        healDoneText.Say(() => Writing.Short(run.healingDone));
        chestsOpenedText.Text = $"{run.chestOpenedAmount}/{run.chestSpawnedAmount}";
        vasesBrokenText.Text = $"{run.vaseBrokenAmount}/{run.vaseSpawnedAmount}";

        // List only adds up the heroes' rows, so the taps are added here. Heroes with 300 and 200
        // and taps of 50 give a heading of 550. Damage taken has no such extra part.
        double dealt = List(run.damageDealtDict, damageDoneUis) + run.tapDamage, taken = List(run.damageTakenDict, damageTakenUis);
        totalDamageDoneText.Apply(LocalizationTable.UI, "DamageDone", ("XX", () => Writing.Short(dealt)));
        totalDamageTakenText.Apply(LocalizationTable.UI, "DamageTaken", ("XX", () => Writing.Short(taken)));
        // Less than one point of tap damage hides the row, although the fraction still counts in
        // the sum.
        tapDamageObj.SetActive(run.tapDamage >= 1);
        tapDamageText.Say(() => "<sprite=25> " + Writing.Short(run.tapDamage));
    }

    /// <returns>The sum of the rows.</returns>
    static double List(OrderedDictionary<Character_Data, double> amounts, List<DungeonSummary_DamageDoneTakenUi> rows)
    {
        // The rows set the pace, not the heroes. With three rows and two heroes, the first two
        // rows are filled and the third is hidden.
        for (int i = 0; i < rows.Count; i++)
        {
            if (i < amounts.Count)
                rows[i].SetDamageText(amounts.GetAt(i).Value, amounts.GetAt(i).Key);
            else
                rows[i].Disable();
        }
        // Stops at the number of rows, so that the heading matches what is listed. A hero without
        // a row isn't counted.
        return amounts.Values.Take(rows.Count).Sum();
    }
}

/// <summary>A row with the damage that one hero has dealt or taken.</summary>
public sealed class DungeonSummary_DamageDoneTakenUi : Component
{
    /// <summary>Index of each class's icon, for the tag <c>sprite</c> in a text.</summary>
    static readonly Dictionary<CharacterClass, int> classImgs =
        new() { [CharacterClass.Warrior] = 11, [CharacterClass.Mage] = 8, [CharacterClass.Rogue] = 10 };

    public Label damageText, nameText;

    /// <summary>
    /// The hero's class needs an entry in classImgs, because the lookup throws for a missing key.
    /// </summary>
    public void SetDamageText(double amount, Character_Data characterData)
    {
        damageText.Say(() =>
            $"<sprite={classImgs[characterData.characterClass]} color=#{characterData.characterRarity.ColourCode()}> {Writing.Short(amount)}");
        nameText.Say(() => characterData.FirstName());
    }

    /// <summary>
    /// The name's label lies inside this object, so it disappears together with the number.
    /// </summary>
    public void Disable() => Object.SetActive(false);
}
