using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Modes.Dungeons;

/// <summary>Hides its object while the hero is in a dungeon: whatever would take him away, and the weather.</summary>
public sealed class InDungeonVisibility : Component
{
    /// <summary>Null outside of dungeons.</summary>
    private bool? _lastActiveState;

    protected override void OnCreated()
    {
        var events = GameCore.Instance.EventManager;
        events.SubscribeTo<StartDungeonBattleEvent>(OnEntered);
        events.SubscribeTo<CompleteDungeonBattleEvent>(OnCompleted);
        events.SubscribeTo<FailDungeonBattleEvent>(OnFailed);
    }

    private void OnEntered(StartDungeonBattleEvent e)
    {
        _lastActiveState ??= Object.Active;
        Object.Active = false;
    }

    private void OnCompleted(CompleteDungeonBattleEvent e) => Restore();
    private void OnFailed(FailDungeonBattleEvent e) => Restore();

    private void Restore()
    {
        Object.Active = _lastActiveState ?? Object.Active;
        _lastActiveState = null;
    }
}
