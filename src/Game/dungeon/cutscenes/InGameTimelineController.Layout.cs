using static Game.Screenplay.Part;

namespace Game;

// The cut-scenes of the first fight.
partial class InGameTimelineController
{
    static readonly Colour Gloam = Colour.Hex(0xd8a4ff);

    public static InGameTimelineController Build(FilmFrame frame)
    {
        var top = new SceneObject("Cut-scenes");
        top.Add<AudioSource>(static sounds => sounds.Group = Mixing.Effects);
        var casting = top.Add<AssignCharacterToVCamForTimeline>();
        return top.Add<InGameTimelineController>(controller => controller.playableDirectors =
        [
            Screenplay.Build("Opening", 5.9f, casting, frame, ThePartyArrives),
            Screenplay.Build("Boss Entrance", 7.2f, casting, frame, LadyGloamNoticesThem),
            Screenplay.Build("Ending", 8.2f, casting, frame, TheLanternGoesOut),
        ]);
    }

    /// <summary>Writes the opening, in which each hero appears in his own way.</summary>
    static void ThePartyArrives(Screenplay play)
    {
        play.At(0).Fade(1, 0, .7f).FaceTheAudience().Of(Mage).Seen(false).Of(Rogue).Seen(false).Of(Warrior).Seen(false);

        play.Of(Mage).At(0).Shot(2.2f, new(-30, 7.4f, 4.6f, .7f), new(-10, 5.6f, 2.3f, .9f), ease: Ease.OutSine)
            .At(.3f).Effect("Revive").Sound("Teleport")
            .At(.55f).Seen(true).Move("Raise", 1.5f, .9f)
            .Caption(CharacterClass.Mage.Word(), new(LocalizationTable.UI, "Film_Mage"), Theme.RarityText[2], 1.6f)
            .At(1.22f).Effect("Arcane Flourish").Sound("FrostCast").Shake(.12f);

        play.Of(Rogue).At(2.2f).Shot(3.8f, new(-34, 5.8f, 1.9f, .85f), new(-12, 5.1f, 2, .85f), ease: Ease.OutSine).Sound("CameraWhoosh1")
            .At(2.3f).Effect("Out of the Shadows").Sound("ShadowCast")
            .At(2.42f).Seen(true).Move("Spin", .9f, 1.15f)
            .Caption(CharacterClass.Rogue.Word(), new(LocalizationTable.UI, "Film_Rogue"), Theme.Better, 1.35f)
            .At(2.8f).Sound("SwingLight");

        // Starts the pose in the air while the warrior is still hidden. Otherwise he would be seen changing into it.
        play.Of(Warrior).At(3.4f).Move("Land", .4f, speed: 0)
            .At(3.8f).Shot(5.9f, new(-34, 5, 1.3f, 1.3f), new(-18, 5.8f, 2, .9f), lens: 44, ease: Ease.OutCubic).Sound("CameraWhoosh2")
            .Seen(true).Move("Land", 1.05f)
            .At(4.22f).Effect("Leaping Slam").Sound("Explosion", .8f).Shake(.5f)
            .Caption(CharacterClass.Warrior.Word(), new(LocalizationTable.UI, "Film_Warrior"), Theme.Gold, 1.65f)
            .At(4.85f).Move("Roar", 1.05f)
            .At(5.28f).Sound("BuffUp").Shake(.15f);
    }

