namespace Game;

// Effects for cut-scenes, which are seen close up and from the side.
partial class Effects
{
    static void AddFilm()
    {
        Add("Arcane Flourish", static it => it.At(0, .06f)
            .Mark(ParticleLook.Rune, Tint.Frost, 1.2f, 1.1f, static rune => rune.Spin = 90).Wave(Tint.Frost, 2.4f)
            .At(0, 0, -1.1f).Spikes(EffectShapes.Ice, 7, .9f, 1.3f)
            .At(0, .3f).Signs(ParticleLook.Flake, Tint.Frost, 12, .22f, 1.1f).At(0, 2.3f).Sparks(Tint.Frost, 18, 5).Lamp(Tint.Frost, 6, .7f));
        Add("Out of the Shadows", static it => it.At(0, .1f).Puffs(Tint.Shadow, 14, 1, .4f).Embers(Tint.Shadow, 14, .6f)
            .At(0, Chest).Flash(Tint.Shadow, 2.2f)
            .After(.45f).Slash(Tint.Life, 1.25f, .35f, Round).Sparks(Tint.Life, 12, 5).Lamp(Tint.Life, 5, .5f, 1.5f));
        Add("Gloam Rises", static it => it.At(0, .06f).Mark(ParticleLook.Rune, Tint.Shadow, 3, 3.4f, static rune => rune.Spin = -40)
            .At(0, 0, -1.2f).Beam(Tint.Shadow, 4.4f, 7.5f, 2.4f).At(0, .1f).For(2.6f).Embers(Tint.Shadow, 34, 2.6f)
            .Flames(Tint.Shadow, 26, 2.2f, .8f, static fire => fire.Hollow = .85f).For(0).At(0, 1, 1.5f).Lamp(Tint.Shadow, 10, 3.6f, 4));
        Add("Gloam's Cry", static it => it.At(0, .08f).Wave(Tint.Shadow, 9, .9f).After(.14f).Wave(Tint.Steel, 8, .9f)
            .After(.28f).Wave(Tint.Shadow, 7, .9f).After(0)
            .Puffs(Tint.Shadow, 16, 1.5f, 1.8f, Rush).At(0, 2.6f, -1.5f).Flash(Tint.Shadow, 6.5f, .6f)
            .At(0, 2.6f, -1.5f).Sparks(Tint.Shadow, 46, 12, static sparks => sparks.Nearer = 0)
            .At(0, 2.4f, 2).Lamp(Tint.Shadow, 12, .8f, 5));
        Add("Soul", static it => it.At(0, .06f).Mark(ParticleLook.Glow, Tint.Gold, 1.2f, 1.8f)
            .At(0, .3f).For(1.3f).Embers(Tint.Gold, 22, .6f).For(0).At(0, 1.5f).Lamp(Tint.Gold, 4, 1.8f, .6f));
    }
}
