/*
 * Each effect is a parent object that Put places on the stage layer, with particle systems that
 * take their common motion from Drifts and add their own look. Both builders switch the parent off
 * as their last step and return it, so the caller decides when it is shown.
 */
namespace Game;

/// <summary>Builds confetti and embers that drift through the air. Both are hidden at first.</summary>
static class StageAir
{
    static readonly uint[] Papers = [0xffd050, 0xff5a5a, 0x5ab8ff, 0x7ae06a, 0xd070ff, 0xff9ad0];

    public static SceneObject Confetti(Transform parent)
    {
        var confetti = Put(parent, "Confetti", At(0, 4.6f, -1.3f));
        foreach (uint paper in Papers)
        {
            // One system is needed per colour, since each has a single StartColour. Six papers at
            // rate 4 add up to 24, so another colour also makes the confetti denser.
            Put(confetti.Transform, "Papers", default).Add<ParticleSystem>(papers =>
            {
                Drifts(papers, -Vector3.UnitY, rate: 4);
                (papers.Look, papers.StartColour, papers.Shines, papers.StartSize) = (ParticleLook.Shard, Colour.Hex(paper), false, (.1f, .17f));
                (papers.StartTurn, papers.Spin, papers.ColourOverLife) = ((0, 360), (-260, 260), Gradient.White);
            });
        }
        confetti.SetActive(false);
        return confetti;
    }

    public static SceneObject Embers(Transform parent, float floor)
    {
        var embers = Put(parent, "Embers", At(0, floor, -1.3f));
        embers.Add<ParticleSystem>(static sparks =>
        {
            Drifts(sparks, Vector3.UnitY, rate: 12);
            (sparks.Look, sparks.ColourOverLife, sparks.StartSize) = (ParticleLook.Glow, Tint.Rage.Steady, (.08f, .18f));
        });
        embers.SetActive(false);
        return embers;
    }

    /// <summary>
    /// At a speed of .6 to 1.1 over a lifetime of 6, a particle drifts 3.6 to 6.6 units, turbulence
    /// aside.
    /// </summary>
    static void Drifts(ParticleSystem system, Vector3 way, float rate)
    {
        (system.Shape, system.Box, system.Way, system.Rate) = (ParticleShape.Box, At(6.5f, .2f, 1.2f), way, rate);
        (system.Loops, system.IsPrewarmed, system.Duration, system.Lifetime) = (true, true, 6, 6);
        (system.StartSpeed, system.Turbulence) = ((.6f, 1.1f), .15f);
    }

    public static SceneObject Put(Transform parent, string name, Vector3 place) =>
        new(name, parent) { Layer = SceneLayers.Stage, Transform = { LocalPosition = place } };
}
