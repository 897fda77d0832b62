using System.Numerics;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Battle.UI.World;
using Embermoor.Engine;
using Embermoor.Meta.Inventory;

namespace Embermoor.Battle.Actors.Enemies.Looks;

/// <summary>
/// What is shown over an enemy's head: its health bar, its name, the currencies that it drops, and its resistances. The enemy keeps all
/// this while it is in its pool.
/// </summary>
public sealed class EnemyInfoPanel : Component
{
    /// <summary>Speed at which the health bar slides up or down, in units a second.</summary>
    private const float SlideSpeed = 5;

    [Content(Required = true)] private SceneObject _hpBarContainer = null!;
    [Content(Required = true)] private SceneObject _resistInfoContainer = null!;

    private EnemyWorldHealthBar? _enemyWorldHealthBar;
    private WorldResistsInfoBar? _resistsInfoBar;
    private IEnemy _model = null!;
    private EnemySettings _settings = null!;
    private bool _isHealthShown, _isHealthOnTop, _isResistsShown, _isFetching;
    private float _lift;
    private string _nickname = "";

    public bool ShowsBar => _isHealthShown && !_isHealthOnTop;

    /// <summary>Hides the enemy's resistances and the currencies that it drops, for which a crowd has no room.</summary>
    [Content(ByCodeOnly = true)]
    public bool IsCrowded
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            _resistInfoContainer.Active = !value;
            _enemyWorldHealthBar?.ToggleWorth(!value);
        }
    }

    /// <summary>Hides the health bar, because it would cover the hero.</summary>
    [Content(ByCodeOnly = true)]
    public bool IsBarInTheWay
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            ToggleBar();
        }
    }

    /// <summary>How far above its normal place the health bar belongs, in metres.</summary>
    [Content(ByCodeOnly = true)]
    public float BarLift { get; set; }

    public void Init(IEnemy model, EnemySettings settings)
    {
        (_model, _settings, _nickname, _isHealthOnTop) = (model, settings, "", false);
        if (!_isFetching)
            ShowBarsAsync().Forget(this);
    }

    public void Toggle(bool state)
    {
        ToggleResistsInfo(state);
        ToggleHealthInfo(state);
    }

    public void ToggleHealthInfo(bool state)
    {
        _isHealthShown = state;
        ToggleBar();
    }

    public void ToggleResistsInfo(bool state)
    {
        _isResistsShown = state;
        _resistsInfoBar?.Toggle(state);
    }

    /// <summary>Hides the health bar over the enemy, because the top of the screen shows it.</summary>
    public void SetBossHpBar() => SetHealthOnTop(true);
    public void UnsetBossHpBar() => SetHealthOnTop(false);

    /// <summary>Moves the health bar toward <see cref="BarLift"/>, by one frame.</summary>
    public void SlideBar(Vector3 up)
    {
        if (BarLift == 0 && _lift == 0)
            return;

        _lift += Math.Clamp(BarLift - _lift, -SlideSpeed * Time.Delta, SlideSpeed * Time.Delta);
        _hpBarContainer.Transform.Position = Transform.Position + up * _lift;
    }

    /// <summary>Sets the name on the health bar for the current life, also if the bar is still being loaded.</summary>
    public void SetNickName(string text)
    {
        _nickname = text;
        _enemyWorldHealthBar?.SetNickname(text);
    }

    public void SetBarViewType(HealthBarType type) => _enemyWorldHealthBar?.SetView(type);

    /// <summary>Returns the bars to their pools, unless the pools are destroyed as well.</summary>
    protected override void OnDestroyed()
    {
        Scenes.Find<WorldHealthBarController>()?.ReturnToPool(_enemyWorldHealthBar);
        Scenes.Find<WorldResistsInfoBarFactory>()?.ReturnToPool(_resistsInfoBar);
    }

    private void SetHealthOnTop(bool state)
    {
        _isHealthOnTop = state;
        ToggleBar();
    }

    /// <summary>Shows or hides only the bar, not its object, from which the damage numbers rise.</summary>
    private void ToggleBar() => _enemyWorldHealthBar?.Toggle(ShowsBar && !IsBarInTheWay);

    private async Task ShowBarsAsync()
    {
        _isFetching = true;
        try
        {
            _enemyWorldHealthBar ??= await WorldHealthBarController.Instance.GetEnemyHealthBarAsync(
                _hpBarContainer, _model.Data.StageData, _settings.HealthBarType);
            _resistsInfoBar ??= await WorldResistsInfoBarFactory.Instance.CreateAsync(_resistInfoContainer);
        }
        finally
        {
            _isFetching = false;
        }

        // The enemy may have begun another life while the bars were loaded.
        _enemyWorldHealthBar.SetView(_settings.HealthBarType);
        _enemyWorldHealthBar.SetNickname(_nickname);
        _enemyWorldHealthBar.ToggleWorth(!IsCrowded);
        _enemyWorldHealthBar.SetEnemyId(_model.Data.StageData.ID);
        _enemyWorldHealthBar.SetEnemyLoot(LootSystem.GetLootInfo(_model.Data.StageData));
        _enemyWorldHealthBar.InitializeCharacter(_model, ShowsBar && !IsBarInTheWay);
        _resistsInfoBar.SetResistsContainer(_settings.HealthBarType);
        _resistsInfoBar.InitializeCharacter(_model);
        if (_model is IEnemyResistible resistible)
            _resistsInfoBar.InitializeResists(resistible);

        _resistsInfoBar.Toggle(_isResistsShown);
    }
}
