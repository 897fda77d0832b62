using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Hud;

/// <summary>Says which level a closed gate asks for, while the hero stands before it.</summary>
public sealed class RequireLevelWindow : Component
{
    /// <summary>Of a text with a place for the level.</summary>
    [Content(Required = true)] private string _localizationKey = "";
    [Content(Required = true)] private Label _levelText = null!;
    [Content(Required = true)] private Group _canvasGroup = null!;

    private Tween? _fade;

    public void SetView(int level) => _levelText.Text = GameCore.Instance.Localization.GetTranslation(_localizationKey, level);

    public void Show() => Fade(1);
    public void Hide() => Fade(0);

    protected override void OnCreated()
    {
        _canvasGroup.Alpha = 0;
        GameCore.Instance.EventManager.SubscribeTo<BattleRequireLevelWindowEvent>(OnRequireLevel);
    }

    private void OnRequireLevel(BattleRequireLevelWindowEvent e)
    {
        if (!e.Active)
        {
            Hide();
            return;
        }

        SetView(e.RequireLevel);
        Show();
    }

    private void Fade(float alpha)
    {
        _fade?.Stop();
        _fade = _canvasGroup.FadeTo(alpha, 0.15);
    }
}
