using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Kit;

/// <summary>Lets events switch all pointer input off and on. One unblock undoes any number of blocks.</summary>
public sealed class EventSystemController : Component
{
    public bool EnableEventSystem => Pointer.Enabled;

    public void Subscribe()
    {
        GameCore.Instance.EventManager.SubscribeTo<BlockEventSystemEvent>(OnBlock);
        GameCore.Instance.EventManager.SubscribeTo<UnblockEventSystemEvent>(OnUnblock);
    }

    private void OnBlock(BlockEventSystemEvent e) => Pointer.Enabled = false;
    private void OnUnblock(UnblockEventSystemEvent e) => Pointer.Enabled = true;
}
