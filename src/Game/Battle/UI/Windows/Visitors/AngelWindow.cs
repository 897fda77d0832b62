using Embermoor.Battle.Logic.Abilities;

namespace Embermoor.Battle.UI.Windows.Visitors;

/// <summary>The angel offers two abilities, of which the player takes one for free. He can't decline.</summary>
public sealed class AngelWindow : VisitorOfferWindow<AngelWindowData>
{
    protected override AbilityHolder Holder => AbilityHolder.Angel;
}
