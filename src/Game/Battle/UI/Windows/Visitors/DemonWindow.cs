using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.Logic.Visitors;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Windows.Visitors;

/// <summary>The demon offers one ability for a share of the hero's maximum health.</summary>
public sealed class DemonWindow : VisitorOfferWindow<DemonWindowData>
{
    [Content(Required = true)] private Label _dealText = null!;
    [Content(Required = true)] private Button _acceptButton = null!;
    [Content(Required = true)] private Button _declineButton = null!;

    protected override AbilityHolder Holder => AbilityHolder.Demon;

    protected override void OnCreated()
    {
        base.OnCreated();
        _acceptButton.OnClick += AbilityViews[0].Select;
        _declineButton.OnClick += Decline;
    }

    protected override void Refresh()
    {
        var share = AbilitiesManager.GetAbility(DemonSystem.Price).Data.EffectsData[0].GetFloatParam("multiplier");
        var percent = MathF.Round(100 * share);
        _dealText.Text = Translate(LocalizationKeys.Visitors.DemonExchange, (int)(BattleManager.Player.MaxHP * share), percent);
    }
}
