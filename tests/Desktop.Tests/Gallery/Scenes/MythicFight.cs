using Game;
using Game.Tests;

namespace Desktop.Tests;

/// <summary>
/// Three heroes with more mythic affixes than a hero can have in the game. These affixes have the most visible effects, and the fight must
/// still be easy to follow.
/// </summary>
public sealed class MythicFight : ArenaFight
{
    protected override Arena Usual => new()
    {
        Dungeon = 40,
        Rooms = 2,
        Gear = Rarity.Mythic,
        Affixes =
        [
            MythicAffix.PowderKeg, MythicAffix.BloodRush, MythicAffix.RisingStorm, MythicAffix.HeavyTread, MythicAffix.MarchingSong,
            MythicAffix.Hardened, MythicAffix.Drumbeat,
        ],
    };

    protected override float After => 5;
}

/// <summary>A fight in which the boss and the three heroes have all status effects between them.</summary>
public sealed class SufferingFight : ArenaFight
{
    bool _isCursed;

    protected override Arena Usual => new() { Dungeon = 7, Rooms = 0, Gear = Rarity.Rare };

    protected override bool BeginsWithBoss => true;

    protected override float After => 4;

    public override void Move(float time)
    {
        base.Move(time);
        if (_isCursed || time < Moment - 1)
            return;
        _isCursed = true;
        var boss = Scenes.Find<Enemy_Boss>()!;
        Character_InGame[] all = [.. PlayableCharacter_Base.Party, boss];
        foreach (var (i, kind) in Enum.GetValues<StatusEffect>().Skip(1).Index())
            all[(i + 2) % all.Length].ApplyStatusEffect(new() { attackerCharacter = boss }, new(), kind);
    }
}
