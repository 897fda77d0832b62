using Embermoor.Engine;
using R3;

namespace Embermoor.UI.Kit.Buttons;

/// <summary>
/// A button that toggles a setting. The <see cref="ChangeStateChecker"/> on the same object reads and writes the setting, and <see
/// cref="StateCheckerListener"/>s show the state.
/// </summary>
public sealed class ChangeStateButton : Component
{
    private readonly ReactiveProperty<bool> _activeState = new(false);

    private ChangeStateChecker? _stateChecker;

    public ReadOnlyReactiveProperty<bool> ActiveState => _activeState;
    public bool IsActive => _activeState.Value;

    public void ChangeState(bool isActive) => _activeState.Value = isActive;

    protected override void OnCreated()
    {
        Own(_activeState);
        _stateChecker = Get<ChangeStateChecker>();
        Get<Button>()!.OnClick += () => _stateChecker?.SwapState(ChangeState);
    }

    protected override void OnStarted() => _stateChecker?.GetCurrentState(ChangeState);
}

public abstract class StateCheckerListener : Component
{
    private ChangeStateButton _state = null!;

    public void RecheckState() => StateChanged(_state.IsActive);

    protected abstract void StateChanged(bool isActive);

    protected override void OnCreated()
    {
        _state = Get<ChangeStateButton>()!;
        Own(_state.ActiveState.Subscribe(StateChanged));
    }
}

/// <summary>Shows one object while the setting is on, and another one while it is off.</summary>
public sealed class GameObjectStateCheckerListener : StateCheckerListener
{
    [Content] private SceneObject? _activeGameObject = null;
    [Content] private SceneObject? _inactiveGameObject = null;

    protected override void StateChanged(bool isActive)
    {
        if (_activeGameObject != null)
            _activeGameObject.Active = isActive;
        if (_inactiveGameObject != null)
            _inactiveGameObject.Active = !isActive;
    }
}

/// <summary>Changes an image with the state of the setting.</summary>
public sealed class SpriteStateCheckerListener : StateCheckerListener
{
    [Content(Required = true)] private Image _image = null!;
    [Content] private VectorImage? _activeSprite = null;
    [Content] private VectorImage? _inactiveSprite = null;

    protected override void StateChanged(bool isActive) => _image.Picture = isActive ? _activeSprite : _inactiveSprite;
}
