namespace Game;

/// <summary>The numbers of one kind. One that is hidden is free.</summary>
public sealed class DamageTextData(CombatTextType type, Template obj)
{
    public CombatTextType Type { get; } = type;

    /// <summary>With a <see cref="CombatText"/>.</summary>
    public Template Obj { get; } = obj;

    public List<CombatText> TextsToUse { get; } = [];
}

/// <summary>Lets numbers rise from whoever is hit or healed. They are used again and again, and there are as many as the fight needs.</summary>
public sealed class DamageNumbersManager : Component
{
    /// <summary>Units to each side that a number may begin from its place.</summary>
    const float Scatter = .2f;

    /// <summary>
    /// Where a number may stand, in units to the right and up as the camera sees it. The nearest come first, and those over the victim itself late.
    /// Far below him they are only to his sides.
    /// </summary>
    static readonly Vector2[] Places =
    [
        .. Enumerable.Range(0, 15 * 13).Select(static i => new Vector2((i % 15 - 7) * .5f, (i / 15 - 6) * .3f))
            .Where(static place => place.Y > -1 || MathF.Abs(place.X) > 1.7f)
            .OrderBy(static place => Vector2.DistanceSquared(place with { Y = place.Y < 0 ? place.Y * 3 : place.Y }, new(0, .3f))),
    ];

    /// <summary>Half the width and height of a face, crown and all, in units of its figure.</summary>
    static readonly Vector2 Face = new(.45f, .5f);

    static readonly (CombatTextType type, int count)[] Stock =
        [(CombatTextType.Damage, 20), (CombatTextType.TakeDamage, 20), (CombatTextType.Crit, 3),
            (CombatTextType.Heal, 3), (CombatTextType.ClickDamage, 10)];

    /// <summary>
    /// Shares of the picture's height below the top row and above the heroes' strip in which numbers stand. They rise a little after they are placed.
    /// </summary>
    const float Lowest = .17f, Highest = .86f;

    public List<DamageTextData> damageTextDatas = [];

    /// <summary>What a new number shouldn't cover, as the camera sees it from where that begins: other numbers, and worse, a boss's face.</summary>
    readonly List<(Vector2 middle, Vector2 extent, float harm)> _taken = [];
    readonly List<Enemy_Base> _bosses = [];

    /// <summary>What a hit is worth these seconds: on foes, and on heroes.</summary>
    double _usualDealt, _usualTaken;
    long _hiddenUntil = -1;

    public static DamageNumbersManager Build() =>
        new SceneObject("Damage Numbers").Add<DamageNumbersManager>(static numbers => numbers.damageTextDatas =
        [
            .. Enum.GetValues<CombatTextType>().Where(static type => type != CombatTextType.NA)
                .Select(static type => new DamageTextData(type, Assets.Get<Template>($"numbers/{type}"))),
        ]);

    /// <summary>Also those that a blow of the same frame would still bring, or an arrow that has struck and sinks in.</summary>
    public void HideAll()
    {
        _hiddenUntil = Clock.Frame + Arrow.FramesToSinkIn;
        damageTextDatas.ForEach(static kind => kind.TextsToUse.ForEach(static text => text.Object.SetActive(false)));
    }

    /// <summary>How far a thing may be put aside, to the right and up as the camera sees it, so that all of it is in the picture.</summary>
    internal static (Vector2 least, Vector2 most) RoomAround(Vector3 place, Vector2 extent, Camera camera)
    {
        var (eye, apart) = (camera.Transform, camera.Transform.Position - place);
        float tall = MathF.Tan(Radians(camera.FieldOfView) / 2) * -Vector3.Dot(apart, eye.Forward);
        var middle = new Vector2(Vector3.Dot(apart, eye.Right), Vector3.Dot(apart, eye.Up));
        var least = middle + new Vector2(-tall * camera.Aspect, (Lowest * 2 - 1) * tall) + extent;
        return (least, Vector2.Max(least, middle + new Vector2(tall * camera.Aspect, (Highest * 2 - 1) * tall) - extent));
    }

