using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Movement;

/// <summary>Connects the hero to the joystick and the keyboard. While the game is paused, the HUD takes no pointer input.</summary>
public sealed class BattleUIController : Component, IPausable
{
    [Content(Required = true)] private Joystick _joystick = null!;
    [Content] private Canvas? _gameHudRaycaster = null;
    [Content] private Template? _debugBattleInfo = null;

    private PauseManager? _pauseManager;

    public void Initialize(PlayerController player)
    {
        player.SetPlayerInput(new PlayerInput(new JoystickInputSource(_joystick), new KeyboardInputSource()));
        _pauseManager = GameCore.Instance.PauseManager;
        _pauseManager.AddListener(this);
        if (GameCore.Instance.Config.EnableCheats)
            _debugBattleInfo?.Spawn(Object);
    }

    public void PauseStateChanged(bool paused)
    {
        if (_gameHudRaycaster != null)
            _gameHudRaycaster.TakesPointer = !paused;

        _joystick.Reset();
    }

    protected override void OnDestroyed() => _pauseManager?.RemoveListener(this);
}
