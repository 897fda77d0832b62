namespace Embermoor.Engine;

/// <summary>Calls its listeners when it is clicked.</summary>
public sealed class Button : Control, IPointerClick
{
    public event Action? OnClick;

    public void RemoveAllListeners() => OnClick = null;

    /// <summary>As if the player had clicked; does nothing when it can't be used.</summary>
    public void Click()
    {
        if (IsUsable)
            OnClick?.Invoke();
    }

    void IPointerClick.OnPointerClick(PointerEvent pointer)
    {
        if (pointer.Button == 0)
            Click();
    }
}
