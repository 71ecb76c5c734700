/*
 * Holds vector shapes as static fields, each built once from a name and a path. In a path, M
 * starts a shape, L draws a line, Q and C draw curves with one and two control points, and Z
 * closes the shape; x grows to the right and y downwards. Areas to cut out of a shape go into
 * Holes. The fields are set in the order in which they are written, which matters where one reads
 * another. Icons.Register puts some of the signs under addresses, so a changed path shows wherever
 * its sign is used.
 */
namespace Game;

/// <summary>
/// Simple icons of one colour, which is set where an icon is used. Each icon is a path on a grid of 24 by 24, and must still be clear at a
/// size of 12 units.
/// </summary>
public static class Signs
{
    /// <summary>
    /// The sword from the upper right is one shape. The other is cut into two shapes that stop
    /// short of the crossing, because in a single colour only a gap can show which blade lies on
    /// top.
    /// </summary>
    public static readonly Sign CrossedSwords = new("CrossedSwords",
        "M22.5 1.5 L22 6.4 L8.4 18.6 L9.4 20 L8 21.4 L6 19.6 L3.4 22.4 L1.6 20.6 L4.4 18 L2.6 16 L4 14.6 L5.4 15.6 L17.6 2 Z " +
        "M1.5 1.5 L6.4 2 L10.8 7 L7 11 L2 6.4 Z M13 17 L17 13.2 L18.6 14.8 L20 13.6 L21.4 15 L19.6 17 L22.4 19.6 L20.6 21.4 " +
        "L18 18.8 L16 20.6 L14.6 19.2 L15.6 18.4 Z");

    public static readonly Sign Sword = new("Sword",
        "M21.5 2.5 L20.5 8 L12 16 L14 18 L12.5 19.5 L9.8 17.2 L6.3 20.6 Q5 22.4 3 21 Q1.6 19 3.4 17.7 L6.8 14.2 L4.5 11.5 L6 " +
        "10 L8 12 L16 3.5 Z");

    public static readonly Sign Heart =
        new("Heart", "M12 21.5 C4 15.5 1 11 2 7 C3.2 2 9.5 1.6 12 6.3 C14.5 1.6 20.8 2 22 7 C23 11 20 15.5 12 21.5 Z");

    /// <summary>
    /// Block reads this path for its own outline, so this field must stay above Block; otherwise it
    /// would still be null when Block is built. A new outline here must also leave room for the
    /// cross that Block cuts out.
    /// </summary>
    public static readonly Sign Shield = new("Shield", "M12 1.8 Q16 4.6 21 4.6 Q22 16 12 22.6 Q2 16 3 4.6 Q8 4.6 12 1.8 Z");

    public static readonly Sign Bolt = new("Bolt", "M14.5 1 L3.8 14 L10.4 14 L8.2 23 L20.2 9 L13.2 9 Z");

    /// <summary>
    /// Six spikes around the middle. The sign stands both for the chance of a critical strike and
    /// for the element Normal.
    /// </summary>
    public static readonly Sign Burst = new("Burst",
        "M12 .8 L14.8 7.6 L21.7 5.6 L17.8 12 L21.7 18.4 L14.8 16.4 L12 23.2 L9.2 16.4 L2.3 18.4 L6.2 12 L2.3 5.6 L9.2 7.6 Z");

    /// <summary>
    /// Four shapes: the boot, and three bars to its left that end at x 6.6, which leaves a gap of
    /// 1.9 before the boot begins at 8.5.
    /// </summary>
    public static readonly Sign Boot = new("Boot",
        "M8.5 2 L16.5 2 L16.5 12 Q22.5 13 23 17.4 L23 21 L8.5 21 Z M1 5 L6.6 5 L6.6 7.6 L1 7.6 Z M2.6 10.4 L6.6 10.4 L6.6 13 " +
        "L2.6 13 Z M.6 15.8 L6.6 15.8 L6.6 18.4 L.6 18.4 Z");

    public static readonly Sign Flame = new("Flame",
        "M12 1 C14 6 20.5 8.5 20 15.5 C19.6 20 16 22.8 12 22.8 C8 22.8 4.2 20 4 15.5 C3.9 12 6 10.2 7.2 7.6 C8 9 8.4 10 9.4 " +
        "10.6 C10.6 8 11.8 5 12 1 Z");

    public static readonly Sign Hammer = new("Hammer", "M3 4 L14 3 Q18.5 3.4 21 8 L15.5 8.2 L15.5 10.4 L13 10.4 L13.6 22 L8.4 22 L9 10.4 L3 10.4 Z");

