using System.Numerics;
using Embermoor.Battle.Logic.LuckyWheel;
using Embermoor.Battle.Logic.Run;
using Embermoor.Battle.Logic.Visitors;
using Embermoor.Battle.UI.Windows.Choices;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Kit;
using Embermoor.UI.Kit.Counters;
using Embermoor.UI.Kit.Wheels;

namespace Embermoor.Battle.UI.Windows.Visitors.FortuneWheel;

/// <summary>One wheel of the fortune teller. Its prize is chosen before the wheel turns, and paid when it stops.</summary>
public class FortuneTellerPanel : Component
{
    private const double ButtonsFadeSeconds = 0.5, SecondsToSeePrize = 1;

    [Content(Required = true)] private SpinningWheel _wheel = null!;

    /// <summary>The slots in the order of the wheel's items, whatever their place on the wheel.</summary>
    [Content(Required = true)] private List<FortuneTellerView> _views = [];
    [Content(Required = true)] private Button _startButton = null!;

    /// <summary>The buttons, which disappear when the wheel starts.</summary>
    [Content(Required = true)] private Transform _controls = null!;

    private LuckyWheelType _type;
    private bool _hasRolled;

    public event Action? OnFortuneFinished;

    /// <summary>Raised with the name and amount of the prize when the wheel has stopped.</summary>
    public event Action<string>? PrizeWon;

    /// <summary>The prizes on the wheel, and which of them the player wins. Null until the panel is launched.</summary>
    public LuckyWheelWorkResult? Result { get; private set; }
    public IReadOnlyList<FortuneTellerView> Views => _views;

    protected Button StartButton => _startButton;

    /// <summary>The wheel turns, or the panel is finished.</summary>
    protected bool IsBusy { get; private set; }
    protected static BattleManager BattleManager => GameCore.Instance.BattleManager;

    public void Launch(FortuneTellerAppearData request, Func<RewardItemBase, VectorImage?> getIcon)
    {
        Object.Active = true;
        _type = request.WheelType;
        Result = BattleManager.GenerateLuckyWheelWorkResult(_type);
        for (var i = 0; i < _views.Count; i++)
        {
            var item = Result.Items.ElementAtOrDefault(i);
            _views[i].Object.Active = item != null;
            if (item == null)
                continue;

            // The colours tell amounts apart.
            var colour = item is CurrencyRewardItem && _type != LuckyWheelType.Boss ? item.Color : Colour.White;
            _views[i].UpdateView(getIcon(item), colour, Describe(item));
        }
    }

    /// <summary>Shows what was won, which is paid already. Nothing if the wheel didn't turn.</summary>
    public void ShowAddEffect()
    {
        var (events, middle) = (GameCore.Instance.EventManager, new Vector3(Screen.Size / 2, 0));
        switch (_hasRolled ? Result!.WinItem : null)
        {
            case AbilityRewardItem ability:
                AbilityInfo.Announce(ability.AbilityId);
                break;
            case { RewardType: RewardType.SoftCurrency }:
                events.PushEvent(new AddSoftCurrencyAnimationEvent(middle));
                break;
            case { RewardType: RewardType.HardCurrency }:
                events.PushEvent(new AddHardCurrencyAnimationEvent(middle));
                break;
        }
    }

    protected override void OnCreated() => _startButton.OnClick += () =>
    {
        if (!IsBusy)
            StartRollRequest();
    };

    protected virtual void StartRollRequest() => StartRoll();

    protected void StartRoll() => RollAsync(Result!).Forget(this);

    protected void Finish()
    {
        IsBusy = true;
        OnFortuneFinished?.Invoke();
    }

    /// <summary>The text of a slot. The boss's wheel doesn't show the amounts of currencies.</summary>
    private string Describe(RewardItemBase item) => item switch
    {
        CurrencyRewardItem money when _type != LuckyWheelType.Boss => WriteAmount(money),
        _ => NameOf(item),
    };

    private static string WriteAmount(CurrencyRewardItem money) => "x" + Amounts.Format(money.GetAmount());

    private static string NameOf(RewardItemBase item) => item switch
    {
        AbilityRewardItem ability => Translations.Get(GameCore.Instance.AbilitiesManager.GetAbility(ability.AbilityId).Data.Name),
        _ => ItemEntry.Of(item.RewardType == RewardType.HardCurrency ? CurrencyType.Hard : CurrencyType.Soft, 1).Name,
    };

    private async Task RollAsync(LuckyWheelWorkResult result)
    {
        IsBusy = true;
        _ = _controls.ScaleTo(0, ButtonsFadeSeconds).Ease(Ease.BackIn).OnEnd(() => _controls.Object.Active = false);

        // An advert that has just ended lifts its own block in this frame, and would lift this one too.
        await Frame.Next(UntilDestroyed);
        using (new InputBlock())
        {
            var winner = _views[result.WinItemIndex];
            await _wheel.SpinTo(winner);
            BattleManager.OnLuckyWheelFinished(result);
            _hasRolled = true;
            PrizeWon?.Invoke(NameOf(result.WinItem) + (result.WinItem is CurrencyRewardItem money ? $" {WriteAmount(money)}" : ""));
            winner.SetChosen(thenMark: _type != LuckyWheelType.Starting);
            await Frame.Delay(SecondsToSeePrize, Clock.Real, UntilDestroyed);
        }

        Finish();
    }
}
