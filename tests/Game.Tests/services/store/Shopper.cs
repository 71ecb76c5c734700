using Tests;

namespace Game.Tests;

/// <summary>Uses the store of the real game as a player would.</summary>
static class Shopper
{
    public static InAppStorePanel Store => Scenes.Find<InAppStorePanel>(inactive: true)!;

    public static StoreItemClaimPanel Reveal => Scenes.Find<StoreItemClaimPanel>(inactive: true)!;

    public static double Diamonds => Shortcut.Money(CurrencyType.Diamonds);

    public static double Gold => Shortcut.Money(CurrencyType.Gold);

    public static List<Character_Data> Heroes => GlobalVariables.Instance.allCharacters;

    public static string[] CamerasOn => [.. Camera.All.Where(static camera => camera.Target is null).Select(static camera => camera.Object.Name)];

    public static DateTime At(string utc) => DateTime.SpecifyKind(DateTime.Parse(utc), DateTimeKind.Utc);

    public static InAppStoreChest Chest(string name) => Store.chests.Find(chest => chest.pack.Name == name)!;

    public static void Open(StoreOpenState state = StoreOpenState.Default)
    {
        Store.Object.SetActive(false);
        EventManager.OpenInAppStorePanel(state);
        World.Advance(.1);
    }

    public static void Earn(double diamonds = 0, double gold = 0)
    {
        EventManager.IncreaseCurrency(CurrencyType.Diamonds, diamonds);
        EventManager.IncreaseCurrency(CurrencyType.Gold, gold);
    }

    public static bool CanPress(Component? button) => button is { Object.ActiveInHierarchy: true } && Hand.Reach(button.Object) is not null;

    public static void Press(Component? button) => Hand.Press(button!.Object);

    /// <summary>Skips the cut-scene and the cards, and claims the loot.</summary>
    public static void SeeReveal()
    {
        Assert.True(Reveal.isTimelinePlaying);
        Hand.Tap(new Vector2(360, 400));
        Hand.Tap(Reveal.showAcquiredLootsUi.skipButton);
        Hand.Tap(Reveal.claimButton);
    }

    /// <summary>Waits until this button can be pressed, watches its video, and claims what that brings.</summary>
    public static void WatchVideo(RealGame game, Component? button)
    {
        game.Until(() => CanPress(button));
        Press(button);
        game.Until(static () => Reveal.isTimelinePlaying);
        SeeReveal();
    }

    /// <summary>Buys the bundle of the timed offer, and pays for it.</summary>
    public static void BuyOffer()
    {
        Press(Store.offersContrainer.storeInApp_Bundle.button);
        World.Advance(.2);
        Hand.Tap("Purchase Bundle");
        Pay();
    }

    public static void Pay()
    {
        Assert.Contains("Simulated purchase. No money is charged.", Hand.Texts());
        Hand.Tap("Purchase/Window/Row/Buy");
    }

    /// <summary>Sets the clocks of the device and of the server. If only one time is given, both get it.</summary>
    public static void SetClocks(string device, string? server = null)
    {
        Clock.SetDevice(At(device));
        ServerTimeManager.Instance.serverTime = At(server ?? device);
    }
}