    /// <summary>
    /// The openings beside the nose guard are notches in the outline, open at the bottom, so no
    /// Holes are needed. The dome peaks at y 5.5 (.25 * 13 + .75 * 3), and the crest ends at 5, so
    /// a thin gap keeps them apart.
    /// </summary>
    public static readonly Sign Helm = new("Helm",
        "M3 13 C2.5 3 21.5 3 21 13 L21 20 L15.5 22 L15.5 14.5 L13.4 14.5 L13.4 19 L10.6 19 L10.6 14.5 L8.5 14.5 L8.5 22 L3 20 " +
        "Z M10.8 5 L13.2 5 L13.2 1 L10.8 1 Z");

    /// <summary>
    /// Two mirrored pages. The spine is the empty strip of 1.2 units between x 11.4 and 12.6.
    /// </summary>
    public static readonly Sign Book = new("Book",
        "M2 4.5 Q7.5 2.6 11.4 5.6 L11.4 21 Q7.5 18.4 2 20 Z M22 4.5 Q16.5 2.6 12.6 5.6 L12.6 21 Q16.5 18.4 22 20 Z");

    /// <summary>
    /// Mirrored around x 12, so a change on one side needs its partner at 24 - x: the outer plate
    /// from 1 to 3.4 matches the one from 20.6 to 23.
    /// </summary>
    public static readonly Sign Weight = new("Weight",
        "M1 9 L3.4 9 L3.4 15 L1 15 Z M4 5.5 L8 5.5 L8 18.5 L4 18.5 Z M8 10.4 L16 10.4 L16 13.6 L8 13.6 Z M16 5.5 L20 5.5 L20 " +
        "18.5 L16 18.5 Z M20.6 9 L23 9 L23 15 L20.6 15 Z");

    public static readonly Sign Bars = new("Bars",
        "M2.5 13 L7.5 13 L7.5 21.5 L2.5 21.5 Z M9.5 8 L14.5 8 L14.5 21.5 L9.5 21.5 Z M16.5 2.5 L21.5 2.5 L21.5 21.5 L16.5 21.5 " +
        "Z");

    /// <summary>
    /// The shackle is a single outline that runs up the outside and back along the inside, so its
    /// opening needs no Holes. Its ends reach down to y 11, past the top of the body at 10.4, so
    /// that no seam shows between them.
    /// </summary>
    public static readonly Sign Lock = new("Lock",
        "M6.6 11 L6.6 8 C6.6 .6 17.4 .6 17.4 8 L17.4 11 L14.4 11 L14.4 8 C14.4 4.4 9.6 4.4 9.6 8 L9.6 11 Z M4 10.4 L20 10.4 " +
        "L20 21.8 L4 21.8 Z");

    public static readonly Sign Star = new("Star", "M12 1.2 L15.2 8.2 L22.8 9 L17.1 14.1 L18.8 21.6 L12 17.7 L5.2 21.6 L6.9 14.1 L1.2 9 L8.8 8.2 Z");

    public static readonly Sign Check = new("Check", "M9.3 20.5 L2 13 L5.2 9.8 L9.3 14 L18.8 4 L22 7.2 Z");

    /// <summary>
    /// One outline with twelve corners instead of two crossing bars, so nothing overlaps in the
    /// middle.
    /// </summary>
    public static readonly Sign Close = new("Close",
        "M5.2 2.4 L12 9.2 L18.8 2.4 L21.6 5.2 L14.8 12 L21.6 18.8 L18.8 21.6 L12 14.8 L5.2 21.6 L2.4 18.8 L9.2 12 L2.4 5.2 Z");

    public static readonly Sign Back = new("Back", "M15.5 2.8 L18.8 6.1 L12.9 12 L18.8 17.9 L15.5 21.2 L6.3 12 Z");

    public static readonly Sign Up = new("Up", "M12 2.5 L21.5 12.6 L16 12.6 L16 21 L8 21 L8 12.6 L2.5 12.6 Z");

    /// <summary>
    /// Up turned over: each y is 24 minus the y there, for example 21.5 for 2.5. Change both
    /// together to keep them a pair.
    /// </summary>
    public static readonly Sign Down = new("Down", "M12 21.5 L21.5 11.4 L16 11.4 L16 3 L8 3 L8 11.4 L2.5 11.4 Z");

    public static readonly Sign Diamond = new("Diamond", "M12 3 L21 12 L12 21 L3 12 Z");

