namespace Game;

/// <summary>Holds a figure's hands at two points, whatever its animation does. Each hand can also be left to the animation.</summary>
public sealed class IKControl : Component
{
    public Animator? animator;
    public bool ikActiveRight, ikActiveLeft;
    public Transform? rightHandObj, leftHandObj;

    protected override void Started() => animator = Get<Animator>();

    protected override void HandGoals(Animator animator)
    {
        Hold(animator, Joint.ForeR, ikActiveRight, rightHandObj);
        Hold(animator, Joint.ForeL, ikActiveLeft, leftHandObj);
    }

    static void Hold(Animator animator, Joint hand, bool isActive, Transform? target)
    {
        if (!isActive)
        {
            animator.SetHandGoalWeight(hand, 0, 0);
        }
        else if (target.Exists())
        {
            animator.SetHandGoalWeight(hand, 1, 1);
            animator.SetHandGoal(hand, target.Position, target.Rotation);
        }
    }
}

/// <summary>
/// Makes a figure gesture with one hand at random intervals, while the other hand rests. If this component is disabled, both hands follow
/// the animation.
/// </summary>
public sealed class RandomGestureTrigger : Component
{
    public Animator? animator;
    public IKControl ikControl;
    public int[] animationIntegers = [];
    public int currentAnimationIndex = -1;

    /// <summary>Shortest time from the start of one gesture to the start of the next, in seconds.</summary>
    public float minInterval = 2;

    /// <summary>Longest time from the start of one gesture to the start of the next, in seconds.</summary>
    public float maxInterval = 5;

    public bool animationEnded;

    /// <summary>Adds gestures to a hero at the camp's fire. The shortest interval must be longer than each gesture.</summary>
    public static RandomGestureTrigger AddTo(SceneObject model) => model.Add<RandomGestureTrigger>(gestures =>
    {
        (gestures.animator, gestures.ikControl) = (model.Get<Animator>(), model.Add<IKControl>());
        (gestures.animationIntegers, gestures.minInterval, gestures.maxInterval) = ([11, 12, 13], 4, 9);
    });

    /// <summary>Waits before the first gesture, so that a hero can sit down first.</summary>
    protected override void Enabled() => StartRoutine(Gesture());

    protected override void Disabled()
    {
        StopAllRoutines();
        ikControl.ikActiveLeft = ikControl.ikActiveRight = false;
    }

    public void TriggerAnimation(int triggerNumber)
    {
        if (animator == null || animationIntegers.Length == 0)
            return;
        currentAnimationIndex = Array.IndexOf(animationIntegers, triggerNumber);
        if (currentAnimationIndex < 0)
            return;
        animator.SetInteger("TriggerNumber", triggerNumber);
        // After a hero has sat down, ActionNumber is still 6. With this number, no gesture would start.
        animator.SetInteger("ActionNumber", 0);
        animator.SetTrigger("Trigger");
        StartRoutine(FreeOneHand());
    }

    /// <summary>Called by the animation at the end of each gesture.</summary>
    public void AnimEnd() => animationEnded = true;

    IEnumerator<Wait> Gesture()
    {
        while (true)
        {
            yield return Wait.Seconds(Dice.Range(minInterval, maxInterval));
            if (animationIntegers.Length > 0)
                TriggerAnimation(Dice.Pick(animationIntegers));
        }
    }

    IEnumerator<Wait> FreeOneHand()
    {
        if (Dice.Range(0f, 1f) > .5f)
            ikControl.ikActiveRight = false;
        else
            ikControl.ikActiveLeft = false;
        animationEnded = false;
        yield return Wait.Until(() => animationEnded);
        RememberRest();
        ikControl.ikActiveLeft = ikControl.ikActiveRight = true;
    }

    /// <summary>
    /// Stores where the hands rest, if that isn't known yet. Called after a gesture, because every gesture ends in the resting pose.
    /// </summary>
    void RememberRest()
    {
        if (Get<CharacterLimbs>() is not { } limbs)
            return;
        ikControl.rightHandObj ??= Rest(limbs.rightHand.Transform);
        ikControl.leftHandObj ??= Rest(limbs.leftHand.Transform);

        Transform Rest(Transform hand) =>
            new SceneObject("Hand Rest", Transform) { Transform = { Position = hand.Position, Rotation = hand.Rotation } }.Transform;
    }
}
