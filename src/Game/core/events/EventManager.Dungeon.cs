namespace Game;

// Events during a run through a dungeon.
public static partial class EventManager
{
    public static void ActivateHitExplosionParticle(Transform transform) => Required(OnActivateHitExplosionParticle)(transform);
    public static ActivateHitExplosionParticleAction? OnActivateHitExplosionParticle;
    public delegate void ActivateHitExplosionParticleAction(Transform transform);

    public static void AddBossToCameraFollow(SceneObject bossObj) => Required(OnAddBossToCameraFollow)(bossObj);
    public static AddBossToCameraFollowAction? OnAddBossToCameraFollow;
    public delegate void AddBossToCameraFollowAction(SceneObject bossObj);

    /// <summary>
    /// Adds an enemy to the fighters that the camera keeps in view. If <paramref name="add"/> is false, removes the enemy.
    /// </summary>
    public static void AddEnemyToCameraFollow(SceneObject enemyObj, bool add) => Required(OnAddEnemyToCameraFollow)(enemyObj, add);
    public static AddEnemyToCameraFollowAction? OnAddEnemyToCameraFollow;
    public delegate void AddEnemyToCameraFollowAction(SceneObject enemyObj, bool add);

    /// <summary>Raised when no enemy is left whom the party must defeat. Can be raised more than once.</summary>
    public static void AllEnemiesDied() => Required(OnAllEnemiesDied)();
    public static AllEnemiesDiedAction? OnAllEnemiesDied;
    public delegate void AllEnemiesDiedAction();

    /// <summary>Raised when enough enemies have appeared for the party to enter. Can be raised more than once.</summary>
    public static void AllEnemiesInstantiated() => Required(OnAllEnemiesInstantiated)();
    public static AllEnemiesInstantiatedAction? OnAllEnemiesInstantiated;
    public delegate void AllEnemiesInstantiatedAction();

    public static void BossEnrageStateChanged(Enemy_Boss boss, bool isEnraged) => OnBossEnrageStateChanged?.Invoke(boss, isEnraged);
    public static BossEnrageStateChangedAction? OnBossEnrageStateChanged;
    public delegate void BossEnrageStateChangedAction(Enemy_Boss boss, bool isEnraged);

    public static void BossRoomGateStateChanged(bool isOpen) => OnBossRoomGateStateChanged?.Invoke(isOpen);
    public static BossRoomGateStateChangedAction? OnBossRoomGateStateChanged;
    public delegate void BossRoomGateStateChangedAction(bool isOpen);

    /// <summary>Raised when a boss's model has been loaded.</summary>
    public static void BossSpawned(SceneObject bossObj) => Required(OnBossSpawned)(bossObj);
    public static BossSpawnedAction? OnBossSpawned;
    public delegate void BossSpawnedAction(SceneObject bossObj);

    /// <summary>Raised when the marker of a hero is tapped.</summary>
    public static void CharacterIndicatorClickedInGame(Character_Data characterData) =>
        Required(OnCharacterIndicatorClickedInGame)(characterData);
    public static CharacterIndicatorClickedInGameAction? OnCharacterIndicatorClickedInGame;
    public delegate void CharacterIndicatorClickedInGameAction(Character_Data characterData);

    /// <summary>Replaces the dungeon's layout by a new one, for example because the heroes can't walk through the old one.</summary>
    public static void ClearAndRegenerateDungeon() => Required(OnClearAndRegenerateDungeon)();
    public static ClearAndRegenerateDungeonAction? OnClearAndRegenerateDungeon;
    public delegate void ClearAndRegenerateDungeonAction();

    /// <summary>Drops random loot at this place. The chances depend on the source of the loot.</summary>
    public static void CreateDrop(Transform transform, CreateDropType createDropType, DropFrom dropFrom) =>
        Required(OnCreateDrop)(transform, createDropType, dropFrom);
    public static CreateDropAction? OnCreateDrop;
    public delegate void CreateDropAction(Transform transform, CreateDropType createDropType, DropFrom dropFrom);

    /// <summary>Raised when a run is won or lost.</summary>
    public static void DungeonCompleted(bool isSuccesfull, int dungeonId) =>
        NotifyAll(Required(OnDungeonCompleted), (isSuccesfull, dungeonId),
            static (handler, args) => handler(args.isSuccesfull, args.dungeonId));
    public static DungeonCompletedAction? OnDungeonCompleted;
    public delegate void DungeonCompletedAction(bool isSuccesfull, int dungeonId);

    /// <summary>Raised when the layout is built and the heroes can walk through it.</summary>
    public static void DungeonGenerationFinished() => Required(OnDungeonGenerationFinished)();
    public static DungeonGenerationFinishedAction? OnDungeonGenerationFinished;
    public delegate void DungeonGenerationFinishedAction();

