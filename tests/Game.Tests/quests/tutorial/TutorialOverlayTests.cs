/*
 * Checks what the tutorial panel does on the screen: how its words appear, what it points at,
 * which taps it lets through and when it stops the clock. At starts a RealGame from a stored place
 * in the course and lets a Novice play up to the wanted step. The tests then move things in the
 * scene or tap, advance the world by an exact time, and compare the shown step, the target and the
 * clock. Panel, Clock and Preferences are reached statically, so each test needs its own running
 * game, which it disposes at the end.
 */
using Tests;

namespace Game.Tests;

public sealed class TutorialOverlayTests
{
    static TutorialPanel Panel => TutorialPanel.Current!;

    /// <summary>
    /// The index is the place in the list of steps, the stepId is the tutorialId of a step; the two
    /// are not interchangeable. The place is stored in the preparation, before the novice starts to
    /// play. The caller has to dispose the game.
    /// </summary>
    static RealGame At(int index, int stepId)
    {
        // With some other seeds, a wall would hide the things that these tests put into the air.
        var game = new RealGame(isReturning: false, seed: 4, prepare: () => Preferences.Set("TutorialStep_0", index));
        new Novice().PlayTo(stepId);
        return game;
    }

    [Fact]
    public void WordsTypeThemselvesWhileTheFightStandsAndATapCompletesThem()
    {
        using var game = At(Lesson.Place.Welcome, Lesson.Welcome);
        var speech = Panel.Container!.speechText.tmpUi!;
        var guide = Panel.tutorialObjectsController.GetInChildren<FigureRenderer>()!;
        var (time, pose) = (Clock.Time, guide.Joints[(int)Joint.ArmL]);
        // One second types about 40 letters, and the range leaves room for a frame more or less.
        // The game time taken before must not change, while the guide's arm must move.
        World.Advance(1);
        Assert.InRange(speech.VisibleLetters, 39, 42);
        Assert.Equal(time, Clock.Time);
        Assert.NotEqual(pose, guide.Joints[(int)Joint.ArmL]);

        // The first tap lands on the pause button while words are still being typed. It completes
        // them (-1 shows every letter) but neither ends the step nor opens the menu.
        Hand.Tap(Scenes.Find<InGame_MainCanvas>()!.pauseButton.Object);
        Assert.Equal((-1, Lesson.Welcome, null), (speech.VisibleLetters, Novice.Shown?.tutorialId, Scenes.Find<PauseMenu>()));
        Hand.Tap(new Vector2(5, 5));
        Assert.Equal((null, 1f, 1), (Novice.Shown, Clock.Scale, Preferences.GetInt("TutorialStep_0")));
        Assert.DoesNotContain(Camera.All, static camera => camera.Target is not null);
    }

