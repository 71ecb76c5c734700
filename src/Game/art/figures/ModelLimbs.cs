namespace Game;

/// <summary>Gives a model what every fighter's model has: an animator and the places on its body.</summary>
static class ModelLimbs
{
    public static Animator AddTo(SceneObject model, Model looks)
    {
        var animator = model.Add<Animator>(animator => (animator.Skeleton, animator.Moveset) = (looks.Skeleton, Moveset.For(looks)));
        var limbs = model.Add<CharacterLimbs>();
        limbs.root = On("Root", null);
        limbs.chest = On("Chest", Joint.Chest, new(0, .25f, 0));
        limbs.head = On("Head", Joint.Head, new(0, .25f, 0));
        limbs.jaw = On("Jaw", Joint.Jaw);
        limbs.leftHand = On("Left Hand", Joint.ForeL, HandSlot.Palm);
        limbs.rightHand = On("Right Hand", Joint.ForeR, HandSlot.Palm);
        limbs.weaponSlot = Hand("Weapon Slot", Joint.ForeR, 1);
        limbs.offHandSlot = Hand("Off Hand Slot", Joint.ForeL, -1);
        // Where the business end of a weapon is: effects of swings and shots begin here.
        limbs.weapon = new SceneObject("Weapon", limbs.weaponSlot.Transform);
        limbs.weapon.Transform.LocalPosition = new(0, .6f, 0);
        model.Add<Character_Object_References>();
        model.Add<CharacterAnimatorController>();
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
            // As blades are held, so that whatever lies below is where the drawn weapon is.
            var turn = Quaternion.CreateFromRotationMatrix(TurnZ(24 * side) * TurnX(80));
            animator.Mount(hand.Transform, fore, HandSlot.Palm, turn);
            return hand;
        }
    }
}
