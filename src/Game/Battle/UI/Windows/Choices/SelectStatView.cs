using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Battle.UI.Windows.Choices;

/// <summary>Shows something that the player can buy, such as a stat's next level, with its price or the level that unlocks it.</summary>
public sealed class SelectStatView : SelectAbilityView
{
    private const double SwellSeconds = 0.2;
    private const float SwellScale = 1.3f;

    [Content(Required = true)] private Label _descriptionText = null!;
    [Content(Required = true)] private Label _note = null!;
    [Content(Required = true)] private ProgressBarView _levelBar = null!;
    [Content(Required = true)] private PriceButton _buyButton = null!;
    [Content] private Particles? _buyEffect = null;

    public void SetData(StatViewParams offer)
    {
        SetActive(true);
        SetData(offer.AbilityId, offer.Name, offer.Icon);
        (_descriptionText.Text, _note.Text) = (offer.Description, offer.Note);
        _levelBar.Object.Active = offer.MaxLevel > 0;
        if (offer.MaxLevel > 0)
            _levelBar.Set(offer.Level, offer.MaxLevel);

        if (offer.Cost is not { } cost)
            _buyButton.SetMaxed();
        else if (offer.NeedLevel is { } level)
            _buyButton.SetLocked(level);
        else
            _buyButton.SetPrice(offer.CurrencyType, cost);
    }

    public void Disable() => SetActive(false);

    public void PlayBought()
    {
        _descriptionText.Transform.ScaleTo(1, SwellSeconds).From(SwellScale);
        _buyEffect?.Stop();
        _buyEffect?.Play();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _buyButton.OnClick += Select;
    }
}

/// <param name="Description">What the purchase changes, such as "22 » 24".</param>
public sealed record StatViewParams(string AbilityId, string Name, string Description, VectorImage? Icon)
{
    /// <summary>Colour tag in a description, for the value after the purchase.</summary>
    public const string NextValueColour = "<color=#FFD53B>";

    /// <summary>A sentence that says what the purchase is good for.</summary>
    public string Note { get; init; } = "";

    public CurrencyType CurrencyType { get; init; }

    /// <summary>Price in <see cref="CurrencyType"/>. Null when there is nothing more to buy.</summary>
    public long? Cost { get; init; }

    /// <summary>The hero's level that the purchase needs; null if he has it.</summary>
    public int? NeedLevel { get; init; }

    public int Level { get; init; }

    /// <summary>Highest level that can be bought; 0 for something that is bought only once.</summary>
    public int MaxLevel { get; init; }
}
