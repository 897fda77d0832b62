using Embermoor.Engine;
using R3;

namespace Embermoor.UI.Kit.Buttons;

/// <summary>Turns a setting on and off. The checker beside it knows which one; listeners beside it show how it stands.</summary>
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

/// <summary>Exchanges a picture with the setting.</summary>
public sealed class SpriteStateCheckerListener : StateCheckerListener
{
    [Content(Required = true)] private Image _image = null!;
    [Content] private VectorImage? _activeSprite = null;
    [Content] private VectorImage? _inactiveSprite = null;

    protected override void StateChanged(bool isActive) => _image.Picture = isActive ? _activeSprite : _inactiveSprite;
}
