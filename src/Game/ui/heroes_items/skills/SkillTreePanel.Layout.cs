/*
 * Builds the skill tree screen once for all classes, from the skill definitions in
 * GlobalVariables. For each class, LayClass asks Arrange for the positions, then creates a node
 * for each skill and a pair of lines for each prerequisite. Arrange takes the rows from DepthOf,
 * which follows prerequisites recursively, so they must not form a circle. Nodes start hidden, and
 * CheckIfShouldBeClosed later shows those of the hero's class.
 */
namespace Game;

partial class SkillTreePanel
{
    public static SkillTreePanel Build(Ui ui) => ui.Screen<SkillTreePanel>("Skill Tree Panel", tree =>
    {
        var trees = GlobalVariables.Instance.skillDatas;
        // The deepest skill of all classes sets the height: if its row is 4, the tree has 5 rows.
        // Max throws on an empty sequence, so at least one skill must be defined.
        int rows = trees.SelectMany(static one => one.attacks).Max(DepthOf) + 1;
        (tree.parallax, tree.scrollRect) = TreeLook.Lay(ui, rows, Theme.Rarity[(int)Rarity.Epic], tree.ScrollValueChanged, () =>
        {
            var lines = ui.Box("Lines", static () => { }).Fill();
            foreach (var ofClass in trees)
                tree.LayClass(ui, ofClass, lines);
        });
        // Works only after LayClass has filled skillSlots. A node's closeFor lists every class but
        // its own, so the first node without Warrior in it is the first warrior skill.
        tree.firstWarriorNode = tree.skillSlots.Find(static node => !node.closeFor.Contains(CharacterClass.Warrior))!;

        tree.bgMask = ui.Layer(Pieces.TopShade, "Shade").Top(ScreenParts.BelowHead + 14).Object;
        tree.closeButton = ui.BackButton(tree);
        ui.Label("Skill tree", Text.Title.Sized(26)).Top(41, down: ScreenParts.HeadTop, aside: 86);
        tree.availablePointsPanel = ui.Panel(() =>
            tree.availableSkillPointsText = ui.Label("", Text.Gold.Sized(21)).Fill(), Pieces.GoldPill, name: "Points")
            .At(Anchor.UpperRight, Theme.Margin, ScreenParts.HeadTop + 4, 70, 32).Object;
        tree.skillOverlayPanel = SkillOverlayPanel.Build(ui);
    }, hidden: true);

    /// <summary>Returns the skill's row in the tree, starting with 0. A skill is one row below its lowest prerequisite.</summary>
    static int DepthOf(Skill_Data_SO skill) => skill.prequisites.Count == 0 ? 0 : skill.prequisites.Max(DepthOf) + 1;

    /// <summary>
    /// Returns the position of each skill. Skills in a row are sorted by the position of their prerequisites, so that few lines cross.
    /// </summary>
    static Dictionary<Skill_Data_SO, Vector2> Arrange(List<Skill_Data_SO> skills)
    {
        var places = new Dictionary<Skill_Data_SO, Vector2>();
        // Rows go from the top down, because sorting a row looks up the places of its
        // prerequisites, which lie in earlier rows. A prerequisite outside this list would make
        // the lookup throw.
        foreach (var row in skills.GroupBy(DepthOf).OrderBy(static row => row.Key))
        {
            // A skill below prerequisites at X 40 and 80 sorts as 60. Skills without any count as
            // 0, since Average throws on an empty sequence, and the stable sort keeps them in list
            // order.
            var ordered = row.OrderBy(skill => skill.prequisites.Select(before => places[before].X).DefaultIfEmpty().Average()).ToList();
            for (int i = 0; i < ordered.Count; i++)
                places[ordered[i]] = TreeLook.PlaceOf(i, ordered.Count, row.Key);
        }
        return places;
    }

    void LayClass(Ui ui, SkillDatas_SO ofClass, Transform lines)
    {
        var places = Arrange(ofClass.attacks);
        foreach (var skill in ofClass.attacks)
        {
            var node = SkillSlotUi.Build(ui, skill.Name, places[skill]);
            node.closeFor = [.. Enum.GetValues<CharacterClass>().Where(other => other != ofClass.characterClass)];
            foreach (var before in skill.prequisites)
            {
                // The lit line is made inside the dark one, with the same ends, so hiding the dark
                // parent hides both. Lines are added in the order of the prerequisites, because
                // SetLines pairs the two lists by position.
                ui.Within(lines, () => ui.Within(TreeLook.Line(ui, places[before], places[skill], TreeLook.DarkLine).Transform, () =>
                    node.lines.Add(TreeLook.Line(ui, places[before], places[skill], Theme.Progress).Hidden())));
            }
            // Keeps the order of the class's attacks, since InitSkillSlots pairs the active nodes
            // with the hero's skills by position.
            skillSlots.Add(node);
        }
    }
}

partial class SkillSlotUi
{
    internal static SkillSlotUi Build(Ui ui, string name, Vector2 place) => ui.Part<SkillSlotUi>(name, node =>
    {
        (node.skillImage, node.activeOutline, node.deactiveOutline, node.skillLevel, node.skillLevelText, node.notificationUpgrade,
            node.nameText) =
            TreeLook.LayNode(ui, node, place, node.OnClickForSkillOverlayPanel, nameWidth: 92);
        // SetSkillImage applies this material while the skill is locked, and removes it once the
        // skill is learned.
        node.skillDeactiveMaterial = TreeLook.Grey();
    }, hidden: true);
}
