/*
 * Runs a self-buff through an effect that is a child of the caster. Both attackData and SetStuff
 * must be in place before CreateParticle, which creates the effect, leaves GiveBuff to the
 * animator's hit event and hands EndBuff and the duration to a BuffParticle. GiveBuff and EndBuff
 * refer to the same buff through skillName.
 */
namespace Game;

/// <summary>Raises one of the caster's own stats for as long as the effect on him lasts.</summary>
public class Attack_Active_Buff_Self : Attack
{
    public SceneObject? particle;
    public Character_InGame character;

    Template _template;

    Attack_Active_Buff_Self_SO Definition => (Attack_Active_Buff_Self_SO)attackData.attack_SO;

    public void SetStuff(Template particle, Character_InGame character) => (_template, this.character) = (particle, character);

    public virtual void CreateParticle()
    {
        if (character == null)
            return;
        var caster = character.Transform;
        particle = EngineObject.Instantiate(_template, caster.Position, caster.Rotation, caster);
        // Must follow StartAttack, which can clear hitListener and would then drop this handler.
        attackData.animator!.hitListener = GiveBuff;
        float seconds = Definition.Upgraded(SkillUpgradeType.Duration, attackData.skillLevel) ?? Definition.duration;
        particle.Add<BuffParticle>().Init(EndBuff, seconds, Definition.destroyParticleOnTimeEnd);
        EndWithParticles(particle, play: true);
        SetCameraShake(particle);
    }

    public void GiveBuff()
    {
        ShakeOnHit();
        var attack = Definition;
        float percentage = attack.Upgraded(SkillUpgradeType.Main, attackData.skillLevel) ?? attack.buffPercentage;
        character.GetBuffed(attack.buffType, percentage, attack.elementType, attack.skillName);
    }

    /// <summary>Ends the buff, unless the caster still has another effect from the same skill.</summary>
    public void EndBuff()
    {
        // After a recast, the older effect ends while the newer one, with the same name, is still
        // below the caster, so the buff stays.
        if (character == null || character.GetAllInChildren<BuffParticle>().Exists(other => other.Object != particle && other.Name == particle!.Name))
            return;
        CustomDebug.Log("Remove Buff");
        character.EndBuff(Definition.skillName);
    }
}
