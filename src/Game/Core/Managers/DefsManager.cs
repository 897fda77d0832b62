using Embermoor.Core.Balance;
using Embermoor.Core.Startup;

namespace Embermoor.Core.Managers;

/// <summary>The definitions that interface code asks for most.</summary>
public sealed class DefsManager(IStateProvider state, ILog log, EventManager eventManager, CommonData commonData)
    : Manager(state, log, eventManager)
{
    public CommonData CommonData { get; } = commonData;
}