    public static readonly Sign Pointer = new("Pointer", "M1 2 L23 2 L12 22 Z");

    public static readonly Sign Sparkle = new("Sparkle", "M12 0 L13.8 10.2 L24 12 L13.8 13.8 L12 24 L10.2 13.8 L0 12 L10.2 10.2 Z");

    public static readonly Sign Pause = new("Pause", "M5 2.5 L10 2.5 L10 21.5 L5 21.5 Z M14 2.5 L19 2.5 L19 21.5 L14 21.5 Z");

    /// <summary>
    /// Eight teeth in one outline. The hole is made of two curves: its top lies at .25 * 12 + .75 *
    /// 6.5, about 7.9, and its bottom at about 16.1, which matches its width from 7.9 to 16.1 and
    /// makes it look round.
    /// </summary>
    public static readonly Sign Cog = new("Cog",
        "M19.9 9.9 L23.2 10.1 L23.2 13.9 L19.9 14.1 L19.1 16.1 L21.3 18.6 L18.6 21.3 L16.1 19.1 L14.1 19.9 L13.9 23.2 L10.1 " +
        "23.2 L9.9 19.9 L7.9 19.1 L5.4 21.3 L2.7 18.6 L4.9 16.1 L4.1 14.1 L0.8 13.9 L0.8 10.1 L4.1 9.9 L4.9 7.9 L2.7 5.4 L5.4 " +
        "2.7 L7.9 4.9 L9.9 4.1 L10.1 0.8 L13.9 0.8 L14.1 4.1 L16.1 4.9 L18.6 2.7 L21.3 5.4 L19.1 7.9 Z")
    {
        Holes = "M7.9 12 C7.9 6.5 16.1 6.5 16.1 12 C16.1 17.5 7.9 17.5 7.9 12 Z",
    };

    /// <summary>
    /// The horns are shapes of their own. The holes are two eyes, mirrored around x 12, and three
    /// slits between the teeth, which run down to the lower edge of the jaw at y 21.6. The slits
    /// are .8 wide, so only .4 units remain at a size of 12.
    /// </summary>
    public static readonly Sign Skull = new("Skull",
        "M12 3.4 C6 3.4 3.4 7 3.4 11.4 C3.4 14.4 4.8 16 7 16.8 L7 21.6 L17 21.6 L17 16.8 C19.2 16 20.6 14.4 20.6 11.4 C20.6 7 " +
        "18 3.4 12 3.4 Z M4.6 8.6 L.6 1 L8.6 4.2 Z M19.4 8.6 L23.4 1 L15.4 4.2 Z")
    {
        Holes = "M6.2 11.4 Q6.2 8.8 8.6 8.8 Q11 8.8 11 11.4 Q11 13.8 8.6 13.8 Q6.2 13.8 6.2 11.4 Z M13 11.4 Q13 8.8 15.4 8.8 " +
            "Q17.8 8.8 17.8 11.4 Q17.8 13.8 15.4 13.8 Q13 13.8 13 11.4 Z M9.2 18.2 L10 18.2 L10 21.6 L9.2 21.6 Z M11.6 18.2 " +
            "L12.4 18.2 L12.4 21.6 L11.6 21.6 Z M14 18.2 L14.8 18.2 L14.8 21.6 L14 21.6 Z",
    };

    /// <summary>
    /// Fills the grid from top to bottom, with a notch 7 deep on the left. The straight right side
    /// can join the middle of a ribbon without a step. RibbonRight mirrors it, with its notch at 24
    /// - 7 = 17.
    /// </summary>
    public static readonly Sign RibbonLeft = new("RibbonLeft", "M0 0 L24 0 L24 24 L0 24 L7 12 Z");

    public static readonly Sign RibbonRight = new("RibbonRight", "M0 0 L24 0 L17 12 L24 24 L0 24 Z");

    public static readonly Sign Plus = new("Plus",
        "M9.6 3 L14.4 3 L14.4 9.6 L21 9.6 L21 14.4 L14.4 14.4 L14.4 21 L9.6 21 L9.6 14.4 L3 14.4 L3 9.6 L9.6 9.6 Z");

    /// <summary>
    /// The crossbar of Plus with the same measures, so the bar stays in place when one sign
    /// replaces the other.
    /// </summary>
    public static readonly Sign Minus = new("Minus", "M3 9.6 L21 9.6 L21 14.4 L3 14.4 Z");

