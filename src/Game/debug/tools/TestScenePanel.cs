namespace Game;

/// <summary>Panel for developers. Starts a fight against an enemy with a given name, or opens a hero's training.</summary>
public sealed partial class TestScenePanel : Component
{
    public DungeonData_SO dungeonSO;
    public TextInput enemyName;
    public Toggle bossInvulnerableToggle, heroInvulnerableToggle;

    /// <summary>Opens the training of the hero in the party's first slot.</summary>
    public Button trainingButton;

    public void OnClickStart()
    {
        dungeonSO.enemies.Clear();
        dungeonSO.bosses.Clear();
        if (GameConstants.Instance.allEnemies.enemies.Find(enemy => enemy.monsterName == enemyName.Text) is not { } found)
        {
            CustomDebug.LogError("No enemy found!");
            return;
        }
        (found.IsBoss ? dungeonSO.bosses : dungeonSO.enemies).Add(found);
        _ = new TestSceneModifier(bossInvulnerableToggle.IsOn, heroInvulnerableToggle.IsOn);
        EventManager.OpenLoadingPanel(GameConstants.Instance.Landscape(dungeonSO.biome)!.sceneName, dungeonSO);
        GlobalVariables.Instance.gameState = GameState.LoadingGameScene;
    }

    protected override void Enabled()
    {
        enemyName.Text = "Sir Stabs-a-Lot";
        trainingButton.Interactable = GlobalVariables.Instance.selectedCharacterGroup[0] is not null;
    }
}
