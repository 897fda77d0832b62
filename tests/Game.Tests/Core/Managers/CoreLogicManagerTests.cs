using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Microsoft.Extensions.DependencyInjection;

namespace Game.Tests.Core.Managers;

public class CoreLogicManagerTests : IDisposable
{
    private readonly TestFolders _folders = new();
    private readonly List<string> _calls = [];

    [Fact]
    public void Managers_are_created_in_the_games_order_and_set_up_by_their_own()
    {
        var logic = Create(typeof(Stranger), typeof(TimeManager), typeof(TalentManager), typeof(Late), typeof(IdleManager));

        logic.SetupManagers();

        Assert.Equal(["new TalentManager",
            "new TimeManager", "new Late", "new Stranger", "Late", "TalentManager", "TimeManager", "Stranger"], _calls);
    }

    [Fact]
    public void The_order_names_only_managers_that_exist()
    {
        var managers = typeof(IManager).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(IManager)));

        Assert.Empty(ManagerOrder.Names.Except(managers.Select(type => type.Name)));
        // A save is named after its manager's class, so two of one name would share a file.
        Assert.Distinct(managers.Select(type => type.Name));
    }

    [Fact]
    public void A_manager_is_one_and_the_same_by_its_class_and_by_all_its_faces()
    {
        var logic = Create(typeof(TimeManager));

        Assert.Same(logic.GetManager<TimeManager>(), logic.GetManager<ISetup>());
        Assert.Null(logic.GetManager<TalentManager>());
    }

    [Fact]
    public void Two_managers_can_know_each_other_lazily_only()
    {
        var lazy = Create(typeof(Hen), typeof(Egg));
        Assert.Same(lazy.GetManager<Egg>(), lazy.GetManager<Hen>()!.Egg.Value);

        Assert.True(Create(typeof(Snake)).FailedToGetManagerServices);
    }

    [Fact]
    public void When_one_manager_fails_those_already_made_can_be_disposed_once_each()
    {
        var logic = Create(typeof(TimeManager), typeof(TalentManager), typeof(Snake));
        Assert.True(logic.FailedToGetManagerServices);
        _calls.Clear();

        logic.Dispose();

        Assert.Equal(["end TimeManager", "end TalentManager"], _calls);
    }

    [Fact]
    public void Without_definitions_no_manager_is_made()
    {
        var settings = Settings(typeof(TimeManager)) with { AllData = new Definitions([]) };

        Assert.True(new CoreLogicManager(settings, Log()).FailedToGetManagerServices);
        Assert.Empty(_calls);
    }

    [Fact]
    public void Managers_tick_by_priority_with_one_time_and_a_failing_one_stops_nobody()
    {
        var logic = Create(typeof(Second), typeof(Faulty), typeof(First));
        var loop = new TickLoop(logic.GetTickables(), logic.Time);
        _calls.Clear();

        loop.Tick();
        loop.Tick();

        Assert.Equal(["Faulty", "First", "Second", "Faulty", "First", "Second"], _calls);
    }

    public void Dispose() => _folders.Dispose();

    private CoreLogicManager Create(params Type[] classes) => new(Settings(classes), Log());

    private IServiceCollection Log() => new ServiceCollection().AddSingleton(_calls);

    private static CoreLogicSettings Settings(params Type[] classes) => new()
    {
        AllData = new Definitions([new NoDefinition()]),
        Classes = classes,
        Config = new MainConfig(),
        EventManager = new EventManager(),
        Log = new EngineLogger(),
        StateProvider = new PerFileStateProvider(new EventManager(), new MainConfig()),
        Time = new TimeTool(new ManualClock()),
    };

    private sealed class NoDefinition : IDefinition;

    private abstract class Recorder : IManager, ISetup, IDisposable
    {
        private readonly List<string> _calls;

        protected Recorder(List<string> calls) => (_calls = calls).Add($"new {GetType().Name}");

        public void Setup() => _calls.Add(GetType().Name);
        public void Dispose() => _calls.Add($"end {GetType().Name}");
        protected void Record() => _calls.Add(GetType().Name);
    }

    private sealed class TimeManager(List<string> calls) : Recorder(calls);

    private sealed class TalentManager(List<string> calls) : Recorder(calls);

    private sealed class Stranger(List<string> calls) : Recorder(calls);

    [SetupOrder(5)]
    private sealed class Late(List<string> calls) : Recorder(calls);

    private abstract class IdleManager : IManager;

    private sealed class Hen(LazyDependency<Egg> egg) : IManager
    {
        public LazyDependency<Egg> Egg { get; } = egg;
    }

    private sealed class Egg(Hen hen) : IManager
    {
        public Hen Hen { get; } = hen;
    }

    private sealed class Snake(Snake tail) : IManager
    {
        public Snake Tail { get; } = tail;
    }

    [CoreExecutionPriority(1)]
    private sealed class First(List<string> calls) : Recorder(calls), ITickable
    {
        public void Tick(Timestamp now) => Record();
    }

    [CoreExecutionPriority(2)]
    private sealed class Second(List<string> calls) : Recorder(calls), ITickable
    {
        public void Tick(Timestamp now) => Record();
    }

    private sealed class Faulty(List<string> calls) : Recorder(calls), ITickable
    {
        public void Tick(Timestamp now)
        {
            Record();
            throw new InvalidOperationException("stuck");
        }
    }
}
