using static Game.RetireBonus;

namespace Game;

partial class RetireUpgradesPanel
{
    const int Columns = 4;

    /// <summary>
    /// The upgrades in each row of the tree, from top to bottom, roughly in the order in which they unlock. Lines connect each upgrade with
    /// its nearest neighbours in the row above.
    /// </summary>
    static readonly int[][] Rows =
    [
        [FighterDamage, MageDamage, Health, Defence],
        [SkillDamage, GoldAmount, Experience],
        [MovementSpeed, GoldChance, Medals, Healing],
        [CriticalDamage, CriticalChance, DodgeChance],
        [UltimateCharge, Passives, ItemChance, MineYield],
        [AttackSpeed, SkillCooldown, ContractReward],
        [CombineChance, ForgeDiscount],
        [MythicForgeLevels],
    ];

    public static RetireUpgradesPanel Build(Ui ui) => ui.Screen<RetireUpgradesPanel>("Retire Upgrades Panel", tree =>
    {
        (tree.parallax, tree.scrollRect) = TreeLook.Lay(ui, Rows.Length, Theme.Spend, tree.ScrollValueChanged, () => tree.LayTree(ui));
        ui.Layer(Pieces.TopShade, "Shade").Top(ScreenParts.BelowHead + 14);
        ui.BackButton(tree);
        var title = ui.Row(() =>
        {
            ui.Label("Legacy", Text.Title.Sized(26));
            tree.upgradeAvailableObj = ui.Picture(Signs.Up, 20, Theme.Better, outline: 1.2f).Named("Something to Buy").Object;
        }).Top(28, down: ScreenParts.HeadTop - 2, aside: 60);
        title.Object.Get<LineGroup>()!.FillsAcross = false;
        ui.Label("Retire heroes to earn Medals", Text.Small).Top(14, down: ScreenParts.HeadTop + 26, aside: 60);
        tree.buffOverlayPanel = BuffOverlayPanel.Build(ui);
    }, hidden: true);

    void LayTree(Ui ui)
    {
        var lines = ui.Part<RetirePanelLinesController>("Lines", static _ => { }).Fill();
        lineControllers.Add(lines);
        List<(RetireUpgradeUi node, float column)> above = [];
        for (int row = 0; row < Rows.Length; row++)
        {
            float first = (Columns - Rows[row].Length) / 2f;
            var nodes = Rows[row].Select((id, i) =>
                (node: RetireUpgradeUi.Build(ui, id, TreeLook.PlaceOf(first + i, Columns, row)), column: first + i)).ToList();
            foreach (var (from, column) in above)
            {
                var info = new RetirePanelLinesController.LineUnlockInfo { upgradesThatShouldBeUnlocked = [from] };
                ui.Within(lines.Transform, () => info.lines.AddRange(nodes.Where(to => MathF.Abs(to.column - column) < 1).Select(to =>
                    TreeLook.Line(ui, TreeLook.PlaceOf(column, Columns, row - 1), TreeLook.PlaceOf(to.column, Columns, row),
                        TreeLook.DarkLine, nameLines: 2))));
                lines.lineUnlockInfos.Add(info);
            }
            above = nodes;
        }
    }
}

partial class RetireUpgradeUi
{
    internal static RetireUpgradeUi Build(Ui ui, int id, Vector2 place) => ui.Part<RetireUpgradeUi>($"Upgrade {id}", node =>
    {
        (node.upgradeID, node.skillDeactive) = (id, TreeLook.Grey());
        (node.image, node.activeOutline, node.deactiveOutline, node.skillLevelObj, node.levelText, node.upgradeAvailableObj, node.nameText) =
            TreeLook.LayNode(ui, node, place, node.OnClick, nameWidth: 90);
        node.lockImg = ui.Box("Lock", () =>
        {
            ui.Layer(Pieces.CardCover(Theme.Ink), "Cover");
            ui.Picture(Signs.Lock, outline: 1.2f).At(Anchor.UpperCenter, 0, 7, 17, 17);
            node.unlockCaption = ui.Localized(Text.Small.Sized(12)).Top(13, down: 26, aside: 3);
            node.unlockText = ui.Label("", Text.Gold).Top(17, down: 39, aside: 3);
        }).Fill().Object;
    });
}
