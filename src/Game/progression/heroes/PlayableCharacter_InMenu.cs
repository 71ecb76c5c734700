/*
 * Loads the model for a hero's class and instantiates it under this component's Transform. Init
 * starts loading without waiting for it, and the camp's count advances through
 * CharacterInstantiated even after a failure.
 */
namespace Game;

/// <summary>A hero of the party, standing in the camp.</summary>
public sealed class PlayableCharacter_InMenu : Component
{
    public Character_Data characterData;
    /// <summary>
    /// Held for as long as the hero stands in the camp; Destroyed releases it.
    /// </summary>
    AssetHandle<Template>? _model;

    public Character_Data CharacterData => characterData;

    public void Init(Character_Data characterSO, MainSceneCharacterInstantiator mainSceneCharacterInstantiator)
    {
        characterData = characterSO;
        // Nobody awaits this task, so ShowModel must catch and log loading errors itself.
        _ = ShowModel(mainSceneCharacterInstantiator);
    }

    protected override void Destroyed() => _model?.Release();

    async Task ShowModel(MainSceneCharacterInstantiator camp)
    {
        try
        {
            string address = GameConstants.Instance.GetCharacterDataSO(characterData.characterClass)?.classPrefabAddressable ?? "";
            _model = Assets.Load<Template>(address);
            var model = await _model.Task;
            // Destroyed can run during the await, so a missing model is an error only while this
            // component still exists.
            if (model != null)
                Instantiate(model, Transform);
            else if (!IsDestroyed)
                CustomDebug.LogError($"There is no model \"{address}\" for a {characterData.characterClass}.", Object);
        }
        catch (Exception error)
        {
            Log.Error(error, this);
        }
        // The main scene waits for this hero, with or without a model.
        if (camp != null)
            camp.CharacterInstantiated();
    }
}
