using Game;
using Game.Tests;

namespace Desktop.Tests;

/// <summary>
/// A real fight, with the options of <see cref="Arena"/> from the command line. The scene begins when a hero attacks. With "boss", it
/// begins when the boss notices the party, and with "from=Cleave" when a fighter uses this attack. "lowest" chooses the lowest drawing
/// quality.
/// </summary>
public class ArenaFight : Exhibit
{
    static readonly string[] CommandLine = Environment.GetCommandLineArgs();

    Referee _referee;
    float _begun;

    public override float Moment => _begun + After;

    public override int Seed => Chosen.Seed;

    protected virtual Arena Usual => new() { Rooms = 2 };

    protected virtual bool BeginsWithBoss => CommandLine.Contains("boss");

    /// <summary>Seconds from the beginning of the scene to the picture.</summary>
    protected virtual float After => .25f;

    Arena Chosen => Usual.With(CommandLine);

    public override void Build()
    {
        Arena.StartGame();
        if (CommandLine.Contains("lowest"))
            (GlobalVariables.Instance.gameSettingsData.isPerformanceMode, Quality.Level) = (true, 0);
        _referee = Chosen.Enter();
        string? attack = Array.Find(CommandLine, static word => word.StartsWith("from=", StringComparison.Ordinal))?[5..];
        _referee.Watch(until: () => attack is not null ? _referee.Living.Any(fighter => fighter.attackControler.currentAttackSO?.Name == attack)
            : BeginsWithBoss ? _referee.BossSeconds > 0
            : _referee.Heroes.Exists(static hero => hero.shouldAttack));
        _begun = (float)Clock.Time;
    }

    public override void Move(float time) => _referee.Look();
}

public abstract class ArenaBossFight(int dungeon, Rarity gear) : ArenaFight
{
    protected override Arena Usual => new() { Dungeon = dungeon, Gear = gear, Rooms = 0 };

    protected override bool BeginsWithBoss => true;

    protected override float After => 4;
}

public sealed class ArenaInTheDeep() : ArenaBossFight(7, Rarity.Rare);

public sealed class ArenaOnTheGrass() : ArenaBossFight(10, Rarity.Legendary);

public sealed class ArenaAmongGraves() : ArenaBossFight(6, Rarity.Epic);
