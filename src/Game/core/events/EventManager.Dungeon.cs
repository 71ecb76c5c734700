namespace Game;

// Events of one run through a dungeon.
public static partial class EventManager
{
    public static void ActivateHitExplosionParticle(Transform transform) => Required(OnActivateHitExplosionParticle)(transform);
    public static ActivateHitExplosionParticleAction? OnActivateHitExplosionParticle;
    public delegate void ActivateHitExplosionParticleAction(Transform transform);

    public static void AddBossToCameraFollow(SceneObject bossObj) => Required(OnAddBossToCameraFollow)(bossObj);
    public static AddBossToCameraFollowAction? OnAddBossToCameraFollow;
    public delegate void AddBossToCameraFollowAction(SceneObject bossObj);

    /// <summary>Takes the enemy into the camera's frame, or out of it.</summary>
    public static void AddEnemyToCameraFollow(SceneObject enemyObj, bool add) => Required(OnAddEnemyToCameraFollow)(enemyObj, add);
    public static AddEnemyToCameraFollowAction? OnAddEnemyToCameraFollow;
    public delegate void AddEnemyToCameraFollowAction(SceneObject enemyObj, bool add);

    /// <summary>The run is won. May come more than once.</summary>
    public static void AllEnemiesDied() => Required(OnAllEnemiesDied)();
    public static AllEnemiesDiedAction? OnAllEnemiesDied;
    public delegate void AllEnemiesDiedAction();

    /// <summary>Enough enemies stand for the party to come. May come more than once.</summary>
    public static void AllEnemiesInstantiated() => Required(OnAllEnemiesInstantiated)();
    public static AllEnemiesInstantiatedAction? OnAllEnemiesInstantiated;
    public delegate void AllEnemiesInstantiatedAction();

    public static void BossEnrageStateChanged(Enemy_Boss boss, bool isEnraged) => OnBossEnrageStateChanged?.Invoke(boss, isEnraged);
    public static BossEnrageStateChangedAction? OnBossEnrageStateChanged;
    public delegate void BossEnrageStateChangedAction(Enemy_Boss boss, bool isEnraged);

    public static void BossRoomGateStateChanged(bool isOpen) => OnBossRoomGateStateChanged?.Invoke(isOpen);
    public static BossRoomGateStateChangedAction? OnBossRoomGateStateChanged;
    public delegate void BossRoomGateStateChangedAction(bool isOpen);

    /// <summary>The boss's model is there.</summary>
    public static void BossSpawned(SceneObject bossObj) => Required(OnBossSpawned)(bossObj);
    public static BossSpawnedAction? OnBossSpawned;
    public delegate void BossSpawnedAction(SceneObject bossObj);

    /// <summary>A hero's marker was tapped: the camera goes there.</summary>
    public static void CharacterIndicatorClickedInGame(Character_Data characterData) =>
        Required(OnCharacterIndicatorClickedInGame)(characterData);
    public static CharacterIndicatorClickedInGameAction? OnCharacterIndicatorClickedInGame;
    public delegate void CharacterIndicatorClickedInGameAction(Character_Data characterData);

    /// <summary>The layout can't be walked through; builds another one.</summary>
    public static void ClearAndRegenerateDungeon() => Required(OnClearAndRegenerateDungeon)();
    public static ClearAndRegenerateDungeonAction? OnClearAndRegenerateDungeon;
    public delegate void ClearAndRegenerateDungeonAction();

    /// <summary>Asks for loot at this place.</summary>
    public static void CreateDrop(Transform transform, CreateDropType createDropType, DropFrom dropFrom) =>
        Required(OnCreateDrop)(transform, createDropType, dropFrom);
    public static CreateDropAction? OnCreateDrop;
    public delegate void CreateDropAction(Transform transform, CreateDropType createDropType, DropFrom dropFrom);

    /// <summary>The run is decided. On a loss the dungeon was entered, but not won.</summary>
    public static void DungeonCompleted(bool isSuccesfull, int dungeonId) =>
        Tell(Required(OnDungeonCompleted), (isSuccesfull, dungeonId), static (hear, news) => hear(news.isSuccesfull, news.dungeonId));
    public static DungeonCompletedAction? OnDungeonCompleted;
    public delegate void DungeonCompletedAction(bool isSuccesfull, int dungeonId);

    /// <summary>The layout stands and can be walked through.</summary>
    public static void DungeonGenerationFinished() => Required(OnDungeonGenerationFinished)();
    public static DungeonGenerationFinishedAction? OnDungeonGenerationFinished;
    public delegate void DungeonGenerationFinishedAction();

