using Embermoor.Core.SceneScripts;
using Embermoor.Engine;
using Embermoor.Meta.Inventory.Views;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.Meta.LinearQuests.Views;

/// <summary>Shows the reward of a quest. When the quest is finished, the button to claim it takes the place of the progress bar.</summary>
public sealed class LinearQuestRewardView : Component
{
    [Content(Required = true)] private Button _buttonClaim = null!;
    [Content(Required = true)] private Image _currencyIcon = null!;
    [Content(Required = true)] private Label _amount = null!;
    [Content(Required = true)] private SceneObject _bar = null!;
    [Content] private List<SceneObject> _readyMarks = [];

    public event Action? OnRewardPressed;

    public void SetQuest(LinearQuestData quest) =>
        (_currencyIcon.Picture, _amount.Text) = (quest.CurrencyType.GetIconCurrency(), Amounts.Format(quest.CurrencyReward));

    public void SetReady(bool isReady)
    {
        _bar.SetHidden(this, isReady);
        foreach (var mark in _readyMarks)
            mark.SetHidden(this, !isReady);
    }

    protected override void OnCreated() => _buttonClaim.OnClick += () => OnRewardPressed?.Invoke();
}
