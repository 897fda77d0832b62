using Embermoor.Battle.Logic.Run;
using Embermoor.Core.SceneScripts;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.UI.Unlocks;

namespace Embermoor.Meta.Mercenaries.Field;

/// <summary>The altar in the hub: its places, and the statue that appears with the hero's level.</summary>
public sealed class MercenaryAltarController : SceneSingleton<MercenaryAltarController>
{
    [Content(Required = true)] private SceneObject _statue = null!;
    [Content(Required = true)] private ActiveByLevelController _shutSign = null!;
    [Content(Required = true)] private List<Transform> _mercenaryPoints = [];
    [Content(Required = true)] private Template _veteran = null!;

    private readonly HashSet<string> _visitors = [];

    private static MercenaryManager Manager => GameCore.Instance.MercenaryManager;

    public Transform GetMercenaryAtAltarPlace(string type) => GetPlaceByIndex(Manager.GetAltarPlacedMercenaryIndex(type));

    public Transform GetPlaceByIndex(int index) =>
        _mercenaryPoints.ElementAtOrDefault(index) ?? throw new ArgumentOutOfRangeException(nameof(index), $"No place by index = {index}");

    /// <summary>
    /// Shows the mercenaries at the altar whose graves are in other chapters. The one of this chapter moves there himself.
    /// </summary>
    public void ShowVisitors(IEnumerable<string> types)
    {
        foreach (var place in _mercenaryPoints.Take(Manager.PlacedMercenaries.Count))
            place.Object.Active = true;

        foreach (var type in types.Where(_visitors.Add))
        {
            var visitor = _veteran.Spawn(GetMercenaryAtAltarPlace(type).Object);
            MercenaryPatrolController.LoadFigure(type).Spawn(visitor);
            visitor.Active = true;
        }
    }

    protected override void Subscribe()
    {
        GameCore.Instance.EventManager.SubscribeTo<LevelChangedEvent>(OnLevelChanged);
        _shutSign.LevelToUnlock = Manager.AltarLevel;
        TryActivateAltar();
    }

    private void OnLevelChanged(LevelChangedEvent e) => TryActivateAltar();
    private void TryActivateAltar() => _statue.SetHidden(this, !Manager.IsAltarEnableByLevel());
}
