using Embermoor.Battle.Logic.Abilities;

namespace Embermoor.Battle.UI.Windows.Visitors;

/// <summary>One of two gifts, for nothing. It can't be refused.</summary>
public sealed class AngelWindow : VisitorOfferWindow<AngelWindowData>
{
    protected override AbilityHolder Holder => AbilityHolder.Angel;
}
