namespace Embermoor.Engine;

/// <summary>Calls its listeners when it is clicked.</summary>
public sealed class Button : Control, IPointerClick
{
    private Action? _listeners;

    public event Action OnClick
    {
        add => _listeners += value;
        remove => _listeners -= value;
    }

    public void RemoveAllListeners() => _listeners = null;

    /// <summary>As if the player had clicked; does nothing when it can't be used.</summary>
    public void Click()
    {
        if (IsUsable)
            _listeners?.Invoke();
    }

    void IPointerClick.OnPointerClick(PointerEvent pointer)
    {
        if (pointer.Button == 0)
            Click();
    }
}
