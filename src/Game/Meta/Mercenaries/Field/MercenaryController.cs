using Embermoor.Battle.World.Stage;
using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Modes.LocationMap.Markers;
using Embermoor.UI.Unlocks;

namespace Embermoor.Meta.Mercenaries.Field;

/// <summary>A mercenary's grave in a chapter, where his income waits in a bag. The hero collects it by walking past.</summary>
public sealed class MercenaryController : PlayerTrigger, IMappedMercenary
{
    [Content] private MercenaryPatrolController? _patrol = null;

    /// <summary>The position of the label with the mercenary's income.</summary>
    [Content(Required = true)] private Transform _hudPoint = null!;

    /// <summary>The headstone, with the zone that opens the mercenary's window. Hidden once he is at the altar.</summary>
    [Content(Required = true)] private SceneObject _headstone = null!;

    /// <summary>The part of the headstone that is shown until the mercenary is hired.</summary>
    [Content(Required = true)] private SceneObject _forHire = null!;

    /// <summary>The part of the headstone that is shown once the mercenary is hired.</summary>
    [Content(Required = true)] private SceneObject _hired = null!;

    /// <summary>The part of the headstone that is shown while the mercenary's bag isn't empty.</summary>
    [Content(Required = true)] private SceneObject _earnings = null!;

    /// <summary>The sign with the level from which the mercenary can be hired.</summary>
    [Content(Required = true)] private ActiveByLevelController _opens = null!;

    private MercenariesInfoController? _labels;
    private MercenaryCollectingInfoBar? _infoBar;

    /// <summary>The type of the mercenary, such as "watchman".</summary>
    [Content(Required = true)] public string MercenaryId { get; set; } = "";

    public bool IsPlacedAtAltar => Manager.IsMercenaryPlacedAtAltar(MercenaryId);
    public bool IsCollectFullSize => Manager.IsMercenaryCollectFullSize(MercenaryId);

    private static MercenaryManager Manager => GameCore.Instance.MercenaryManager;

    /// <summary>Updates the grave, the label and the figure to the mercenary's state.</summary>
    public void Refresh()
    {
        if (Manager.GetMercenaryStateByType(MercenaryId) is not { } state)
            return;

        var isHired = state.CurrentLevel > 0;
        _opens.LevelToUnlock = Manager.GetMercenaryData(MercenaryId, 0)?.HeroLevel ?? 0;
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
