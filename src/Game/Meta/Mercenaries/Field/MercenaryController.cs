using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.LocationMap.Markers;

namespace Embermoor.Meta.Mercenaries.Field;

/// <summary>A mercenary's grave. The hero empties the bag that lies there by walking past.</summary>
public sealed class MercenaryController : PlayerTrigger, IMappedMercenary
{
    [Content] private MercenaryPatrolController? _patrol = null;

    /// <summary>Where the label with his earnings hangs.</summary>
    [Content(Required = true)] private Transform _hudPoint = null!;

    /// <summary>With the zone that opens his window. Gone once he stands at the altar.</summary>
    [Content(Required = true)] private SceneObject _headstone = null!;

    /// <summary>Parts of the headstone: until he is hired, from then on, and while his bag holds something.</summary>
    [Content(Required = true)] private SceneObject _forHire = null!;
    [Content(Required = true)] private SceneObject _hired = null!;
    [Content(Required = true)] private SceneObject _earnings = null!;

    private MercenariesInfoController? _labels;
    private MercenaryCollectingInfoBar? _infoBar;

    /// <summary>His type.</summary>
    [Content(Required = true)] public string MercenaryId { get; set; } = "";

    public bool IsPlacedAtAltar => Manager.IsMercenaryPlacedAtAltar(MercenaryId);
    public bool IsCollectFullSize => Manager.IsMercenaryCollectFullSize(MercenaryId);

    private static MercenaryManager Manager => GameCore.Instance.MercenaryManager;

    /// <summary>Brings grave, label and patrolman into line with his state.</summary>
    public void Refresh()
    {
        if (Manager.GetMercenaryStateByType(MercenaryId) is not { } state)
            return;

        var isHired = state.CurrentLevel > 0;
        (_headstone.Active, _forHire.Active, _hired.Active, _earnings.Active) = (!IsPlacedAtAltar, !isHired, isHired, state.Gathered > 0);
        if (isHired)
            _patrol?.Show(state, IsPlacedAtAltar);

        if (isHired && !IsPlacedAtAltar)
            UpdateInfoView(state);
        else
            ReturnInfoBar();
    }

    protected override void OnPlayerInTrigger()
    {
        if (IsPlacedAtAltar)
            return;

        Manager.CollectSpotByType(MercenaryId, Transform.Position);
        Refresh();
    }

    protected override void OnDestroyed() => ReturnInfoBar();

    private void UpdateInfoView(MercenaryState state)
    {
        if (!_infoBar.Exists())
        {
            _labels = MercenariesInfoController.Instance;
            _infoBar = _labels.GetMercenaryInfoBar(_hudPoint, state.CollectedCurrency);
        }

        _infoBar?.UpdateView(state.Gathered, state.IsBagFull);
    }

    private void ReturnInfoBar()
    {
        if (_labels.Exists() && _infoBar.Exists())
            _labels.ReturnToPool(_infoBar);

        _infoBar = null;
    }
}
