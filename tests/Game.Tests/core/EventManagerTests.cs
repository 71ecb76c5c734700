using System.Linq.Expressions;
using System.Reflection;
using Tests;

namespace Game.Tests;

public sealed class EventManagerTests : IDisposable
{
    readonly CoreGame _game = new();
    readonly List<string> _heard = [];

    public void Dispose() => _game.Dispose();

    void Ann() => _heard.Add("Ann");

    void Ben() => _heard.Add("Ben");

    [Fact]
    public void HandlersRunInTheOrderOfAddingAndTheLastEqualOneIsRemoved()
    {
        EventManager.OnPopupClosed += Ann;
        EventManager.OnPopupClosed += Ben;
        EventManager.OnPopupClosed += Ann;
        EventManager.OnPopupClosed -= Ann;
        EventManager.OnPopupClosed -= _game.Dispose;
        EventManager.PopupClosed();
        Assert.Equal(["Ann", "Ben"], _heard);
    }

    [Fact]
    public void ChangesDuringARaiseCountFromTheNextOne()
    {
        void Once()
        {
            EventManager.OnPopupClosed -= Once;
            EventManager.OnPopupClosed -= Ann;
            EventManager.OnPopupClosed += Ben;
        }
        EventManager.OnPopupClosed += Once;
        EventManager.OnPopupClosed += Ann;
        EventManager.PopupClosed();
        EventManager.PopupClosed();
        Assert.Equal(["Ann", "Ben"], _heard);
    }

    [Fact]
    public void TheLastAnswerCountsAndAFailureEndsTheRaise()
    {
        EventManager.OnGetInvasionTier += () => { Ann(); return 2; };
        EventManager.OnGetInvasionTier += () => { Ben(); return 3; };
        Assert.Equal(3, EventManager.GetInvasionTier());

        EventManager.OnGetInvasionTier = () => throw new TimeoutException();
        EventManager.OnGetInvasionTier += () => { Ann(); return 1; };
        Assert.Throws<TimeoutException>(() => EventManager.GetInvasionTier());
        Assert.Equal(["Ann", "Ben"], _heard);
    }

    /// <summary>
    /// In each of these events, several managers save or update what the player has. If one handler fails, the others must still run.
    /// </summary>
    [Theory]
    [InlineData("SaveGame")]
    [InlineData("DungeonCompleted")]
    [InlineData("TimeFetchFromServerComplete")]
    [InlineData("MainSceneLoaded")]
    [InlineData("StartDungeon")]
    [InlineData("EnemyDied")]
    [InlineData("HeroDied")]
    [InlineData("IncreaseCurrency")]
    [InlineData("CurrencyAmountChanged")]
    [InlineData("ContractCompleted")]
    [InlineData("InvasionTierChanged")]
    public void AnOwnerThatFailsHarmsOnlyHimself(string name)
    {
        var (list, raise) = (typeof(EventManager).GetField("On" + name)!, typeof(EventManager).GetMethod(name)!);
        using var errors = new ErrorLog();
        list.SetValue(null, Delegate.Combine(HandlerThat(list, Expression.Throw(Expression.Constant(new TimeoutException("stumbled")))),
            HandlerThatTells(list)));
        Raise(raise);
        Assert.Equal(["On" + name], _heard);
        Assert.Contains("stumbled", Assert.Single(errors));
    }

    [Fact]
    public void WithoutAListenerSomeQuestionsHaveADefault()
    {
        Assert.Equal(1, EventManager.GetInvasionTier());
        Assert.Equal(0, EventManager.GetDungeonDifficultyFromRemote(3));
        Assert.Equal((0, false), EventManager.GetPopupCountWithStates([]));
        Assert.False(EventManager.IsTutorialCompleted(Tutorial.Starting));
        Assert.Null(EventManager.GetActivePlayableCharacters());
        Assert.True(EventManager.SaveGameAsync(SaveType.SaveAll).IsCompletedSuccessfully);

        EventManager.OnSaveGameAsync += _ => null;
        Assert.True(EventManager.SaveGameAsync(SaveType.SaveAll).IsCompletedSuccessfully);
    }

    [Fact]
    public void AMissingAnswerIsNamed()
    {
        var error = Assert.Throws<MissingHandlerException>(() => EventManager.GetCurrency(CurrencyType.Gold));
        Assert.Contains("OnGetCurrency", error.Message);
    }

    /// <summary>
    /// Each event must call its own handlers and no others. Without a handler,
    /// it does nothing or throws an exception that names the missing one.
    /// </summary>
    [Fact]
    public void EveryEventReachesItsOwnListeners()
    {
        var raises = typeof(EventManager).GetMethods(BindingFlags.Public | BindingFlags.Static).Where(method => !method.IsGenericMethod).ToArray();
        var lists = typeof(EventManager).GetFields(BindingFlags.Public | BindingFlags.Static);
        Assert.Equal(raises.Length, lists.Length);
        Assert.All(raises, static raise => Assert.True(MissingHandlerMessage(raise)?.Contains($"EventManager.{ListOf(raise)}.") != false));

        foreach (var list in lists)
            list.SetValue(null, HandlerThatTells(list));
        foreach (var raise in raises)
        {
            _heard.Clear();
            Raise(raise);
            Assert.Equal([ListOf(raise)], _heard);
        }
    }

    static string ListOf(MethodInfo raise) => raise.Name switch
    {
        "SetCharacterUpgradeValuesAtStart" => "OnSetCharacterUpgradeValueAtStart",
        "OpenTestPanelMethod" => "OnOpenTestPanel",
        var name => "On" + name,
    };

    [Fact]
    public void RaisingMakesNoGarbage()
    {
        int raised = 0;
        EventManager.OnUseUltimate += (_, _) => raised++;
        EventManager.OnGetClosestEnemy += _ => { raised++; return null; };
        EventManager.OnIncreaseCurrency += (_, _) => raised++;
        EventManager.OnIncreaseCurrency += (_, _) => raised++;
        void RaiseAll()
        {
            EventManager.IncreaseCurrency(CurrencyType.Gold, 1);
            EventManager.UseUltimate(null!, null!);
            EventManager.GetClosestEnemy(null!);
        }
        RaiseAll();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1000; i++)
            RaiseAll();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(4004, raised);
    }

    Delegate HandlerThatTells(FieldInfo list) =>
        HandlerThat(list, Expression.Call(Expression.Constant(_heard), "Add", null, Expression.Constant(list.Name)));

    static Delegate HandlerThat(FieldInfo list, Expression does)
    {
        var signature = list.FieldType.GetMethod("Invoke")!;
        return Expression.Lambda(
            list.FieldType,
            Expression.Block(signature.ReturnType, does, Expression.Default(signature.ReturnType)),
            signature.GetParameters().Select(parameter => Expression.Parameter(parameter.ParameterType))).Compile();
    }

    /// <summary>Raises an event that has no handlers. Returns the message of the exception, or null if there is none.</summary>
    static string? MissingHandlerMessage(MethodInfo raise)
    {
        try
        {
            Raise(raise);
            return null;
        }
        catch (TargetInvocationException error) when (error.InnerException is MissingHandlerException missing)
        {
            return missing.Message;
        }
    }

    static void Raise(MethodInfo raise) => raise.Invoke(null, [.. raise.GetParameters().Select(parameter =>
        parameter.ParameterType.IsValueType ? Activator.CreateInstance(parameter.ParameterType) : null)]);
}
