using Embermoor.Engine;
using Embermoor.UI.Kit.Animations;

namespace Embermoor.Battle.UI.Windows.Visitors;

/// <summary>A visitor's name slides up into its place, and a moment later his offer grows in.</summary>
public sealed class NpcWindowAnimationController : Component
{
    private const float TitleDrop = 90, TitleSeconds = 0.3f;

    [Content(Required = true)] private Rectangle _title = null!;
    [Content(Required = true)] private WindowFadeAnimation _windowFadeAnimation = null!;
    [Content(Required = true)] private Group _group = null!;
    [Content] private float _animationStartDelay = 0.4f;

    public void StartAnimations()
    {
        (_group.Alpha, _group.TakesPointer) = (0, false);
        var rest = _title.AnchoredPosition;
        _title.SlideTo(rest, TitleSeconds).From(rest with { Y = rest.Y - TitleDrop }).Ease(Ease.BackOut);
        if (_animationStartDelay > 0)
            new Sequence(this).Insert(_animationStartDelay, ShowOffer);
        else
            ShowOffer();
    }

    private void ShowOffer()
    {
        _group.TakesPointer = true;
        _windowFadeAnimation.ProcessShow(_group, _group.Transform);
    }
}
