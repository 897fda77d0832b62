using System.Numerics;
using Embermoor.Engine;

namespace Embermoor.UI.Kit.Buttons;

/// <summary>Squeezes a button while it is pressed.</summary>
public class ButtonSqueezeAnimationOnClick : Component, IPointerDown, IPointerUp
{
    /// <summary>The widget that is scaled. By default the one on the same object.</summary>
    [Content] private Rectangle? _image = null;
    [Content] private float _squeezedScale = 0.9f;
    [Content] private float _squeezeAnimationDuration = 0.15f;
    [Content] private float _unSqueezeAnimationDuration = 0.15f;

    private Vector3 _defaultScale;
    private Tween? _squeezeTween;
    private bool _isSqueezed;

    public event Action? OnPointerDown;
    public event Action? OnPointerUp;

    public float SqueezeAnimationDuration => _squeezeAnimationDuration;
    public float UnSqueezeAnimationDuration => _unSqueezeAnimationDuration;

    private Rectangle Image => _image ?? Rectangle;

    /// <summary>Returns the button to its full size.</summary>
    public void ResetState() => Scale(1, _unSqueezeAnimationDuration);

    protected virtual bool CanSqueeze() => true;

    protected override void OnCreated() => _defaultScale = Transform.LocalScale;

    protected override void OnDisabled()
    {
        // The release is not reported to a disabled object. In a window that is kept, the button would still be small the next time.
        if (_isSqueezed)
            ResetState();
    }

    void IPointerDown.OnPointerDown(PointerEvent pointer)
    {
        OnPointerDown?.Invoke();
        if (CanSqueeze())
            Scale(_squeezedScale, _squeezeAnimationDuration);
    }

    void IPointerUp.OnPointerUp(PointerEvent pointer)
    {
        OnPointerUp?.Invoke();
        // A button that was disabled by its own click still has to return to full size.
        if (CanSqueeze() || _squeezeTween != null)
            Scale(1, _unSqueezeAnimationDuration);
    }

    private void Scale(float factor, float seconds)
    {
        _isSqueezed = factor != 1;
        _squeezeTween?.Stop();
        _squeezeTween = Image.ScaleTo(_defaultScale * factor, seconds).On(Clock.Real);
    }
}

/// <summary>Squeezes a button while it is pressed, but only if the button is enabled.</summary>
public sealed class ButtonSqueezeAnimationOnClickButton : ButtonSqueezeAnimationOnClick
{
    private Button? _button;

    protected override bool CanSqueeze() => _button is not { Interactable: false };

    protected override void OnCreated()
    {
        base.OnCreated();
        _button = Get<Button>();
    }
}

/// <summary>Squeezes a button while it is pressed, but only if another object is active.</summary>
public sealed class ButtonSqueezeAnimationOnClickObject : ButtonSqueezeAnimationOnClick
{
    [Content] private SceneObject? _object = null;

    protected override bool CanSqueeze() => _object is not { Active: false };
}
