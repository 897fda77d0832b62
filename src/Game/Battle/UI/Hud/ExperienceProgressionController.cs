using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.World.Hero;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Hud;

/// <summary>Shows the hero's level, and fills towards the next one.</summary>
public sealed class ExperienceProgressionController : Component
{
    [Content(Required = true)] private Label _levelText = null!;
    [Content(Required = true)] private Slider _expSlider = null!;

    /// <summary>Seconds that the bar takes to fill from empty to full.</summary>
    [Content] private float _fullFillTime = 0.6f;

    private Progression _progression = null!;
    private LocalizationManager _localization = null!;
    private int _currentLevel;
    private float _currentExperience;
    private Tween? _fill;

    private bool IsAtTop => _currentLevel >= _progression.MaxLevel;

    public void SetActive(bool isActive) => Object.Active = isActive;

    public void SetupExperience(int level)
    {
        _currentLevel = level;
        TranslateExpText();
        _expSlider.Minimum = IsAtTop ? 0 : _progression.GetExperienceForLevel(level);
        _expSlider.Maximum = IsAtTop ? 1 : _progression.GetExperienceForLevel(level + 1);
        _expSlider.Value = IsAtTop ? _expSlider.Maximum : _expSlider.Minimum;
    }

    public void UpdateExperience()
    {
        var target = Math.Min(_progression.Experience, _expSlider.Maximum);
        if (target <= _currentExperience || IsAtTop)
            return;

        _fill?.Stop();
        _currentExperience = target;
        var span = _expSlider.Maximum - _expSlider.Minimum;
        var way = span > 0 ? (target - _expSlider.Value) / span : 0;
        _fill = _expSlider.ValueTo(target, way * _fullFillTime).Ease(Ease.QuadInOut).OnEnd(OnFillStopped);
    }

    public void TranslateExpText() => _levelText.Text = IsAtTop
        ? _localization.GetTranslation(LocalizationKeys.Battle.MaxLevel)
        : _localization.GetTranslation(LocalizationKeys.Battle.Level, _currentLevel);

    protected override void OnStarted()
    {
        var core = GameCore.Instance;
        (_progression, _localization) = (core.BattleManager.Progression, core.Localization);
        SetupExperience(_progression.Level);
        UpdateExperience();
        _progression.OnExperienceChanged += OnExperienceChanged;
        _localization.OnLocalizationChanged += TranslateExpText;
        core.EventManager.SubscribeTo<BattleLevelUpFxFinishedEvent>(OnLevelUpFxFinished);
    }

    protected override void OnDestroyed()
    {
        if (_progression == null)
            return;

        _progression.OnExperienceChanged -= OnExperienceChanged;
        _localization.OnLocalizationChanged -= TranslateExpText;
    }

    private void OnExperienceChanged(float experience) => UpdateExperience();
    private void OnLevelUpFxFinished(BattleLevelUpFxFinishedEvent e) => UpdateExperience();

    /// <summary>Empties a full bar for the next level and fills in the remaining experience.</summary>
    private void OnFillStopped()
    {
        if (_expSlider.Value < _expSlider.Maximum || _progression.Level == _currentLevel)
            return;

        SetupExperience(_progression.Level);
        UpdateExperience();
    }
}
