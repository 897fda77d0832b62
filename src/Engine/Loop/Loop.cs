namespace Embermoor.Engine;

/// <summary>The game loop: the stages of one frame, in order.</summary>
internal static class Loop
{
    public static void RunFrame(Runtime run)
    {
        Counters.NextFrame();
        run.Time.Advance();
        run.DrawSources.Global.Set(Material.UnscaledTimeName, (float)run.Time.SinceStart());
        run.Input.Take();
        run.Keys.Run(run.Input.Current, run.Time.Real.Delta);
        run.World.StartNew();
        run.Interface.ProcessInput(run);
        if (run.Time.Holds.Count == 0)
            RunStep(run);
        run.MainThread.Run();
        run.Waits.Resume(WaitStage.Tasks);
        run.World.Update();
        run.Streams.Update.Run();
        run.Time.Game.RunTimers();
        run.Time.Real.RunTimers();
        run.Tweens.Run();
        run.Animators.Run();
        run.Effects.Run();
        Audio.Advance(run.Time.Real.Delta);
        run.Streams.Late.Run();
        run.World.LateUpdate();
        run.Waits.Resume(WaitStage.End);
        run.Streams.End.Run();
        run.World.DestroyPending();
        run.Interface.Settle();
        Log.Deliver();
    }

    private static void RunStep(Runtime run)
    {
        run.Streams.Step.Run();
        run.World.FixedUpdate();
        run.Physics.Step();
        run.Streams.Physics.Run();
        run.Waits.Resume(WaitStage.Physics);
    }
}
