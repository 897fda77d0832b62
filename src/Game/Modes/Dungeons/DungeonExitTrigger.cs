using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Modes.Dungeons;

/// <summary>The way out of a completed dungeon.</summary>
public sealed class DungeonExitTrigger : PlayerTrigger
{
    [Content(Required = true)] private Dungeon _dungeon = null!;

    protected override void OnPlayerInTrigger()
    {
        if (!_dungeon.IsCompleted || !GameCore.Instance.BattleManager.Player.HealthCharacteristic.IsAlive)
            return;

        GameCore.Instance.DungeonsManager.ResetCurrentDungeon();
        EventManager.PushEvent(new CompleteDungeonBattleEvent(_dungeon.Id));
    }
}
