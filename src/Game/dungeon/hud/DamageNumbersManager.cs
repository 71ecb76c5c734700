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

    /// <summary>Degrees by which the ways of numbers lean. Those that are seen together are neighbours in their stock, so they fly apart.</summary>
    static readonly float[] Fan = [35, -40, 0, 80, -85];

    static readonly (CombatTextType type, int count)[] Stock =
        [(CombatTextType.Damage, 20), (CombatTextType.TakeDamage, 20), (CombatTextType.Crit, 3), (CombatTextType.Heal, 3), (CombatTextType.ClickDamage, 10)];

    public List<DamageTextData> damageTextDatas = [];

    public static DamageNumbersManager Build() => new SceneObject("Damage Numbers").Add<DamageNumbersManager>(static numbers => numbers.damageTextDatas =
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
        // A critical hit has its word above it, and goes straight up.
        if (kind.Type != CombatTextType.Crit)
            text.Transform.LocalRotation = Euler(0, 0, Fan[kind.TextsToUse.Count % Fan.Length]);
        kind.TextsToUse.Add(text);
        return text;
    }
}
