namespace Game;

/// <summary>Keeps the hands of a figure on two places, whatever its moves say.</summary>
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

/// <summary>Now and then a gesture with one hand, while the other rests. Switched off, it makes none and lets both hands go.</summary>
public sealed class RandomGestureTrigger : Component
{
    public Animator? animator;
    public IKControl ikControl;
    public int[] animationIntegers = [];
    public int currentAnimationIndex = -1;

    /// <summary>Seconds from one gesture's beginning to the next.</summary>
    public float minInterval = 2, maxInterval = 5;
    public bool animationEnded;

    /// <summary>For somebody at the fire. Each gesture is over before the next begins.</summary>
    public static RandomGestureTrigger AddTo(SceneObject model) => model.Add<RandomGestureTrigger>(gestures =>
    {
        (gestures.animator, gestures.ikControl) = (model.Get<Animator>(), model.Add<IKControl>());
        (gestures.animationIntegers, gestures.minInterval, gestures.maxInterval) = ([11, 12, 13], 4, 9);
    });

    /// <summary>The pause begins anew, so nobody makes a gesture while he is still sitting down.</summary>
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
        // Sitting down leaves a number behind that no gesture answers to.
        animator.SetInteger("ActionNumber", 0);
        animator.SetTrigger("Trigger");
        StartRoutine(FreeOneHand());
    }

    /// <summary>Every gesture's clip ends with it.</summary>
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

    /// <summary>A gesture ends in the pose of rest, so the hands lie where they belong.</summary>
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
