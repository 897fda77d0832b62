using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Meta.Merchants.Views;

/// <summary>
/// Tells each <see cref="ShopSpawnController"/> below this object when the chapter is loaded, and when its merchant was bought.
/// </summary>
public sealed class ShopSpawnsController : Component
{
    private List<ShopSpawnController> Places => field ??= Object.GetAllInChildren<ShopSpawnController>(inactiveToo: true);

    protected override void OnCreated()
    {
        GameCore.Instance.EventManager.SubscribeTo<StageLoadedEvent>(OnStageLoaded);
        GameCore.Instance.EventManager.SubscribeTo<ShopBoughtEvent>(OnBought);
    }

    private void OnStageLoaded(StageLoadedEvent e) => Places.ForEach(place => place.OnStageLoaded());

    private void OnBought(ShopBoughtEvent e)
    {
        foreach (var place in Places.Where(place => place.ShopSpawnType == e.Type))
            place.OnBought();
    }
}
