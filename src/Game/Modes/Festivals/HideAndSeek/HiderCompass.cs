using Embermoor.Battle.World;
using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Gates;

namespace Embermoor.Modes.Festivals.HideAndSeek;

/// <summary>Shows the way to the hider who is out. Near him it goes, and the player has to look for himself.</summary>
public sealed class HiderCompass : Component, ILateUpdate
{
    [Content(Required = true)] private SceneObject _compass = null!;
    [Content(Required = true)] private Transform _needle = null!;
    [Content] private float _searchRadius = 10;

    private HideObjectBase? _hider;

    public void LateUpdate()
    {
        if (!_hider.Exists())
        {
            Object.SetHidden(this, true);
            return;
        }

        var way = _hider.Position - BattleController.Instance.PlayerController.Transform.Position;
        _compass.Active = way.Length() > _searchRadius;
        _needle.LocalAngles = NavigationArrow.GetNeedleAngles(way);
    }

    protected override void OnCreated()
    {
        GameCore.Instance.EventManager.SubscribeTo<HiderAppearedEvent>(Follow);
        Object.SetHidden(this, true);
    }

    private void Follow(HiderAppearedEvent e)
    {
        _hider = e.Hider;
        Object.SetHidden(this, false);
    }
}
