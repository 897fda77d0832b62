using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Counters;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Alchemy;

namespace Embermoor.Meta.Alchemy.Views;

/// <summary>
/// A tile of the alchemy window with one cauldron: idle, brewing or ready. Without a cauldron, it shows the button that buys one.
/// </summary>
public sealed class AlchemyStationSlotView : Component
{
    [Content(Required = true)] private AlchemyStationIconsTable _icons = null!;
    [Content(Required = true)] private Image _card = null!;
    [Content(Required = true)] private Label _nameText = null!;
    [Content(Required = true)] private Label _usesText = null!;
    [Content(Required = true)] private Image _picture = null!;
    [Content(Required = true)] private ItemSlot _product = null!;
    [Content(Required = true)] private ProgressBarView _progress = null!;
    [Content(Required = true)] private Label _timerText = null!;
    [Content(Required = true)] private SceneObject _readyMark = null!;
    [Content(Required = true)] private Particles _effect = null!;
    [Content(Required = true)] private Button _addButton = null!;
    [Content(Required = true)] private Button _recipesButton = null!;
    [Content(Required = true)] private PriceButton _speedUpButton = null!;
    [Content(Required = true)] private Button _claimButton = null!;

    private AlchemyStationInfo? _station;

    public string? UniqueID => _station?.State.UniqueID;

    private static AlchemyStateManager Alchemy => GameCore.Instance.AlchemyStateManager;
    private AlchemyWindow Window => GetInParents<AlchemyWindow>()!;

    public void Set(AlchemyStationInfo? station, bool isChosen)
    {
        _station = station;
        Object.Name = station?.Data.Type.ToString() ?? "New";
        (_card.Object.Active, _addButton.Object.Active) = (station != null, station == null);
        if (station == null)
            return;

        var ((data, state), look) = (station, _icons.GetByType(station.Data.Type));
        (_card.Piece, _picture.Picture) = (look?.Piece ?? _card.Piece, station.IsIdle ? look?.IdleSprite : look?.StationSprite);
        _card.Get<Button>()!.Chosen = isChosen;
        _nameText.Text = Translations.Get(Keys.Station(data.Type));
        _usesText.Text = data.Type == AlchemyStationType.Common
            ? Translations.Get(Keys.InfiniteUses)
            : Translations.Get(Keys.Uses, $"{state.RemainingUses}/{data.UsesCount}");

        _recipesButton.Object.Active = station.IsIdle && !isChosen;
        _product.Object.Active = !station.IsIdle;
        _speedUpButton.Object.Active = _progress.Object.Active = state.Status == AlchemyStationStatus.InProcess;
        _claimButton.Object.Active = _readyMark.Active = state.Status == AlchemyStationStatus.Ready;
        if (!station.IsIdle)
            _product.Set(Alchemy.AlchemyRecipesData[state.RecipeID].GetProduct());

        UpdateTimer();
    }

    public void UpdateTimer()
    {
        if (_station is not { State.Status: AlchemyStationStatus.InProcess } station)
            return;

        var (left, total) = (Alchemy.GetTimeLeft(station), station.GetCraftTime(Alchemy.AlchemyRecipesData[station.State.RecipeID]));
        _progress.Set(total > left ? 1 - (float)(left / total) : 0, 1);
        _timerText.Text = AlchemyTexts.FormatCountdown(left);
        _speedUpButton.SetPrice(CurrencyType.Hard, Alchemy.GetSpeedUpCost(station));
    }

    public void PlayEffect()
    {
        _effect.Stop();
        _effect.Play();
    }

    protected override void OnCreated()
    {
        _addButton.OnClick += () => Window.OfferStations();
        _card.Get<Button>()!.OnClick += () => Window.Choose(_station!);
        _recipesButton.OnClick += () => Window.Choose(_station!);
        _speedUpButton.OnClick += () => Window.BuySpeedUp(_station!);
        _claimButton.OnClick += () => Window.ClaimItem(_station!.State);
    }
}
