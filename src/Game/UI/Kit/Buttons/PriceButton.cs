using System.Numerics;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Shop;
using Embermoor.UI.Kit.Animations;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.UI.Kit.Buttons;

/// <summary>
/// A button with a text, a price, or both. While the player can't afford the price, the button is grey and the price red. If its last
/// click was free, the next one at the same spot pays nothing and only shakes the price. If a click has changed its text, as from "Equip" to
/// "Take off", further fast clicks do nothing.
/// </summary>
public sealed class PriceButton : Component
{
    /// <summary>Clicks no farther apart than this, in units of the screen, are at the same spot.</summary>
    private const float SameSpot = 30;

    private const double DoubleClickSeconds = 0.4;

    /// <summary>Clicks that follow each other faster are one burst, and none of them pays.</summary>
    private const double BurstSeconds = 0.8;

    private enum Mode { NoPrice, Currency, Store, OtherPrice, Locked, Waiting, Maxed }

    [Content(Required = true)] private Button _button = null!;
    [Content(Required = true)] private Label _word = null!;
    [Content(Required = true)] private Image _sign = null!;
    [Content(Required = true)] private Label _amount = null!;
    [Content(Required = true)] private TimerText _timer = null!;

    /// <summary>Covers the button when there is nothing more to buy.</summary>
    [Content(Required = true)] private SceneObject _maxedMark = null!;
    [Content(Required = true)] private CurrencyIcons _currencyIcons = null!;
    [Content(Required = true)] private VectorImage _lockIcon = null!;
    [Content(Required = true)] private VectorImage _clockIcon = null!;

    private Mode _mode;
    private (CurrencyType Type, long Amount) _price;
    private StoreEntity? _product;
    private CurrencyManager? _wallet;
    private bool? _hasWord;

    /// <summary>Where the pointer was at the last click, if that cost no money of the game.</summary>
    private Vector2? _freeClick;
    private double? _priceShakenAt;
    private (string Text, double Time) _lastClick = ("", double.MinValue);

    public event Action? OnClick;

    public Button Button => _button;

    public bool HasPrice => _mode is Mode.Currency or Mode.Store or Mode.OtherPrice;

    public bool CanAfford => _mode switch
    {
        Mode.Currency => GameCore.Instance.CurrencyManager.CanSpend(_price.Type, _price.Amount),
        Mode.Store => GameCore.Instance.IapManager.CanAfford(_product!),
        _ => true,
    };

    /// <summary>
    /// Raises <see cref="OnClick"/> even if the button is locked or the player can't afford the price, so that the window can explain or
    /// offer the missing amount. The button still looks disabled.
    /// </summary>
    public bool ClicksWhenPoor { get; set; }

    /// <summary>Set this to false to disable the button for another reason than the price.</summary>
    [Content(ByCodeOnly = true)]
    public bool Available
    {
        get;
        set
        {
            field = value;
            ShowState();
        }
    } = true;

    [Content(ByCodeOnly = true)]
    public string Text
    {
        get => _word.Text;
        set
        {
            _word.SetTranslatedText(value);
            _hasWord = value.Length > 0;
            ShowState();
        }
    }

    private bool RepeatsFreeClick => _freeClick is { } spot && Vector2.Distance(spot, Pointer.Position) <= SameSpot
        && !(Clock.Real.Seconds > _priceShakenAt + BurstSeconds);

    public void SetPrice(CurrencyType type, long amount)
    {
        _price = (type, amount);
        Show(Mode.Currency, _currencyIcons.Get(type, CurrencyViewPlacement.Default), "");
    }

    /// <summary>
    /// Sets the price of a store product. The button can be clicked even if the player can't afford it: the checkout says when he can.
    /// </summary>
    public void SetPrice(StoreEntity product)
    {
        _product = product;
        Show(Mode.Store, null, "");
    }

