/*
 * Build puts a spotlight and its follower on one object. The follower receives the party through
 * an event and, in each physics step, moves the light to the average position of the living
 * heroes.
 */
namespace Game;

/// <summary>A light above the party that follows the heroes who are alive.</summary>
public sealed class PlayableCharacterLightObject : Component
{
    const float Height = 9;

    public SceneObject? spotlight;
    public List<PlayableCharacter_Base>? characters;

    public static void Build()
    {
        var light = new SceneObject("Party Light") { Transform = { Position = At(0, Height, 0), Rotation = Euler(90, 0, 0) } };
        light.Add<Spotlight>(static spot => (spot.Colour, spot.Intensity, spot.Range, spot.Angle) = (Colour.Hex(0xffe2b0), 17, Height * 2, 52));
        light.Add<PlayableCharacterLightObject>(follower => follower.spotlight = light);
    }

    protected override void Enabled() => EventManager.OnPlayableGroupInstantiated += Follow;

    protected override void Disabled() => EventManager.OnPlayableGroupInstantiated -= Follow;

    protected override void PhysicsStep()
    {
        if (characters is null || spotlight == null)
            return;
        var (sum, living) = (Vector3.Zero, 0);
        foreach (var hero in characters)
        {
            if (hero.IsAlive)
                (sum, living) = (sum + hero.Transform.Position, living + 1);
        }
        // Without survivors the light stays where it was, which also avoids dividing by zero.
        // Living heroes at X 0 and 4 put it at X 2, while its own height is kept.
        if (living > 0)
            spotlight.Transform.Position = (sum / living) with { Y = spotlight.Transform.Position.Y };
    }

    /// <summary>
    /// Keeps the list itself, not a copy, so later changes to it count from the next step.
    /// </summary>
    void Follow(List<PlayableCharacter_Base> playableGroup) => characters = playableGroup;
}
