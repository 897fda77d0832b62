using Embermoor.Battle.Logic.LuckyWheel;
using Embermoor.Battle.Logic.Visitors;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Services.Sounds;
using Embermoor.UI.Windows;

namespace Embermoor.Battle.UI.Windows.Visitors.FortuneWheel;

/// <summary>The fortune teller's window: a free wheel, followed by the special one.</summary>
public sealed class FortuneTellerWindow : FramedWindow<FortuneTellerWindowData>
{
    private const double SlideSeconds = 0.3;

    [Content(Required = true)] private NpcWindowAnimationController _animationController = null!;

    /// <summary>Contains both wheels side by side, and slides left to show the special one. It is as wide as one of them.</summary>
    [Content(Required = true)] private Rectangle _panelsContainer = null!;
    [Content(Required = true)] private FortuneTellerPanel _defaultFortune = null!;
    [Content(Required = true)] private AdsFortunePanel _adsFortune = null!;
    [Content(Required = true)] private Label _speech = null!;

    /// <summary>The sentence with the prize of the wheel that was turned last. Empty before the first.</summary>
    private string _prize = "";
    private FortuneTellerAppearData? _freeWheel, _specialWheel;

    public override void ShowRequest(IWindowData data)
    {
        var control = GameCore.Instance.BattleManager.NpcControl;
        var requests = control.TakeFortuneTellers(control.StageOf(NpcType.FortuneTeller)).ToList();
        _freeWheel = requests.Find(request => request.WheelType != LuckyWheelType.Special);
        _specialWheel = requests.Find(request => request.WheelType == LuckyWheelType.Special);
        base.ShowRequest(data);

        _animationController.StartAnimations();
        if (_freeWheel != null)
            _defaultFortune.Launch(_freeWheel, GetIcon);
        else
            OfferSpecialWheel(slideSeconds: 0);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _defaultFortune.OnFortuneFinished += () => OfferSpecialWheel(SlideSeconds);
        _adsFortune.OnFortuneFinished += Close;
        _defaultFortune.PrizeWon += SayPrize;
        _adsFortune.PrizeWon += SayPrize;
    }

    protected override void Refresh() => _adsFortune.Refresh();

    /// <summary>The visit isn't answered, so she waits with the wheels that haven't turned, and with the same prizes.</summary>
    protected override void OnCloseRequested()
    {
        HideRequest();
        _defaultFortune.ShowAddEffect();
    }

    private VectorImage? GetIcon(RewardItemBase item)
    {
        if (!Manager.FortuneTellerIcons!.TryGetSpriteById(item.IconName, out var icon))
            Manager.IconsResources!.TryGetItemById(item.IconName, out icon);

        return icon;
    }

    private void SayPrize(string prize)
    {
        _prize = Translate(LocalizationKeys.Visitors.WheelPrize, prize) + "\n";
        _speech.SetTranslatedText(_prize.TrimEnd());
    }

    private void OfferSpecialWheel(double slideSeconds)
    {
        if (_specialWheel == null || !AdsFortunePanel.IsAllowed)
        {
            Close();
            return;
        }

        _adsFortune.Launch(_specialWheel, GetIcon);
        _speech.SetTranslatedText($"{_prize}{Translate(LocalizationKeys.Visitors.SpecialWheelSpeech)}");
        new Sequence(this)
            .Append(_panelsContainer.SlideXTo(-_panelsContainer.Size.X, slideSeconds).Ease(Ease.QuadInOut))
            .Join(_defaultFortune.Get<Group>()!.FadeTo(0, slideSeconds / 2))
            .Join(_adsFortune.Get<Group>()!.FadeTo(1, slideSeconds))
            .OnEnd(() => _defaultFortune.Object.Active = false);
    }

    private void Close()
    {
        GameCore.Instance.BattleManager.OnLuckyWheelClosed();
        HideRequest();
        _defaultFortune.ShowAddEffect();
        _adsFortune.ShowAddEffect();
        AudioController.Instance.PlaySound(UISounds.NpcAcept);
    }
}
