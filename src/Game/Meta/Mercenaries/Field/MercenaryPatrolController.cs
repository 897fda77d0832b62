using System.Numerics;
using Embermoor.Battle.Actors.Patrolmen;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.Lands;

namespace Embermoor.Meta.Mercenaries.Field;

/// <summary>Spawns a hired mercenary, who patrols along the points of the <see cref="Spot"/> or stands at the altar.</summary>
public sealed class MercenaryPatrolController : Component
{
    /// <summary>
    /// The distance between two points of the patrol path. It is small because the mercenary looks for enemies only at every second point.
    /// </summary>
    private const float PointSpacing = 1.2f;

    [Content(Required = true)] private PatrolmanController _patrolmanPrefab = null!;

    /// <summary>The spawned figure; null until the mercenary is hired.</summary>
    public PatrolmanController? Patrolman { get; private set; }

    public static Template LoadFigure(string type) =>
        Content.Load<Template>($"mercenary_{type}") ?? throw new KeyNotFoundException($"The mercenary {type} has no figure");

    public void Show(MercenaryState state, bool isAltarPlaced)
    {
        if (Patrolman == null)
        {
            Patrolman = _patrolmanPrefab.Spawn(Object);
            Patrolman.Inject(GameCore.Instance.BattleManager, state.PatrolmanDamage, LoadFigure(state.MercenaryType));
            if (isAltarPlaced)
                MoveToAltar(Patrolman, state.MercenaryType);
            else
                Patrolman.SetPatrolmanBehaviour(GetPatrolPoints());
        }
        else if (isAltarPlaced && !Patrolman.IsReincarnated)
        {
            MoveToAltar(Patrolman, state.MercenaryType);
            Patrolman.PlayReincarnationEffect();
        }

        Patrolman.ChangeDamage(state.PatrolmanDamage);
    }

    private static void MoveToAltar(PatrolmanController patrolman, string type)
    {
        var place = MercenaryAltarController.Instance.GetMercenaryAtAltarPlace(type);
        (patrolman.Transform.Position, patrolman.Transform.Rotation) = (place.Position, place.Rotation);
        patrolman.SetAltarBehaviour([place.Position]);
    }

    private List<Vector3> GetPatrolPoints()
    {
        var (corners, points) = (Get<Spot>()!.WorldPoints.ToList(), new List<Vector3>());
        for (var i = 0; i < corners.Count; i++)
        {
            var (from, to) = (corners[i], corners[(i + 1) % corners.Count]);
            var steps = Math.Max(1, (int)(Vector3.Distance(from, to) / PointSpacing));
            points.AddRange(Enumerable.Range(0, steps).Select(step => Vector3.Lerp(from, to, (float)step / steps)));
        }

        return points;
    }
}
