namespace Game;

/// <summary>Creates an object with special behaviour, for example a chain that pulls the victim.</summary>
public class Attack_Custom_Logic : Attack
{
    public SceneObject? skillObj;

    Attack_Custom_Logic_SO Definition => (Attack_Custom_Logic_SO)attackData.attack_SO;

    public virtual void CreateAttackObj(AttackData attackData, Template template)
    {
        this.attackData = attackData;
        var attack = Definition;
        if (attackData.targetCharacter == null && !attack.positionOnCharacter)
            (attackData.position, attackData.rotation) = (Attacker.Transform.Position, Attacker.Transform.EulerAngles);
        if (IsUnset(attackData.position))
        {
            var place = GetSpawnPosition(attackData);
            attackData.position = place.Position;
            if (!attack.positionOnCharacter)
                attackData.rotation = place.EulerAngles;
            else if (attack.useParentRotation)
                attackData.rotation = Attacker.Transform.EulerAngles;
        }

        skillObj = EngineObject.Instantiate(template, attackData.position, Euler(attackData.rotation));
        skillObj.Add<AttackCustomLogicData>().SetData(attackData, this);
        SetParent(attackData, skillObj);
        Own(skillObj);
        SetCameraShake(skillObj);
        StrikeAt(skillObj, attack.useTimeForHitEvent, attack.hitTime, Hit);
    }

    public virtual void Hit() => StrikeWith(skillObj);

    public override void CancelAttack() => BreakOff(skillObj);

    /// <summary>
    /// Returns the place where the object appears if no position has been chosen yet. For the right hand, that is the slot of the weapon.
    /// </summary>
    public Transform GetSpawnPosition(AttackData attackData)
    {
        var (attack, attacker) = (Definition, attackData.attackerCharacter);
        if (!attack.positionOnCharacter)
            return attackData.targetCharacter.OrNull()?.Transform ?? attacker.Transform;
        return attacker.FirstLimb(attack.positionOnHead, attack.positionOnChest, attack.positionOnLeftHand, rightHand: false, jaw: false)
            ?? (attack.positionOnRightHand ? attacker.characterLimbs!.weaponSlot.Transform : attacker.Transform);
    }

    public void SetParent(AttackData attackData, SceneObject skillObj)
    {
        if (Definition.setParentAsCharacter)
            skillObj.Transform.SetParent(Definition.positionOnSpecificLimb ? GetSpawnPosition(attackData) : attackData.attackerCharacter.Transform);
    }
}

/// <summary>Holds the attack that an object belongs to, for the other components of the object.</summary>
public sealed class AttackCustomLogicData : Component
{
    public AttackData attackData;
    public Attack_Custom_Logic attack;

    public void SetData(AttackData attackData, Attack_Custom_Logic attack) => (this.attackData, this.attack) = (attackData, attack);
}
