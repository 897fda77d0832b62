using Embermoor.Battle.Actors.Breakables;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Meta.LocalQuests.Views;

/// <summary>
/// Keeps a shrine away until somebody asks for its relic. Who has found the relics before would have finished the quest as soon as he
/// gets it.
/// </summary>
public sealed class RelicPlace : Component
{
    public bool IsSearched => GameCore.Instance.BreakableObjectManager.IsWaiting(Shrine.ConfigObjectID, Shrine.Name);

    private BreakableObjectSpawnPoint Shrine => field ??= Get<BreakableObjectSpawnPoint>()!;

    protected override void OnStarted()
    {
        GameCore.Instance.EventManager.SubscribeTo<StartLocalQuestEvent>(OnQuestStarted);
        OnQuestStarted(default);
    }

    private void OnQuestStarted(StartLocalQuestEvent e) =>
        Shrine.Enabled = !GameCore.Instance.BreakableObjectManager.GetData(Shrine.ConfigObjectID)!.DropLoot.Keys
            .Any(GameCore.Instance.LocalQuestsManager.WillBeWanted);
}
