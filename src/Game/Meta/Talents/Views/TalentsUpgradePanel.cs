using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Counters;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Meta.Talents;

namespace Embermoor.Meta.Talents.Views;

/// <summary>Shows how many upgrades were bought, with the button and the price of the next one.</summary>
public sealed class TalentsUpgradePanel : Component
{
    [Content(Required = true)] private Label _textUpgrade = null!;
    [Content(Required = true)] private ProgressBarView _progress = null!;
    [Content(Required = true)] private PriceButton _upgradeButton = null!;

    public event Action? OnClickUpgrade
    {
        add => _upgradeButton.OnClick += value;
        remove => _upgradeButton.OnClick -= value;
    }

    public void Set(TalentManager talents)
    {
        _textUpgrade.Text = Translations.Get(talents.ConditionMaxLevel ? Keys.MaxLocalizeKey : Keys.UpgradeLocalizeKey, talents.Level);
        _progress.Set(talents.Level, talents.MaxLevel);
        if (talents.ConditionMaxLevel)
            _upgradeButton.SetMaxed();
        else
            _upgradeButton.SetPrice(talents.CurrencyType, talents.CurrencyCost);
    }
}