    /// <summary>Raised when an enemy dies, after he was removed from the enemies of his tile.</summary>
    public static void EnemyDied(Enemy_Base enemy) => NotifyAll(Required(OnEnemyDied), enemy, static (handler, enemy) => handler(enemy));
    public static EnemyDiedAction? OnEnemyDied;
    public delegate void EnemyDiedAction(Enemy_Base enemy);

    /// <summary>Builds the layout of the current dungeon.</summary>
    public static void GenerateDungeon() => OnGenerateDungeon?.Invoke();
    public static GenerateDungeonAction? OnGenerateDungeon;
    public delegate void GenerateDungeonAction();

    /// <summary>Returns the heroes of the run in party order, dead ones included. Null outside a dungeon.</summary>
    public static List<SceneObject>? GetActivePlayableCharacters() => OnGetActivePlayableCharacters?.Invoke();
    public static GetActivePlayableCharactersAction? OnGetActivePlayableCharacters;
    public delegate List<SceneObject>? GetActivePlayableCharactersAction();

    public static SceneObject? GetBossObject() => Required(OnGetBossObject)();
    public static GetBossObjectAction? OnGetBossObject;
    public delegate SceneObject? GetBossObjectAction();

    /// <summary>Requests all places where a chest can stand. Each place responds with <see cref="GiveChestSpawnPositions"/>.</summary>
    public static void GetChestSpawnPositions() => Required(OnGetChestSpawnPositions)();
    public static GetChestSpawnPositionsAction? OnGetChestSpawnPositions;
    public delegate void GetChestSpawnPositionsAction();

    /// <summary>
    /// Returns the enemy with the shortest path from the agent, on the tile that the heroes are clearing. An enemy without a path counts as
    /// the closest.
    /// </summary>
    public static Enemy_Base? GetClosestEnemy(WalkAgent agent) => Required(OnGetClosestEnemy)(agent);
    public static GetClosestEnemyAction? OnGetClosestEnemy;
    public delegate Enemy_Base? GetClosestEnemyAction(WalkAgent agent);

    /// <summary>
    /// Returns the enemies within a range, in the part of the dungeon that is being cleared. The distance is a straight line if
    /// useRealDistance is true, otherwise the length of the way to walk.
    /// </summary>
    public static List<Enemy_Base> GetEnemiesByRange(WalkAgent agent, float range, bool useRealDistance) =>
        Required(OnGetEnemiesByRange)(agent, range, useRealDistance);
    public static GetEnemiesByRangeAction? OnGetEnemiesByRange;
    public delegate List<Enemy_Base> GetEnemiesByRangeAction(WalkAgent agent, float range, bool useRealDistance);

    /// <summary>Returns how many enemies of this run are dead.</summary>
    public static int GetKilledEnemyAmount() => Required(OnGetKilledEnemyAmount)();
    public static GetKilledEnemyAmountAction? OnGetKilledEnemyAmount;
    public delegate int GetKilledEnemyAmountAction();

    public static int GetSpawnedEnemyCount() => Required(OnGetSpawnedEnemyCount)();
    public static GetSpawnedEnemyCountAction? OnGetSpawnedEnemyCount;
    public delegate int GetSpawnedEnemyCountAction();

    public static void GiveChestSpawnPositions(Transform tf) => Required(OnGiveChestSpawnPositions)(tf);
    public static GiveChestSpawnPositionsAction? OnGiveChestSpawnPositions;
    public delegate void GiveChestSpawnPositionsAction(Transform tf);

    /// <summary>Raised when a caged hero has been freed and joins the player's heroes.</summary>
    public static void HeroRescued(Character_Data characterData) =>
        NotifyAll(OnHeroRescued, characterData, static (handler, characterData) => handler(characterData));
    public static HeroRescuedAction? OnHeroRescued;
    public delegate void HeroRescuedAction(Character_Data characterData);

    /// <summary>Raised when a cut-scene of the first fight has ended: 0 is the opening, 1 the boss's entrance, 2 the ending.</summary>
    public static void InGameTimelineFinished(int index) => Required(OnInGameTimelineFinished)(index);
    public static InGameTimelineFinishedAction? OnInGameTimelineFinished;
    public delegate void InGameTimelineFinishedAction(int index);

    /// <summary>Places the enemies of the run in the dungeon.</summary>
    public static void InstantiateEnemiesInGame() => Required(OnInstantiateEnemiesInGame)();
    public static InstantiateEnemiesInGameAction? OnInstantiateEnemiesInGame;
    public delegate void InstantiateEnemiesInGameAction();

    public static void InstantiatePlayableCharactersInGame() => Required(OnInstantiatePlayableCharactersInGame)();
    public static InstantiatePlayableCharactersInGameAction? OnInstantiatePlayableCharactersInGame;
    public delegate void InstantiatePlayableCharactersInGameAction();

