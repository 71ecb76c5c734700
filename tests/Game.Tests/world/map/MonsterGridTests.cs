/*
 * Checks where a MonsterGridLayout puts its cells. Corners builds a grid of boxes, lets the test
 * set it up, steps the world once so that the layout runs, and returns the corners as text to
 * compare. xUnit makes a new instance of the class for each case, so each one has its own world,
 * which Dispose ends.
 */
using static Game.CountedGrid;
using static Game.MonsterGridLayout;

namespace Game.Tests;

public sealed class MonsterGridTests : IDisposable
{
    readonly IDisposable _world = World.Start(new() { Seed = 1 });

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Returns the upper left corners of the cells in a grid of 300 by 200. The preferred size of cell i is 20 + 10 i by 10 + 5 i.
    /// </summary>
    static string Corners(int children, Action<MonsterGridLayout> setUp)
    {
        var canvas = Ui.Canvas("Canvas");
        var rect = canvas.Box("Grid", () =>
        {
            for (int i = 0; i < children; i++)
                canvas.Box($"Cell {i}", static () => { }).Wide(20 + 10 * i).Tall(10 + 5 * i);
        }).At(0, 0, 300, 200);
        setUp(rect.Object.Add<MonsterGridLayout>(static grid => (grid.cellSize, grid.spacing) = (new(40, 20), new(10))));
        World.Step(.01);
        // Y grows upwards here, so its sign is turned. A plain minus would print a zero as -0,
        // which subtracting from 0 avoids.
        return string.Join(' ', rect.Children.Cast<RectTransform>()
            .Select(static cell => FormattableString.Invariant($"{cell.OffsetMin.X:0.#},{0 - cell.OffsetMax.Y:0.#}")));
    }

    /// <summary>
    /// Two columns of 40 with a gap of 10 take 90, so centred they start at (300 - 90) / 2 = 105.
    /// If magnetized, the single cell of the last row starts at (300 - 40) / 2 = 130.
    /// </summary>
    [Theory]
    [InlineData(GridPriority.Rows, 5, Anchor.UpperLeft, false, "0,0 50,0 0,30 50,30 0,60")]
    [InlineData(GridPriority.Columns, 5, Anchor.UpperLeft, false, "0,0 0,30 50,0 50,30 100,0")]
    [InlineData(GridPriority.Rows, 5, Anchor.UpperCenter, false, "105,0 155,0 105,30 155,30 105,60")]
    [InlineData(GridPriority.Rows, 5, Anchor.UpperCenter, true, "105,0 155,0 105,30 155,30 130,60")]
    [InlineData(GridPriority.FixedColumns, 4, Anchor.LowerRight, true, "160,150 210,180 260,180 160,180")]
    [InlineData(GridPriority.FixedRows, 4, Anchor.MiddleLeft, false, "0,60 0,90 0,120 50,60")]
    [InlineData(GridPriority.Rows, 0, Anchor.UpperLeft, false, "")]
    public void CellsOfOneSize(GridPriority priority, int children, Anchor alignment, bool magnetizes, string corners) =>
        Assert.Equal(corners, Corners(children, grid =>
            (grid.gridPriority, grid.rows, grid.columns, grid.ChildAlignment, grid.magnetizeCells) = (priority, 3, 3, alignment, magnetizes)));

    /// <summary>
    /// The padding leaves 270, and without two gaps 250. So each cell is 83.3 wide, and the next
    /// one starts 93.3 further right.
    /// </summary>
    [Fact]
    public void FittedCellsShareTheWidthInsideThePadding() => Assert.Equal("15,5 108.3,5 201.7,5", Corners(3, static grid =>
        (grid.gridPriority, grid.columns, grid.fitX, grid.Padding, grid.ChildAlignment) =
            (GridPriority.FixedColumns, 3, true, new(15, 15, 5, 5), Anchor.UpperRight)));

    /// <summary>
    /// Centred, a cell of 400 in a grid of 300 starts at (300 - 400) / 2 = -50.
    /// </summary>
    [Theory]
    [InlineData(false, "0,0")]
    [InlineData(true, "-50,0")]
    public void WhatIsTooLargeIsAlignedOnlyIfAllowed(bool allowed, string corner) => Assert.Equal(corner, Corners(1, grid =>
        (grid.cellSize, grid.allowOutOfBounds, grid.ChildAlignment) = (new(400, 20), allowed, Anchor.UpperCenter)));

    /// <summary>
    /// Cell 1 starts right after cell 0, at 20 + 10 = 30. In line, it starts after the widest cell
    /// of the first column, at 40 + 10 = 50.
    /// </summary>
    [Theory]
    [InlineData(false, "0,0 30,0 0,20 50,25")]
    [InlineData(true, "0,0 50,0 0,25 50,25")]
    public void CellsOfTheirOwnSizeMayStandInLine(bool inLine, string corners) => Assert.Equal(corners, Corners(4, grid =>
    {
        (grid.customCellSize, grid.horizontalSizePreference, grid.verticalSizePreference) = (true, FitMode.PreferredSize, FitMode.MinSize);
        grid.rootSpacingFromHighestCellInRow = grid.rootSpacingFromWidestCellInColumn = inLine;
    }));
}