    /// <summary>Sets a price that is not paid in money, such as chest keys.</summary>
    public void SetPrice(string price, VectorImage? icon = null) => Show(Mode.OtherPrice, icon, price);

    public void HidePrice() => Show(Mode.NoPrice, null, "");
    public void SetLocked(int level) => SetLocked(Translations.Get(LocalizationKeys.Kit.Level, level));
    public void SetLocked(string reason) => Show(Mode.Locked, _lockIcon, reason);
    public void SetMaxed() => Show(Mode.Maxed, null, "");

    public void SetWaiting(TimeSpan timeLeft)
    {
        Show(Mode.Waiting, _clockIcon, "");
        _timer.Set(timeLeft);
    }

    protected override void OnCreated()
    {
        _button.OnClick += Click;
        if (_mode == Mode.NoPrice && _amount.Text.Length == 0)
            _sign.Object.Active = _amount.Object.Active = false;
    }

    protected override void OnEnabled()
    {
        _wallet = GameCore.Instance.CurrencyManager;
        _wallet.CurrencyAmountChanged += OnBalanceChanged;
        OnBalanceChanged(_price.Type);
        GameCore.Instance.IapManager.OnPurchaseSucceed += OnPurchased;
    }

    protected override void OnDisabled()
    {
        _wallet!.CurrencyAmountChanged -= OnBalanceChanged;
        if (!Application.IsQuitting)
            GameCore.Instance.IapManager.OnPurchaseSucceed -= OnPurchased;
        (_freeClick, _priceShakenAt) = (null, null);
    }

    private void Click()
    {
        var isMeantForEarlierText = Text != _lastClick.Text && Clock.Real.Seconds < _lastClick.Time + DoubleClickSeconds;
        _lastClick = (isMeantForEarlierText ? _lastClick.Text : Text, Clock.Real.Seconds);
        if (isMeantForEarlierText)
            return;

        if (_mode == Mode.Currency && RepeatsFreeClick)
        {
            _priceShakenAt = Clock.Real.Seconds;
            _amount.Transform.Parent!.Wiggle();
            return;
        }

        _freeClick = _mode is Mode.NoPrice or Mode.Store or Mode.OtherPrice ? Pointer.Position : null;
        _priceShakenAt = null;
        OnClick?.Invoke();
    }

    private void OnBalanceChanged(CurrencyType type)
    {
        if (_mode == Mode.Currency && type == _price.Type)
            ShowState();
    }

    private void OnPurchased(string productId)
    {
        if (_mode == Mode.Store)
            ShowState();
    }

    private void Show(Mode mode, VectorImage? sign, string text)
    {
        _mode = mode;
        _timer.Stop();
        (_sign.Picture, _sign.Object.Active) = (sign, sign != null);
        (_amount.Text, _amount.Object.Active) = (text, mode is not (Mode.NoPrice or Mode.Maxed));
        _maxedMark.Active = mode == Mode.Maxed;
        Get<Image>()!.Enabled = mode != Mode.Maxed;
        ShowState();
    }

    private void ShowState()
    {
        var isOffered = HasPrice || _mode == Mode.NoPrice;
        _hasWord ??= _word.Object.Active;
        _word.Object.Active = isOffered && _hasWord.Value;
        var canAfford = CanAfford;
        var isOff = _mode == Mode.Locked || !canAfford;
        _button.Interactable = Available && (isOffered || _mode == Mode.Locked) && (ClicksWhenPoor || _mode == Mode.Store || !isOff);
        Get<Image>()!.State = _word.State = _sign.State = _amount.State = _button.Interactable && isOff ? PieceState.Disabled : null;
        if (_mode is not (Mode.Currency or Mode.Store))
            return;

        var price = _mode == Mode.Currency ? Amounts.Format(_price.Amount) : GameCore.Instance.IapManager.GetPrice(_product!);
        _amount.Text = canAfford ? price : $"<color=Loss>{price}</color>";
    }
}
