namespace Game;

/// <summary>Builds what the main scene shows behind its screens: the camp, with the party at the fire.</summary>
public static class CampSite
{
    /// <summary>Scale of the heroes at the fire. They are a little too large, so that their faces can be recognised.</summary>
    const float HeroSize = 1.2f;

    static readonly Template Hero = new("Camp Hero", static hero =>
    {
        hero.Layer = SceneLayers.CampHero;
        hero.Transform.LocalScale = new(HeroSize);
        hero.Add<CapsuleCollider>(static body => (body.Radius, body.Height, body.Centre) = (.55f, 1.7f, At(0, .8f, 0)));
        hero.Add<SimpleDecalProjector>(static shadow => shadow.projectorTemplate = Projectors.Shadow);
        var click = hero.Add<OpenCharacterPanelFromClickingOnCharacter>();
        hero.Add<FingerSelectable>().Selected.Bind(_ => click.OpenCharacterPanel());
        hero.Add<PlayableCharacter_InMenu>(holder => holder.AddParts(hero));
    });

    /// <summary>
    /// Builds the camp. Must be called after all other parts of the main scene are built: if the party
    /// is empty, the camp raises <see cref="EventManager.OnMainSceneLoaded"/> as soon as it is created.
    /// </summary>
    public static void Build(Ui mainCanvas, MenuCameraController cameras)
    {
        Camp.Build().Add<Sunlight>(static sun => sun.Mood = Camp.Mood);
        BatParticleMainScene.Build(Camp.Gateway);
        cameras.Object.Add<AudioListener>();
        SplashLoadingMainMenuController.Build(mainCanvas.Here.Object, cameras);

        var party = new SceneObject("CharacterInstantiator");
        party.Add<MainSceneCharacterInstantiator>(seats =>
        {
            seats.characterObj = Hero;
            foreach (var (place, turn) in Camp.Seats)
            {
                var seat = new SceneObject("Seat", party.Transform) { Transform = { Position = place, Rotation = Euler(0, turn, 0) } };
                seats.spawnPoints.Add(seat.Transform);
            }
        });
    }
}
