namespace Embermoor.Engine;

/// <summary>Calls its listeners when it is clicked.</summary>
public sealed class Button : Control, IPointerClick
{
    public event Action? OnClick;

    /// <summary>Shown as the chosen one among others, such as a row of a list.</summary>
    public bool Chosen { get; set => Change(ref field, value); }

    protected override bool IsChosen => Chosen;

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
