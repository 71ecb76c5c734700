namespace Game.Tests;

public sealed class SettingsTests
{
    static float[] Volumes => [.. ((string[])["musicVolume", "sfxVolume", "ambientVolume"]).Select(Mixer.GetFloat)];

    [Theory]
    [InlineData(1, 0)]
    [InlineData(.5, -15)]
    [InlineData(.02, -29.4)]
    [InlineData(.01, -80)]
    public void SlidersBecomeDecibels(float slider, float decibels) => Assert.Equal(decibels, GameSettingsManager.SetDb(slider), .001f);

    [Theory]
    [InlineData(4096, "", 0, 30)]
    [InlineData(6000, "", 1, 60)]
    [InlineData(6000, "{broken", 1, 60)]
    [InlineData(4096, """{"isHighEndMode":true,"languageIndex":9}""", 2, 60)]
    public void TheFirstLaunchSuitsTheMachine(int memory, string saved, int quality, int frames)
    {
        int before = Quality.SystemMemory;
        Quality.SystemMemory = memory;
        using var game = new Launch(prepare: _ => Preferences.Set("GameSettingsData", saved));
        Quality.SystemMemory = before;
        Assert.Equal((quality, frames, 0), (Quality.Level, World.FrameRate, game.State.gameSettingsData.languageIndex));
    }

    [Theory]
    [InlineData("tr", "", "tr")]
    [InlineData("fr", "", "en")]
    [InlineData("tr", """{"languageIndex":0}""", "en")]
    public void TheFirstLaunchSpeaksLikeTheSystem(string system, string saved, string expected)
    {
        using var game = new RealGame(prepare: () => Preferences.Set("GameSettingsData", saved), language: system);
        Assert.Equal(expected, Locales.Selected.Code);
    }

    [Fact]
    public void MutingNeverTouchesThePlayersVolumes()
    {
        using var game = new Launch();
        var settings = Launch.Manager<GameSettingsManager>();
        settings.ChangeMusicDb(.5f);
        EventManager.MuteAllSounds(false);
        Assert.Equal([-15, 0, 0], Volumes);
        EventManager.MuteAllSounds(true);
        EventManager.MuteAllSounds(true);
        settings.SaveSettings();
        Assert.Equal([-80, -80, -80], Volumes);
        Assert.Contains("\"musicSlider\":0.5,\"soundEffectsSlider\":1.0", Preferences.GetText("GameSettingsData"));
        EventManager.MuteAllSounds(false);
        Assert.Equal([-15, 0, 0], Volumes);
    }

    [Fact]
    public void ChangesActAtOnceAndSurviveARestartWithTheScreenOpen()
    {
        using var folder = new SaveFolder();
        void Check(RealGame game)
        {
            Assert.Equal((0, 30, false, "tr"),
                (Quality.Level, World.FrameRate, game.State.gameSettingsData.isScreenShakeOn, Locales.Selected.Code));
            Assert.Equal([0, -15, 0], Volumes.Select(static volume => MathF.Round(volume)));
            Assert.Empty(PostVolume.All);
            Assert.Empty(Scenes.FindAll<FoliageVisibilityController>());
            Assert.Superset(new HashSet<string> { "Ayarlar", "30 FPS" }, Hand.Texts().ToHashSet());
            Assert.Empty(game.Errors);
        }

        using (var game = RealGame.InCamp(folder))
        {
            Assert.Same(Scenes.Find<GameSettingsManager>()!.qualityProfile, Assert.Single(PostVolume.All).Profile);
            foreach (string control in
                (string[])["Settings Button", "Sounds/Value", "Fast", "Battery saver", "Screen shake", "Dropdown", "Türkçe"])
                Hand.Tap(control);
            Check(game);
        }
        using var again = RealGame.InCamp(folder);
        Hand.Tap("Settings Button");
        Check(again);
    }

    [Fact]
    public void TheAccountCardShowsANameAsItWasTypedAndLinksShowTheirAddress()
    {
        using var game = RealGame.InCamp(prepare: static () => Simulation.Tell("account.name", "<size=99>{Ann}"));
        Hand.Tap("Settings Button");
        Assert.Equal("Signed in as <size=99>{Ann}",
            Scenes.Find<SettingsAccountPanel>()!.playerNameText.tmpUi!.PlainText.Replace("\u2060", ""));
        Hand.Tap("Privacy policy");
        World.Advance(.1);
        Assert.Superset(new HashSet<string> { "Simulated", "https://www.example.org/gloomkeep-privacypolicy" }, Hand.Texts().ToHashSet());
        Hand.Tap("OK");

        Hand.Tap("Privacy choices");
        Hand.Tap("Social networks");
        Hand.Tap("Save");
        Assert.Equal((false, true), (Scenes.Find<SimulatedSocial>()!.LogsEvents, EventManager.GetConsent("online")));

        Simulation.Tell("account.signedIn", "no");
        Hand.Tap("CloseButton");
        Hand.Tap("Settings Button");
        Assert.NotNull(Hand.Reach("Sign in"));
    }

    [Fact]
    public void TheAccountCardTellsWhatCameOfASignInAndNothingOfOnesThatNobodyAskedFor()
    {
        using var game = RealGame.InCamp(prepare: static () =>
        {
            Simulation.Tell("account.signedIn", "no");
            Simulation.Tell("account", "fail");
        });
        string? Excuse() => Scenes.Find<Excuse>()?.words.Text;
        Hand.Tap("Settings Button");
        Scenes.Find<GooglePlayGamesServicesLogin>()!.ProcessAuthentication(SignInStatus.Canceled);
        Assert.Null(Excuse());
        for (int tries = 0; tries < 2; tries++)
        {
            Hand.Tap("Sign in");
            World.Advance(.2);
            Assert.Equal("Sign-in failed", Excuse());
            World.Advance(3);
        }
        Simulation.Tell("account", null);
        Hand.Tap("Sign in");
        World.Advance(.2);
        Assert.Equal((null, "Signed in as Simulated Delver"), (Excuse(), Scenes.Find<SettingsAccountPanel>()!.playerNameText.tmpUi!.PlainText));
    }

    [Fact]
    public void TheCardOfASaveIsFilledAnewEachTimeAndObeysNoTags()
    {
        using var game = new Launch();
        var card = SaveDetailsPanel.Build(Ui.Canvas("Saves"), isCloud: true);
        string Show(string description)
        {
            card.InitForCloud(new(description, TimeSpan.FromHours(3)));
            return card.statsText.Text.Replace(" color=#C2A466", "");
        }

        Assert.Equal("<sprite=1>12,345 <sprite=0>1.5M <sprite=35>9 <sprite=36>87",
            Show("savetime:Monday|goldAmount:1.5<size=85%>M</size>|gemAmount:12345|itemAmount:87|heroAmount:9"));
        Assert.Equal($"<sprite=1>0 <sprite=0>{RichText.Escape("<size=400>ITEM")} <sprite=35>HERO <sprite=36>2",
            Show("gemAmount:many|goldAmount:<size=400>ITEM|other:1|itemAmount:2"));
        card.InitForLocal();
        Assert.EndsWith($">1 <sprite=36 color=#C2A466>{PlayerInventory.Items.Count}", card.statsText.Text);
    }
}
