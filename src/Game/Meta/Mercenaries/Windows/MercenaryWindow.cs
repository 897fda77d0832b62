using Embermoor.Battle.Actors.Patrolmen;
using Embermoor.Battle.Logic.Abilities;
using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Mercenaries.Field;
using Embermoor.Services.Monetisation.Adverts;
using Embermoor.Services.Sounds;
using Embermoor.UI.Kit.Buttons;
using Embermoor.UI.Kit.Overlays;
using Embermoor.UI.Windows;
using Keys = Embermoor.Core.Texts.LocalizationKeys.Mercenaries;

namespace Embermoor.Meta.Mercenaries.Windows;

public sealed record MercenaryWindowData(string MercenaryID) : IWindowData
{
    public string WindowName => "MercenaryWindow";
    public WindowType Type => WindowType.Mercenary;
    public WindowPriority Priority => WindowPriority.Encounter;
}

/// <summary>Hires a mercenary and sells his levels, and stays open for more.</summary>
public sealed class MercenaryWindow : BaseAbilitySelectionWindow<MercenaryWindowData>
{
    [Content(Required = true)] private Template _ghost = null!;
    [Content(Required = true)] private SceneObject _speech = null!;
    [Content(Required = true)] private SceneObject _collectedResourcesPanel = null!;
    [Content(Required = true)] private Label _collectPowerText = null!;
    [Content(Required = true)] private SceneObject _bloodEssencePanel = null!;
    [Content(Required = true)] private PriceButton _bloodEssenceForAdsButton = null!;
    [Content(Required = true)] private Label _bloodEssenceRewardCountText = null!;
    [Content(Required = true)] private SceneObject _maxLevelPanel = null!;
    [Content(Required = true)] private Label _maxLevelText = null!;
    [Content(Required = true)] private ErrorController _noAdvert = null!;

    protected override AbilityHolder Holder => default;

    private static MercenaryManager Mercenaries => GameCore.Instance.MercenaryManager;
    private string Id => WindowData!.MercenaryID;
    private MercenaryState Mercenary => Mercenaries.GetMercenaryStateByType(Id)!;
    private MercenaryCommonData Common => Mercenaries.GetCommonDataByType(Id);

    protected override void OnCreated()
    {
        base.OnCreated();
        _bloodEssenceForAdsButton.OnClick += WatchAdvert;
    }

    protected override void ProcessShow()
    {
        ShowFigure();
        base.ProcessShow();
    }

    protected override void Refresh()
    {
        var isMaxed = Mercenaries.IsMercenaryUpgradedToLastLevel(Mercenary);
        WindowFrame.Title = Translate(Common.Name);
        _speech.GetInChildren<Label>()!.SetTranslatedText(Translate(Common.Name + (Mercenary.CurrentLevel == 0 ? "_offer" : "_hired")));
        _collectPowerText.Text = Translate(Keys.PerMinute, Mercenary.CollectPower);
        _collectedResourcesPanel.Find("Note")!.Get<LocalizationText>()!.SetLocalizationArgs(Mercenaries.MinutesToFillBag);
        _bloodEssenceRewardCountText.Text = $"+{Common.BloodEssenceForRV}";
        _maxLevelText.Text = Mercenaries.IsMercenaryPlacedAtAltar(Id) ? Translate(Keys.AtAltar)
            : Mercenaries.IsAltarEnableByLevel() ? Translate(Keys.WaitsForAltar)
            : Translate(Keys.WaitsForAltarLevel, Mercenaries.AltarLevel);
        (_collectedResourcesPanel.Active, _maxLevelPanel.Active) = (!isMaxed, isMaxed);
        _bloodEssencePanel.Active = Mercenaries.CanWatchForBloodEssence(Mercenary);
        var essenceNote = _bloodEssencePanel.Find("Note")!.Get<LocalizationText>()!;
        essenceNote.SetLocalizationArgs(Mercenaries.AltarLevel);
        essenceNote.ChangeLocalizationKey(Mercenaries.IsAltarEnableByLevel() ? Keys.EssenceNote : Keys.EssenceNoteLater);
        Initialize();
    }

    protected override IReadOnlyList<string> LoadData() => [Id];
    protected override void InitializeView(SelectAbilityView view, string? abilityId) => ((SelectStatView)view).SetData(GetViewParams());

    protected override void AbilitySelected(string? abilityId)
    {
        var level = Mercenary.CurrentLevel;
        Mercenaries.UpgradeLevelMercenarySpotByType(Id);
        Refresh();
        if (Mercenary.CurrentLevel == level)
            return;

        ((SelectStatView)AbilityViews[0]).PlayBought();
        AudioController.Instance.PlaySound(UISounds.NpcAcept);
        if (Mercenaries.IsMercenaryPlacedAtAltar(Id))
            ShowFigure();
    }

    private void ShowFigure()
    {
        var figure = MercenaryPatrolController.LoadFigure(Id);
        if (Mercenaries.IsMercenaryPlacedAtAltar(Id))
            Get<FigureView>()!.Show(figure);
        else
            Get<FigureView>()!.Show(_ghost, ghost => ghost.Get<GhostSkin>()!.Wear(figure));
    }

    private StatViewParams GetViewParams()
    {
        var (level, power) = (Mercenary.CurrentLevel, CurrencyManager.ConvertCurrency(Mercenary.CollectPower));
        var step = Mercenaries.IsMercenaryUpgradedToLastLevel(Mercenary) ? null : Mercenaries.GetMercenaryData(Id, level);
        var description = step == null ? power : Translate(Common.Description, power,
            StatViewParams.NextValueColour + CurrencyManager.ConvertCurrency(Mercenary.CollectPower + step.CollectPower));
        var icon = Content.Load<VectorImage>(Common.MercenaryIconId);
        return new StatViewParams(Id, Translate(level == 0 ? Keys.Hire : Keys.Promote), description, icon)
        {
            Note = Translate(Keys.LevelNote),
            CurrencyType = step?.CurrencyType ?? CurrencyType.Soft,
            Cost = step?.Cost,
            NeedLevel = step != null && Mercenaries.IsNeedHeroLevel(step) ? step.HeroLevel : null,
            Level = level,
            MaxLevel = Common.MaxLevel,
        };
    }

    private void WatchAdvert()
    {
        var mercenary = Mercenary;
        if (!GameCore.Instance.AdvertisementManager.TryToShowRewarded(
            AdvertisementManager.VideoRewarded, OnShown, AdvertisingPlacementType.None, TypeReward.BloodEssence, Common.BloodEssenceForRV))
        {
            _noAdvert.ShowError();
        }

        void OnShown(bool isWatched)
        {
            if (!isWatched)
                return;

            Mercenaries.ApplyBloodEssenceRewardForRV(mercenary);
            if (IsActive)
                Refresh();
        }
    }
}
