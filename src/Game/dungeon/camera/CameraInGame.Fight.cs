namespace Game;

// Whoever a hero in the picture fights is in it too, and the middle between them is its middle. Nothing here jumps when a foe falls.
partial class CameraInGame
{
    /// <summary>Units that the middle of the picture lies ahead of a party that walks.</summary>
    const float Lead = 4;

    /// <summary>Units to his foe between which a hero who walks to him comes to count as fighting.</summary>
    const float Sighted = 16, Closed = 6;

    /// <summary>Units around a foe's middle that stay in the picture, beside half his height.</summary>
    const float AroundFoe = .8f;

    /// <summary>One for each hero's slot: from him to the middle of his foe, half his foe's height, and 1 while they fight.</summary>
    readonly (Vector3 way, float tall, float share)[] _duels = new (Vector3, float, float)[HeroSlots];
    readonly Framing.Guest[] _foes = new Framing.Guest[HeroSlots];
    Vector3 _ahead;

    protected override void LateFrame()
    {
        // Seconds. A fight is left more slowly than it is joined: the next foe is mostly near.
        const float Turning = 1.1f, Meeting = .45f, Joining = .4f, Leaving = 2;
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
        return (way, tall, hero.shouldAttack ? 1 : Smooth(Math.Clamp((Sighted - way.Length()) / (Sighted - Closed), 0, 1)));
    }
}