    /// <summary>Raised after the enemy has left the list of its tile.</summary>
    public static void EnemyDied(Enemy_Base enemy) => Tell(Required(OnEnemyDied), enemy, static (hear, enemy) => hear(enemy));
    public static EnemyDiedAction? OnEnemyDied;
    public delegate void EnemyDiedAction(Enemy_Base enemy);

    /// <summary>Builds the layout of the current dungeon.</summary>
    public static void GenerateDungeon() => OnGenerateDungeon?.Invoke();
    public static GenerateDungeonAction? OnGenerateDungeon;
    public delegate void GenerateDungeonAction();

    /// <summary>The heroes alive in the dungeon, in party order.</summary>
    public static List<SceneObject>? GetActivePlayableCharacters() => OnGetActivePlayableCharacters?.Invoke();
    public static GetActivePlayableCharactersAction? OnGetActivePlayableCharacters;
    public delegate List<SceneObject>? GetActivePlayableCharactersAction();

    public static SceneObject? GetBossObject() => Required(OnGetBossObject)();
    public static GetBossObjectAction? OnGetBossObject;
    public delegate SceneObject? GetBossObjectAction();

    /// <summary>Every place for a chest answers with <see cref="GiveChestSpawnPositions"/>.</summary>
    public static void GetChestSpawnPositions() => Required(OnGetChestSpawnPositions)();
    public static GetChestSpawnPositionsAction? OnGetChestSpawnPositions;
    public delegate void GetChestSpawnPositionsAction();

    /// <summary>The enemy nearest to this fighter.</summary>
    public static Enemy_Base? GetClosestEnemy(WalkAgent agent) => Required(OnGetClosestEnemy)(agent);
    public static GetClosestEnemyAction? OnGetClosestEnemy;
    public delegate Enemy_Base? GetClosestEnemyAction(WalkAgent agent);

    /// <summary>Enemies in reach of this fighter, along the way to walk or as the crow flies.</summary>
    public static List<Enemy_Base> GetEnemiesByRange(WalkAgent agent, float range, bool useRealDistance) =>
        Required(OnGetEnemiesByRange)(agent, range, useRealDistance);
    public static GetEnemiesByRangeAction? OnGetEnemiesByRange;
    public delegate List<Enemy_Base> GetEnemiesByRangeAction(WalkAgent agent, float range, bool useRealDistance);

    /// <summary>How many of the spawned enemies are dead.</summary>
    public static int GetKilledEnemyAmount() => Required(OnGetKilledEnemyAmount)();
    public static GetKilledEnemyAmountAction? OnGetKilledEnemyAmount;
    public delegate int GetKilledEnemyAmountAction();

    public static int GetSpawnedEnemyCount() => Required(OnGetSpawnedEnemyCount)();
    public static GetSpawnedEnemyCountAction? OnGetSpawnedEnemyCount;
    public delegate int GetSpawnedEnemyCountAction();

    public static void GiveChestSpawnPositions(Transform tf) => Required(OnGiveChestSpawnPositions)(tf);
    public static GiveChestSpawnPositionsAction? OnGiveChestSpawnPositions;
    public delegate void GiveChestSpawnPositionsAction(Transform tf);

    /// <summary>A caged hero was freed and joins the roster.</summary>
    public static void HeroRescued(Character_Data characterData) =>
        Tell(OnHeroRescued, characterData, static (hear, characterData) => hear(characterData));
    public static HeroRescuedAction? OnHeroRescued;
    public delegate void HeroRescuedAction(Character_Data characterData);

    /// <summary>0 is the opening of the first fight, 2 its end.</summary>
    public static void InGameTimelineFinished(int index) => Required(OnInGameTimelineFinished)(index);
    public static InGameTimelineFinishedAction? OnInGameTimelineFinished;
    public delegate void InGameTimelineFinishedAction(int index);

    /// <summary>Places the enemies of the run.</summary>
    public static void InstantiateEnemiesInGame() => Required(OnInstantiateEnemiesInGame)();
    public static InstantiateEnemiesInGameAction? OnInstantiateEnemiesInGame;
    public delegate void InstantiateEnemiesInGameAction();

    public static void InstantiatePlayableCharactersInGame() => Required(OnInstantiatePlayableCharactersInGame)();
    public static InstantiatePlayableCharactersInGameAction? OnInstantiatePlayableCharactersInGame;
    public delegate void InstantiatePlayableCharactersInGameAction();

