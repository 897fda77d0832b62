using Embermoor.Battle.World.Stage;
using Embermoor.Meta.Alchemy.Views;

namespace Embermoor.Meta.Alchemy;

/// <summary>The alchemist's zone.</summary>
public sealed class CraftsmanTrigger : WindowByPlayerTrigger<AlchemyWindowData>;
