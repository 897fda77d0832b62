using Embermoor.Core.Startup;
using Embermoor.Engine;

namespace Embermoor.Meta.Shop.Views;

/// <summary>
/// Base class of the shop window's sections: a heading with the goods below it. A <see cref="ShopCategory"/> adds the section to the
/// window.
/// </summary>
public abstract class ShopSection : Component
{
    private IDisposable? _countdown;

    /// <summary>Whether the section is shown in the shop. False also hides its tab, unless another section shares the tab.</summary>
    public virtual bool IsAvailable => true;

    /// <summary>Whether the section refreshes itself every second.</summary>
    protected virtual bool HasCountdown => false;

    protected static ShopManager Shop => GameCore.Instance.ShopManager;
    protected static EventManager Events => GameCore.Instance.EventManager;
    protected ShopWindow Window => field ??= GetInParents<ShopWindow>()!;

    /// <summary>
    /// Updates the section. Called while it is shown: on opening, after a change of language, and after a purchase in any section.
    /// </summary>
    public abstract void Refresh();

    /// <summary>Refreshes the whole window at the end of the frame.</summary>
    protected void Invalidate() => Window.WindowFrame.Invalidate();

    protected override void OnEnabled()
    {
        if (HasCountdown)
            _countdown = Every(1, Refresh, Clock.Real);
    }

    protected override void OnDisabled() => _countdown?.Dispose();
}
