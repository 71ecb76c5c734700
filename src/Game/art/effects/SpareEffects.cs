namespace Game;

/// <summary>
/// Shows short effects that appear many times a second. Effects that are over are reused, so that few are built.
/// </summary>
public sealed class SpareEffects : Component
{
    static SpareEffects? _current;

    readonly Dictionary<Template, List<SceneObject>> _made = [];

    /// <summary>
    /// Shows an effect. Only effects that hide themselves when they are over can be reused. Any other effect is built anew each time.
    /// </summary>
    public static void Show(Template effect, Vector3 position, Quaternion turn)
    {
        var spares = _current = _current.OrNull() ?? new SceneObject("Spare Effects").Add<SpareEffects>();
        if (!spares._made.TryGetValue(effect, out var made))
            spares._made[effect] = made = [];
        if (made.Find(static spare => !spare.ActiveSelf) is { } again)
        {
            (again.Transform.Position, again.Transform.Rotation) = (position, turn);
            again.SetActive(true);
            again.Get<EffectSound>()?.Play();
            return;
        }
        var fresh = Instantiate(effect, position, turn, spares.Transform);
        fresh.SetActive(true);
        if (fresh.Get<HitExplosionParticle>() is not null)
            made.Add(fresh);
    }

    protected override void Destroyed() => _current = ReferenceEquals(_current, this) ? null : _current;
}
