using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>
/// A screen of the forge in the real game. The name of the class, without "Forge", chooses the taps that lead there from
/// <see cref="ForgeTour.Ways"/>.
/// </summary>
public abstract class ForgeVisit : Visit
{
    protected override void Play()
    {
        ForgeTour.StockUp();
        ForgeTour.Walk(ForgeTour.Ways[GetType().Name["Forge".Length..]]);
    }
}

public sealed class ForgeEmpty : ForgeVisit;

public sealed class ForgePicker : ForgeVisit;

public sealed class ForgeNoItems : ForgeVisit;

public sealed class ForgeCombine : ForgeVisit;

public sealed class ForgeFilter : ForgeVisit;

public sealed class ForgeLegendary : ForgeVisit;

public sealed class ForgeMythic : ForgeVisit;

public sealed class ForgeResult : ForgeVisit;

public sealed class ForgeReforge : ForgeVisit;

public sealed class ForgeAffixes : ForgeVisit;

public sealed class ForgeReforgeQuestion : ForgeVisit;

public sealed class ForgeChoice : ForgeVisit;

public sealed class ForgeReforged : ForgeVisit;

public sealed class ForgeBound : ForgeVisit;

public sealed class ForgeSalvage : ForgeVisit;

public sealed class ForgeSalvagePicker : ForgeVisit;

public sealed class ForgeSelection : ForgeVisit;

public sealed class ForgeSalvageQuestion : ForgeVisit;

/// <summary>The animation of the smith while he crafts an item, this many seconds after its beginning.</summary>
public abstract class SmithAtWork(float seconds) : Visit
{
    protected override void Play()
    {
        ForgeTour.StockUp();
        ForgeTour.Walk([.. ForgeTour.Base(Rarity.Legendary), "Auto-fill"]);
        var button = Scenes.Find<CraftingPanel>()!.craftButton;
        if (seconds < Settling)
        {
            button.CallLater(Settling - seconds, button.Clicked.Raise);
            return;
        }
        button.Clicked.Raise();
        World.Advance(seconds - Settling);
    }
}

public sealed class ForgeHammerRaised() : SmithAtWork(.88f);

public sealed class ForgeBlow() : SmithAtWork(1.08f);

public sealed class ForgeReveal() : SmithAtWork(2.4f);
