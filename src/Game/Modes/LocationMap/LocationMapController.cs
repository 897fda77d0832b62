using System.Numerics;
using Embermoor.Battle.World.Stage;
using Embermoor.Core.Loading;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.LocationMap.Charts;
using Embermoor.Modes.LocationMap.Markers;

namespace Embermoor.Modes.LocationMap;

/// <summary>
/// Provides the chart of the current chapter. It is painted in the background, and again when the hero has opened another gate.
/// </summary>
public sealed class LocationMapController : SceneSingleton<LocationMapController>
{
    private HashSet<int> _openRooms = [];
    private int _openGates = -1;
    private Task _painting = Task.CompletedTask;

    /// <summary>The latest finished chart. Null until the first one is ready.</summary>
    public VectorImage? Chart { get; private set; }
    public bool IsChartReady => Chart != null && _painting.IsCompleted;

    public SceneObject Chapter => field ??= Scenes.Find<ChapterObject>()!.Object;
    public ChapterMapData? Land => field ??= ChapterMapData.Read(Chapter, ChartStyle.Of(GameCore.Instance.ChaptersManager.CurrentChapter));

    /// <summary>The place to which a teleport to the hub takes the hero.</summary>
    public Transform HubPlace => Scenes.Find<PlayerRespawnPoint>()!.Transform;

    public bool CanUseHubTeleport() => !MapTeleportButton.IsNearHero(HubPlace.Position);

    public bool IsOpenedOnMap(Vector2 place) => Land != null && _openRooms.Contains(Land.Rooms.Near(place));

    /// <summary>Repaints the chart if another gate was opened since the last call.</summary>
    public void UpdateChart()
    {
        if (Land == null)
            return;

        var openGates = 0;
        foreach (var gate in Land.Gates)
            openGates += IsGateOpen(gate.Name) ? 1 : 0;
        if (openGates == _openGates)
            return;

        (_openGates, _openRooms) = (openGates, Land.Rooms.Reachable(IsGateOpen));
        _painting = PaintAsync(Land, _openRooms);
        _painting.Forget(this);
    }

    protected override void Subscribe() =>
        GameCore.Instance.EventManager.SubscribeTo<ChapterSceneLoadedEvent>(_ => FetchKnownLandsAsync().Forget(this));

    /// <summary>
    /// Fetches the lands again in which the hero has been. An update of the game replaces their bundles, and the map would call them
    /// uncharted.
    /// </summary>
    private static async Task FetchKnownLandsAsync()
    {
        var core = GameCore.Instance;
        var chapters = core.ChaptersManager.GetChapterIds();
        var last = chapters.FindLastIndex(id => id == core.ChaptersManager.CurrentChapter || HasOpenedGate(chapters.IndexOf(id) + 1));
        foreach (var id in chapters.Take(last + 1))
            await core.CoreLogicManager.BundlesLoader.PreloadAsync(ConstDefaults.SceneName.ChapterNames[id]);
    }

    private static bool HasOpenedGate(int chapter) => GameCore.Instance.TutorialManager.IsNpcVisited($"GateRoot_{chapter}_1");

    private static bool IsGateOpen(string name) =>
        GameCore.Instance.LocationMapManager.OpenAllMap || GameCore.Instance.TutorialManager.IsNpcVisited(name);

    private async Task PaintAsync(ChapterMapData land, HashSet<int> openRooms)
    {
        var drawing = SvgImage.GenerateAsync("Chart", () => ChartPainter.Paint(land, openRooms));
        await Frame.Until(() => drawing.IsCompleted, UntilDestroyed);
        var chart = await drawing;
        if (openRooms == _openRooms)
            Chart = chart;
    }
}
