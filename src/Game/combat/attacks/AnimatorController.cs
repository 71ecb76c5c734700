namespace Game;

/// <summary>Turns what the game asks of a figure into moves, and the marks in its moves back into calls.</summary>
public sealed partial class AnimatorController : Component
{
    public const float BaseMoveSpeedForAnimator = 1, BaseMoveSpeedForAgent = 5;

    public Animator? animator;
    public Character_Base? character;
    public bool useCycleOffset;
    public float moveSpeedForAnimator = BaseMoveSpeedForAnimator, moveSpeedForAgent = BaseMoveSpeedForAgent;
    public float baseAttackSpeed = 1, attackSpeedMultiplier = 1;

    public Character_Base? Character { get => character; set => character = value; }

    protected override void Enabled() => (animator, character) = (Get<Animator>(), GetInParents<Character_Base>());

    public void PlayAttackAnimation(int triggerNumber, int actionNumber, float attackSpeed) => Play(triggerNumber, actionNumber);
    public void PlayStunAnimation() { }
    public void StunEnd() { }
    public void DeathAnimation() => Play(5, Dice.Range(1, 3));
    public void Revive() => Play(5, 3);
    public void Relaxed() => Play(1, 2);
    public void RelaxedToIdle() => Play(1, 3);
    public void InstantIdle() => Play(1, 4);
    public void IdleToRelaxed() => Play(1, 6);
    public float GetAttackSpeed() => 1;
    public void ApplyAttackSpeed() { }
    public void SetMoveSpeed() { }
    public void ResetMoveSpeedToDefault() { }
    public void Slow() { }
    public void SlowEnd() { }
    public void IncreaseAttackSpeed(float percentage) { }
    public void DecreaseAttackSpeed(float percentage) { }
    public void IncreaseMoveSpeed(float percentage) { }
    public void DecreaseMoveSpeed(float percentage) { }

    void Play(int triggerNumber, int actionNumber)
    {
        animator?.SetInteger("TriggerNumber", triggerNumber);
        animator?.SetInteger("ActionNumber", actionNumber);
        animator?.SetTrigger("Trigger");
    }
}
