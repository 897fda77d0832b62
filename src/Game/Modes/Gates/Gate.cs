using Embermoor.Battle.Logic.Run;
using Embermoor.Core;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Modes.Gates;

/// <summary>
/// A gate that opens for a hero of the required level. The obstacles are children of its object, which is deactivated then.
/// </summary>
public sealed class Gate : Component, IZoneListener
{
    /// <summary>The level that opens the gate. Below 0, only code can open it.</summary>
    [Content(Required = true)] private int _requireLevelForOpen = 0;
    [Content(Required = true)] private Animator _animationController = null!;
    [Content] private List<MeshPart> _gateMeshes = [];
    [Content] private Material? _highlightedMaterial = null;

    /// <summary>Activated once the hero has the required level.</summary>
    [Content] private SceneObject? _highlight = null;
    [Content] private SceneObject? _lockImageObject = null;
    [Content] private LocalizationText? _levelText = null;
    [Content] private AudioSource? _openingSound = null;

    /// <summary>True if it leads to another place than the other gates of its root. The arrow doesn't point to it.</summary>
    [Content] private bool _isSideEntrance = false;

    private Progression? _progression;
    private bool _isHeroWaiting;

    public bool IsShowingRequireLevel { get; set; } = true;
    public int RequireLevelForOpen => _requireLevelForOpen;
    public bool IsSideEntrance => _isSideEntrance;
    public string GateName => GetInParents<GateRoot>()?.Name ?? "";

    private static EventManager Events => GameCore.Instance.EventManager;

    public bool IsGateOpenedByLevel() => GameCore.Instance.BattleManager.Progression.Level >= _requireLevelForOpen;

    public void OpenGate()
    {
        _animationController.Enabled = true;
        _openingSound?.Play();
        HideLock();
        Object.Active = false;
        Events.PushEvent(new OpenGateEvent(GateName));
    }

    public void OnZoneEnter(Collider other)
    {
        if (_requireLevelForOpen < 0 || other.Tag != Tags.Player)
            return;

        _isHeroWaiting = true;
        if (IsGateOpenedByLevel())
            OpenGate();
        else if (IsShowingRequireLevel)
            ShowNotice();
    }

    public void OnZoneExit(Collider other)
    {
        if (other.Tag != Tags.Player)
            return;

        _isHeroWaiting = false;
        HideNotice();
    }

    protected override void OnStarted()
    {
        if (_requireLevelForOpen < 0)
            return;

        _levelText?.SetLocalizationArgs(_requireLevelForOpen);
        _progression = GameCore.Instance.BattleManager.Progression;
        _progression.OnLevelUp += OnLevelUp;
        OnLevelUp(_progression.Level);
    }

    protected override void OnDisabled() => _progression?.OnLevelUp -= OnLevelUp;

    private void OnLevelUp(int level)
    {
        HideNotice();
        if (level < _requireLevelForOpen)
            return;

        foreach (var mesh in _gateMeshes)
            mesh.Material = _highlightedMaterial;

        _highlight?.Active = true;
        HideLock();
        if (_isHeroWaiting)
            OpenGate();
    }

    /// <summary>Tells the level on the HUD. The gate's own sign, which says the same, is behind the hero's health bar then.</summary>
    private void ShowNotice()
    {
        Events.PushEvent(new BattleRequireLevelWindowEvent(true, _requireLevelForOpen));
        HideLock();
    }

    private void HideLock() => _lockImageObject?.Active = false;

    private void HideNotice()
    {
        Events.PushEvent(new BattleRequireLevelWindowEvent(false, 1));
        if (!IsGateOpenedByLevel())
            _lockImageObject?.Active = true;
    }
}
