using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Shop.Packs;
using Embermoor.UI.Kit.Counters;
using Embermoor.UI.Kit.Lists;

namespace Embermoor.Meta.Shop.Views.Sections;

/// <summary>The shop's section with the special packs, whose content changes every day.</summary>
public sealed class SpecialPackController : ShopSection
{
    [Content(Required = true)] private List<string> _slotIds = [];
    [Content(Required = true)] private ListView _slots = null!;
    [Content(Required = true)] private Label _renewal = null!;

    public override bool IsAvailable => UnlockedPacks.Any();
    protected override bool HasCountdown => true;

    private IEnumerable<SpecialPack> UnlockedPacks => _slotIds
        .Select(id => Shop.SpecialPackSystem.Packs.GetValueOrDefault(id)).OfType<SpecialPack>()
        .Where(pack => GameCore.Instance.BattleManager.Progression.Level >= pack.Data.UnlockLevel);

    public override void Refresh()
    {
        Shop.UpdateSpecialPackTimer();
        _slots.Fill([.. UnlockedPacks], (SpecialPackSlotView slot, SpecialPack pack) => slot.Show(pack));
        var left = TimerText.GetTimerText(TimeSpan.FromMilliseconds(Shop.TimeToUpdateSpecialPack()));
        _renewal.Text = Translations.Get(LocalizationKeys.Shop.BoxesRenew, left);
    }

    public void Open(SpecialPack pack, BuyButtonType way)
    {
        if (way == BuyButtonType.Free)
            Shop.TryToBuySpecialPackForFree(pack, OnPackBought);
        else if (way == BuyButtonType.Ads)
            Shop.TryToBuySpecialPackForAds(pack, OnPackBought);
        else if (!Shop.TryToBuySpecialPackForHard(pack, OnPackBought))
            Window.GetInChildren<SpecialPackScrollView>(inactiveToo: true)!.ShowRequest();

        void OnPackBought(SpecialPack _, RewardItems? reward)
        {
            if (reward == null)
                return;

            Events.PushEvent(new RewardPopupEvent(reward));
            Events.PushEvent(new LootBoxOpenedEvent(pack.Data.ID, way));
            if (IsLive)
                Invalidate();
        }
    }
}

/// <summary>The pop-up that explains how special packs work.</summary>
public sealed class SpecialPackInfoView : ShopInfoViewBase;

public sealed class SpecialPackInfoButton : Component
{
    protected override void OnCreated() =>
        Get<Button>()!.OnClick += () => GetInParents<ShopWindow>()!.GetInChildren<SpecialPackInfoView>(inactiveToo: true)!.ShowRequest();
}
