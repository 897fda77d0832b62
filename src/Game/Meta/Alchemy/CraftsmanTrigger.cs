using Embermoor.Battle.World.Stage;
using Embermoor.Meta.Alchemy.Views;

namespace Embermoor.Meta.Alchemy;

/// <summary>The zone at the alchemist, which opens the alchemy window.</summary>
public sealed class CraftsmanTrigger : WindowByPlayerTrigger<AlchemyWindowData>;
