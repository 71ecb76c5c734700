namespace Game;

/// <summary>
/// Shows the trail of a weapon while it swings. At the end of a swing, the fighter's animation stops for a moment, which gives the blow
/// weight. Must be on the object of the animator, because its clips call the methods here.
/// </summary>
public sealed class WeaponTrailController : Component
{
    const float HitStop = .25f, EnemyPause = .2f;

    public List<ParticleSystem> trail = [];
    public Character_InGame? character;

    /// <summary>
    /// False for a moment after <see cref="TrailStart"/> has run for an enemy. Meanwhile <see cref="TrailStart"/> does nothing, because two
    /// blended attack animations may both call it.
    /// </summary>
    public bool letTrailStartEventPlay => Clock.Time >= _startLockEnd;

    /// <summary>
    /// False for a moment after <see cref="TrailEnd"/> has run for an enemy. Meanwhile <see cref="TrailEnd"/> does nothing, because two
    /// blended attack animations may both call it.
    /// </summary>
    public bool letTrailEndEventPlay => Clock.Time >= _endLockEnd;

    double _startLockEnd, _endLockEnd;

    public List<ParticleSystem> Trail => trail;

    protected override void Started() => character = GetInParents<Character_InGame>(inactive: true);

    public void TrailStart()
    {
        if (!letTrailStartEventPlay)
            return;
        if (character is Enemy_Base)
            _startLockEnd = Clock.Time + EnemyPause;
        foreach (var effect in trail)
            effect.OrNull()?.Play();
    }

    public void TrailEnd()
    {
        if (!letTrailEndEventPlay)
            return;
        if (character is Enemy_Base)
            _endLockEnd = Clock.Time + EnemyPause;
        foreach (var effect in trail)
            effect.OrNull()?.Stop();
        if (Get<Animator>() is { } animator)
            animator.Speed = 0;
        CallLater(HitStop, Continue);
    }

    public void Continue()
    {
        if (Get<Animator>() is { } animator)
            animator.Speed = (character as Enemy_Base)?.NormalAnimatorSpeed ?? 1;
    }
}
