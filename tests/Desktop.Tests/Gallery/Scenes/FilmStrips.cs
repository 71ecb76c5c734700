namespace Desktop.Tests;

/// <summary>Shows animation clips as film strips: a row for each clip, with time running from left to right.</summary>
public abstract class FilmStrips(params string[] clips) : Exhibit
{
    const int Frames = 8;

    /// <summary>Seconds until the picture. The figures stand still, so there is nothing to wait for.</summary>
    public override float Moment => .05f;

    /// <summary>Creates a figure that has the clip of this row.</summary>
    protected abstract Animator Cast(int row);

    public override void Build()
    {
        Wardrobe.Open();
        Light(Mood.Stage);
        var lineup = new Lineup(12);
        for (int row = 0; row < clips.Length; row++)
            lineup.AddRow(1.15f, [.. Enumerable.Range(0, Frames).Select(frame => Pose(Cast(row), clips[row], frame / (float)Frames))]);
        lineup.Show();
    }

    static Animator Pose(Animator figure, string clip, float moment)
    {
        (figure.Transform.Parent ?? figure.Transform).Rotation = Euler(0, 48, 0);
        figure.Play(clip);
        figure.Update(0);
        var shown = figure.GetCurrentClips()[0];
        // The clip "Land" begins with a long fall. Show it only from shortly before the ground on.
        float from = clip == "Land" ? shown.Events.First(static happening => happening.Name == "TouchGround").Time * .9f : 0;
        figure.Update(float.Lerp(from, shown.Length, moment));
        figure.Speed = 0;
        return figure;
    }
}

public sealed class ClipsOfWarriors() : FilmStrips("Slash", "Chop", "Thrust", "Sweep", "Spin", "Smash", "Bash", "Earthbreaker")
{
    protected override Animator Cast(int row) => Wardrobe.Hero(1, "Warrior Rare", weapon: "Sword Rare", offHand: "Buckler Rare", without: "Cape");
}

public sealed class ClipsOfMages() : FilmStrips("Cast", "Bolt", "Raise", "Channel", "Throw", "Roar", "Ascend", "Cheer")
{
    protected override Animator Cast(int row) => Wardrobe.Hero(4, "Mage Epic", weapon: "Staff Epic", without: "Cape");
}

public sealed class ClipsOfRogues() : FilmStrips("Stab", "TwinStab", "Whirlwind", "ThousandCuts", "Hit", "FallBack", "FallForward", "Rise")
{
    protected override Animator Cast(int row) => Wardrobe.Hero(6, "Rogue Rare", weapon: "Dagger Rare", offHand: "Dagger Rare", without: "Cape");
}

public sealed class ClipsOfLeisure() : FilmStrips("Relaxed", "Laugh", "Wave", "Stretch", "LookAround", "Land", "Emerge", "Shoot")
{
    /// <summary>Creates a figure for this row. In the first two clips, the figures sit by a campfire, which needs other moves.</summary>
    protected override Animator Cast(int row)
    {
        var figure = Figure.Add(row == 7 ? "SkeletonArcher" : "Bandit", null);
        if (row < 2)
            figure.Moveset = Moveset.Get("Camper");
        return figure;
    }
}

public sealed class ClipsOfCreatures() : FilmStrips("Bite", "Claw", "Charge", "Pounce", "Rake", "Bite", "Lick", "Slash")
{
    static readonly string[] Creatures = ["Wolf", "Bear", "Boar", "Spider", "Ghost", "Mimic", "Coffer", "Zombie"];

    protected override Animator Cast(int row) => Figure.Add(Creatures[row], null);
}

public sealed class DeathsOfCreatures() : FilmStrips("FallLeft", "FallAhead", "FallOver", "Collapse", "Sink", "TipOver", "SnapShut", "Land")
{
    static readonly string[] Creatures = ["Wolf", "Boar", "Spider", "Spider", "Ghost", "Mimic", "Coffer", "Zombie"];

    protected override Animator Cast(int row) => Figure.Add(Creatures[row], null);
}
