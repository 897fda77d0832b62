using Embermoor.Core.Startup;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.Alchemy;

/// <summary>The alchemist has not moved in yet: nobody takes recipes and materials.</summary>
public sealed class AlchemyStateManager(IStateProvider state, ILog log, EventManager eventManager) : Manager(state, log, eventManager)
{
    public IReadOnlyList<InventoryItemInfo> MaterialsInfo => [];

    public void CollectRecipe(string id, RewardAcquiringSource source) => Log.LogError($"The recipe '{id}' is lost: there is no alchemist");
    public void AddMaterial(string id, int count) => Log.LogError($"{count} '{id}' are lost: there is no alchemist");
}
