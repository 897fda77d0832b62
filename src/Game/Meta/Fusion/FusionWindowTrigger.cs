using Embermoor.Battle.World.Stage;
using Embermoor.Meta.Fusion.Windows;

namespace Embermoor.Meta.Fusion;

public sealed class FusionWindowTrigger : WindowByPlayerTrigger<FusionWindowData>;
