using System.Runtime.CompilerServices;
using Embermoor.Engine;

namespace Game.Tests.Events;

public class EventManagerTests
{
    private readonly EventManager _events = new();
    private readonly List<string> _heard = [];

    [Fact]
    public void Handlers_hear_a_record_in_the_order_in_which_they_subscribed()
    {
        var (a, b, c) = (Listen("a"), Listen("b"), Listen("c"));
        _events.UnSubscribeFrom<Knock>(b.Hear);
        _events.SubscribeTo<Knock>(b.Hear);

        _events.PushEvent(new Knock(3));

        Assert.Equal(["a3", "c3", "b3"], _heard);
        GC.KeepAlive((a, b, c));
    }

    [Fact]
    public void A_record_reaches_only_its_own_listeners()
    {
        var a = Listen("a");

        _events.PushEvent<Ring>();

        Assert.Empty(_heard);
        Assert.Equal(0, _events.SubscribedCount<Ring>());
        GC.KeepAlive(a);
    }

    [Fact]
    public void Subscribing_twice_or_without_an_object_is_refused()
    {
        var a = Listen("a");

        Assert.Equal("Already subscribed to this event", Assert.Throws<Exception>(() => _events.SubscribeTo<Knock>(a.Hear)).Message);
        Assert.Throws<NotImplementedException>(() => _events.SubscribeTo<Ring>(Ignore));

        _events.PushEvent(new Knock(1));
        Assert.Equal(["a1"], _heard);
    }

    [Fact]
    public void A_destroyed_listener_hears_nothing_more()
    {
        var (a, b) = (Listen("a"), Listen("b"));
        a.IsDestroyed = true;

        Assert.False(_events.IsSubscribed<Knock>(a.Hear));
        Assert.Equal(1, _events.SubscribedCount<Knock>());
        _events.PushEvent(new Knock(1));

        Assert.Equal(["b1"], _heard);
        GC.KeepAlive(b);
    }

    [Fact]
    public void The_bus_keeps_no_listener_alive()
    {
        var forgotten = ListenAndForget();
        var kept = Listen("kept");
        GC.Collect();

        _events.PushEvent(new Knock(1));

        Assert.False(forgotten.IsAlive);
        Assert.Equal(["kept1"], _heard);
        GC.KeepAlive(kept);
    }

    [Fact]
    public void Handlers_may_subscribe_unsubscribe_and_push_while_a_record_is_on_its_way()
    {
        var late = new Listener("late", _heard);
        var silenced = new Listener("silenced", _heard);
        var first = Listen("first", on: value =>
        {
            if (value != 1)
                return;

            _events.UnSubscribeFrom<Knock>(silenced.Hear);
            _events.SubscribeTo<Knock>(late.Hear);
            _events.PushEvent(new Knock(2));
        });
        _events.SubscribeTo<Knock>(silenced.Hear);
        var last = Listen("last");

        _events.PushEvent(new Knock(1));
        _events.PushEvent(new Knock(3));

        Assert.Equal(["first1", "first2", "last2", "late2", "last1", "first3", "last3", "late3"], _heard);
        GC.KeepAlive((first, last));
    }

    [Fact]
    public void An_error_in_a_handler_reaches_the_publisher_and_leaves_the_bus_usable()
    {
        var angry = Listen("angry", on: value => throw new InvalidOperationException(value.ToString()));
        var b = Listen("b");

        Assert.Throws<InvalidOperationException>(() => _events.PushEvent(new Knock(1)));
        _events.UnSubscribeFrom<Knock>(angry.Hear);
        _events.PushEvent(new Knock(2));

        Assert.Equal(["angry1", "b2"], _heard);
        GC.KeepAlive(b);
    }

    [Fact]
    public void Two_buses_can_be_merged()
    {
        var other = new EventManager();
        var (a, b) = (Listen("a"), new Listener("b", _heard));
        other.SubscribeTo<Knock>(b.Hear);

        _events.CopyTo(other);
        other.PushEvent(new Knock(1));

        Assert.Equal(["b1", "a1"], _heard);
        GC.KeepAlive(a);
    }

    [Fact]
    public void Pushing_allocates_nothing()
    {
        var counter = new Counter();
        _events.SubscribeTo<Knock>(counter.Hear);
        _events.PushEvent(new Knock(1));

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 1000; i++)
            _events.PushEvent(new Knock(1));

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.Equal(1001, counter.Sum);
    }

    private Listener Listen(string name, Action<int>? on = null)
    {
        var listener = new Listener(name, _heard, on);
        _events.SubscribeTo<Knock>(listener.Hear);
        return listener;
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference ListenAndForget() => new(Listen("forgotten"));

    private static void Ignore(Ring ring) { }

    private readonly record struct Knock(int Value) : IEvent;

    private readonly record struct Ring : IEvent;

    private sealed class Listener(string name, List<string> heard, Action<int>? on = null) : IDestroyable
    {
        public bool IsDestroyed { get; set; }

        public void Hear(Knock knock)
        {
            heard.Add(name + knock.Value);
            on?.Invoke(knock.Value);
        }
    }

    private sealed class Counter
    {
        public int Sum { get; private set; }

        public void Hear(Knock knock) => Sum += knock.Value;
    }
}
