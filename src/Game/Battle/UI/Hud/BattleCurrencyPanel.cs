using Embermoor.Core.Startup;
using Embermoor.Meta.Economy;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Battle.UI.Hud;

/// <summary>Shows how much of one currency is in the player's wallet.</summary>
public sealed class BattleCurrencyPanel : CurrencyPanel
{
    protected override ICurrencyProvider SelectCurrencyProvider() => GameCore.Instance.CurrencyManager;
}