    /// <summary>
    /// Writes the boss's entrance: the heroes step into Lady Gloam's hall, the torches dim, she rises, and her cry makes the heroes flinch.
    /// </summary>
    static void LadyGloamNoticesThem(Screenplay play)
    {
        play.At(0).Fade(1, 0, .45f).Sound("DoorOpen").Of(Boss).With(static _ => Scenes.Find<BossRoomDoor>()?.BurstOpen())
            .Of(Warrior).StandBeforeTheBoss(5, 0).Of(Mage).StandBeforeTheBoss(6.2f, 1.25f).Of(Rogue).StandBeforeTheBoss(6.2f, -1.25f)
            .Of(Boss).Face(Warrior).Move("Brood", 3.1f, .62f)
            .Of(Mage).WalkUp(1.5f, 1.3f).Of(Rogue).WalkUp(1.6f, 1.35f).Of(Warrior).WalkUp(1.6f, 1.25f);

        play.Shot(1.7f, new(10, 5.6f, 2, 1), new(4, 5, 2.5f, 1), lens: 60, ease: Ease.Linear)
            .At(0).Dim(.15f, 1.8f).At(.6f).Sound("CurseDown");

        play.Of(Boss).At(1.7f).Shot(3.2f, new(20, 10.5f, 6.5f, 1), new(10, 8.8f, 4.4f, 1.7f), lens: 50).Sound("CameraWhoosh1")
            .At(1.9f).Effect("Gloam Rises").Sound("Summon");

        play.At(3.2f).Shot(5.8f, new(-26, 6.6f, 2.6f, 2.6f), new(-14, 8.6f, 4, 2.1f), lens: 56).Move("Cast", 1.1f, 1.1f)
            .Caption(new(LocalizationTable.UI, "Film_Gloam"), new(LocalizationTable.UI, "Film_GloamLine"), Gloam, 2.6f)
            .At(4.1f).Sound("Enrage")
            .At(4.3f).Move("Wail", 1.5f, .7f)
            .At(4.95f).Effect("Gloam's Cry").Sound("ShadowHit").Shake(.55f, .9f);

        play.Of(Warrior).At(5.8f).Shot(7.2f, new(-10, 4.6f, 1.7f, 1), new(-4, 5.4f, 2.4f, 1), lens: 60, ease: Ease.OutSine).Shake(.25f)
            .Move("Hit", .45f).Of(Mage).Move("Hit", .5f, .85f).Of(Rogue).Move("Hit", .42f)
            .At(6.2f).Of(Warrior).Move("Roar", 1).Of(Mage).Move("Raise", 1).Of(Rogue).Move("TwinStab", .8f)
            .At(6.6f).Sound("BuffUp");
    }

    /// <summary>Writes the ending: Lady Gloam rises over the fallen heroes and puts out the light.</summary>
    static void TheLanternGoesOut(Screenplay play)
    {
        // The dead heroes may lie in a heap close to the boss, so they are laid out while the screen is still black.
        play.IsLast().At(0).Fade(1, 0, .5f)
            .Of(Warrior).LieBeforeTheBoss(3.6f, 0).Of(Mage).LieBeforeTheBoss(4, 1.3f).Of(Rogue).LieBeforeTheBoss(4, -1.3f).Of(Boss).Face(Warrior);

        // Removes all status effects from the boss, twice because clouds and fires of the dead heroes may still add new ones.
        play.Of(Boss).At(0).With(ShakeOff).At(1.2f).With(ShakeOff);

        play.Of(Warrior).At(0).Shot(2.3f, new(150, 3, 6.4f, .2f), new(185, 4.2f, 9.5f, .2f), lens: 48, ease: Ease.Linear).Sound("Defeat")
            .At(.5f).Effect("Soul").Of(Mage).Effect("Soul").Of(Rogue).Effect("Soul");

        play.Of(Boss).At(2.3f).Shot(8.2f, new(22, 8.6f, 2.4f, 2), new(-6, 7, 2.8f, 2.3f), lens: 52, ease: Ease.OutSine, turnsHim: true)
            .Move("Brood", 1)
            .At(2.35f).Effect("Gloam Rises").Sound("Summon", .7f)
            .At(3.3f).Move("Wail", 1.6f, .7f)
            .At(3.95f).Effect("Gloam's Cry").Sound("DeathSpirit").Shake(.4f, .8f).Dim(0, .7f)
            .At(4.3f).Caption(null, new(LocalizationTable.UI, "Film_LanternOut"), Gloam, 1.9f)
            .At(4.9f).Fade(0, 1, 1.1f)
            .At(6.2f).Caption(null, new(LocalizationTable.UI, "Film_YourTurn"), Theme.Gold, 2.4f).Sound("HeroAssign");

        static void ShakeOff(SceneObject model) => model.GetInParents<Character_InGame>()?.RemoveAllStatusEffects();
    }
}