    public static void ItemDropInGame(Item item) => NotifyAll(OnItemDropInGame, item, static (handler, item) => handler(item));
    public static ItemDropInGameAction? OnItemDropInGame;
    public delegate void ItemDropInGameAction(Item item);

    /// <summary>Shows the result of the run.</summary>
    public static void OpenEndGameUi(bool isCompleted, bool isInvaded) =>
        NotifyAll(Required(OnOpenEndGameUi), (isCompleted, isInvaded), static (handler, args) => handler(args.isCompleted, args.isInvaded));
    public static OpenEndGameUiAction? OnOpenEndGameUi;
    public delegate void OpenEndGameUiAction(bool isCompleted, bool isInvaded);

    /// <summary>Plays a cut-scene of the first fight: 0 is the opening, 1 the boss's entrance, 2 the ending.</summary>
    public static void PlayInGameTimeline(int index) => Required(OnPlayInGameTimeline)(index);
    public static PlayInGameTimelineAction? OnPlayInGameTimeline;
    public delegate void PlayInGameTimelineAction(int index);

    /// <summary>Raised when a hero's model has been loaded.</summary>
    public static void PlayableCharacterInstantiatedInGame(PlayableCharacter_Base character) =>
        Required(OnPlayableCharacterInstantiatedInGame)(character);
    public static PlayableCharacterInstantiatedInGameAction? OnPlayableCharacterInstantiatedInGame;
    public delegate void PlayableCharacterInstantiatedInGameAction(PlayableCharacter_Base character);

    /// <summary>Raised when the party has appeared. All handlers get the same list, from which dead heroes are removed later.</summary>
    public static void PlayableGroupInstantiated(List<PlayableCharacter_Base> playableGroup) =>
        Required(OnPlayableGroupInstantiated)(playableGroup);
    public static PlayableGroupInstantiatedAction? OnPlayableGroupInstantiated;
    public delegate void PlayableGroupInstantiatedAction(List<PlayableCharacter_Base> playableGroup);

    public static void RemoveBossFromCameraFollow(SceneObject bossObj) => Required(OnRemoveBossFromCameraFollow)(bossObj);
    public static RemoveBossFromCameraFollowAction? OnRemoveBossFromCameraFollow;
    public delegate void RemoveBossFromCameraFollowAction(SceneObject bossObj);

    /// <summary>Shows a number, such as damage, that rises from a fighter.</summary>
    public static void SetCombatText(Vector3 position, CombatTextType type, double amount) =>
        Required(OnSetCombatText)(position, type, amount);
    public static SetCombatTextAction? OnSetCombatText;
    public delegate void SetCombatTextAction(Vector3 position, CombatTextType type, double amount);

    /// <summary>Shows the amount of gold that a hero has picked up, as a number that rises from this place.</summary>
    public static void SetGoldPickupText(Vector3 position, double amount) => Required(OnSetGoldPickupText)(position, amount);
    public static SetGoldPickupTextAction? OnSetGoldPickupText;
    public delegate void SetGoldPickupTextAction(Vector3 position, double amount);

    public static void ShakeCamera(CameraShakeOptions cameraShakeOptions) => OnShakeCamera?.Invoke(cameraShakeOptions);
    public static ShakeCameraAction? OnShakeCamera;
    public delegate void ShakeCameraAction(CameraShakeOptions cameraShakeOptions);

    /// <summary>Creates an enemy during a run, exactly at this position or near it. Returns null if that isn't possible.</summary>
    public static SceneObject? SpawnSurpriseEnemy(
        Enemy_SO enemySO, Vector3 position, Quaternion rotation, bool exactPosition, EnemySpawnPoints? owningTile) =>
        Required(OnSpawnSurpriseEnemy)(enemySO, position, rotation, exactPosition, owningTile);
    public static SpawnSurpriseEnemyAction? OnSpawnSurpriseEnemy;
    public delegate SceneObject? SpawnSurpriseEnemyAction(
        Enemy_SO enemySO, Vector3 position, Quaternion rotation, bool exactPosition, EnemySpawnPoints? owningTile);

    /// <summary>Raised when the fight begins.</summary>
    public static void StartDungeonGameplay() => NotifyAll(Required(OnStartDungeonGameplay), static handler => handler());
    public static StartDungeonGameplayAction? OnStartDungeonGameplay;
    public delegate void StartDungeonGameplayAction();

    /// <summary>Raised when a hero begins to use his ultimate.</summary>
    public static void UltimateUsed(Character_Data character, Skill_Data skillData) => Required(OnUltimateUsed)(character, skillData);
    public static UltimateUsedAction? OnUltimateUsed;
    public delegate void UltimateUsedAction(Character_Data character, Skill_Data skillData);
}
