using Embermoor.Engine;
using R3;

namespace Engine.Tests.Loop;

public sealed class FrameTests
{
    [Fact]
    public void Game_time_stands_while_any_hold_lives_and_real_time_goes_on()
    {
        using var host = new HeadlessHost();
        var (game, real) = (0, 0);
        Clock.Game.After(0.5, () => game++);
        Clock.Real.After(0.5, () => real++);
        var load = Time.Hold("load");
        var pause = Time.Hold("pause");
        load.Dispose();
        load.Dispose();
        host.RunFrames(30);
        Assert.Equal((0, 1), (game, real));

        pause.Dispose();
        host.RunFrames(29);
        Assert.Equal(0, game);
        host.RunFrames(1);
        Assert.Equal(1, game);
    }

    [Fact]
    public void Waits_end_in_the_order_in_which_they_began_and_never_in_the_same_frame()
    {
        using var host = new HeadlessHost();
        var order = new List<string>();
        async Task Wait(string name, Func<ValueTask> wait) { await wait(); order.Add(name + Frame.Count); }

        host.RunFrames(1);
        Wait("delay", () => Frame.Delay(2 / 60.0)).Forget();
        Wait("two", () => Frame.Next(2)).Forget();
        Wait("next", () => Frame.Next()).Forget();
        Wait("until", () => Frame.Until(() => true)).Forget();
        Wait("zero", () => Frame.Delay(0)).Forget();
        Assert.Empty(order);
        host.RunFrames(3);
        Assert.Equal(["next2", "until2", "zero2", "delay3", "two3"], order);
    }

    [Fact]
    public void Code_after_work_on_other_threads_goes_on_in_a_frame_on_the_main_thread()
    {
        using var host = new HeadlessHost();
        var main = Environment.CurrentManagedThreadId;
        async Task<int> Work() { await Task.Run(() => 1); return Environment.CurrentManagedThreadId; }

        Assert.Equal(main, host.Wait(Work()));
    }

    [Fact]
    public void A_periodic_timer_delivers_every_tick_without_drifting()
    {
        using var host = new HeadlessHost();
        var ticks = 0;
        Clock.Game.Every(0.025, () => ticks++);
        host.RunSeconds(10);
        Assert.Equal(400, ticks);
    }

    [Fact]
    public void Streams_run_on_game_time_unless_told_otherwise()
    {
        using var host = new HeadlessHost();
        var ticks = 0;
        Observable.Interval(TimeSpan.FromSeconds(0.1)).Subscribe(_ => ticks++);
        host.RunSeconds(1);
        using (Time.Hold("test"))
            host.RunSeconds(1);
        Assert.Equal(10, ticks);
    }

    [Fact]
    public void Warm_waits_allocate_nothing()
    {
        using var host = new HeadlessHost();
        async Task Forever() { while (true) await Frame.Next(); }

        for (var i = 0; i < 50; i++)
            Forever().Forget();
        host.RunFrames(100);
        var before = GC.GetAllocatedBytesForCurrentThread();
        host.RunFrames(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
