using System.Numerics;
using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.World;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Modes.Gates;

/// <summary>Points to the next gate that the hero can open and never has, and notes those that he opens.</summary>
public sealed class NavigationArrow : Component, ILateUpdate
{
    [Content(Required = true)] private SceneObject _arrow = null!;
    [Content(Required = true)] private Transform _needle = null!;

    /// <summary>Those of the chapter, the lowest level first.</summary>
    private List<Gate> _gates = [];
    private Progression _progression = null!;

    public Gate? Target { get; private set; }

    /// <summary>For a needle on the screen that is to point along a direction of the world.</summary>
    public static Vector3 GetNeedleAngles(Vector3 direction) => new(0, 0, -float.RadiansToDegrees(MathF.Atan2(direction.X, direction.Z)));

    public void LateUpdate()
    {
        if (!Target.Exists())
            return;

        var direction = Target.Transform.Position - BattleController.Instance.PlayerController.Transform.Position;
        _needle.LocalAngles = GetNeedleAngles(direction);
    }

    protected override void OnCreated()
    {
        var core = GameCore.Instance;
        core.EventManager.SubscribeTo<StageLoadedEvent>(OnStageLoaded);
        core.EventManager.SubscribeTo<OpenGateEvent>(OnOpenGate);
        _progression = core.BattleManager.Progression;
        _progression.OnLevelUp += FindNotVisitedGate;
    }

    protected override void OnDestroyed() => _progression.OnLevelUp -= FindNotVisitedGate;

    private void OnStageLoaded(StageLoadedEvent e)
    {
        _gates = [.. Scenes.FindAll<Gate>().Where(gate => gate.RequireLevelForOpen >= 0).OrderBy(gate => gate.RequireLevelForOpen)];
        FindNotVisitedGate(_progression.Level);
    }

    private void OnOpenGate(OpenGateEvent e)
    {
        GameCore.Instance.TutorialManager.VisitNpc(e.Name);
        FindNotVisitedGate(_progression.Level);
    }

    private void FindNotVisitedGate(int level)
    {
        var tutorial = GameCore.Instance.TutorialManager;
        Target = _gates.Find(gate => gate.Exists() && gate.RequireLevelForOpen <= level && !tutorial.IsNpcVisited(gate.GateName));
        _arrow.Active = Target != null;
    }
}