    [Fact]
    public void AnEnemyCountsAfterSixSecondsWithinFourAndATapOnAnyEndsTheStep()
    {
        using var game = At(Lesson.Place.Welcome, Lesson.Welcome);
        game.Truce();
        Scenes.FindAll<WalkAgent>().ForEach(static legs => legs.IsEnabled = false);
        var (near, other, hero) = (game.Enemies[0], game.Enemies[1], Vector3.Round(game.Heroes[0].Transform.Position));
        // With all heroes on one point, the height of the enemy is his distance from every one of
        // them.
        game.Heroes.ForEach(member => member.Transform.Position = hero);
        // Puts the enemy in the air above the hero. There, no wall hides him, and the distance is exact.
        void Lift(Enemy_Base enemy, float height) => enemy.Transform.Position = hero + new Vector3(0, height, 0);

        // At height 2 the enemy is near enough, but 5.9 seconds are still less than six. At 4.01
        // the time is up, but he is too far away.
        Lift(near, 2);
        Panel.EndTutorialStep();
        World.Advance(5.9);
        Assert.Null(Novice.Shown);
        Lift(near, 4.01f);
        World.Advance(3);
        Assert.Null(Novice.Shown);
        Lift(near, 3.99f);
        // This enemy is about 4.7 away (the root of 2.5² + 4²), so the step must point at the
        // other one, who is at 3.99.
        other.Transform.Position = hero + Camera.Main!.Transform.Right * 2.5f + new Vector3(0, 4, 0);
        World.Advance(.7);
        Assert.Same(near.Object, Panel.Target);

        double health = other.currentHealth;
        Hand.Tap(Scenes.Find<InGame_MainCanvas>()!.pauseButton.Object);
        Assert.Equal(Lesson.AnEnemy, Novice.Shown?.tutorialId);
        // The tapped enemy isn't the target, yet the tap ends the step and also hurts him. The
        // next step is current but not shown yet.
        Hand.Tap(other.Object);
        Assert.Equal((null, Lesson.AVase), (Novice.Shown, EventManager.GetCurrentTutorialStep()!.tutorialId));
        Assert.True(other.currentHealth < health);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AVaseBehindAChestOrAWallIsNotPointedAt()
    {
        using var game = At(Lesson.Place.Welcome, Lesson.AnEnemy);
        var chest = Scenes.Find<ChestInGame>()!;
        var vase = Scenes.FindAll<VaseBreak>()[0];
        // With a single vase left, the step can't turn to another one when this one is covered.
        Scenes.FindAll<VaseBreak>().Skip(1).ToList().ForEach(static other => other.Object.SetActive(false));
        new Novice().PlayUntil(static () => EventManager.GetCurrentTutorialStep()!.tutorialId == Lesson.AVase);
        game.Truce();
        Scenes.FindAll<WalkAgent>().ForEach(static legs => legs.IsEnabled = false);
        // In the air, no wall and no fighter hides the vase.
        vase.Transform.Position = game.Heroes[1].Transform.Position + new Vector3(1.2f, 2, .5f);
        // Puts the chest 8% of the way from the vase to the camera, so that it covers the vase.
        chest.Transform.Position = Vector3.Lerp(vase.Transform.Position, Camera.Main!.Transform.Position, .08f);
        World.Advance(6);
        Assert.Null(Novice.Shown);

        // Like most walls, this one has a shape but no collider.
        var wall = new SceneObject("Wall") { Layer = Marks.WallLayer }.Add<MeshRenderer>(static wall => wall.Shape = new Shape().Box(new(-.5f), new(.5f), Colour.White));
        wall.Transform.Position = chest.Transform.Position;
        chest.Object.SetActive(false);
        World.Advance(2);
        Assert.Null(Novice.Shown);

        // The camera hides the wall, so only its shadow is drawn.
        wall.Shadows = ShadowMode.ShadowsOnly;
        World.Advance(2);
        Assert.Equal((Lesson.AVase, vase.Object), (Novice.Shown?.tutorialId, Panel.Target));
    }

    [Fact]
    public void OnlyTheVaseAnswersAndItBreaks()
    {
        using var game = At(Lesson.Place.Welcome, Lesson.AVase);
        var vase = Panel.Target!.Get<VaseBreak>()!;
        var chest = Scenes.Find<ChestInGame>()!;
        // The chest now stands between the camera and the vase, a little lowered. The tap must
        // still reach the vase and leave the chest closed.
        chest.Transform.Position = Vector3.Lerp(vase.Transform.Position, Camera.Main!.Transform.Position, .2f) - new Vector3(0, .3f, 0);
        World.Advance(.5);
        Hand.Tap(vase.Object);
        Assert.Equal((true, false, null), (vase.isBroken, chest.isOpened, Novice.Shown));
    }

    [Theory]
    [InlineData("none")]
    [InlineData("hidden")]
    [InlineData("locked")]
    public void AStepWhoseTargetCannotBePressedEndsOnItsWords(string target)
    {
        using var game = At(Lesson.Place.TheCamp, Lesson.TheWarrior);
        var tab = Panel.requiredButtonAndTutorialIds.Find(static entry => entry.tutorialId == Lesson.TrainingTab)!;
        // The entry must be gone before the step begins. The other two cases change the button
        // only once the step is shown.
        if (target == "none")
            Panel.requiredButtonAndTutorialIds.Remove(tab);
        var novice = new Novice();
        novice.PlayTo(Lesson.TrainingTab);
        tab.button.SetActive(target != "hidden");
        tab.button.Get<Toggle>()!.Interactable = target != "locked";

        novice.PlayUntil(static () => Novice.Shown?.tutorialId == Lesson.Train, seconds: 10);
        Assert.Contains($"{Lesson.TrainingTab}", Assert.Single(game.Errors));
    }

    [Fact]
    public void SkippingCountsAsOneTapAndWhatAStepHidesComesBack()
    {
        using var game = At(Lesson.Place.TheCamp, Lesson.Train);
        var (step, hidden) = (Novice.Shown!, Scenes.Find<UpgradeMenuButtonsAndUi>()!.retireButton.Object);
        step.openSkipButton = true;
        Panel.objectsToDisableWithTutorial.Add(new(Lesson.Train, [hidden]));
        // Sets the same step again, so that the panel takes up the skip button and the object to
        // hide, which were both added after the step had appeared.
        Panel.Set(step);
        HeroTour.Walk("Skip");
        Assert.Equal((step, false, null), (Novice.Shown, hidden.ActiveSelf, Hand.Reach("Skip")));

        new Novice().PlayTo(Lesson.Stronger);
        Assert.Equal((3, true), (Training.Level(game.State.allCharacters[0]), hidden.ActiveSelf));
    }

    [Fact]
    public void AStepThatGoesWithItsSceneStartsTheClockAndWaitsAnew()
    {
        using var game = At(Lesson.Place.TheCamp, Lesson.Train);
        EventManager.SaveGame(SaveType.SaveAll);
        Scenes.Find<GameManager>()!.ReloadGame();
        game.Until(static () => Novice.Shown?.tutorialId == Lesson.TheCamp);

        // A step that appears while a dungeon is loading also stops the game time.
        EventManager.StartDungeon(game.State.allDungeons[0]);
        // Ends the step while the dungeon is loading, so that the next one appears in a scene that
        // is about to go.
        Panel.EndTutorialStep();
        Assert.Equal(0, Clock.Scale);
        game.Until(() => game.State.gameState == GameState.InGameScene);
        Assert.Equal((1f, Lesson.TheCamp, true),
            (Clock.Scale, EventManager.GetCurrentTutorialStep()!.tutorialId, EventManager.GetCurrentTutorialStep()!.isWaiting));

        game.Run.EndDungeon();
        game.Until(static () => Novice.Shown?.tutorialId == Lesson.TheCamp);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void BetweenTwoStepsOnTheWayToTheMapNothingElseCanBePressed()
    {
        using var game = At(Lesson.Place.ToTheMap, Lesson.ToTheMap);
        Hand.Tap(Panel.hand.Pixel);
        // The assertion is inside the condition, so it is checked again and again until the next
        // step appears, not just once at the end.
        game.Until(static () =>
        {
            Assert.DoesNotContain(Scenes.FindAll<Button>(), static button => Hand.Reach(button.Object) is not null);
            return Novice.Shown is not null;
        });
        World.Advance(2);
        var tile = Panel.hand.Pixel;
        // If the map followed this drag, the tile and the hand on it would move along.
        Hand.Drag(tile + new Vector2(0, -200), new(120, 0));
        Assert.Equal(tile, Panel.hand.Pixel);
    }
}
