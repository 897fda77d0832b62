using Embermoor.Engine;

namespace Embermoor.UI.Tutorial.Guides;

/// <summary>A widget that is drawn over the window or HUD that it lies in.</summary>
public abstract class TutorialOverlay : Component
{
    protected override void OnCreated()
    {
        var highest = 0;
        for (var above = Object.Parent; above != null; above = above.Parent)
            highest = Math.Max(highest, above.Get<Canvas>()?.Order ?? 0);
        Get<Canvas>()!.Order = highest + 1;
    }
}
