using Embermoor.Core.Startup;

namespace Embermoor.Modes;

/// <summary>The fights that the hero can't just leave.</summary>
[Flags]
public enum BattleModes { None = 0, Dungeon = 1, Waves = 2, Arena = 4, All = Dungeon | Waves | Arena }

/// <summary>Knows which modes are running, from their events. None outlasts its scene.</summary>
public sealed class BattleModeManager(IStateProvider state, ILog log, EventManager eventManager) : Manager(state, log, eventManager), ISetup
{
    public BattleModes Running { get; private set; }

    /// <summary>Only one mode runs at a time: each asks this before it starts.</summary>
    public bool IsFree => Running == BattleModes.None;

    public bool IsRunning(BattleModes anyOf) => (Running & anyOf) != 0;

    public void Setup()
    {
        Follow<StartDungeonBattleEvent, CompleteDungeonBattleEvent>(BattleModes.Dungeon);
        EndOn<FailDungeonBattleEvent>(BattleModes.Dungeon);
        Follow<MobsWaveBattleStartedEvent, MobsWaveBattleFinishedEvent>(BattleModes.Waves);
        Follow<StartArenaBattle, FinishArenaBattle>(BattleModes.Arena);
        EndOn<ChapterSceneLoadedEvent>(BattleModes.All);
    }

    private void Follow<TStart, TEnd>(BattleModes mode) where TStart : struct, IEvent where TEnd : struct, IEvent
    {
        EventManager.SubscribeTo<TStart>(_ => Change(Running | mode));
        EndOn<TEnd>(mode);
    }

    private void EndOn<TEnd>(BattleModes modes) where TEnd : struct, IEvent =>
        EventManager.SubscribeTo<TEnd>(_ => Change(Running & ~modes));

    private void Change(BattleModes running)
    {
        if (running == Running)
            return;

        Running = running;
        PushEvent<BattleModesChangedEvent>();
    }
}
