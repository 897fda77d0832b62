using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Windows.Choices;

/// <summary>Announces an ability that was just gained: it rushes in from the left,
/// stays for four seconds, and leaves to the right.</summary>
public sealed class AbilityInfo : Component
{
    private static readonly Vector3 Thrown = new(2, 0.5f, 1), Stretched = new(1.2f, 1, 1), Squeezed = new(0.8f, 1, 1);

    [Content(Required = true)] private Label _name = null!;
    [Content(Required = true)] private Label _description = null!;
    [Content(Required = true)] private Canvas _canvas = null!;

    private Sequence? _sequence;

    /// <summary>Announces an ability on the HUD, because the window that gave it is closed by then.</summary>
    public static void Announce(string abilityId) => Scenes.Find<AbilityInfo>()?.ProcessShow(abilityId);

    public void ProcessShow(string abilityId)
    {
        var core = GameCore.Instance;
        var ability = core.AbilitiesManager.GetAbility(abilityId).Data;
        (_name.Text, _description.Text) = (core.Localization.GetTranslation(ability.Name), core.Localization.GetAbilityInfo(ability));

        Show();
        _sequence?.Stop();
        Rectangle.AnchoredPosition = Rectangle.AnchoredPosition with { X = -Screen.Size.X };
        Transform.LocalScale = Thrown;
        _sequence = new Sequence(this)
            .Append(Rectangle.SlideXTo(0, 0.1)).Join(Transform.ScaleTo(Stretched, 0.1))
            .Append(Transform.ScaleTo(Vector3.One, 0.2))
            .AppendPause(4)
            .Append(Transform.ScaleTo(Squeezed, 0.2))
            .Append(Rectangle.SlideXTo(Screen.Size.X, 0.1)).Join(Transform.ScaleTo(Stretched, 0.1));
        _sequence.OnEnd(Hide);
    }

    public void Show() => _canvas.Enabled = true;
    public void Hide() => _canvas.Enabled = false;

    protected override void OnCreated() => Hide();
}
