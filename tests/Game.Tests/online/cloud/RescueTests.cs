using Tests;

namespace Game.Tests;

/// <summary>
/// On this device, no copy of the items can be read any more, but the cloud
/// save still has them. It must be kept until the player has got them back.
/// </summary>
public sealed class RescueTests : IDisposable
{
    readonly SaveFolder _outside = new();
    readonly List<SaveFolder> _folders = [new()];
    readonly string _copy;
    readonly int _items;

    /// <summary>Creates a player with equipment and a cloud save, and then damages his item files.</summary>
    public RescueTests()
    {
        using (var game = Launch())
        {
            game.State.totalPlayTimeFloat = 4000;
            HeroTour.Hire(CharacterClass.Mage, Rarity.Epic);
            PlayARun(game);
            (_copy, _items) = (Copy, PlayerInventory.Items.Count);
        }
        foreach (string file in Directory.GetFiles(_folders[0], "InventorySaveData.dat*"))
            File.WriteAllText(file, "damaged");
    }

    static bool IsOffered => Hand.Reach("Keep this device's save") is not null;

    string Copy => File.ReadAllText(Path.Combine(_outside, "save.json"));

    public void Dispose()
    {
        _folders.ForEach(static folder => folder.Dispose());
        _outside.Dispose();
    }

    RealGame Launch(string? name = null, string? conduct = null)
    {
        var game = new RealGame(_folders[^1], outside: _outside, prepare: () =>
        {
            if (name is not null)
                Simulation.Tell(name, conduct);
        });
        game.Until(() => game.State.gameState == GameState.InMainScene);
        World.Advance(seconds: 4);
        return game;
    }

    /// <summary>Plays a run. When it is over, the game is uploaded, as soon as the real disk has saved it.</summary>
    static void PlayARun(RealGame game)
    {
        game.Enter(RealGame.SmallDungeon());
        game.Win();
        game.WaitForResult();
        game.Run.EndDungeon();
        game.WaitForCamp();
        Preferences.Writing.Wait();
        World.Advance(seconds: 1);
    }

    /// <summary>Keeps the files that a power cut would leave now. The next launch uses them.</summary>
    void Kill() => _folders.Add(SaveFolder.AfterAKill());

    [Theory, Trait("Speed", "Slow")]
    [InlineData("savedGames.read", "fail", "cancel")]
    [InlineData("savedGames.read", "fail", "close")]
    [InlineData("savedGames.read", "never", "close")]
    [InlineData("savedGames.read", "never", "kill")]
    [InlineData("account.signIn", "never", "play")]
    [InlineData("savedGames.open", "late 3 fail", "cancel")]
    public void AnUnfinishedRescueLeavesTheCopyAloneAndIsOfferedAgain(string name, string conduct, string deed)
    {
        using (var game = Launch(name, conduct))
        {
            Assert.Equal(0, PlayerInventory.Items.Count);
            if (deed == "cancel")
                Hand.Tap("Cancel");
            if (deed is "cancel" or "play")
                PlayARun(game);
            if (deed == "kill")
                Kill();
        }
        Assert.Equal(_copy, Copy);
        using (var game = Launch("account.signedIn", "no"))
        {
            Assert.False(IsOffered);
            PlayARun(game);
            Kill();
        }
        using (var game = Launch())
        {
            Assert.True(IsOffered);
            Assert.Contains(Hand.Texts(), static text => text.Contains("lost its items"));
            Assert.Empty(LayoutCheck.CutOff(Cloud.Panel));
        }
        Assert.Equal(_copy, Copy);

        using (var game = Launch())
        {
            Cloud.ChooseIt();
            game.WaitForCamp();
            Assert.Equal(_items, PlayerInventory.Items.Count);
            Kill();
        }
        using var after = Launch();
        Assert.Equal((_items, false), (PlayerInventory.Items.Count, IsOffered));
        PlayARun(after);
        Assert.NotEqual(_copy, Copy);
    }

    /// <summary>
    /// A damaged file is moved aside at once, so the next launch can't find it again. It must still know that items were lost.
    /// </summary>
    /// <param name="isWritten">Whether the launch that found the damage could still save something.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AKillRightAfterTheLossForgetsNothing(bool isWritten)
    {
        if (isWritten)
        {
            using (new RealGame(_folders[0], outside: _outside))
                Kill();
        }
        else
        {
            foreach (string file in Directory.GetFiles(_folders[0], "InventorySaveData.dat*"))
                File.Delete(file);
        }
        using var next = Launch();
        if (isWritten)
            Cloud.ChooseIt();
        else
            Cloud.Until(static () => PlayerInventory.Items.Count > 0);
        Assert.Equal(_items, PlayerInventory.Items.Count);
    }

    [Fact]
    public void WhoeverKeepsHisGameIsAskedNoMoreAndHasACopyOfIt()
    {
        using (Launch("savedGames.read", "fail"))
            Hand.Tap("Cancel");
        using (var game = Launch())
        {
            Hand.Tap("Keep this device's save");
            Hand.Tap("Go On");
            Kill();
        }
        using var next = Launch();
        Assert.False(IsOffered);
        PlayARun(next);
        Assert.NotEqual(_copy, Copy);
    }

    /// <summary>Without a cloud save, there is nothing to wait for, so the new game is uploaded as usual.</summary>
    [Fact]
    public void WithoutACopyNothingIsHeldBack()
    {
        File.Delete(Path.Combine(_outside, "save.json"));
        foreach (string older in Directory.GetFiles(_outside, "save.json*"))
            File.Delete(older);
        using (Launch())
            Hand.Tap("Cancel");
        using (var game = Launch())
            PlayARun(game);
        using var next = Launch();
        Assert.False(IsOffered);
        Assert.Contains("itemAmount", Copy);
    }
}
