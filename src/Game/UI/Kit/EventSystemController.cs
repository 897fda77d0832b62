using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.UI.Kit;

/// <summary>Lets events switch all pointer input off and on. One unblock undoes any number of blocks.</summary>
public sealed class EventSystemController : InjectableComponent
{
    private EventManager _eventManager = null!;

    public bool EnableEventSystem => Pointer.Enabled;

    public void Subscribe()
    {
        _eventManager.SubscribeTo<BlockEventSystemEvent>(OnBlock);
        _eventManager.SubscribeTo<UnblockEventSystemEvent>(OnUnblock);
    }

    [Inject]
    private void Inject(EventManager eventManager) => _eventManager = eventManager;

    private void OnBlock(BlockEventSystemEvent e) => Pointer.Enabled = false;
    private void OnUnblock(UnblockEventSystemEvent e) => Pointer.Enabled = true;
}
