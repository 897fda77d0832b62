using Embermoor.Engine;

namespace Embermoor.UI.Kit.Animations;

/// <summary>Fades a window in while it grows to full size, and out while it shrinks.</summary>
public sealed class WindowFadeAnimation : Component
{
    [Content] private float _startScale = 0.9f;
    [Content] private float _animationDuration = 0.15f;

    public void ProcessShow(Group window, Transform target)
    {
        target.ScaleTo(1, _animationDuration).From(_startScale);
        window.FadeTo(1, _animationDuration);
    }

    public void ProcessHide(Group window, Transform target, Action? callback)
    {
        target.ScaleTo(_startScale, _animationDuration);
        window.FadeTo(0, _animationDuration).OnEnd(() => callback?.Invoke());
    }
}
