using Embermoor.Engine;
using Embermoor.Meta.Consumables.Views;
using Embermoor.UI.Kit.Buttons;

namespace Embermoor.Modes.Waves.Views;

/// <summary>Shown after the hero's death. Offers the rewards of the fight for watching an advert.</summary>
public sealed class MobsWaveDeathOfferView : MobsWaveScreenView
{
    [Content(Required = true)] private MobsWaveReward _reward = null!;
    [Content(Required = true)] private PriceButton _applyButton = null!;

    private FailWaveEvent _defeat;

    public void SetupWaveData(FailWaveEvent defeat) => _defeat = defeat;

    public void Close(bool isAdvertWatched)
    {
        EventManager.PushEvent(new MobsWaveDefeatEvent(isAdvertWatched, _defeat.WaveLevel, _defeat.WaveIndex, _defeat.WaveProgress));
        Window.HideWindows();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _applyButton.OnClick += () => DoubleRewardForAdvert(Close);
        Own(ConsumableChanges.Subscribe(WindowFrame.Invalidate));
    }

    protected override void Refresh() => _reward.SetupReward(Waves.CollectedReward);
    protected override void OnCloseRequested() => Close(isAdvertWatched: false);
}
