using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;

namespace Embermoor.Meta.Mercenaries.Field;

/// <summary>A label at a point of the world, with an amount and the icon of its currency.</summary>
public sealed class MercenaryCollectingInfoBar : Component, ILateUpdate
{
    [Content(Required = true)] private Label _informationText = null!;
    [Content(Required = true)] private Image _currencyIcon = null!;

    private Transform? _target;

    public void Initialize(Transform target, VectorImage currencyIcon)
    {
        (_target, _currencyIcon.Picture, Object.Active) = (target, currencyIcon, true);
        LateUpdate();
    }

    public void UpdateView(long currentCollected, bool isFull)
    {
        var amount = CurrencyManager.ConvertCurrency(currentCollected);
        _informationText.Text = isFull ? Translations.Get(LocalizationKeys.Mercenaries.BagFull, amount) : amount;
    }

    public void LateUpdate()
    {
        if (_target != null && _target.Position != Transform.Position)
            Transform.Position = _target.Position;
    }
}
