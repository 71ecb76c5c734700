/*
 * Drives the skill screens by taps and compares what they show with the data of the heroes. Each
 * test makes a HeroCamp first, because helpers such as Starter and Tree are static and take no
 * camp as an argument. It then prepares heroes, opens a screen by name and taps controls by their
 * labels. Learn raises skills through EventManager when the way through the tree is not what is
 * tested, and Slots reads back what is equipped. The tests go on to a restart, a dungeon and a
 * paid reset, to see that the choices hold outside the screen.
 */
using System.Text.RegularExpressions;
using static Game.Tests.HeroCamp;
using static Tests.Shortcut;

namespace Game.Tests;

public sealed class SkillScreenTests
{
    static SkillTreePanel Tree => Screens.skillsPanel.skillTreePanel;

    /// <summary>
    /// Single throws if the hero has no skill of this name or has two, so a misspelt name stops a
    /// test at once.
    /// </summary>
    static Skill_Data Skill(Character_Data hero, string name) => hero.skillDatas.Single(skill => skill.skillName == name);

    /// <summary>
    /// Grants one point just before each upgrade. An upgrade costs one point, so the hero's own
    /// store of points is the same afterwards. The order of the skills matters, because a skill
    /// must come after one that opens it, and because active skills take free slots in the order in
    /// which they are learned.
    /// </summary>
    static void Learn(Character_Data hero, params (string name, int level)[] skills)
    {
        foreach (var (name, level) in skills)
        {
            for (int i = 0; i < level; i++)
            {
                hero.skillPoints++;
                EventManager.UpgradeSkill(hero, Skill(hero, name));
            }
        }
    }

    /// <summary>
    /// Keeps the place of every slot: an empty one gives null, so the index in the list is the
    /// index of the slot.
    /// </summary>
    static List<string?> Slots(Character_Data hero) => [.. hero.selectedSkills.Select(static skill => skill?.skillName)];

    [Fact]
    public void EachClassSeesItsOwnTreeWithEverySkillOnItsNode()
    {
        using var camp = new HeroCamp();
        Join(Hire(CharacterClass.Mage), 0);
        Join(Hire(CharacterClass.Rogue), 2);
        Open("Skills");
        // The screen moves from hero to hero with "Next Hero" at the end of each round, so the
        // order of Party must be the order in which that button goes.
        foreach (var hero in Party)
        {
            Tap("Skill tree");
            var shown = Tree.skillSlots.FindAll(Shows);
            Assert.Equal(hero!.skillDatas.Select(static skill => skill.skillName).Order(), shown.Select(static node => node.Name).Order());
            Assert.All(shown, static node =>
                Assert.Equal((node.Name, node.skillData.prequisites.Count), (node.skillData.skillName, node.lines.Count)));
            Assert.All(shown, static node => Assert.NotNull(Hand.Reach(node.Object)));
            // The text in the empty ultimate slot says that ultimates are at the bottom of the tree.
            float bottom = shown.Min(static node => node.Transform.Position.Y);
            // The name stands on both sides of the comparison so that a failure tells which node
            // is wrong. Comparing floats with == works here because bottom is itself one of these
            // positions.
            Assert.All(shown, node => Assert.Equal((node.Name, node.skillData.isUltimate), (node.Name, node.Transform.Position.Y == bottom)));
            Tap("CloseButton", "Next Hero");
        }
    }

    [Fact]
    public void ASkillOpensThoseAfterItAndFindsAFreeSlot()
    {
        using var camp = new HeroCamp();
        Starter.skillPoints = 3;
        var overlay = Tree.skillOverlayPanel;
        Open("SkillTree");
        Tap("Tree/Iron Skin");
        // Three points are there, so the button is off only because Shield Bash, which comes
        // before Iron Skin, has not been learned.
        Assert.Equal((true, false), (Shows(overlay.passiveSkillPanel), overlay.spendPointButton.Interactable));
        Tap("CloseButton", "Tree/Shield Bash", "Unlock", "CloseButton", "Tree/Iron Skin", "Unlock", "Upgrade");
        // Shield Bash took one point and the two levels of Iron Skin took two: 3 - 1 - 2 = 0. With
        // no points left the button is off again.
        Assert.Equal((0, 2, false), (Starter.skillPoints, Skill(Starter, "Iron Skin").skillLevel, overlay.spendPointButton.Interactable));

        // Sunder can be learned after Battle Roar or after Iron Skin, so only the line from Iron Skin is lit.
        Assert.Equal([false, true], Tree.skillSlots.Single(static node => node.Name == "Sunder")
            .lines.Select(static line => line.ActiveInHierarchy));
        Tap("CloseButton", "Tree/Whirlwind");
        Assert.Equal((true, false), (Shows(overlay.UltimateSkillPanel), Shows(overlay.basicSkillPanel)));
        Tap("CloseButton", "CloseButton");
        // Nobody chose a slot. Learning the skill was enough to put it into the first one.
        Assert.Contains("Shield Bash", Hand.Read("Skill Slot 1"));
    }

