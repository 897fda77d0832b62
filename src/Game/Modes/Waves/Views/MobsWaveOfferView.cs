using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Economy.Rewards.Views;
using Embermoor.UI.Kit.Buttons;

namespace Embermoor.Modes.Waves.Views;

/// <summary>
/// The offer in the wave gate's window, which depends on whether the last fight was won or lost. It can be bought any number of times.
/// </summary>
public sealed class MobsWaveOfferView : Component
{
    [Content] private bool _isForWinner = false;
    [Content(Required = true)] private LootPanel _content = null!;
    [Content(Required = true)] private PriceButton _buyButton = null!;

    private static MobsWavesManager Waves => GameCore.Instance.MobsWavesManager;
    private (CurrencyType Currency, int Cost) Price => _isForWinner ? Waves.GetWinnerOfferData() : Waves.GetLoserOfferData();

    protected override void OnStarted()
    {
        _buyButton.OnClick += Buy;
        _buyButton.SetPrice(Price.Currency, Price.Cost);
        _content.ShowReward(Waves.GetRewardItems(_isForWinner ? Waves.CommonData.WinnerOfferReward : Waves.CommonData.LoserOfferReward));
    }

    private void Buy()
    {
        var core = GameCore.Instance;
        var (source, id) = _isForWinner
            ? (CurrencySpendSource.MobsWaveWinnerOfferPurchase, "winner_offer")
            : (CurrencySpendSource.MobsWaveLoserOfferPurchase, "loser_offer");
        RewardItems? reward = null;
        core.StateProvider.SaveTogether(() =>
        {
            if (core.CurrencyManager.TryToSpendCurrency(Price.Currency, Price.Cost, source, id))
                reward = _isForWinner ? Waves.ApplyWinnerOfferReward() : Waves.ApplyLoserOfferReward();
        });
        if (reward != null)
            core.EventManager.PushEvent(new RewardPopupEvent(reward));
    }
}
