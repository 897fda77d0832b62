using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Meta.Shop;
using Embermoor.Meta.Shop.Packs;
using Embermoor.Modes.LocationMap;
using Embermoor.Services.Monetisation.RewardBubble;

namespace Embermoor.Core.Managers;

/// <summary>
/// Gives components access to the definitions that they need most, such as <c>GameCore.Instance.DefsManager.CommonData</c>.
/// </summary>
public sealed class DefsManager(
    IStateProvider state, ILog log, EventManager eventManager, CommonData commonData, IapDataContainer iaps,
    SpecialPacksDataContainer specialPacks, AdaptiveRVDataContainer adaptiveRv, LocationMapDataContainer locationMap)
    : Manager(state, log, eventManager)
{
    public CommonData CommonData => commonData;
    public IapDataContainer IapDataContainer => iaps;
    public SpecialPacksDataContainer SpecialPacksDataContainer => specialPacks;
    public AdaptiveRVDataContainer AdaptiveRvDataContainer => adaptiveRv;
    public LocationMapDataContainer LocationMapDataContainer => locationMap;
}
