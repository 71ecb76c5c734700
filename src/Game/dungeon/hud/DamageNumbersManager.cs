namespace Game;

/// <summary>All rising numbers of one type, for example damage. Inactive numbers are free to be used again.</summary>
public sealed class DamageTextData(CombatTextType type, Template obj)
{
    public CombatTextType Type { get; } = type;

    /// <summary>Template of a number, which has a <see cref="CombatText"/>.</summary>
    public Template Obj { get; } = obj;

    public List<CombatText> TextsToUse { get; } = [];
}

/// <summary>
/// Shows rising numbers on fighters who are hit or healed. Numbers are used again, and more are created if a fight needs them.
/// </summary>
public sealed class DamageNumbersManager : Component
{
    /// <summary>Largest random distance of a number from its usual start along each axis, in units.</summary>
    const float Scatter = .2f;

    /// <summary>
    /// Offsets at which a number may be shown, in units to the right and up as the camera sees it. The preferred ones come first.
    /// </summary>
    static readonly Vector2[] Places =
    [
        .. Enumerable.Range(0, 15 * 13).Select(static i => new Vector2((i % 15 - 7) * .5f, (i / 15 - 6) * .3f))
            .Where(static place => place.Y > -1 || MathF.Abs(place.X) > 1.7f)
            .OrderBy(static place => Vector2.DistanceSquared(place with { Y = place.Y < 0 ? place.Y * 3 : place.Y }, new(0, .3f))),
    ];

    /// <summary>Half the width and height of a face including its crown, in units of an unscaled model.</summary>
    static readonly Vector2 Face = new(.45f, .5f);

    static readonly (CombatTextType type, int count)[] Stock =
        [(CombatTextType.Damage, 20), (CombatTextType.TakeDamage, 20), (CombatTextType.Crit, 3),
            (CombatTextType.Heal, 3), (CombatTextType.ClickDamage, 10)];

    /// <summary>
    /// Lowest position on the screen where a number can start: 0 is the bottom, 1 the top. Leaves the heroes' cards free.
    /// </summary>
    const float Lowest = .17f;

    /// <summary>
    /// Highest position on the screen where a number can start. Leaves the top row free, and some room for the number to rise.
    /// </summary>
    const float Highest = .86f;

    public List<DamageTextData> damageTextDatas = [];

    /// <summary>
    /// Areas that a new number shouldn't cover: other numbers and, even more important, the faces of bosses. Positions are relative to the
    /// new number's start, as the camera sees them.
    /// </summary>
    readonly List<(Vector2 middle, Vector2 extent, float harm)> _taken = [];
    readonly List<Enemy_Base> _bosses = [];

    /// <summary>Average damage of the last hits on enemies.</summary>
    double _usualDealt;

    /// <summary>Average damage of the last hits on heroes.</summary>
    double _usualTaken;
    long _hiddenUntil = -1;

    public static DamageNumbersManager Build() =>
        new SceneObject("Damage Numbers").Add<DamageNumbersManager>(static numbers => numbers.damageTextDatas =
        [
            .. Enum.GetValues<CombatTextType>().Where(static type => type != CombatTextType.NA)
                .Select(static type => new DamageTextData(type, Assets.Get<Template>($"numbers/{type}"))),
        ]);

    /// <summary>
    /// Hides all numbers. New numbers aren't shown for a few frames either,
    /// because an arrow that has just struck does its damage a little later.
    /// </summary>
    public void HideAll()
    {
        _hiddenUntil = Clock.Frame + Arrow.FramesToSinkIn;
        damageTextDatas.ForEach(static kind => kind.TextsToUse.ForEach(static text => text.Object.SetActive(false)));
    }

    /// <summary>
    /// Returns how far something may be moved to the right and up, as the camera sees it, without leaving the screen or covering the top
    /// row or the heroes' cards.
    /// </summary>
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

    /// <summary>
    /// Returns the size of a number compared with the usual size, which is
    /// 1. Hits that do more damage than the last hits get larger numbers.
    /// </summary>
    static float WeightOf(double amount, ref double usual)
    {
        const double NewestShare = .06;
        usual = usual <= 0 ? amount : double.Lerp(usual, amount, NewestShare);
        return usual > 0 ? Math.Clamp(.35f + .65f * MathF.Sqrt((float)(amount / usual)), .6f, 1.35f) : 1;
    }

    /// <summary>
    /// Moves a number to the first of the <see cref="Places"/> where it covers nothing, or else to the one where it does the least harm.
    /// </summary>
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
                // Includes the space through which the other number has risen so far, because the new number will rise, too.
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