    protected override void Enabled()
    {
        EventManager.OnSetCombatText += SetCombatText;
        EventManager.OnActivateBossHealthBar += _bosses.Add;
    }

    protected override void Disabled()
    {
        EventManager.OnSetCombatText -= SetCombatText;
        EventManager.OnActivateBossHealthBar -= _bosses.Add;
    }

    protected override void Started()
    {
        foreach (var (type, count) in Stock)
        {
            for (int i = 0; i < count && KindOf(type) is { } kind; i++)
                InstantiateText(kind);
        }
    }

    void SetCombatText(Vector3 position, CombatTextType type, double amount)
    {
        if (KindOf(type) is not { } kind || Clock.Frame <= _hiddenUntil)
            return;
        var text = kind.TextsToUse.Find(static text => !text.Object.ActiveInHierarchy) ?? InstantiateText(kind);
        text.Transform.Position = position + At(Dice.Range(-Scatter, Scatter), Dice.Range(-Scatter, Scatter), Dice.Range(-Scatter, Scatter));
        text.Play(amount, type switch
        {
            CombatTextType.Damage => WeightOf(amount, ref _usualDealt),
            CombatTextType.TakeDamage => WeightOf(amount, ref _usualTaken),
            CombatTextType.Crit => MathF.Max(1, WeightOf(amount, ref _usualDealt) * .8f),
            _ => 1,
        });
        if (text.Object.ActiveSelf && Camera.Main is { } camera)
            FindRoom(text, camera);
    }

    /// <summary>How large a hit looks beside those before it.</summary>
    static float WeightOf(double amount, ref double usual)
    {
        const double Forgets = .06;
        usual = usual <= 0 ? amount : double.Lerp(usual, amount, Forgets);
        return usual > 0 ? Math.Clamp(.35f + .65f * MathF.Sqrt((float)(amount / usual)), .6f, 1.35f) : 1;
    }

    /// <summary>Puts it on the nearest place in the picture where it covers nothing, or else where it does least harm.</summary>
    void FindRoom(CombatText text, Camera camera)
    {
        var (start, extent, eye) = (text.Transform.Position, text.Extent, camera.Transform);
        var (right, up) = (eye.Right, eye.Up);
        _taken.Clear();
        foreach (var kind in damageTextDatas)
        {
            foreach (var other in kind.TextsToUse)
            {
                if (other.IsFaded || other == text)
                    continue;
                // A new one above it still has to rise, one below it rises after it.
                var risen = new Vector2(0, other.Risen / 2);
                _taken.Add((Seen(other.seat.Position) + risen, other.Extent + risen, 1));
            }
        }
        for (int i = _bosses.Count - 1; i >= 0; i--)
        {
            if (_bosses[i] == null || _bosses[i].isDead)
                _bosses.RemoveAt(i);
            else if (_bosses[i].characterLimbs.OrNull()?.head.Transform is { } head)
                _taken.Add((Seen(head.Position), Face * head.Scale.X, 5));
        }

        var (least, most) = RoomAround(start, extent, camera);
        (Vector2 place, float harm) best = (default, float.MaxValue);
        for (int i = 0; i < Places.Length && best.harm > 0; i++)
        {
            var (place, harm) = (Vector2.Clamp(Places[i], least, most), 0f);
            foreach (var other in _taken)
            {
                var shared = Vector2.Max(default, extent + other.extent - Vector2.Abs(place - other.middle));
                harm += shared.X * shared.Y * other.harm;
                if (harm >= best.harm)
                    break;
            }
            if (harm < best.harm)
                best = (place, harm);
        }
        text.seat.Position = start + right * best.place.X + up * best.place.Y;

        Vector2 Seen(Vector3 place) => new(Vector3.Dot(place - start, right), Vector3.Dot(place - start, up));
    }

    DamageTextData? KindOf(CombatTextType type)
    {
        foreach (var kind in damageTextDatas)
        {
            if (kind.Type == type)
                return kind;
        }
        return null;
    }

    CombatText InstantiateText(DamageTextData kind)
    {
        var text = Instantiate<CombatText>(kind.Obj, Transform);
        kind.TextsToUse.Add(text);
        return text;
    }
}
