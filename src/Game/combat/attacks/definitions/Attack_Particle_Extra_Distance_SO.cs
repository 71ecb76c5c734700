namespace Game;

/// <summary>Is also used on the way to the target, as soon as it is near enough.</summary>
public class Attack_Particle_Extra_Distance_SO : Attack_Particle_SO
{
    public float distance;
}
