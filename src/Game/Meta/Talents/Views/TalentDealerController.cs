using Embermoor.Battle.World.Stage;

namespace Embermoor.Meta.Talents.Views;

/// <summary>The zone at the sage, which opens the talents window.</summary>
public sealed class TalentDealerController : WindowByPlayerTrigger<TalentsWindowData>;
