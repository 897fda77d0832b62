using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Kit;

/// <summary>Blocks the interface until it is disposed, so that a task that fails or is cancelled leaves no block behind.</summary>
public sealed class InputBlock : IDisposable
{
    public InputBlock() => GameCore.Instance.EventManager.PushEvent<BlockEventSystemEvent>();

    public void Dispose()
    {
        if (!Application.IsQuitting)
            GameCore.Instance.EventManager.PushEvent<UnblockEventSystemEvent>();
    }
}
