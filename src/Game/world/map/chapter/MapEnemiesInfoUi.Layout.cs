namespace Game;

partial class MapEnemiesInfoUi
{
    const float LargeFace = 74, SmallFace = 48, FaceGap = 5;

    /// <summary>Number of portraits that fit into one row. If there are more, the minions get a second row.</summary>
    const int OneRow = 6;

    public RectTransform leaders, followers;
    public SceneObject caption;

    static readonly Template
        Minion = Face("Minion", Theme.Edge.Lighter(.15f), ""), Elite = Face("Elite", Colour.Hex(0x9a58e8), "ELITE"),
        MiniBoss = Face("Miniboss", Theme.Spend, "CAPTAIN"), Boss = Face("Boss", Theme.Danger, "BOSS");

    public static MapEnemiesInfoUi Build(Ui ui) => ui.Part<MapEnemiesInfoUi>("Enemies", foes =>
    {
        (foes.minionUi, foes.eliteUi, foes.miniBossUi, foes.bossUi) = (Minion, Elite, MiniBoss, Boss);
        ui.Layer(ChapterInfoPanel.Well, "Field");
        ui.Column(() =>
        {
            ui.Here.Object.Get<LineGroup>()!.ChildAlignment = Anchor.MiddleCenter;
            foes.caption = ui.Label("Enemies", Text.Small).Object;
            foes.leaders = ui.Row(() =>
            {
                foes.bossContainer = Grid(ui, "Bosses");
                foes.miniBossContainer = Grid(ui, "Minibosses");
                foes.eliteContainer = Grid(ui, "Elites");
            }, gap: FaceGap, name: "Leaders");
            foes.followers = ui.Row(() => foes.minionContainer = Grid(ui, "Minions"), name: "Followers");
        }, gap: 7).Fill(new(0, 0, 0, 3));
    });

    void Arrange()
    {
        bool isOneRow = instantiatedUis.Count <= OneRow;
        minionContainer.Transform.SetParent(isOneRow ? leaders : followers, keepWorldPlace: false);
        caption.SetActive(isOneRow);
        followers.Object.SetActive(!isOneRow);
        Fit(leaders, isOneRow ? LargeFace : SmallFace);
        Fit(followers, SmallFace);
    }

    /// <summary>
    /// Distributes the width of a row among its containers. If there are many portraits, all get smaller. Empty containers are hidden.
    /// </summary>
    void Fit(RectTransform row, float largest)
    {
        int CountIn(Transform container) => instantiatedUis.Count(entry => entry.Transform.Parent == container);
        float size = MathF.Min(largest, (ChapterInfoPanel.Inner - 8) / Math.Max(1, row.Children.Sum(CountIn)) - FaceGap);
        row.Tall(size);
        foreach (var container in row.Children)
        {
            container.Object.Get<MonsterGridLayout>()!.cellSize = new(size);
            container.Wide(MathF.Max(0, CountIn(container) * (size + FaceGap) - FaceGap)).Object.SetActive(CountIn(container) > 0);
        }
    }

    static MonsterGridLayout Grid(Ui ui, string name) => ui.Box(name, static () => { }).Object.Add<MonsterGridLayout>(static grid =>
        (grid.gridPriority, grid.rows, grid.spacing, grid.ChildAlignment) =
            (MonsterGridLayout.GridPriority.FixedRows, 1, new(FaceGap), Anchor.MiddleLeft));

    static Template Face(string name, Colour colour, string rank) => Ui.Template<MapMobTypeContainerUi>(name, (ui, face) =>
    {
        ui.Layer(Pieces.CardFrame(colour), "Frame");
        ui.Layer(Pieces.CardField(colour), "Field");
        face.enemyImage = ui.LoadedPicture("Portrait").Fill(new(2.6f));
        if (rank != "")
        {
            ui.Box("Rank", () =>
            {
                ui.Layer(Pieces.Tag(colour.Shade(.85f)), "Field");
                ui.Label(rank, Text.Small.Sized(12).Of(Theme.White)).Fill();
            }).Bottom(13, up: -4, aside: 2);
        }
        face.enemyAttackTypeIcon = ui.Picture(null, colour: Theme.Cream, outline: 1).At(Anchor.UpperLeft, -1, -1, 13, 13).Named("Attack");
        face.enemyResistIcon = ui.Picture(null, outline: 1.3f).At(Anchor.UpperRight, -2, -2, 16, 16).Named("Resistance");
    });
}
