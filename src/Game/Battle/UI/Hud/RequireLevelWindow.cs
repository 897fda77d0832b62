using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Modes.Gates;

namespace Embermoor.Battle.UI.Hud;

/// <summary>Says which level a closed gate asks for.</summary>
public sealed class RequireLevelWindow : Component
{
    /// <summary>The sentence on the sign, whose text has the placeholder <c>{0}</c> for the level.</summary>
    [Content(Required = true)] private LocalizationText _levelText = null!;

    public void SetView(int level) => _levelText.SetLocalizationArgs(level);
    public void Show() => Object.Active = true;
    public void Hide() => Object.Active = false;
}

/// <summary>Keeps a <see cref="RequireLevelWindow"/> below itself while the hero stands before a closed gate.</summary>
public sealed class RequireLevelWindowFactory : Component
{
    [Content(Required = true)] private RequireLevelWindow _windowPrefab = null!;

    private RequireLevelWindow? _window;

    protected override void OnCreated() => GameCore.Instance.EventManager.SubscribeTo<BattleRequireLevelWindowEvent>(OnRequireLevel);

    private void OnRequireLevel(BattleRequireLevelWindowEvent e)
    {
        if (e.Active)
        {
            _window ??= _windowPrefab.Spawn(Object);
            _window.SetView(e.RequireLevel);
            _window.Show();
            return;
        }

        _window?.Hide();
        _window?.Object.Destroy();
        _window = null;
    }
}
