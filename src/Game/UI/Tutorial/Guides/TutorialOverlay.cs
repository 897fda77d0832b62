using Embermoor.Engine;

namespace Embermoor.UI.Tutorial.Guides;

/// <summary>Base class of tutorial widgets that are drawn on top of the window or HUD that contains them.</summary>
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
