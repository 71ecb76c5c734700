using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>
/// A screen about heroes or items in the real game. The name of the class, without "Heroes", chooses the taps that lead there from
/// <see cref="HeroTour.Ways"/>.
/// </summary>
public abstract class HeroVisit : Visit
{
    protected override void Play()
    {
        HeroTour.BecomeVeteran();
        HeroTour.Walk(HeroTour.Ways[GetType().Name["Heroes".Length..]]);
    }
}

public sealed class HeroesParty : HeroVisit;

public sealed class HeroesRoster : HeroVisit;

public sealed class HeroesDetails : HeroVisit;

public sealed class HeroesDetailsTraining : HeroVisit;

public sealed class HeroesDetailsSkills : HeroVisit;

public sealed class HeroesEquipment : HeroVisit;

public sealed class HeroesStats : HeroVisit;

public sealed class HeroesStash : HeroVisit;

public sealed class HeroesSlotList : HeroVisit;

public sealed class HeroesWornItem : HeroVisit;

public sealed class HeroesOtherItem : HeroVisit;

public sealed class HeroesTraining : HeroVisit;

public sealed class HeroesSkills : HeroVisit;

public sealed class HeroesSkillChoice : HeroVisit;

public sealed class HeroesSkillReset : HeroVisit;

public sealed class HeroesSkillTree : HeroVisit;

public sealed class HeroesBasicSkill : HeroVisit;

public sealed class HeroesPassiveSkill : HeroVisit;

public sealed class HeroesUltimateSkill : HeroVisit;

public sealed class HeroesRetire : HeroVisit;

public sealed class HeroesRetireQuestion : HeroVisit;

public sealed class HeroesLegacy : HeroVisit;

public sealed class HeroesLegacyUpgrade : HeroVisit;

/// <summary>The farewell to a hero who retires.</summary>
public sealed class HeroesFarewell : Visit
{
    protected override void Play()
    {
        HeroTour.BecomeVeteran();
        HeroTour.Walk([.. HeroTour.Ways["Retire"], "Column/Retire"]);
        var question = Scenes.Find<RetireHeroMenuConfirmationPanel>()!;
        // Retire the hero shortly before the picture is taken, so that it shows the middle of the farewell.
        question.CallLater(.7f, question.OnClickRetire);
    }
}
