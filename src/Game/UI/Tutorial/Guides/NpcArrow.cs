using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Lands;

namespace Embermoor.UI.Tutorial.Guides;

/// <summary>
/// An arrow that moves up and down over a person in the hub. It is shown from a certain level until the hero first stops beside that
/// person.
/// </summary>
public sealed class NpcArrow : StandingTrigger
{
    [Content] private int _levelToShow = 1;
    [Content] private float _from = 1, _to = 2, _duration = 1;
    [Content] private bool _lookAtCamera = true;
    [Content(Required = true)] private WorldSprite _arrowSprite = null!;

    private Progression? _progression;

    /// <summary>The name of the person. It is taken from the spot in the hub, since several people share one template.</summary>
    private string NpcName => GetInParents<Spot>()?.Name ?? Object.Parent!.Name;

    protected override void OnStarted()
    {
        base.OnStarted();
        var tutorial = GameCore.Instance.TutorialManager;
        if (tutorial.IsNpcVisited(NpcName) && tutorial.IsNPCArrowShown(Name))
        {
            Remove();
            return;
        }

        _arrowSprite.FacesViewer = _lookAtCamera;
        var arrow = _arrowSprite.Transform;
        arrow.LocalPosition = arrow.LocalPosition with { Y = _from };
        arrow.LocalMoveTo(arrow.LocalPosition with { Y = _to }, _duration).Loop(kind: LoopKind.PingPong);
        _progression = GameCore.Instance.BattleManager.Progression;
        _progression.OnLevelUp += ShowFromLevel;
        ShowFromLevel(_progression.Level);
    }

    protected override void OnDestroyed() => _progression?.OnLevelUp -= ShowFromLevel;

    protected override void OnPlayerStands()
    {
        if (!_arrowSprite.IsLive)
            return;

        GameCore.Instance.TutorialManager.VisitNpc(NpcName);
        GameCore.Instance.TutorialManager.PushUsedNPCArrow(Name);
        Remove();
    }

    /// <summary>Destroys the arrow and its trigger zone. The arrow's sprite is not a child of this object.</summary>
    private void Remove()
    {
        _arrowSprite.Object.Destroy();
        Object.Destroy();
    }

    private void ShowFromLevel(int level) => _arrowSprite.Enabled = level >= _levelToShow;
}