    [Theory]
    [InlineData(CharacterClass.Warrior)]
    [InlineData(CharacterClass.Mage)]
    [InlineData(CharacterClass.Rogue)]
    public void APassiveSkillGivesWhatItsWordsSay(CharacterClass characterClass)
    {
        using var camp = new HeroCamp();
        var (hero, friend) = (Join(Hire(characterClass), 0), Starter);
        foreach (var one in (Character_Data[])[hero, friend])
        {
            // The stats are whole numbers, so they must be high to show a gain of a tenth of a per cent.
            one.upgrades.ForEach(static training => training.value = 1e6);
            // The training values were written directly, so the stats must be worked out again
            // before they can serve as a starting point.
            EventManager.CalculateCharacterStats(one);
        }
        // Levels are set without points or events, so that no active skill that comes before a
        // passive one keeps it locked.
        hero.skillDatas.FindAll(static skill => skill.skillType != SkillType.Passive).ForEach(static skill => skill.skillLevel = 1);
        Open("SkillTree");
        foreach (var skill in hero.skillDatas)
        {
            if (skill.skill_SO is not Attack_Passive_SO { elementType: ElementType.NA } passive)
                continue;
            hero.skillPoints = 3;
            // Measured anew for each skill, since the passives learned in earlier rounds stay
            // learned and have already raised the stats.
            var (alone, among) = (hero.GetStatValue(passive.statType), friend.GetStatValue(passive.statType));
            Tap($"Tree/{skill.skillName}");
            var words = Tree.skillOverlayPanel.passiveSkillPanel;
            // Before the first point is spent, the first description already tells what level 1
            // will give.
            string promised = Number(words.skillDescription1CustomLocalizedText);
            for (int level = 1; level <= 3; level++)
            {
                Tap("Spend");
                // The gain is counted from before level 1, so each level's words must state the
                // whole effect and not the step from the level before.
                Assert.Equal((promised, promised),
                    (Gain(passive.statType, hero, alone), Number(words.skillDescription1CustomLocalizedText)));
                Assert.Equal(passive.applyToAllParty ? promised : "0", Gain(passive.statType, friend, among));
                // The second description tells of the next level. Its number is kept and must come
                // true after the next tap. What is read after level 3 is not used.
                promised = Number(words.skillDescription2CustomLocalizedText);
            }
            Tap("CloseButton");
        }

        // Brings a gain into the unit of the description. Damage and defence grow by a share: from
        // 1000 to 1050 is 5. Attack speed is a difference in hundredths: from 1 to 1.05 is also 5.
        // Other stats are plainly subtracted.
        static string Gain(StatType stat, Character_Data whose, double before) => Writing.Number(stat switch
        {
            StatType.Damage or StatType.Defence => (whose.GetStatValue(stat) / before - 1) * 100,
            StatType.AttackSpeed => (whose.GetStatValue(stat) - before) * 100,
            _ => whose.GetStatValue(stat) - before,
        });

        // Takes the first number in the text, with its decimals if it has any, so "by 2.5% for 3
        // seconds" gives "2.5".
        static string Number(CustomLocalizedText text) => Regex.Match(text.tmpUi!.PlainText, @"\d+(\.\d+)?").Value;
    }

