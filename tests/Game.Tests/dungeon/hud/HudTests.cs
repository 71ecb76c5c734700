/*
 * Drives the heads-up display of a real dungeon run and reads back what a player would see. The
 * tests change fighters through fields or raise an event on EventManager, let simulated time pass
 * with World.Advance or game.Until, and then compare texts, fills and visibility. The waiting
 * matters, because many parts follow only after some frames or an animation. Fights that would
 * disturb the figures are stopped by game.Truce, or by switching the enemies off. Each test ends
 * by checking that the game has logged no errors.
 */
using static Game.CharacterClass;

namespace Game.Tests;

public sealed class HudTests
{
    /// <summary>
    /// Writes the health directly, so no dodge, block or resistance changes it, and then calls the
    /// listener itself, because setting the fields tells nobody. The maximum becomes 1000 as well:
    /// a share of .25 leaves 250 of 1000.
    /// </summary>
    static void SetHealth(Character_InGame fighter, double share)
    {
        (fighter.maxHealth, fighter.currentHealth) = (1000, 1000 * share);
        fighter.damageListener?.Invoke();
    }

    [Fact]
    public void ACardFollowsHealthSkillsAndUltimate()
    {
        using var game = RealGame.InDungeon([Warrior], before: static game =>
        {
            // Slots 0 and 3 are filled before the dungeon starts, because the card is built from
            // them. The test reads the same slots back later.
            var hero = game.State.selectedCharacterGroup[0]!;
            hero.selectedSkills[0] = hero.skillDatas.Find(static skill => skill.skillType == SkillType.Melee);
            hero.selectedSkills[3] = hero.skillDatas.Find(static skill => skill.isUltimate);
        });
        game.Truce();
        var hero = game.Heroes[0];
        var card = Scenes.Find<HeroInGamePanel>()!;
        var canvas = Scenes.Find<InGame_MainCanvas>()!;
        Assert.All([canvas.inGameHeroesPanel, canvas.inGameLootPanel, canvas.dungeonClearMenu.Object, Scenes.Find<BossHealthBarUi>()!.Object],
            static part => Assert.Empty(LayoutCheck.Of(part)));

        // The order of the rows matters, as each one starts from the state that the previous one
        // left. The warning includes .25 but not .251, and it has to stop again at .6. At 0 the
        // picture is grey without a warning, and at .3 the grey must go away again.
        foreach (var (health, warns, isGrey) in ((double, bool, bool)[])[(.251, false, false), (.25, true, false),
            (.6, false, false), (.1, true, false), (0, false, true), (.3, false, false)])
        {
            SetHealth(hero, health);
            Assert.Equal(((float)health, warns, isGrey),
                (card.healthBar.Fill, card.healthWarningTween.IsPlaying, card.characterImg.Material is not null));
        }

        var (skill, ultimate) = (hero.characterData!.selectedSkills[0]!, hero.characterData.selectedSkills[3]!);
        var icon = card.skillUis[0];
        string cooldown = hero.AttackControler.GetSkillCooldownName(skill.skill_SO);
        // Ends a cooldown that may already run under this name, so that only the 1.25 seconds
        // started next are measured.
        TimerManager.Instance.StopTimer(cooldown);
        TimerManager.Instance.StartTimer(cooldown, 1.25f, false);
        Assert.Equal(("1", true), (Hand.Read(icon.Object), icon.skillImage.Material is not null));
        // The label shows whole seconds only: 1.25 left reads "1", while .75 left reads nothing,
        // although the picture is still grey. The grey goes away when the time is over, a second
        // later.
        World.Advance(.5);
        Assert.Equal(("", true), (Hand.Read(icon.Object), icon.skillImage.Material is not null));
        World.Advance(1);
        Assert.Null(icon.skillImage.Material);
        Assert.False(card.skillUis[1].skillImage.Object.ActiveInHierarchy);

        // No fighter reacts to the event here, so the button itself must ignore the second tap.
        List<string> heard = [];
        // Both handlers write to one list, so it shows the order of the events as well as their
        // number.
        EventManager.OnUseUltimate += (_, _) => heard.Add("use");
        EventManager.OnContractRequirementIncreased += (id, _, _) => heard.Add($"contract {id}");
        var button = card.ultimateUi.UltimateButton;
        ultimate.ultimateCurrentFill = ultimate.ultimateMaxFill / 2f;
        World.Advance(.25);
        Assert.Equal((.5f, false), (card.ultimateUi.slider.Fill, button.ActiveSelf));
        ultimate.ultimateCurrentFill = ultimate.ultimateMaxFill;
        // With the scale at 0, game time stands still, but the full button must still appear and
        // take taps. Nothing in this test sets the scale back, so the steps below run under it
        // too.
        Clock.Scale = 0;
        World.Advance(.7);
        Hand.Tap(button);
        Hand.Tap(button);
        Assert.Equal(["use", "contract 8"], heard);
        // The test reports the use itself, which hides the button. The charge isn't lowered here,
        // so the button is back .25 seconds later, and a tap adds two more entries to the two from
        // before.
        EventManager.UltimateUsed(hero.characterData, ultimate);
        Assert.False(button.ActiveSelf || card.ultimateUi.IsUltimateReady);
        World.Advance(.25);
        Hand.Tap(button);
        Assert.Equal(4, heard.Count);

        hero.Die();
        World.Advance(.5);
        Assert.False(button.ActiveSelf);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The player taps the ultimate while the hero is stunned, and then the hero dies. The
    /// ultimate must come when he is revived, and it must be possible to charge and use it again.
    /// </summary>
    [Fact]
    public void AnUltimateOutlivesAStunInWhichItsHeroFalls()
    {
        using var game = RealGame.InDungeon([Warrior], before: static game =>
        {
            // The chosen skill gives him something to charge, and the affix is what brings him
            // back after the deadly hit below.
            var hero = game.State.selectedCharacterGroup[0]!;
            hero.selectedSkills[3] = hero.skillDatas.Find(static skill => skill.isUltimate);
            Fight.Wear(hero, MythicAffix.SecondWind);
        });
        var (hero, enemy) = (game.Heroes[0], game.Enemies[0]);
        var ultimate = hero.attackControler.ultimate!;
        var button = Scenes.Find<HeroInGamePanel>()!.ultimateUi.UltimateButton;
        // The enemies neither act nor fall to the ultimate, so only the blows dealt below affect
        // the hero and the run goes on.
        game.Enemies.ForEach(static other => (other.IsEnabled, other.currentHealth, other.maxHealth) = (false, 1_000_000, 1_000_000));
        // The loading screen blocks taps until it has faded out.
        World.Advance(2);
        // The blow stuns without hurting, so the hero is still alive when the button is tapped.
        Fight.Hit(enemy, hero, Fight.Blow(StatusEffect.Stun, hurts: false));
        ultimate.ultimateCurrentFill = ultimate.ultimateMaxFill;
        game.Until(() => hero.isStunned && button.ActiveInHierarchy, seconds: 1);
        Hand.Tap(button);
        // The damage exceeds any health he can have. The tap was made before it, so the ultimate
        // has to survive both the stun and the fall.
        Fight.Hurt(hero, int.MaxValue, enemy);
        Assert.True(hero.isRessing);
        // No second tap is made: the count can only reach 1 if the first one was remembered.
        game.Until(() => hero.attackControler.ultimateAttackCount == 1, seconds: 4);
        Assert.False(hero.isDead || button.ActiveSelf);

        // The first ultimate must be over before the charge is filled again, otherwise the second
        // tap would come in the middle of it.
        game.Until(() => !hero.attackControler.usingSkill, seconds: 8);
        ultimate.ultimateCurrentFill = ultimate.ultimateMaxFill;
        game.Until(() => button.ActiveInHierarchy, seconds: 1);
        Hand.Tap(button);
        game.Until(() => hero.attackControler.ultimateAttackCount == 2, seconds: 1);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void EnemiesAreCountedAndFindsAreShownOneByOneItemsFirst()
    {
        using var game = RealGame.InDungeon();
        game.Truce();
        // Taken before the summoning, so the expected total below is count + 1, with the summoned
        // enemy as the one that was defeated.
        int count = game.Enemies.Count;
        var first = game.Enemies[0];
        var summoned = EventManager.SpawnSurpriseEnemy(first.enemySO, first.Transform.Position, Quaternion.Identity, true, null)!;
        World.Advance(.2);
        // Assigning instead of adding replaces the existing handlers. The death then drops
        // nothing, and the panel shows only the finds reported below.
        EventManager.OnCreateDrop = static (_, _, _) => { };
        summoned.Get<Enemy_Base>()!.Die();
        game.Truce();
        Assert.Equal($"<sprite=9 color=#C2A466> 1/{count + 1}", Scenes.Find<EnemyCountDisplayer>()!.text.Text);

        var loot = Scenes.Find<InGameLootPanel>()!;
        Item[] items = [.. Assets.All<ItemDefinition>().Take(2).Select(static kind => new ItemCreator().CreateItem(kind.Name)!)];
        // The hero is reported between the two items, yet he has to be shown after both.
        EventManager.ItemDropInGame(items[0]);
        EventManager.HeroRescued(game.State.allCharacters[0]);
        EventManager.ItemDropInGame(items[1]);
        // The looks are 2.25 seconds apart, at 1, 3.25, 5.5 and 7.75 seconds, so each find has to
        // take its turn in that rhythm. The final null demands that both cards are hidden once the
        // queue is empty.
        foreach (object? shown in (object?[])[items[0], items[1], "hero", null])
        {
            World.Advance(1);
            Assert.Equal(shown, loot.itemCard.ActiveInHierarchy ? loot.itemCardUi.Item : loot.heroCard.ActiveInHierarchy ? "hero" : null);
            World.Advance(1.25);
        }
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ANumberIsAsLargeAsItsHitAndLeavesNeitherThePictureNorABossesFaceCovered()
    {
        using var game = RealGame.InDungeon();
        game.Truce();
        var (boss, place) = (game.Enemies[^1], game.Heroes[0].Transform.Position);
        boss.Transform.Position = place - At(0, 0, 2);
        boss.ActivateBossHealthBar();
        // Twenty hits of 100 come first, so that 5, 101 and 900 are far below, close to and far
        // above what has been dealt so far. The wait afterwards lets these numbers disappear.
        for (int i = 0; i < 20; i++)
            EventManager.SetCombatText(place, CombatTextType.Damage, 100);
        World.Advance(1.2);

        var (eye, head) = (Camera.Main!, boss.characterLimbs.head.Transform.Position);
        // Finds the new number by its text, and Single fails on a duplicate. That is why the
        // amounts used here, 5, 101, 900 and 102 to 105, all differ from each other and from the
        // 100 above.
        CombatText Hit(Vector3 at, double amount)
        {
            EventManager.SetCombatText(at, CombatTextType.Damage, amount);
            return Scenes.FindAll<CombatText>().Single(number => number.text.Text == $"{amount}");
        }
        var (small, usual, large) = (Hit(place, 5), Hit(place, 101), Hit(place, 900));
        Assert.True(small.Extent.Y < usual.Extent.Y * .8f && usual.Extent.Y * 1.2f < large.Extent.Y);
        Assert.True(small.text.Colour.A < usual.text.Colour.A);

        // The first place is the face itself, where the number has to move aside. The others lie
        // 15 units to the right, left and top as the camera sees it, where it has to be pulled
        // back into the picture.
        foreach (var (i, at) in new[] { head, place + eye.Transform.Right * 15, place - eye.Transform.Right * 15, place + eye.Transform.Up * 15 }.Index())
        {
            var number = Hit(at, 102 + i);
            var (middle, half) = (number.seat.Position, number.Extent);
            // Steps half the size from the middle along the camera's own axes, which gives the
            // lower left and upper right corners. In the viewport, the picture reaches from 0 to
            // 1, and the limits below keep the lowest 15 and the highest 10 percent free.
            var (low, high) = (eye.WorldToViewport(middle - eye.Transform.Right * half.X - eye.Transform.Up * half.Y),
                eye.WorldToViewport(middle + eye.Transform.Right * half.X + eye.Transform.Up * half.Y));
            Assert.True(low.X > -.01f && low.Y > .15f && high.X < 1.01f && high.Y < .9f, $"Number {i} reaches from {low} to {high}.");
            var face = eye.WorldToViewport(head);
            Assert.False(face.X > low.X && face.X < high.X && face.Y > low.Y && face.Y < high.Y, $"Number {i} lies on the boss's face.");
        }
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void NumbersAndHitsAreUsedAgainAndABarTellsOfTheFirstWound()
    {
        using var game = RealGame.InDungeon();
        game.Truce();
        var numbers = Scenes.Find<DamageNumbersManager>()!.damageTextDatas.Find(static kind => kind.Type == CombatTextType.Damage)!.TextsToUse;
        var hits = Scenes.Find<DamageEffectsManager>()!.damageEffects;
        var enemy = game.Enemies[0];
        // The second round must take the entries of the first one again. If it made new ones, the
        // counts would be 42 instead of 21.
        for (int round = 0; round < 2; round++)
        {
            for (int i = 0; i < 21; i++)
            {
                // The fraction is cut off, not rounded: 1207.9 has to read "1,207".
                EventManager.SetCombatText(default, CombatTextType.Damage, 1207.9);
                EventManager.ActivateHitExplosionParticle(enemy.Transform);
            }
            Assert.Equal((21, 21), (numbers.Count, hits.Count));
            Assert.All(numbers, static number => Assert.Equal(("1,207", true), (number.text.Text, number.Object.ActiveSelf)));
            World.Advance(1.2);
        }

        // Eight numbers that appear at the same place at once must not overlap.
        for (int i = 0; i < 8; i++)
            EventManager.SetCombatText(enemy.Transform.Position, CombatTextType.Damage, 1207);
        World.Advance(.3);
        var view = Camera.Main!.Transform;
        // The positions are only turned into the camera's directions, not moved to its place. That
        // is enough, as only differences between them are compared. The test relies on the first
        // eight entries of the pool being the ones in use.
        Vector3[] shown = [.. numbers.Take(8).Select(number => view.DirectionToLocal(number.text.Transform.Position))];
        // Every number finds itself, so Single fails as soon as another one is closer than 1.3
        // across and .45 up or down at the same time.
        Assert.All(shown, one => Assert.Single(shown, other => MathF.Abs(one.X - other.X) < 1.3f && MathF.Abs(one.Y - other.Y) < .45f));

        var bar = enemy.GetInChildren<HpBar>()!;
        (bool, float) Bar() => (bar.meshRenderer.IsEnabled, bar.rend.Material.GetFloat("_Health"));
        // Full health shows no bar before the first wound. Once it has appeared, it stays, even
        // when the enemy is healed completely.
        SetHealth(enemy, 1);
        Assert.Equal((false, 100), Bar());
        SetHealth(enemy, .25);
        Assert.Equal((true, 25), Bar());
        SetHealth(enemy, 1);
        Assert.Equal((true, 100), Bar());

        enemy.resistances.Add(new() { resistanceType = ElementType.Fire });
        enemy.Get<WalkAgent>()!.Warp(game.Heroes[0].Transform.Position + At(1, 0, 0));
        // The resistance was added after the bar had been set up, so the bar is set up again to
        // take it in.
        bar.Init(enemy);
        World.Advance(.1);
        Assert.Equal(("Fire", true), (bar.resIcon.SharedMaterial!.Name, bar.resIcon.Object.ActiveSelf));
        // Without these chances, the hit surely lands, and 5000 is more than the 1000 health that
        // the enemy has left.
        enemy.dodgeChance = enemy.blockChance = 0;
        Fight.Hurt(enemy, 5000);
        Assert.False(bar.meshRenderer.IsEnabled || bar.resIcon.Object.ActiveSelf);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void TheGreatBarFollowsTheWeakestAndCountsDownToTheRage()
    {
        using var game = RealGame.InDungeon();
        game.Truce();
        var (bar, glow) = (Scenes.Find<BossHealthBarUi>()!, Scenes.Find<ScreenEdgeEffect>()!);
        var (boss, other) = (Scenes.Find<Enemy_Boss>()!, game.Enemies[0]);
        boss.IsEnabled = true;
        boss.StopAllRoutines();
        (boss.enemySO.enrageTime, boss.enemySO.enrageDamageIncreasePercent) = (12, 50);
        boss.resistances.Clear();
        // Players see this difficulty as 231.
        game.State.currentDungeon_SO!.dungeonDifficulty = 3.03f;
        Assert.False(bar.panel.ActiveSelf);

        foreach (var enemy in (Enemy_Base[])[boss, other])
        {
            // Both have 1000 health at most, so the bar must pick the one with 900, although the
            // boss was announced first.
            SetHealth(enemy, enemy == boss ? 1 : .9);
            EventManager.ActivateBossHealthBar(enemy);
        }
        Assert.Equal((other, "900/1,000"), (bar.CurrentTarget, bar.hpText.Text));
        // This leaves 899.9, just below the other's 900, so the target changes. The text cuts the
        // fraction off.
        SetHealth(boss, .8999);
        Assert.Equal((boss, "899/1,000"), (bar.CurrentTarget, bar.hpText.Text));
        // A precondition of the next line: the figure there is red because the party's rating is
        // below 185. That figure is .8 of the 231, which is 184.8, shown as 185.
        Assert.InRange(game.State.GetPartyRating(), 1, 184);
        Assert.Equal(boss.enemySO.monsterName + "   <nobr><sprite=7 color=#DF112D> <color=#DF112D>185</color></nobr>", bar.infoText.Text);

        List<string> heard = [];
        // About 10.5 of the 12 seconds are left now, and the countdown only appears for the last
        // ten.
        World.Advance(1.5);
        Assert.False(bar.enrageCountdown.ActiveSelf);
        // Looks at the newest tick sound in every step and notes the label along with the last
        // character of the clip's name. A tick that is still playing isn't noted twice, because
        // its character equals that of the last entry. This works since neighbouring ticks use
        // different clips.
        game.Until(() =>
        {
            if (Sound.Playing.LastOrDefault(static voice => voice.Clip.Name.StartsWith("EnrageTick")) is { } tick
                && heard.LastOrDefault()?[^1] != tick.Clip.Name[^1])
                heard.Add($"{Hand.Read(bar.enrageCountdown)} {tick.Clip.Name[^1]}");
            return boss.isEnraged;
        });
        // Ten entries are expected, while the four clips take turns: "Enrages in 10s 1", "9s 2",
        // "8s 3", "7s 4", then "6s 1", down to "1s 2".
        Assert.Equal(Enumerable.Range(0, 10).Select(static tick => $"Enrages in {10 - tick}s {tick % 4 + 1}"),
            heard.Select(static text => text.Replace("  ", " ")));
        World.Advance(.7);
        Assert.True(bar.enragedContainer.ActiveSelf && !bar.enrageCountdown.ActiveSelf && glow.Get<Image>()!.IsEnabled && glow.pulseAudio!.IsPlaying);
        // The rage adds 50 percent damage, which lifts the figure from 185 to 278.
        Assert.Contains(">278<", bar.infoText.Text);

        // The party is exactly as strong as it should be, so the difficulty isn't shown in red.
        SetHealth(other, .1);
        // Solves .8 * (50 * difficulty + 79.6) = rating for the difficulty. A rating of 100 gives
        // (125 - 79.6) / 50 = .908, and .8 * (45.4 + 79.6) is 100 again.
        game.State.currentDungeon_SO.dungeonDifficulty = ((float)game.State.GetPartyRating() / .8f - 79.6f) / 50;
        World.Advance(.4);
        Assert.EndsWith($"<nobr><sprite=7 color=#C2A466> {game.State.GetPartyRating()}</nobr>", bar.infoText.Text);
        // The bar now follows the other enemy, who isn't enraged, so the sign of the boss's rage
        // must not stay.
        Assert.False(bar.enragedContainer.ActiveSelf);

        var second = new SceneObject("Second Boss");
        // Switched off before the component is added, so that this boss takes no part in the fight
        // and only serves as a second sender of the event.
        second.SetActive(false);
        EventManager.BossEnrageStateChanged(second.Add<Enemy_Boss>(), true);
        // One boss calms down while the other still rages, so the glow has to stay until the last
        // one is done.
        EventManager.BossEnrageStateChanged(boss, false);
        Assert.True(glow.IsShown);
        EventManager.BossEnrageStateChanged(second.Get<Enemy_Boss>()!, false);
        // Both were announced to the bar, so both have to fall before the panel may close.
        SetHealth(other, 0);
        SetHealth(boss, 0);
        World.Advance(.6);
        Assert.False(bar.panel.ActiveSelf || glow.Get<Image>()!.IsEnabled || glow.pulseAudio!.IsPlaying);
        Assert.Empty(game.Errors);
    }
}
