using System.Numerics;
using Embermoor.Battle.Actors.Breakables;
using Embermoor.Core.Saves;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.LocalQuests;
using Embermoor.Meta.LocalQuests.Views;
using Embermoor.Modes.Lands;

namespace Playtest.Routes;

/// <summary>Where the quests of a chapter lead: to the scout, and to the reliquaries. The giver is met on the way out of the hub.</summary>
internal sealed class QuestErrands
{
    private const float InZone = 2, OutOfZone = 3.4f;

    private readonly List<Spot> _spots = [.. Scenes.FindAll<Spot>()];
    private bool _isSteppingOut;

    /// <summary>He has a quest to give or to pay.</summary>
    public static bool GiverWaits => Waits(Giver);

    private static LocalQuestsManager Quests => GameCore.Instance.LocalQuestsManager;
    private static int Giver => HashHelper.ComputeIdHash($"giver_c{Land.CurrentNumber}");

    public IEnumerable<Component> Places()
    {
        if (Quests.GetCurrentQuest(Giver)?.QuestType == LocalQuestType.Take && !Quests.IsQuestCompleted(Giver, out _))
        {
            foreach (var point in SpotsOf(SpotKind.Reliquary).Select(spot => spot.Get<BreakableObjectSpawnPoint>()!))
            {
                if (!GameCore.Instance.BreakableObjectManager.IsWaiting(point.ConfigObjectID, point.Name))
                    yield return point;
            }
        }

        foreach (var scout in SpotsOf(SpotKind.Scout).SelectMany(spot => spot.Object.GetAllInChildren<LocalQuestSender>()))
        {
            if (Waits(scout.SenderHash) || Quests.GetCurrentQuest(scout.SenderHash)?.QuestType == LocalQuestType.Protect)
                yield return scout;
        }
    }

    /// <summary>A zone answers only to walking in, so the way to the scout leads out to the attackers' side and back.</summary>
    public Vector3 GoalFor(LocalQuestSender scout, Vector3 position)
    {
        var distance = Vector3.Distance(position, scout.Transform.Position);
        _isSteppingOut = distance < (_isSteppingOut ? OutOfZone : InZone);
        return _isSteppingOut ? SpotsOf(SpotKind.Protect).First().WorldPoints.First() : scout.Transform.Position;
    }

    private static bool Waits(int sender) =>
        Quests.IsSenderHasCurrentQuest(sender) ? Quests.IsQuestCompleted(sender, out _) : Quests.IsSenderActive(sender);

    private IEnumerable<Spot> SpotsOf(SpotKind kind) => _spots.Where(spot => spot.Kind == kind);
}
