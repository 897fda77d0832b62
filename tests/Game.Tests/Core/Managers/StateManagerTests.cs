using Embermoor.Core.Startup;

namespace Embermoor.Tests.Core.Managers;

public class StateManagerTests
{
    private readonly MemoryStates _states = new();

    [Fact]
    public void A_manager_starts_with_a_new_state_once_and_finds_its_own_again()
    {
        var first = new Purse(_states);
        first.Setup();
        first.Earn(5);

        var second = new Purse(_states);
        second.Setup();

        Assert.True(first.WasNew);
        Assert.False(second.WasNew);
        Assert.Equal(5, second.Coins);
    }

    [Fact]
    public void Managers_sharing_a_kind_of_state_keep_one_each()
    {
        var (purse, chest) = (new Purse(_states), new Chest(_states));
        purse.Setup();
        purse.Earn(5);
        chest.Setup();

        Assert.Equal(0, chest.Coins);
    }

    [Fact]
    public void Only_saving_marks_the_state_changed()
    {
        var purse = new Purse(_states);
        purse.Setup();
        Assert.False(purse.IsChanged);

        purse.Earn(5);

        Assert.True(purse.IsChanged);
    }

    private sealed class Coinage : TrackingState
    {
        public int Coins;
    }

    private class Purse(IStateProvider states) : StateManager<Coinage>(states, new EngineLogger(), new EventManager())
    {
        public int Coins => _state.Coins;
        public bool WasNew => stateJustCreated;
        public bool IsChanged => _state.IsChanged;

        public void Earn(int coins)
        {
            _state.Coins += coins;
            Save();
        }

        public override void Dispose() { }

        protected override void CreateNewState() => _state = new Coinage();
    }

    private sealed class Chest(IStateProvider states) : Purse(states);

    private sealed class MemoryStates : IStateProvider
    {
        private readonly Dictionary<Type, IState> _states = [];

        public bool TryGetState<T>(Type type, out T state) where T : class, IState
        {
            var found = _states.TryGetValue(type, out var saved);
            state = (T)saved!;
            return found;
        }

        public void RegisterState<T>(Type type, T state) where T : class, IState => _states[type] = state;
        public void Save(bool async) { }
    }
}
