using Embermoor.Battle.Logic.Visitors;

namespace Harness.Saves;

/// <summary>The visitors of the first chapter are all still owed.</summary>
internal sealed class VisitorsPreset : ISavePreset
{
    public void Apply(GameCore game, SaveAge age)
    {
        foreach (var visitor in Enum.GetValues<NpcType>())
            game.BattleManager.EarnVisit(visitor);
    }
}
