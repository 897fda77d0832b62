using Embermoor.Engine;

namespace Embermoor.UI.Unlocks;

/// <summary>Tells which feature a button opens.</summary>
public class ButtonOpenerWindow : Component, IPointerClick
{
    public event Action? OnButtonClicked;

    public BattleWindowType BattleWindowType { get; set; }

    public virtual void OnPointerClick(PointerEvent pointer) => OnButtonClicked?.Invoke();
}
