using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;

namespace Embermoor.UI.Kit.Counters;

/// <summary>Shows how much the player has of one currency, and counts up or down when that changes.</summary>
public abstract class CurrencyPanel : Component
{
    private const float AnimationSpeed = 500, MaxAnimationDuration = 1, AnimationDelay = 0.1f;

    [Content] private CurrencyType _currencyType = CurrencyType.Soft;
    [Content(Required = true)] private Label _currencyCounterText = null!;

    private ICurrencyProvider _currencyProvider = null!;
    private LocalizationManager _localization = null!;
    private long _currencyAmount, _countingTo;
    private Tween? _tween;

    public CurrencyType CurrencyType => _currencyType;

    protected abstract ICurrencyProvider SelectCurrencyProvider();

    /// <summary>The player's current amount, even if the panel still shows another number.</summary>
    public long GenerateCurrencyCounterText() => _currencyProvider.GetCurrencyAmount(_currencyType);

    /// <summary>Shows the player's current amount at once, without counting.</summary>
    public void Initialize() => Show(GenerateCurrencyCounterText());

    /// <summary>Updates the panel: counts from the shown number to the player's current amount.</summary>
    public void Repaint()
    {
        var end = GenerateCurrencyCounterText();
        if (_tween is { IsOver: false } && end == _countingTo)
            return;

        _tween?.Stop();
        if (end == _currencyAmount)
            return;

        _countingTo = end;
        var start = _currencyAmount;
        var duration = Math.Min(Math.Abs(end - start) / AnimationSpeed, MaxAnimationDuration);
        // The tween runs over the progress from 0 to 1, since a float can't hold large amounts exactly.
        var done = 0f;
        _tween = Tweens.Change(() => done, value => Show(start + (long)((end - start) * (double)(done = value))), 1, duration, this)
            .Delay(AnimationDelay);
    }

    /// <summary>Counts the last gain again, for a player who could not see it the first time.</summary>
    public void Recount(long gain)
    {
        _tween?.Stop();
        // An earlier gain may still be on its way here, and isn't shown yet.
        Show(Math.Max(0, Math.Min(_currencyAmount, GenerateCurrencyCounterText() - gain)));
        Repaint();
    }

    /// <summary>Delays the counting that has just started, until the flying coins arrive.</summary>
    public void SetDelay(float seconds) => _tween?.Delay(seconds);

    protected override void OnCreated()
    {
        _currencyProvider = SelectCurrencyProvider();
        _currencyProvider.CurrencyAmountChanged += OnCurrencyStateChange;
        _localization = GameCore.Instance.Localization;
        _localization.OnLocalizationChanged += Initialize;
        Initialize();
    }

    protected override void OnDestroyed()
    {
        _currencyProvider.CurrencyAmountChanged -= OnCurrencyStateChange;
        _localization.OnLocalizationChanged -= Initialize;
    }

    private void OnCurrencyStateChange(CurrencyType type) => Repaint();

    private void Show(long amount) => _currencyCounterText.Text = CurrencyManager.ConvertCurrency(_currencyAmount = amount);
}
