using Embermoor.Battle.World.Stage;

namespace Embermoor.Meta.Talents.Views;

/// <summary>The sage's zone.</summary>
public sealed class TalentDealerController : WindowByPlayerTrigger<TalentsWindowData>;