    /// <summary>
    /// Back mirrored: each x is 24 minus the x there, so the tip at 6.3 becomes 17.7.
    /// </summary>
    public static readonly Sign Forward = new("Forward", "M8.5 2.8 L5.2 6.1 L11.1 12 L5.2 17.9 L8.5 21.2 L17.7 12 Z");

    /// <summary>
    /// A circle of about 8 units radius from two curves. A curve reaches only three quarters of the
    /// way to its control points: .25 * 12 + .75 * 1.4 is about 4, the top of the circle.
    /// </summary>
    public static readonly Sign Dot = new("Dot", "M4 12 C4 1.4 20 1.4 20 12 C20 22.6 4 22.6 4 12 Z");

    /// <summary>
    /// The control points at y -2 and 26 lie outside the grid, but the curve doesn't: it peaks at
    /// .25 * 12 - .75 * 2 = 1.5 and ends at 22.5. The hands are one bent hole.
    /// </summary>
    public static readonly Sign Clock = new("Clock",
        "M1.5 12 C1.5 -2 22.5 -2 22.5 12 C22.5 26 1.5 26 1.5 12 Z")
    {
        Holes = "M10.8 5.5 L13.2 5.5 L13.2 11.4 L17.6 14 L16.4 16 L10.8 12.8 Z",
    };

    public static readonly Sign Play = new("Play", "M5 2.5 L21 12 L5 21.5 Z");

    /// <summary>
    /// The lens is a ring 3 units wide: its outline runs from x 3 to 17 and the hole from 6 to 14.
    /// Move both together, or the ring becomes uneven.
    /// </summary>
    public static readonly Sign Search = new("Search",
        "M3 10 C3 .6 17 .6 17 10 C17 12 16.4 13.6 15.4 14.8 L22 21 L20 23 L13.6 16.6 C8.6 19 3 15.8 3 10 Z")
    {
        Holes = "M6 10 C6 4.6 14 4.6 14 10 C14 15.4 6 15.4 6 10 Z",
    };

    /// <summary>
    /// The control points at y 25 pull the curve down only to about 22.6, so the drop stays inside
    /// the grid.
    /// </summary>
    public static readonly Sign Droplet = new("Droplet", "M12 1.5 C15 7 19.5 10.5 19.5 15.5 C19.5 25 4.5 25 4.5 15.5 C4.5 10.5 9 7 12 1.5 Z");

    /// <summary>
    /// Six arms, each a closed shape that overlaps the others in the middle. Opposite arms are half
    /// a turn apart, so a point at x, y has its partner at 24 - x, 24 - y: 14.6, 9 belongs to 9.4,
    /// 15.
    /// </summary>
    public static readonly Sign Frost = new("Frost",
        "M10.7 12 L10.7 8.2 L7.6 5.6 L9.2 3.7 L10.7 4.9 L10.7 1 L13.3 1 L13.3 4.9 L14.8 3.7 L16.4 5.6 L13.3 8.2 L13.3 " +
        "12 Z M11.3 10.9 L14.6 9 L15.3 5 L17.8 5.4 L17.5 7.3 L20.9 5.4 L22.2 7.6 L18.8 9.6 L20.6 10.3 L19.7 12.6 L15.9 " +
        "11.2 L12.7 13.1 Z M12.7 10.9 L15.9 12.8 L19.7 11.4 L20.6 13.7 L18.8 14.4 L22.2 16.4 L20.9 18.6 L17.5 16.7 " +
        "L17.8 18.6 L15.3 19 L14.6 15 L11.3 13.1 Z M13.3 12 L13.3 15.8 L16.4 18.4 L14.8 20.3 L13.3 19.1 L13.3 23 L10.7 " +
        "23 L10.7 19.1 L9.2 20.3 L7.6 18.4 L10.7 15.8 L10.7 12 Z M12.7 13.1 L9.4 15 L8.7 19 L6.2 18.6 L6.5 16.7 L3.1 " +
        "18.6 L1.8 16.4 L5.2 14.4 L3.4 13.7 L4.3 11.4 L8.1 12.8 L11.3 10.9 Z M11.3 13.1 L8.1 11.2 L4.3 12.6 L3.4 10.3 " +
        "L5.2 9.6 L1.8 7.6 L3.1 5.4 L6.5 7.3 L6.2 5.4 L8.7 5 L9.4 9 L12.7 10.9 Z");

    /// <summary>Three cuts: the icon for damage without an element.</summary>
    public static readonly Sign Cuts = new("Cuts",
        "M2 14.5 Q5 6 13 1.5 Q9.5 9 3.6 17 Z M6 19.5 Q9 9.5 20 3 Q16 13 8 22 Z M12.5 21.5 Q15 14.5 22.5 9.5 Q20.5 17 14.5 23 Z");

