using Game;

namespace Desktop.Tests;

/// <summary>Clips as strips of film: one row each, time runs to the right.</summary>
public abstract class FilmStrips : Exhibit
{
    const int Frames = 8;
    const float Step = 1.36f;

    /// <summary>Before the figures go on by themselves.</summary>
    public override float Moment => .05f;

    protected abstract string[] Clips { get; }

    /// <summary>Somebody who can do it.</summary>
    protected abstract Animator Cast(int row);

    protected virtual float RowHeight => 2.1f;

    public override void Build()
    {
        Light(Mood.Stage);
        float middle = (Clips.Length - 1) * RowHeight / 2 + .8f;
        Look(new(0, middle + 4, 60), new(0, middle, 0), 1.0f * MathF.Max(Clips.Length * RowHeight, Frames * Step * 16 / 9f));
        for (int row = 0; row < Clips.Length; row++)
        {
            for (int i = 0; i < Frames; i++)
            {
                var figure = Cast(row);
                var body = figure.Transform.Parent ?? figure.Transform;
                body.Position = new((i - (Frames - 1) / 2f) * Step, (Clips.Length - 1 - row) * RowHeight, 0);
                body.Rotation = Euler(0, 48, 0);
                figure.Play(Clips[row]);
                // The pose alone, without what flows over from before.
                figure.Update(0);
                float length = figure.GetCurrentClips()[0].Length;
                figure.Update(length * i / Frames);
                figure.Speed = 0;
            }
        }
    }
}

public sealed class ClipsOfWarriors : FilmStrips
{
    protected override string[] Clips => ["Slash", "Chop", "Thrust", "Sweep", "Spin", "Smash", "Bash", "Earthbreaker"];

    protected override Animator Cast(int row)
    {
        if (row == 0 && Assets.All<ModularArmor>().Count == 0)
            Wardrobe.Open();
        return Wardrobe.Hero(1, "Warrior Rare", weapon: "Sword Rare", offHand: "Buckler Rare", without: "Cape");
    }
}

public sealed class ClipsOfMages : FilmStrips
{
    protected override string[] Clips => ["Cast", "Bolt", "Raise", "Channel", "Throw", "Roar", "Ascend", "Cheer"];

    protected override Animator Cast(int row)
    {
        if (row == 0 && Assets.All<ModularArmor>().Count == 0)
            Wardrobe.Open();
        return Wardrobe.Hero(4, "Mage Epic", weapon: "Staff Epic", without: "Cape");
    }
}

public sealed class ClipsOfRogues : FilmStrips
{
    protected override string[] Clips => ["Stab", "TwinStab", "Whirlwind", "ThousandCuts", "Hit", "FallBack", "FallForward", "Rise"];

    protected override Animator Cast(int row)
    {
        if (row == 0 && Assets.All<ModularArmor>().Count == 0)
            Wardrobe.Open();
        return Wardrobe.Hero(6, "Rogue Rare", weapon: "Dagger Rare", offHand: "Dagger Rare", without: "Cape");
    }
}

public sealed class ClipsOfLeisure : FilmStrips
{
    protected override string[] Clips => ["Relaxed", "Laugh", "Wave", "Stretch", "LookAround", "Land", "Emerge", "Shoot"];

    /// <summary>The first two sit by a fire.</summary>
    protected override Animator Cast(int row)
    {
        var figure = Figure.Add(row == 7 ? "SkeletonArcher" : "Bandit", null);
        if (row < 2)
            figure.Moveset = Moveset.Get("Camper");
        return figure;
    }
}

public sealed class ClipsOfCreatures : FilmStrips
{
    static readonly string[] Creatures = ["Wolf", "Bear", "Boar", "Spider", "Ghost", "Mimic", "Coffer", "Zombie"];

    protected override string[] Clips => ["Bite", "Claw", "Charge", "Pounce", "Rake", "Bite", "Lick", "Slash"];

    protected override Animator Cast(int row) => Figure.Add(Creatures[row], null);
}

public sealed class DeathsOfCreatures : FilmStrips
{
    static readonly string[] Creatures = ["Wolf", "Boar", "Spider", "Spider", "Ghost", "Mimic", "Coffer", "Zombie"];

    protected override string[] Clips => ["FallLeft", "FallAhead", "FallOver", "Collapse", "Sink", "TipOver", "SnapShut", "Land"];

    protected override Animator Cast(int row) => Figure.Add(Creatures[row], null);
}
