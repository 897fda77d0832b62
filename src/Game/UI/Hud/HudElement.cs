using Embermoor.Core.Loading;
using Embermoor.Engine;

namespace Embermoor.UI.Hud;

public enum HudPlace { TopRight, Menu, TopMiddle }

/// <summary>A button or panel that a feature puts on the HUD.</summary>
public sealed class HudElement : FeatureObject
{
    public HudPlace Place { get; set; }
}

/// <summary>A place of the HUD. Spawns the elements that name it below itself.</summary>
public sealed class HudSlot : Component
{
    [Content] private HudPlace _place = HudPlace.TopRight;

    protected override void OnCreated()
    {
        foreach (var element in FeatureObject.All<HudElement>().Where(element => element.Place == _place))
            element.Template.Spawn(Object);
    }
}
