using System.Numerics;
using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards.Animations;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Services.Sounds;

namespace Embermoor.Meta.Economy.Rewards.Views;

/// <summary>One reward in a panel. The layout positions this object, so the card inside is free to move.</summary>
public sealed class RewardView : Component
{
    private const float PopScale = 1.2f, PopSeconds = 0.15f, SettleSeconds = 0.1f;

    [Content(Required = true)] private ItemSlot _slot = null!;
    [Content] private CardAnimation? _float = null;
    /// <summary>An effect on the best prize of a reward, if that prize is epic or better.</summary>
    [Content] private SceneObject? _sparkle = null;

    private bool _isBest;

    public ItemEntry Entry => _slot.Entry!;

    private Transform Card => _slot.Transform;
    private bool IsPrecious => _isBest && Entry.Rarity >= Rarity.Epic;

    /// <summary>Sets the reward. The card stays hidden until it is shown.</summary>
    public void Set(ItemEntry entry, bool isBest = false)
    {
        _float?.Stop();
        _slot.Set(entry);
        (_isBest, _slot.Chosen, _slot.Object.Active) = (isBest, isBest, false);
        _sparkle?.Active = false;
    }

    /// <summary>Shows the card at once, without an animation.</summary>
    public void Show()
    {
        (_slot.Rectangle.AnchoredPosition, Card.LocalScale, _slot.Object.Active) = (Vector2.Zero, Vector3.One, true);
        _sparkle?.Active = IsPrecious;
        if (_isBest)
            _float?.Play();
    }

    /// <summary>Creates the animation of the card: it flies in from a point of the screen, or grows in its place.</summary>
    public Sequence Show(Vector3? startPosition, float startScale, double duration) => new Sequence(this)
        .Append(() =>
        {
            (Card.LocalScale, _slot.Object.Active) = (new Vector3(startScale), true);
            _slot.Rectangle.AnchoredPosition = Vector2.Zero;
            Card.Position = startPosition ?? Card.Position;
            AudioController.Instance.PlaySound(IsPrecious ? UISounds.RarePrizeShow : UISounds.PrizeShow);
        })
        .Append(_slot.Rectangle.SlideTo(Vector2.Zero, duration)).Join(Card.ScaleTo(1, duration).Ease(Ease.Linear))
        .Append(() => _sparkle?.Active = IsPrecious)
        .Append(Card.ScaleTo(PopScale, PopSeconds))
        .Append(Card.ScaleTo(1, SettleSeconds));
}
