namespace Game;

/// <summary>
/// Templates of the texts that rise from fighters and gold, such as the number for a hit. Their asset addresses look like "numbers/Crit".
/// Copies are hidden at first.
/// </summary>
public static class Numbers
{
    /// <summary>Seconds that a number is shown. Less important numbers disappear earlier.</summary>
    const float Lasts = .9f;

    /// <summary>Seconds that a number takes to fade, at the end of the time that it is shown.</summary>
    const float Fades = .3f;

    public static void Register()
    {
        Add(CombatTextType.Damage, .55f, 0xffffff);
        Add(CombatTextType.TakeDamage, .52f, 0xff6a58);
        Add(CombatTextType.Crit, .92f, 0xffe08a, "CombatText_Crit");
        Add(CombatTextType.Heal, .52f, 0x8af07a);
        Add(CombatTextType.ClickDamage, .42f, 0xa8dcff);
        Add(CombatTextType.Dodge, .45f, 0xd8d2ee, "CombatText_Dodge");
        Assets.Register("numbers/Gold", new Template("Gold Text", static top =>
        {
            top.Add<Gold_3D_Text>(gold => gold.text = Words(Riser(top, 1), .5f, 0xffd24c));
            top.SetActive(false);
        }));
    }

    /// <param name="word">Key of a word that is shown above the number or, for a dodge, instead of it.</param>
    static void Add(CombatTextType type, float size, uint colour, string? word = null) =>
        Assets.Register($"numbers/{type}", new Template($"{type} Text", top =>
        {
            var seat = new SceneObject("Seat", top.Transform);
            // Numbers rise only a little, so that they don't cover other numbers above them. The number of a critical hit starts large and
            // shrinks; all others start small and grow.
            var riser = Riser(seat, .58f, from: type == CombatTextType.Crit ? 1.6f : .4f);
            // A number with a word above it is placed lower, so that number and word together are centred.
            bool isCaptioned = type == CombatTextType.Crit;
            var number = Words(riser, size, colour, isCaptioned ? size * -.28f : 0);
            var caption = word is null ? null : isCaptioned ? Words(riser, size / 2, 0xff7a4a, size * .48f) : number;
            top.Add<CombatText>(text => (text.type, text.text, text.seat, text.caption, text.word, text.fade, text.colour) =
                (type, number, seat.Transform, caption, word ?? "", number.Get<TweenComponent>()!, number.Colour));
            top.SetActive(false);
        }));

    static SceneObject Riser(SceneObject top, float height, float from = .4f)
    {
        var riser = new SceneObject("Riser", top.Transform);
        riser.Add<TweenComponent>(rise =>
            (rise.target, rise.from, rise.to, rise.duration, rise.ease) = (TweenTarget.Move, Vector3.Zero, At(0, height, 0), Lasts, Ease.OutCubic));
        riser.Pops(from, seconds: .2f);
        return riser;
    }

    static TextMesh Words(SceneObject riser, float size, uint colour, float above = 0)
    {
        var words = new SceneObject("Words", riser.Transform);
        words.Transform.LocalPosition = At(0, above, 0);
        var (full, gone) = (Colour.Hex(colour), Colour.Hex(colour, 0));
        words.Add<TweenComponent>(fade =>
            (fade.target, fade.from, fade.to, fade.delay, fade.duration) = (TweenTarget.Colour, full, gone, Lasts - Fades, Fades));
        return words.Add<TextMesh>(text => (text.Size, text.Colour) = (size, full));
    }
}
