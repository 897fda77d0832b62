using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.Battle.UI.Windows.Visitors.FortuneWheel;

/// <summary>One slot of the fortune teller's wheel.</summary>
public sealed class FortuneTellerView : Component
{
    private const double SqueezeSeconds = 0.6;

    [Content(Required = true)] private Image _iconImage = null!;
    [Content(Required = true)] private Label _text = null!;
    [Content(Required = true)] private Image _okImage = null!;

    public void UpdateView(VectorImage? icon, Colour colour, string description)
    {
        (_iconImage.Picture, _text.Text, _text.Colour) = (icon, description, colour);
        ShowMark(false);
    }

    public void SetChosen(bool thenMark) =>
        _iconImage.Transform.PunchScale(new Vector3(0.45f, 0.45f, 0), SqueezeSeconds, vibrato: 4).OnEnd(() => ShowMark(thenMark));

    private void ShowMark(bool isShown) =>
        (_okImage.Object.Active, _iconImage.Object.Active, _text.Object.Active) = (isShown, !isShown, !isShown);
}
