namespace Game;

// Keeps the heroes in view, and also the enemies whom they fight. Most values change gradually, so that the view doesn't jump.
partial class CameraInGame
{
    /// <summary>How far ahead of the heroes the view is centred while they aren't fighting, in units.</summary>
    const float Lead = 4;

    /// <summary>Distance in units at which a hero begins to count as fighting his enemy, even if he isn't attacking yet.</summary>
    const float FightBegins = 16;

    /// <summary>
    /// Distance in units at which a hero fully counts as fighting his enemy. A hero who is attacking counts fully at any distance.
    /// </summary>
    const float FightIsFull = 6;

    /// <summary>Units of free space around an enemy that stay in view, in addition to half his height.</summary>
    const float AroundFoe = .8f;

    /// <summary>
    /// For each hero slot: <c>way</c> leads from the hero to the middle of his enemy, <c>tall</c> is
    /// half the enemy's height, and <c>share</c> is how much the hero counts as fighting, from 0 to 1.
    /// </summary>
    readonly (Vector3 way, float tall, float share)[] _duels = new (Vector3, float, float)[HeroSlots];
    readonly Framing.Guest[] _foes = new Framing.Guest[HeroSlots];
    Vector3 _ahead;

    protected override void LateFrame()
    {
        // Seconds until the view has adapted by about two thirds when the party turns.
        const float Turning = 1.1f;
        // Seconds until the view has adapted by about two thirds when a hero's enemy moves, or when the hero chooses another enemy.
        const float Meeting = .45f;
        // Seconds until the view has adapted by about two thirds when a hero begins to fight.
        const float Joining = .4f;
        // Seconds until the view has adapted by about two thirds when a hero stops fighting.
        const float Leaving = 2;
        float kept = MathF.Exp(-Clock.Delta / Meeting);
        var group = ActiveGroup;
        var (party, ahead, fight) = (Vector3.Zero, Vector3.Zero, Vector3.Zero);
        var (heroes, fighting) = (0f, 0f);
        for (int i = 0; i < HeroSlots; i++)
        {
            ref var duel = ref _duels[i];
            var slot = group.targets[i];
            var hero = Character_InGame.FighterOf(slot.target);
            if (hero is null)
            {
                (duel, _foes[i]) = (default, default);
                continue;
            }
            var place = hero.Transform.Position;
            var (way, tall, share) = DuelOf(hero);
            if (share > 0)
                (duel.way, duel.tall) = (Vector3.Lerp(way, duel.way, kept), float.Lerp(tall, duel.tall, kept));
            duel.share = float.Lerp(share, duel.share, MathF.Exp(-Clock.Delta / (share > duel.share ? Joining : Leaving)));
            _foes[i] = new(place + duel.way, slot.weight * duel.share, duel.tall + AroundFoe);
            (party, ahead, heroes) = (party + place * slot.weight, ahead + hero.Transform.Forward * slot.weight, heroes + slot.weight);
            float weight = slot.weight * duel.share;
            (fight, fighting) = (fight + (place + duel.way / 2) * weight, fighting + weight);
        }
        if (heroes <= 0)
            return;
        _ahead = Vector3.Lerp(ahead * (Lead / heroes), _ahead, MathF.Exp(-Clock.Delta / Turning));
        var aim = party / heroes + _ahead;
        if (fighting > 0)
            aim = Vector3.Lerp(aim, fight / fighting, MathF.Min(fighting, 1));
        vcam.Framing!.aim = vcam_Boss.Framing!.aim = aim;
    }

    static (Vector3 way, float tall, float share) DuelOf(Character_InGame hero)
    {
        if (hero.isDead || hero.TargetFighter is not { isDead: false } foe)
            return default;
        var feet = foe.Transform.Position;
        float tall = foe.characterLimbs.OrNull()?.head is { } head ? MathF.Max(0, head.Transform.Position.Y - feet.Y) / 2 : 0;
        var way = feet + At(0, tall, 0) - hero.Transform.Position;
        return (way, tall, hero.shouldAttack ? 1 : Smooth(Math.Clamp((FightBegins - way.Length()) / (FightBegins - FightIsFull), 0, 1)));
    }
}
