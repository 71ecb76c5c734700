using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>The map while the island of the expedition rises out of the sea.</summary>
public sealed class ExpeditionRise : Visit
{
    float _start;

    public override float[] Moments => [.. Enumerable.Range(0, 9).Select(step => _start + 1 + step * .6f)];

    protected override float Rest => 0;

    protected override void Play()
    {
        Win(7);
        Hand.Tap("Map");
        _start = (float)Clock.Time;
    }
}

/// <summary>The island of the expedition on the map. Its marker shows that gold can be collected.</summary>
public class ExpeditionOnMap : Visit
{
    protected virtual int StepsWon => 2;

    protected override void Play()
    {
        var expedition = OfflineEarningsManager.Instance;
        foreach (var step in expedition.Dungeons.Take(StepsWon))
            step.dungeonSO.DungeonCompleted();
        expedition.AddCharacterToOfflineEarnings(HeroTour.Hire(CharacterClass.Mage, Rarity.Epic), 0);
        (expedition.ExpeditionData.accumulatedGold, expedition.ExpeditionData.accumulatedSeconds) = (12_400, 9000);
        Win(12);
        Hand.Tap("Map");
        World.Advance(seconds: 8.5, frame: .1);
    }
}

/// <summary>The list of the expedition's dungeons: some are won, one is open, and the others are locked.</summary>
public class ExpeditionLadder : ExpeditionOnMap
{
    protected override void Play()
    {
        base.Play();
        Hand.Tap("Expedition Sign");
        World.Advance(seconds: 1, frame: .1);
    }
}

/// <summary>The last dungeons of the expedition, in Turkish.</summary>
public sealed class ExpeditionLastSteps : ExpeditionLadder
{
    protected override int StepsWon => 9;

    protected override string Language => "tr";
}

/// <summary>The heroes of the expedition: one slot is taken, one is empty and one is locked.</summary>
public sealed class ExpeditionDetails : ExpeditionLadder
{
    protected override int StepsWon => 4;

    protected override void Play()
    {
        base.Play();
        Hand.Tap("Details");
    }
}
