using Embermoor.Engine;

namespace Embermoor.Meta.TarotCards.Views;

/// <summary>Takes the place of the collection while the player picks the card that a new one replaces.</summary>
public sealed class TaroCardReplacementView : Component
{
    [Content(Required = true)] private SceneObject _rootGo = null!;
    [Content(Required = true)] private TaroCardView _card = null!;
    [Content(Required = true)] private Button _cancelButton = null!;

    public event Action? Cancelled;

    /// <param name="card">Null hides the view.</param>
    public void Set(TaroCard? card)
    {
        _rootGo.Active = card != null;
        if (card != null)
            _card.Set(card);
    }

    protected override void OnCreated() => _cancelButton.OnClick += () => Cancelled?.Invoke();
}