    public static readonly Sign Arrow = new("Arrow",
        "M22.5 1.5 L20.5 11 L17.6 8.2 L8.6 17.2 L8.6 21 L5.4 23.4 L4.4 19.6 L.6 18.6 L3 15.4 L6.8 15.4 L15.8 6.4 L13 3.5 Z");

    /// <summary>A shield with a cross: the icon for the chance to block.</summary>
    public static readonly Sign Block = new("Block", Shield.Path)
    {
        Holes = "M10.4 6 L13.6 6 L13.6 9.4 L17 9.4 L17 12.6 L13.6 12.6 L13.6 17.4 L10.4 17.4 L10.4 12.6 L7 12.6 L7 9.4 L10.4 9.4 Z",
    };

    /// <summary>Two arrowheads to the right, for example for attack speed.</summary>
    public static readonly Sign Haste = new("Haste",
        "M3.8 2.8 L.6 6 L6.6 12 L.6 18 L3.8 21.2 L13 12 Z M14.2 2.8 L11 6 L17 12 L11 18 L14.2 21.2 L23.4 12 Z");

    // Icons of equipment. The helm, the sword and the shield are further up.

    public static readonly Sign Glove = new("Glove",
        "M5.6 16.6 L5.2 6.4 Q6.4 4 8 6 L8 3.4 Q9.6 .8 11 3.2 L11 2.6 Q12.6 .2 14 2.8 L14 4.2 Q15.6 2.4 16.8 4.6 L16.8 10.6 " +
        "L18.8 8.2 Q21.6 6.8 21.4 9.8 L17 16.6 Z M5 18 L17.6 18 L18.8 23 L4 23 Z");

    public static readonly Sign Armour = new("Armour",
        "M7.4 1.4 Q12 6.4 16.6 1.4 L23 5 L21.4 11.4 L18.4 10.2 L17.8 15.4 L19 22.4 Q12 20 5 22.4 L6.2 15.4 L5.6 10.2 L2.6 11.4 L1 5 Z");

    /// <summary>
    /// Three shapes: cuff, boot and sole. The empty strips between them, 1.2 and 1.4 units high,
    /// draw the lines that a single colour can't.
    /// </summary>
    public static readonly Sign Boots = new("Boots",
        "M4 1.4 L14 1.4 L13.6 5.2 L4.4 5.2 Z M5 6.4 L13.4 6.4 L13.4 12.6 Q21.6 13.6 22.4 18.2 L5 18.2 Z "
        + "M5 19.6 L22.6 19.6 L22.6 22.6 L11.6 22.6 L11 21.4 L9.8 22.6 L5 22.6 Z");

    public static readonly Sign Cape = new("Cape",
        "M7 1.2 Q12 4.8 17 1.2 L19 3 L22.8 20.6 Q19.6 23.6 17 21.4 Q14.6 19.4 12 21.6 Q9.4 23.6 7 21.4 Q4.4 19.4 1.2 20.6 L5 3 Z");

    // Icons of the mage and the rogue. The icon of the warrior is the sword.

    public static readonly Sign Hat = new("Hat", "M13.5 1 L16 13.6 Q22.4 14.8 23 18.4 Q12 23.4 1 18.4 Q1.6 14.8 8 13.6 Z");

    /// <summary>
    /// The face is a hole, so whatever lies behind the icon shows through it.
    /// </summary>
    public static readonly Sign Hood = new("Hood", "M13 .8 Q20.6 4.6 21.2 13 L22.4 22.6 L1.6 22.6 L2.8 13 Q4 4.4 13 .8 Z")
    {
        Holes = "M12 7.6 Q17.4 9.6 17 14.4 Q15.6 19 12 19.6 Q8.4 19 7 14.4 Q6.6 9.6 12 7.6 Z",
    };

    /// <summary>A hand with a pointing finger: the icon for tapping.</summary>
    public static readonly Sign Finger = new("Finger",
        "M8 3.4 Q8 1 10 1 Q12 1 12 3.4 L12 9.4 L18.4 10.8 Q21 11.4 20.6 14 L19.4 20 "
        + "Q18.8 22.8 16 22.8 L11.4 22.8 Q9.4 22.8 8 21 L3.6 15 Q2.6 13.4 4 12.4 Q5.4 11.6 6.6 12.8 L8 14.2 Z");
}
