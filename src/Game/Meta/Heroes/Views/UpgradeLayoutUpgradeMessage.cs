using Embermoor.Engine;

namespace Embermoor.Meta.Heroes.Views;

/// <summary>Shows a hero's level as a number without text.</summary>
public sealed class UpgradeLayoutUpgradeMessage : Component
{
    [Content(Required = true)] private Label _levelLabel = null!;

    public void Set(int level) => _levelLabel.Text = $"{level}";
}
