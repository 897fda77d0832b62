using System.Numerics;
using Embermoor.Battle.Actors.Enemies;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.World.Cameras;

/// <summary>Rolls the view a little at a critical hit, at most twice a second.</summary>
public sealed class CameraShakeController : Component
{
    private const float Cooldown = 0.5f;
    private const float Duration = 0.2f;

    /// <summary>The angles in degrees to which the view rolls, one after another.</summary>
    [Content] private List<float> _offsets = [1, -1, 0.5f, -0.5f];

    private Tween? _sequence;
    private double _nextShakeAt;

    protected override void OnCreated() => GameCore.Instance.EventManager.SubscribeTo<BattleShakeCameraEvent>(OnShake);

    private void OnShake(BattleShakeCameraEvent e)
    {
        if (Clock.Seconds < _nextShakeAt)
            return;

        _nextShakeAt = Clock.Seconds + Cooldown;
        _sequence ??= MakeShake().Keep();
        _sequence.Restart();
    }

    /// <summary>Creates the shake: the view rolls from angle to angle and back, always at the same speed.</summary>
    private Sequence MakeShake()
    {
        var angles = Transform.LocalAngles;
        List<float> stops = [0, .. _offsets, 0];
        var way = stops.Zip(stops.Skip(1), (from, to) => MathF.Abs(to - from)).Sum();
        var sequence = new Sequence(this);
        for (var i = 1; i < stops.Count; i++)
        {
            var seconds = MathF.Abs(stops[i] - stops[i - 1]) / way * Duration;
            sequence.Append(Transform.LocalRotateTo(angles + new Vector3(0, 0, stops[i]), seconds).Ease(Ease.Linear));
        }

        return sequence;
    }
}
