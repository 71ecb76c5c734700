namespace Game;

/// <summary>
/// Plays a figure's animations and sets their speed. The other file, AnimatorController.Marks.cs, receives the
/// animation events and passes them on to the game.
/// </summary>
public sealed partial class AnimatorController : Component
{
    public const float BaseMoveSpeedForAnimator = 1, BaseMoveSpeedForAgent = 5;

    /// <summary>How much a slow effect reduces the speed of the walking animation.</summary>
    const float SlowForAnimator = .5f;

    /// <summary>How much a slow effect reduces the movement speed, in metres per second.</summary>
    const float SlowForAgent = 2.5f;

    public Animator? animator;

    /// <summary>The fighter to whom the animated model belongs. Null for figures outside of fights.</summary>
    public Character_Base? character;

    /// <summary>Whether attacks, stuns, roars and deaths also play on the second animation layer. Currently always false.</summary>
    public bool layeredAnimator;

    /// <summary>Whether the idle animation starts at a random point, so that figures side by side don't move in step.</summary>
    public bool useCycleOffset;

    public float moveSpeedForAnimator = BaseMoveSpeedForAnimator, moveSpeedForAgent = BaseMoveSpeedForAgent;

    /// <summary>Attack speed before it is multiplied by <see cref="attackSpeedMultiplier"/>.</summary>
    public float baseAttackSpeed = 1;

    /// <summary>Factor on the attack speed, for example while the figure is slowed.</summary>
    public float attackSpeedMultiplier = 1;

    public Character_Base? Character { get => character; set => character = value; }

    Character_InGame? Fighter => character.OrNull() as Character_InGame;

    protected override void Created()
    {
        animator = Get<Animator>();
        if (HasAnimatorParameter("AttackSpeed"))
            baseAttackSpeed = GetAttackSpeed();
    }

    protected override void Enabled()
    {
        (animator, character) = (Get<Animator>(), GetInParents<Character_Base>());
        if (useCycleOffset)
            animator?.SetFloat("IdleCycleOffset", Dice.Range(0, .15f));
    }

    public bool HasAnimatorParameter(string name) => animator?.Parameters.Any(parameter => parameter.Name == name) ?? false;

    // ------------------------------------------------------------ animations

    /// <summary>
    /// Plays the animation of an attack. An attack speed of exactly 1 is ignored: then the speed of the last attack stays.
    /// </summary>
    public void PlayAttackAnimation(int triggerNumber, int actionNumber, float attackSpeed)
    {
        if (attackSpeed != 1)
        {
            baseAttackSpeed = attackSpeed;
            ApplyAttackSpeed();
        }
        Play(triggerNumber, actionNumber, layeredAnimator);
    }

    public void PlayStunAnimation()
    {
        animator?.SetBool("EndLoopBool", false);
        animator?.SetBool("Moving", false);
        Play(6, 1, layeredAnimator);
    }

    public void StunEnd() => EndLoop();

    public void Roar() => Play(3, 8, layeredAnimator);

    public void DeathAnimation() => Play(5, Dice.Range(1, 3), layeredAnimator);

    public void Revive() => Play(5, 3);

    public void Relaxed() => Play(1, 2);

    public void RelaxedToIdle() => Play(1, 3);

    public void InstantIdle() => Play(1, 4);

    public void IdleToRelaxed() => Play(1, 6);

    void Play(int triggerNumber, int actionNumber, bool bothLayers = false)
    {
        if (animator is null)
            return;
        animator.SetInteger("TriggerNumber", triggerNumber);
        animator.SetInteger("ActionNumber", actionNumber);
        animator.SetTrigger("Trigger");
        if (bothLayers)
            animator.SetTrigger("SecondTrigger");
    }

    void EndLoop()
    {
        animator?.SetBool("EndLoopBool", true);
        if (Object.ActiveInHierarchy)
            CallLater(1, ResetEndLoopBool);
    }

    // ------------------------------------------------------------ speed

    public float GetAttackSpeed() => animator?.GetFloat("AttackSpeed") ?? 1;

    public void ApplyAttackSpeed() => animator?.SetFloat("AttackSpeed", attackSpeedMultiplier * baseAttackSpeed);

    public void IncreaseAttackSpeed(float percentage) => SetAttackSpeedMultiplier(attackSpeedMultiplier * (1 + percentage / 100));

    public void DecreaseAttackSpeed(float percentage) => SetAttackSpeedMultiplier(attackSpeedMultiplier / (1 + percentage / 100));

    /// <summary>Adds the speed bonuses from items and retire upgrades to the movement speed. Each further call adds them again.</summary>
    public void SetMoveSpeed()
    {
        float percentage = (Fighter?.itemBonusStatController?.SetMoveSpeed(0) ?? 0) + (float)RetireBonus.Get(RetireBonus.MovementSpeed);
        AddMoveSpeed(moveSpeedForAnimator / 100 * percentage, moveSpeedForAgent / 100 * percentage);
    }

    public void ResetMoveSpeedToDefault()
    {
        (moveSpeedForAnimator, moveSpeedForAgent) = (BaseMoveSpeedForAnimator, BaseMoveSpeedForAgent);
        SetMoveSpeed();
    }

    /// <summary>
    /// Raises the movement speed. The gain is a fixed amount for each per cent, no matter how fast the figure already is.
    /// </summary>
    public void IncreaseMoveSpeed(float percentage) => AddMoveSpeed(percentage / 100, SlowForAgent / 100 * percentage);

    public void DecreaseMoveSpeed(float percentage) => IncreaseMoveSpeed(-percentage);

    public void Slow()
    {
        AddMoveSpeed(-SlowForAnimator, -SlowForAgent);
        SetAttackSpeedMultiplier(attackSpeedMultiplier / 2);
    }

    public void SlowEnd()
    {
        AddMoveSpeed(SlowForAnimator, SlowForAgent);
        SetAttackSpeedMultiplier(attackSpeedMultiplier * 2);
    }

    public void Charge()
    {
        animator?.SetFloat("Charge", 1);
        animator?.SetFloat("MovingSpeed", 2);
    }

    public void ChargeFinish()
    {
        animator?.SetFloat("Charge", 0);
        AddMoveSpeed(0, 0);
        Fighter?.StopRunning();
    }

    void SetAttackSpeedMultiplier(float multiplier)
    {
        attackSpeedMultiplier = multiplier;
        ApplyAttackSpeed();
    }

    void AddMoveSpeed(float forAnimator, float forAgent)
    {
        moveSpeedForAnimator += forAnimator;
        moveSpeedForAgent += forAgent;
        animator?.SetFloat("MovingSpeed", moveSpeedForAnimator);
        if (Fighter?.Mover is { } mover)
            mover.runSpeed = moveSpeedForAgent;
    }
}
