using Game;
using Tests;

namespace Desktop.Tests;

/// <summary>All sections of the store, its two dialogs, and the window in which a purchase is simulated.</summary>
public class StoreSections : ShellTour
{
    protected override Action[] Stops =>
    [
        static () => Open(StoreOpenState.Default),
        static () => Open(StoreOpenState.GearChest),
        static () =>
        {
            Open(StoreOpenState.HeroChest);
            Press("Guild Hero/Words/Row/More");
        },
        static () => Open(StoreOpenState.Diamonds),
        static () => Open(StoreOpenState.Heroes),
        static () => Open(StoreOpenState.NoAds),
        static () => Press("Open Several"),
        static () =>
        {
            Press("Cancel");
            Open(StoreOpenState.Default);
            Press("Bundle");
        },
        static () => Press("Purchase Bundle"),
    ];

    protected override void Play()
    {
        Win(3);
        HeroTour.Hire(CharacterClass.Mage, Rarity.Legendary);
        EventManager.IncreaseCurrency(CurrencyType.Diamonds, 1850);
        EventManager.IncreaseCurrency(CurrencyType.Gold, 4200);
        Scenes.Find<DailyRewardManager>()!.DebugResetEvent();
        EventManager.OpenInAppStorePanel(StoreOpenState.Default);
        // Wait until the messages about new achievements have disappeared.
        World.Advance(seconds: 4, frame: .1);
        base.Play();
    }

    static void Open(StoreOpenState state) => Scenes.Find<InAppStorePanel>()!.SetStoreOpenStateScrollRect(state);
}

public sealed class StoreSectionsTurkish : StoreSections
{
    protected override string Language => "tr";
}

/// <summary>All timed offers, the chest of the tutorial, the gear, and the daily gifts: claimed ones, open ones and future ones.</summary>
public class StoreOffersAndGifts : ShellTour
{
    protected override Action[] Stops =>
    [
        .. Enumerable.Repeat(static () => Scenes.Find<OffersContrainer>()!.ShowNextOfferForTest(), StoreCatalogue.Instance.offerDatas.Count),
        static () =>
        {
            // This chest hides itself outside its tutorial, but only if it has a tutorial pack.
            var store = Scenes.Find<InAppStorePanel>()!;
            store.tutorialChest.tutorialPack = null;
            store.tutorialChest.Object.SetActive(true);
            store.SetStoreOpenStateScrollRect(StoreOpenState.HeroChest);
        },
        static () => Scenes.Find<InAppStorePanel>()!.SetStoreOpenStateScrollRect(StoreOpenState.Gear),
        static () => Press("Daily Gift"),
    ];

    protected override void Play()
    {
        var calendar = Scenes.Find<DailyRewardManager>()!;
        calendar.DebugResetEvent();
        calendar.DebugAddDays(1);
        calendar.ClaimAllAvailableRewards(null);
        Scenes.Find<StoreItemClaimPanel>()!.OnClickClaim();
        calendar.DebugAddDays(2);
        EventManager.OpenInAppStorePanel(StoreOpenState.Default);
        base.Play();
    }
}

public sealed class StoreOffersAndGiftsTurkish : StoreOffersAndGifts
{
    protected override string Language => "tr";
}

/// <summary>The cut-scene in which a chest is opened or a hero arrives, as a film strip that ends with the claim button.</summary>
public abstract class RevealStrip(string pack, int count, params float[] seconds) : Visit
{
    float _start;
    bool _isOpened;

    public override float[] Moments => [.. seconds.Select(second => _start + second)];

    public override void Move(float time)
    {
        if (_isOpened || time < _start)
            return;
        _isOpened = true;
        Scenes.Find<InAppStorePanel>()!.chests.Find(chest => chest.pack.Name == pack)!.OpenPack(count);
    }

    protected override void Play()
    {
        // Messages about achievements would cover the picture.
        Simulation.Tell("achievements", "never");
        EventManager.OpenInAppStorePanel(StoreOpenState.Default);
        _start = (float)Clock.Time + 1.6f;
    }
}

public class RevealOfAChest() : RevealStrip("Iron Chest", 1, .3f, .5f, 1.3f, 1.58f, 1.72f, 2, 2.4f, 3.7f, 6.6f);

public class RevealOfARoyalChest() : RevealStrip("Royal Chest", 1, .4f, 1.1f, 2, 2.5f, 2.82f, 3.15f, 3.6f, 5.1f, 9);

public class RevealOfAGuest() : RevealStrip("Tavern Guest", 1, .2f, .66f, .92f, 1.42f, 1.7f, 2.1f, 2.6f, 3.3f, 5);

public class RevealOfGuildHeroes() : RevealStrip("Guild Hero", 5, .4f, 1.2f, 2, 2.4f, 2.65f, 3.1f, 3.7f, 5.4f, 9.5f);

public sealed class RevealOfAChestTurkish : RevealOfAChest
{
    protected override string Language => "tr";
}

public sealed class RevealOfARoyalChestTurkish : RevealOfARoyalChest
{
    protected override string Language => "tr";
}

public sealed class RevealOfAGuestTurkish : RevealOfAGuest
{
    protected override string Language => "tr";
}

public sealed class RevealOfGuildHeroesTurkish : RevealOfGuildHeroes
{
    protected override string Language => "tr";
}