    public static void ItemDropInGame(Item item) => Tell(OnItemDropInGame, item, static (hear, item) => hear(item));
    public static ItemDropInGameAction? OnItemDropInGame;
    public delegate void ItemDropInGameAction(Item item);

    /// <summary>The run is over: the result is shown.</summary>
    public static void OpenEndGameUi(bool isCompleted, bool isInvaded) =>
        Tell(Required(OnOpenEndGameUi), (isCompleted, isInvaded), static (hear, news) => hear(news.isCompleted, news.isInvaded));
    public static OpenEndGameUiAction? OnOpenEndGameUi;
    public delegate void OpenEndGameUiAction(bool isCompleted, bool isInvaded);

    /// <summary>0 is the opening of the first fight, 2 its end.</summary>
    public static void PlayInGameTimeline(int index) => Required(OnPlayInGameTimeline)(index);
    public static PlayInGameTimelineAction? OnPlayInGameTimeline;
    public delegate void PlayInGameTimelineAction(int index);

    /// <summary>The hero's model is there.</summary>
    public static void PlayableCharacterInstantiatedInGame(PlayableCharacter_Base character) =>
        Required(OnPlayableCharacterInstantiatedInGame)(character);
    public static PlayableCharacterInstantiatedInGameAction? OnPlayableCharacterInstantiatedInGame;
    public delegate void PlayableCharacterInstantiatedInGameAction(PlayableCharacter_Base character);

    /// <summary>The whole party stands. The list stays in use; dead heroes are taken out of it.</summary>
    public static void PlayableGroupInstantiated(List<PlayableCharacter_Base> playableGroup) =>
        Required(OnPlayableGroupInstantiated)(playableGroup);
    public static PlayableGroupInstantiatedAction? OnPlayableGroupInstantiated;
    public delegate void PlayableGroupInstantiatedAction(List<PlayableCharacter_Base> playableGroup);

    public static void RemoveBossFromCameraFollow(SceneObject bossObj) => Required(OnRemoveBossFromCameraFollow)(bossObj);
    public static RemoveBossFromCameraFollowAction? OnRemoveBossFromCameraFollow;
    public delegate void RemoveBossFromCameraFollowAction(SceneObject bossObj);

    /// <summary>A number that rises from a fighter.</summary>
    public static void SetCombatText(Vector3 position, CombatTextType type, double amount) =>
        Required(OnSetCombatText)(position, type, amount);
    public static SetCombatTextAction? OnSetCombatText;
    public delegate void SetCombatTextAction(Vector3 position, CombatTextType type, double amount);

    /// <summary>An amount that rises from picked-up gold.</summary>
    public static void SetGoldPickupText(Vector3 position, double amount) => Required(OnSetGoldPickupText)(position, amount);
    public static SetGoldPickupTextAction? OnSetGoldPickupText;
    public delegate void SetGoldPickupTextAction(Vector3 position, double amount);

    public static void ShakeCamera(CameraShakeOptions cameraShakeOptions) => OnShakeCamera?.Invoke(cameraShakeOptions);
    public static ShakeCameraAction? OnShakeCamera;
    public delegate void ShakeCameraAction(CameraShakeOptions cameraShakeOptions);

    /// <summary>Places one more enemy during a run, on or near the position.</summary>
    public static SceneObject? SpawnSurpriseEnemy(
        Enemy_SO enemySO, Vector3 position, Quaternion rotation, bool exactPosition, EnemySpawnPoints? owningTile) =>
        Required(OnSpawnSurpriseEnemy)(enemySO, position, rotation, exactPosition, owningTile);
    public static SpawnSurpriseEnemyAction? OnSpawnSurpriseEnemy;
    public delegate SceneObject? SpawnSurpriseEnemyAction(
        Enemy_SO enemySO, Vector3 position, Quaternion rotation, bool exactPosition, EnemySpawnPoints? owningTile);

    /// <summary>The fight begins.</summary>
    public static void StartDungeonGameplay() => Tell(Required(OnStartDungeonGameplay), static hear => hear());
    public static StartDungeonGameplayAction? OnStartDungeonGameplay;
    public delegate void StartDungeonGameplayAction();

    /// <summary>A hero has used its ultimate.</summary>
    public static void UltimateUsed(Character_Data character, Skill_Data skillData) => Required(OnUltimateUsed)(character, skillData);
    public static UltimateUsedAction? OnUltimateUsed;
    public delegate void UltimateUsedAction(Character_Data character, Skill_Data skillData);
}
