using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.BattlePass.Seasons;
using Embermoor.Meta.Economy;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Lists;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.BattlePass.Views.Sales;

/// <summary>
/// The pop-up that sells packages of levels for gold. A package is disabled if it has more levels than the player can still gain.
/// </summary>
public sealed class BattlePassBuyLevelView : FramedPopUp
{
    [Content(Required = true)] private ListView _slots = null!;

    private IReadOnlyList<BattlePassLevelUp> _packages = [];
    private int _levelsLeft;

    public void Show(IReadOnlyList<BattlePassLevelUp> packages, int currentLevel, int maxLevel)
    {
        (_packages, _levelsLeft) = (packages, maxLevel - currentLevel);
        ShowRequest();
    }

    protected override void Refresh() => _slots.Fill(
        _packages, (BattlePassBuyLevelSlot slot, BattlePassLevelUp package) => slot.Init(package, package.Level <= _levelsLeft, Buy));

    private void Buy(BattlePassLevelUp package)
    {
        if (!IsRequested)
            return;

        HideRequest();
        GameCore.Instance.BattlePassManager.TryToBuyLevels(package);
    }
}

public sealed class BattlePassBuyLevelSlot : Component
{
    [Content(Required = true)] private Label _level = null!;
    [Content(Required = true)] private Label _description = null!;
    [Content(Required = true)] private PriceButton _buttonGet = null!;

    private Action? _buy;

    public void Init(BattlePassLevelUp package, bool fits, Action<BattlePassLevelUp> buy)
    {
        _buy = () => buy(package);
        _level.Text = $"x{package.Level}";
        _description.Text = Translations.Get(package.DescriptionKey, package.Level);
        _buttonGet.SetPrice(CurrencyType.Hard, package.HardPrice);
        _buttonGet.Available = fits;
    }

    protected override void OnCreated() => _buttonGet.OnClick += () => _buy?.Invoke();
}
