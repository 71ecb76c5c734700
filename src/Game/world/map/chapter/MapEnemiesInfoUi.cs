namespace Game;

/// <summary>Shows the portraits of a dungeon's enemies, from the boss to the minions.</summary>
public sealed partial class MapEnemiesInfoUi : Component
{
    public MonsterGridLayout minionContainer, eliteContainer, miniBossContainer, bossContainer;
    public Template minionUi, eliteUi, miniBossUi, bossUi;
    public List<MapMobTypeContainerUi> instantiatedUis = [];

    public void Init(DungeonData_SO dungeonSO)
    {
        instantiatedUis.ForEach(static entry => Destroy(entry.Hidden()));
        instantiatedUis.Clear();
        foreach (var enemy in dungeonSO.Enemies)
        {
            if (enemy.enemyType == EnemyType.Elite)
                Add(enemy, eliteUi, eliteContainer);
            else if (enemy.enemyType == EnemyType.MiniBoss)
                Add(enemy, miniBossUi, miniBossContainer);
            else if (enemy.enemyType == EnemyType.Minion && !instantiatedUis.Exists(entry => entry.enemy.imgRef == enemy.imgRef))
                Add(enemy, minionUi, minionContainer);
        }
        foreach (var boss in dungeonSO.Bosses)
            Add(boss, bossUi, bossContainer);
        Arrange();

        void Add(Enemy_SO enemy, Template template, MonsterGridLayout container)
        {
            var entry = Instantiate<MapMobTypeContainerUi>(template, container.Transform);
            entry.Init(dungeonSO, enemy);
            instantiatedUis.Add(entry);
        }
    }
}

/// <summary>Shows one enemy, with its type of attack and the element that it resists.</summary>
public sealed class MapMobTypeContainerUi : Component
{
    public AddressableImage enemyImage;
    public Image? enemyAttackTypeIcon;
    public Image enemyResistIcon;
    public Label? mobName;
    public Enemy_SO enemy;

    public Enemy_SO Enemy => enemy;

    public void Init(DungeonData_SO dungeon, Enemy_SO enemy)
    {
        this.enemy = enemy;
        enemyImage.LoadImageAsync(enemy.imgRef);
        enemyAttackTypeIcon?.Sprite = GameConstants.Instance.attackTypeUiImgs.Find(row => row.attackType == enemy.enemyAttackType).attackTypeImg;
        mobName?.Text = enemy.monsterName;

        var resistance = dungeon.DungeonResistanceData;
        ElementType? element = resistance.hasDungeonGeneralResistance ? resistance.dungeonResistanceElementType
            : resistance.bossHasResistance && enemy.IsBoss ? resistance.bossResistanceElementType : null;
        enemyResistIcon.Object.SetActive(element is not null);
        var look = GameConstants.Instance.LookOf(element);
        (enemyResistIcon.Sprite, enemyResistIcon.Colour) = (look.elementIcon24px, Colour.FromHtml(look.colorCode));
    }
}
