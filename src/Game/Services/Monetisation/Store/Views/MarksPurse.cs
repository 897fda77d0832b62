using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Services.Monetisation.Store.Practice;
using Embermoor.UI.Kit.Overlays;

namespace Embermoor.Services.Monetisation.Store.Views;

/// <summary>
/// Shows the marks in the player's purse and how many it holds, such as "12/20". Hidden if the store takes anything else.
/// </summary>
public sealed class MarksPurse : Component
{
    [Content(Required = true)] private Label _amount = null!;

    protected override void OnCreated()
    {
        var tooltip = Get<Tooltip>()!;
        (tooltip.TextKey, tooltip.Arguments) = (LocalizationKeys.Store.Refill, [Purse.MarksPerDay, Purse.Capacity]);
        Every(1, Refresh, Clock.Real);
    }

    protected override void OnEnabled() => Refresh();

    private void Refresh()
    {
        var marks = GameCore.Instance.IapManager.Balance;
        Object.SetHidden(this, marks == null);
        _amount.Text = $"{marks}/{Purse.Capacity}";
    }
}
