namespace Game;

/// <summary>Adds what every fighter's model needs: an animator, and marked places on the body such as hands and head.</summary>
static class ModelLimbs
{
    /// <param name="tip">Tip of the weapon in the right hand, relative to the elbow. Null if weapons are added later.</param>
    public static Animator AddTo(SceneObject model, Model looks, Vector3? tip = null)
    {
        // If a fighter has no hands, the places of his hands are at the jaw.
        bool hasHands = looks.Skeleton.Frame is "biped" or "ghost";
        var animator = model.Add<Animator>(animator => (animator.Skeleton, animator.Moveset) = (looks.Skeleton, Moveset.For(looks)));
        var limbs = model.Add<CharacterLimbs>();
        limbs.root = On("Root", null);
        limbs.chest = On("Chest", Joint.Chest, new(0, .25f, 0));
        limbs.head = On("Head", Joint.Head, new(0, .25f, 0));
        limbs.jaw = On("Jaw", Joint.Jaw);
        limbs.leftHand = hasHands ? On("Left Hand", Joint.ForeL, HandSlot.Palm) : On("Left Hand", Joint.Jaw);
        limbs.rightHand = hasHands ? On("Right Hand", Joint.ForeR, HandSlot.Palm) : On("Right Hand", Joint.Jaw);
        limbs.weaponSlot = Hand("Weapon Slot", Joint.ForeR, 1);
        limbs.offHandSlot = Hand("Off Hand Slot", Joint.ForeL, -1);
        // The place on the weapon where arrows start.
        if (tip is { } end)
        {
            limbs.weapon = On("Weapon", Joint.ForeR, end);
        }
        else
        {
            limbs.weapon = new SceneObject("Weapon", limbs.weaponSlot.Transform);
            limbs.weapon.Transform.LocalPosition = new(0, .6f, 0);
        }
        model.Add<Character_Object_References>();
        model.Add<CharacterAnimatorController>();
        model.Add<AnimatorController>(static controller => controller.useCycleOffset = true);
        model.Add<RootMotion>();
        return animator;

        SceneObject On(string name, Joint? joint, Vector3 place = default)
        {
            var limb = new SceneObject(name, model.Transform);
            if (joint is { } carrier)
                animator.Mount(limb.Transform, carrier, place);
            return limb;
        }

        SceneObject Hand(string name, Joint fore, int side)
        {
            var hand = new SceneObject(name, model.Transform);
            hand.Add<HandSlot>(slot => slot.Joint = fore);
            // Turn the slot like a held blade, so that its child objects point the same way as the visible weapon.
            var turn = Quaternion.CreateFromRotationMatrix(TurnZ(HandSlot.UsualGrip.Z * side) * TurnX(HandSlot.UsualGrip.X));
            animator.Mount(hand.Transform, fore, HandSlot.Palm, turn);
            return hand;
        }
    }
}
