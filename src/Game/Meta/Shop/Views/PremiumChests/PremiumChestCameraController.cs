using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards.Chests;

namespace Embermoor.Meta.Shop.Views.PremiumChests;

/// <summary>
/// Shows the 3D model of the premium chest that is being opened. Its camera draws behind all windows, so the shop becomes transparent
/// meanwhile.
/// </summary>
public sealed class PremiumChestCameraController : Component
{
    [Content] private List<PremiumChestAnimationController> _models = [];

    protected override void OnCreated()
    {
        GameCore.Instance.EventManager.SubscribeTo<Meta_PremiumChestCameraEvent>(OnRequested);
        OnRequested(default);
    }

    private void OnRequested(Meta_PremiumChestCameraEvent e)
    {
        foreach (var model in _models)
            model.Object.Active = e.Active && model.ChestIds.Contains(e.ChestKind);
        Object.Active = e.Active;
    }
}
