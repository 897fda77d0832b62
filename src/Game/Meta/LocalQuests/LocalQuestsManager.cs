using Embermoor.Core.Startup;

namespace Embermoor.Meta.LocalQuests;

/// <summary>Whom the quests of the people on the maps are about. Nobody hands any out yet.</summary>
public sealed class LocalQuestsManager(IStateProvider state, ILog log, EventManager eventManager) : Manager(state, log, eventManager)
{
    private readonly HashSet<string> _targets = [];

    public event Action<IReadOnlySet<string>>? OnLocalQuestTargetsChanged;

    public bool IsQuestTarget(string id) => _targets.Contains(id);

    public void SetTargets(IEnumerable<string> ids)
    {
        _targets.Clear();
        _targets.UnionWith(ids);
        OnLocalQuestTargetsChanged?.Invoke(_targets);
    }
}
