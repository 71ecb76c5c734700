namespace Game;

partial class StoreItemClaimPanel
{
    /// <summary>Height of the space for the button at the lower edge of the screen.</summary>
    const float Buttons = 72;

    /// <summary>Height of the sheet with the cards, including the space for the button.</summary>
    const float SheetHeight = 268;

    /// <summary>Position of the stage, far away from all other stages.</summary>
    static readonly Vector3 StagePlace = At(-240, 0, 0);

    /// <summary>Builds the screen. It must be built after all screens that it should hide.</summary>
    public static StoreItemClaimPanel Build(Ui ui, MenuCameraController cameras, Action closed) => ui.Screen<StoreItemClaimPanel>("Reveal", reveal =>
    {
        (reveal.mainCamera, reveal.otherCameras, reveal.closed) = (cameras.mainCamera, [cameras.mapCamera, cameras.secondCamera], closed);
        reveal.BuildStage();
        ui.Box("Glass", static () => { }).Fill(new(-2000, -2000, 0, 0)).Object.Add<Image>(static glass => glass.Colour = Colour.Clear);
        reveal.headerText = ui.Label("", Text.Title).Named("Header").Top(34, down: TopPanel.Height + 10);
        reveal.descriptionText = ui.Label("", Text.Sentence).Named("Description").Top(20, down: TopPanel.Height + 46);
        reveal.skipHint = ui.Label("Tap to skip", Text.Label).Bottom(20, up: 22).Object;
        reveal.cheer = Pops(ui.Box("Cheer", () =>
        {
            ui.Layer(Emblems.Ribbon(Theme.Danger), "Ribbon");
            reveal.cheerText = ui.Localized(Text.Title.Sized(32)).Fill(new(44, 44, 1, 8));
        }).At(Anchor.UpperCenter, 0, TopPanel.Height + 4, 320, 56));
        reveal.showAcquiredLootsUi = ShowAcquiredLootsUi.Build(ui, DungeonClearMenu.TallSheet).Bottom(SheetHeight);
        reveal.showAcquiredLootsUi.KeepFree(Buttons);
        // The glow of a card may extend beyond the upper and lower edges of the list.
        reveal.showAcquiredLootsUi.scollRect.Viewport.Object.Get<RectMask>()!.Overhang = new(0, 200);
        reveal.claimButton = Pops(ui.Button("Claim", reveal.OnClickClaim, Theme.Confirm, height: 52).At(Anchor.LowerCenter, 0, 15, 240, 52));
    }, hidden: true);

    void BuildStage()
    {
        var stage = new SceneObject("Reveal Stage") { Transform = { Position = StagePlace } };
        secondaryCamera = new("Reveal Camera", stage.Transform);
        secondaryCamera.SetActive(false);
        var eye = secondaryCamera.Add<Camera>(static camera => (camera.CullingMask, camera.Far) = (1 << SceneLayers.Stage, 50));
        (timelineBasicItem, timelinePremiumItem) = (Film<ChestFilm>("Basic Item"), Film<RoyalChestFilm>("Premium Item"));
        (timelineBasicHero, timelinePremiumHero) = (Film<TavernFilm>("Basic Hero"), Film<GuildFilm>("Premium Hero"));

        SceneObject Film<T>(string name) where T : RevealFilm, new()
        {
            var cutScene = new SceneObject(name, stage.Transform);
            cutScene.SetActive(false);
            cutScene.Add<Timeline>(static timeline => timeline.PlaysOnActivation = false);
            cutScene.Add<T>(film => (film.eye, film.ended) = (eye, ActivateResultsUi));
            return cutScene;
        }
    }

    /// <summary>Hides an object and makes it grow from its middle whenever it is shown.</summary>
    static SceneObject Pops(EngineObject thing)
    {
        var rect = Placing.RectOf(thing);
        rect.AnchoredPosition += (new Vector2(.5f) - rect.Pivot) * rect.SizeDelta;
        rect.Pivot = new(.5f);
        rect.Object.Pops(from: .4f, seconds: .3f);
        return thing.Hidden();
    }
}
