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

    /// <summary>Where a number may stand, in units to the right and up as the camera sees it. The nearest come first.</summary>
    static readonly Vector2[] Places =
    [
        .. Enumerable.Range(0, 9 * 8).Select(static i => new Vector2((i % 9 - 4) * .55f, i / 9 * .3f))
            .OrderBy(static place => Vector2.DistanceSquared(place, new(0, .3f))),
    ];

    static readonly (CombatTextType type, int count)[] Stock =
        [(CombatTextType.Damage, 20), (CombatTextType.TakeDamage, 20), (CombatTextType.Crit, 3),
            (CombatTextType.Heal, 3), (CombatTextType.ClickDamage, 10)];

    public List<DamageTextData> damageTextDatas = [];

    /// <summary>The other numbers, as the camera sees them from where a new one begins.</summary>
    readonly List<(Vector2 middle, Vector2 extent)> _taken = [];

    public static DamageNumbersManager Build() =>
        new SceneObject("Damage Numbers").Add<DamageNumbersManager>(static numbers => numbers.damageTextDatas =
        [
            .. Enum.GetValues<CombatTextType>().Where(static type => type != CombatTextType.NA)
                .Select(static type => new DamageTextData(type, Assets.Get<Template>($"numbers/{type}"))),
        ]);

    public void HideAll() => damageTextDatas.ForEach(static kind => kind.TextsToUse.ForEach(static text => text.Object.SetActive(false)));

    protected override void Enabled() => EventManager.OnSetCombatText += SetCombatText;

    protected override void Disabled() => EventManager.OnSetCombatText -= SetCombatText;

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
        if (KindOf(type) is not { } kind)
            return;
        var text = kind.TextsToUse.Find(static text => !text.Object.ActiveInHierarchy) ?? InstantiateText(kind);
        text.Transform.Position = position + At(Dice.Range(-Scatter, Scatter), Dice.Range(-Scatter, Scatter), Dice.Range(-Scatter, Scatter));
        text.Play(amount);
        if (text.Object.ActiveSelf && Camera.Main is { } camera)
            FindRoom(text, camera.Transform.Right, camera.Transform.Up);
    }

    /// <summary>Puts it on the nearest place where it covers no other number, or else where it covers least.</summary>
    void FindRoom(CombatText text, Vector3 right, Vector3 up)
    {
        var (start, extent) = (text.Transform.Position, text.Extent);
        _taken.Clear();
        foreach (var kind in damageTextDatas)
        {
            foreach (var other in kind.TextsToUse)
            {
                if (!other.IsFaded && other != text && other.seat.Position - start is var way)
                    _taken.Add((new(Vector3.Dot(way, right), Vector3.Dot(way, up)), other.Extent));
            }
        }
        (Vector2 place, float covered) best = (default, float.MaxValue);
        for (int i = 0; i < Places.Length && best.covered > 0; i++)
        {
            float covered = 0;
            foreach (var other in _taken)
            {
                var shared = Vector2.Max(default, extent + other.extent - Vector2.Abs(Places[i] - other.middle));
                covered += shared.X * shared.Y;
            }
            if (covered < best.covered)
                best = (Places[i], covered);
        }
        text.seat.Position = start + right * best.place.X + up * best.place.Y;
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
