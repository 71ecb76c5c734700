namespace Game;

/// <summary>
/// Shows the trail of a weapon while it swings, and holds the whole figure still for a moment when the swing ends: that gives a blow its weight.
/// Sits beside the animator, whose clips call it.
/// </summary>
public sealed class WeaponTrailController : Component
{
    const float HitStop = .25f, EnemyPause = .2f;

    public List<ParticleSystem> trail = [];
    public Character_InGame? character;

    // Blends of two attacks may call twice; of enemies only the first one counts.
    public bool letTrailStartEventPlay => Clock.Time >= _startLockEnd;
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
