using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Resources.Tables;

namespace Embermoor.Battle.UI.Windows.Choices;

/// <summary>Offers something for a price, which may still be locked.</summary>
public sealed class SelectStatView : SelectAbilityView
{
    private static readonly Colour TooDear = new(0.5f, 0.5f, 0.5f);

    [Content(Required = true)] private Label _descriptionText = null!;
    [Content(Required = true)] private Label _costText = null!;
    [Content(Required = true)] private Label _needLevel = null!;
    [Content(Required = true)] private SceneObject _blockImage = null!;
    [Content(Required = true)] private SceneObject _disableObject = null!;
    [Content(Required = true)] private Image _currencyIcon = null!;
    [Content(Required = true)] private CurrencyIcons _currencyIcons = null!;

    /// <summary>Further pictures of the currency.</summary>
    [Content] private List<Image> _currencyImages = [];

    /// <summary>All pictures below it lose their colour while the offer can't be taken.</summary>
    [Content] private SceneObject? _renderersParent = null;
    [Content] private bool _useGrayScale = false;
    [Content] private Particles? _buyEffect = null;
    [Content] private Button? _buyButton = null;

    public void SetData(StatViewParams offer)
    {
        _disableObject.Active = true;
        _blockImage.Active = offer.IsLocked;
        SetData(offer.AbilityId, offer.Name, offer.Icon);

        var currency = _currencyIcons.Get(offer.CurrencyType, CurrencyViewPlacement.SelectStatView);
        _currencyIcon.Picture = currency;
        foreach (var image in _currencyImages)
            image.Picture = currency;

        _costText.Text = offer.Cost;
        _currencyIcon.Object.Active = _costText.Object.Active = !offer.IsLocked;
        if (offer.IsLocked)
            _needLevel.Text = offer.NeedLevel;

        _descriptionText.Text = offer.Description;
        UpdateCostBacklight(offer.IsEnable, offer.IsLocked);
    }

    /// <summary>After the player's money changed.</summary>
    public void UpdateCostBacklight(bool isEnable, bool isLocked)
    {
        var isAvailable = isEnable && !isLocked;
        if (_buyButton != null)
            _buyButton.Interactable = isAvailable;

        if (!_useGrayScale)
            return;

        _costText.Colour = isAvailable ? Colour.White : TooDear;
        foreach (var image in _renderersParent?.GetAllInChildren<Image>() ?? [])
            image.Grey = !isAvailable;
    }

    public void Disable() => _disableObject.Active = false;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (_buyButton != null)
            _buyButton.OnClick += Buy;
    }

    private void Buy()
    {
        _buyEffect?.Stop();
        _buyEffect?.Play();
        Select();
    }
}

/// <param name="Cost">As it is read, like the level that is needed.</param>
/// <param name="IsEnable">The player can afford it now.</param>
/// <param name="IsLocked">It takes a higher level.</param>
public sealed record StatViewParams(
    string AbilityId, string Name, string Description, string Cost, string NeedLevel, VectorImage? Icon, bool IsEnable, bool IsLocked)
{
    public CurrencyType CurrencyType { get; set; } = CurrencyType.Hard;
}
