using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Shop.Packs;

namespace Embermoor.Meta.Shop.Views.Sections;

public class ChestPackSlotView : Component
{
    [Content(Required = true)] private string _id = "";
    [Content(Required = true)] private Label _header = null!;
    [Content(Required = true)] private Label _description = null!;
    [Content(Required = true)] private ChestPackButtonOpen _buttonOpen = null!;
    [Content] private TimerToOpen? _timerToOpen = null;

    /// <summary>Whether the player's level is high enough for this chest. False if the definitions don't have the chest.</summary>
    public bool IsUnlocked =>
        Shop.ChestPackSystem.TryGetData(_id, out var data) && GameCore.Instance.BattleManager.Progression.Level >= data.UnlockLevel;

    protected static ShopManager Shop => GameCore.Instance.ShopManager;
    protected ChestPackData Data => Shop.ChestPackSystem.GetData(_id);
    protected ChestPackController Section => GetInParents<ChestPackController>()!;

    public virtual void UpdateView()
    {
        _header.Text = Translations.Get(Data.Name);
        _description.Text = Translations.Get(Data.Description);
        if (Data.GuaranteedCount > 0)
            _description.Text += $"\n<color=Gilt>{GetGuaranteeText()}</color>";

        _buttonOpen.UpdateView(Data);
        _timerToOpen?.UpdateView(Data);
    }

    protected override void OnCreated() => _buttonOpen.Clicked += way => Section.Open(Data, way);

    private string GetGuaranteeText() => Shop.CanOpenChestPackWithGuaranteedReward(Data)
        ? Translations.Get(Data.GuaranteedOpenText)
        : Translations.Get(Data.GuaranteedLockedText, Shop.GetGuaranteedCount(Data));
}

/// <summary>Has a second button, which opens the chest for an advert a few times a day.</summary>
public sealed class IronChestPackSlotView : ChestPackSlotView
{
    /// <summary>The id of the special pack that limits how often the second button can be used, such as "iron_chest_ads".</summary>
    [Content(Required = true)] private string _specialPackId = "";
    [Content(Required = true)] private Button _buttonAds = null!;
    [Content(Required = true)] private Label _adsLeft = null!;

    public override void UpdateView()
    {
        base.UpdateView();
        var left = Shop.SpecialPackSystem.TryGetData(_specialPackId, out var limit) ? Shop.GetSpecialPackOpensLeft(limit) : 0;
        (_buttonAds.Interactable, _adsLeft.Text) = (left > 0, $"{left}");
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _buttonAds.OnClick += () => Section.OpenExtra(Data, Shop.SpecialPackSystem.GetData(_specialPackId));
    }
}