    [Fact]
    public void ASkillSitsInOneFittingSlotAndIsStillThereInTheNextGame()
    {
        using var camp = new HeroCamp();
        Learn(Starter, ("Shield Bash", 1), ("Cleave", 1), ("Iron Skin", 1));
        var choice = Screens.skillsPanel.skillSelectSlotPanel.skillSelectPanel;
        // Looks the cards up at every call, so a test never holds on to cards from before a tap.
        List<SkillSelectPanelSkillSelectButtonUI> Cards() => choice.GetAllInChildren<SkillSelectPanelSkillSelectButtonUI>();
        Open("Skills");
        Tap("Skill Slot 3");
        // Iron Skin is learned too but is missing here, because a passive skill needs no slot.
        Assert.Equal(["Shield Bash", "Cleave"], Cards().Select(static card => card.skillData.skillName));
        Assert.Equal(("3rd Skill", "SkillSelectButton_Basic(Clone)"), (choice.headerText.tmpUi!.Text, Cards()[0].Name));
        Tap(Cards()[0]);
        // Learning had filled slots 1 and 2. Choosing Shield Bash for slot 3 moves it there and
        // leaves slot 1 empty, so a skill never sits in two slots.
        Assert.Equal([null, "Cleave", "Shield Bash", null], Slots(Starter));
        Tap("Slots/Slot 2");
        // Cleave already sits in slot 2, so tapping its card takes it out.
        Tap(Cards()[1]);
        Assert.Equal([null, null, "Shield Bash", null], Slots(Starter));
        Assert.Contains("Unequipped!", Hand.Read(Cards()[1].Object));
        Assert.True(Screens.skillsPanel.skillSelectSlotPanel.skillSelectSlotButtons[0].notification.ActiveSelf);
        Tap("Slots/Slot 4");
        // Slot 4 takes ultimates, and none has been learned, so a hint stands in place of the
        // cards.
        Assert.Equal((0, true), (Cards().Count, choice.noSkillAvailablePanel.ActiveInHierarchy));
        Assert.Contains("Ultimates are at the bottom of the skill tree", Hand.Read(choice.noSkillAvailablePanel));

        Tap("CloseButton", "CloseButton");
        camp.Restart();
        Assert.Equal([null, null, "Shield Bash", null], Slots(Starter));
    }

    [Fact]
    public void TheHeroFightsWithWhatWasChosenAndWithNothingElse()
    {
        using var camp = new HeroCamp();
        Learn(Starter, ("Shield Bash", 1), ("Cleave", 1));
        Open("SkillChoice");
        // The second card is Cleave. It moves from its own slot into that of Shield Bash, which is
        // then in no slot although it is still learned.
        Tap(Screens.skillsPanel.GetAllInChildren<SkillSelectPanelSkillSelectButtonUI>()[1]);
        Tap("CloseButton", "CloseButton");

        camp.EnterDungeon();
        var fighter = Scenes.Everything().Select(static thing => thing.Get<Character_InGame>()).Single(one => one?.characterData == Starter)!;
        Assert.Equal(["Cleave"], fighter.skills.Select(static skill => skill.skillName));
    }

    [Fact]
    public void AResetIsPaidCountedAndSavedThoughTheTreeWasNeverOpened()
    {
        using var camp = new HeroCamp();
        var friend = Join(Hire(CharacterClass.Mage, Rarity.Legendary, 20), 2);
        double damage = friend.GetStatValue(StatType.Damage);
        (string, int)[] levels = [("Rallying Banner", 5), ("Cleave", 3), ("Whirlwind", 1)];
        // Rallying Banner strengthens the whole party, which is why the friend's damage can show
        // whether a reset reaches the other heroes.
        Learn(Starter, levels);
        Assert.True(friend.GetStatValue(StatType.Damage) > damage);
        SetMoney(CurrencyType.Diamonds, 54);
        int points = Starter.skillPoints;

        Open("SkillReset");
        // Recording starts after the screen is open, so the list holds just what the reset itself
        // saves.
        var saves = Saves();
        Tap("Reset", "Confirm");
        // The first reset costs 9 diamonds, 54 - 9 = 45, and gives back a point for every level: 5
        // + 3 + 1 = 9.
        Assert.Equal((45, points + 9, 1), (Money(CurrencyType.Diamonds), Starter.skillPoints, Starter.skillResetUsedAmount));
        Assert.Equal([SaveType.SaveCharacters, SaveType.SaveCurrencies], saves);
        Assert.All(Slots(Starter), Assert.Null);
        Assert.Equal(damage, friend.GetStatValue(StatType.Damage));
        Assert.Contains("Empty slot", Hand.Read("Skill Slot 1"));
        Assert.EndsWith($" {points + 9}", Screens.skillsPanel.skillPointsAmountTexts[0].Text);
        Assert.Equal($"{points + 9}", Hand.Read(Screens.tabsPanel.notificationUI_skill.notificationObj));

        Tap("Reset skills");
        // Nothing is learned now, so there is nothing to pay for and the button can't be reached.
        Assert.Null(Hand.Reach("Reset"));
        Tap("CloseButton");
        Learn(Starter, levels);
        Tap("Reset skills", "Reset", "Confirm");
        // The second reset costs the remaining 45, so the price rises with the number of resets.
        Assert.Equal(0, Money(CurrencyType.Diamonds));
    }
}
