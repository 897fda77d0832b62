using Embermoor.Core.Startup;
using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Economy.Rewards.Views;
using Embermoor.Meta.Inventory;
using Embermoor.Meta.Inventory.Views;
using Embermoor.Meta.Shop.Packs;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Shop.Views.PremiumChests;

/// <summary>A premium chest opens in 3D, its items come one by one, and a summary shows them all. Escape leaves it at any time.</summary>
public sealed class PremiumChestOpenManyView : FramedPopUp
{
    public enum Step { Opening, Revealing, Summary }

    private const float StartScale = 0.2f, GrowSeconds = 0.2f;

    /// <summary>Seconds from the opening of this pop-up until the chest's 3D model is shown.</summary>
    [Content] private float _windowOpeningDelayTime = 0.1f;
    [Content(Required = true)] private Button _openButton = null!;
    [Content(Required = true)] private Button _skipButton = null!;
    [Content(Required = true)] private SceneObject _closeButton = null!;
    [Content(Required = true)] private RewardPanel _rewardPanel = null!;
    [Content(Required = true)] private RewardView _rewardView = null!;
    [Content(Required = true)] private Label _description = null!;
    [Content(Required = true)] private Label _counter = null!;

    /// <summary>The card that is shown while the chest opens, before the first item.</summary>
    [Content(Required = true)] private SceneObject _cover = null!;

    /// <summary>The parts that are only visible while a single item is shown. One of them is the backdrop that hides the chest.</summary>
    [Content] private List<SceneObject> _revealParts = [];

    private PremiumChestPackData _chest = null!;
    private RewardItems _reward = RewardItems.Empty;
    private List<ItemEntry> _items = [];
    private int _index;
    private Action? _closeAction;
    private IDisposable? _delay;
    private Tween? _growing;

    public Step CurrentStep { get; private set; }

    /// <param name="reward">The chest's content, which has been granted already.</param>
    /// <param name="closeAction">Called once when the view hides, whatever the reason.</param>
    public void Show(PremiumChestPackData chest, RewardItems reward, Action? closeAction)
    {
        HideRequest();
        (_chest, _reward, _closeAction, _index, CurrentStep) = (chest, reward, closeAction, 0, Step.Opening);

        // Only the first kind of items is revealed one by one.
        IEnumerable<IInventoryItemData>[] kinds = [reward.Equipment, reward.Consumables, reward.AlchemyRecipes];
        _items = [.. (kinds.FirstOrDefault(kind => kind.Any()) ?? []).Select(item => ItemEntry.Of(item))];
        ShowRequest();
        _delay = After(_windowOpeningDelayTime, () => SteerCamera(isActive: true, inCenter: true), Clock.Real);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        GameCore.Instance.EventManager.SubscribeTo<PremiumChestOpeningCompleteEvent>(OnChestOpened);
        _openButton.OnClick += () => Reveal(_index + 1);
        _skipButton.OnClick += ShowSummary;
    }

    protected override void Refresh()
    {
        _growing?.Stop();
        _cover.Active = CurrentStep == Step.Opening;
        _revealParts.ForEach(part => part.Active = CurrentStep == Step.Revealing);
        _closeButton.Active = CurrentStep == Step.Summary;
        WindowFrame.Title = CurrentStep == Step.Revealing ? _items[_index].Name : Translate(_chest.Name);
        _rewardPanel.Set(_reward);
        if (CurrentStep == Step.Summary)
            _rewardPanel.Show();
        if (CurrentStep != Step.Revealing)
            return;

        _description.Text = _items[_index].Description;
        _counter.Text = _items.Count > 1 ? $"{_index + 1}/{_items.Count}" : "";
        _rewardView.Set(_items[_index], isBest: true);
        _growing = _rewardView.Show(null, StartScale, GrowSeconds);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        _delay?.Dispose();
        _growing?.Stop();
        SteerCamera(isActive: false, inCenter: true);
        var closeAction = _closeAction;
        _closeAction = null;
        closeAction?.Invoke();
    }

    private void OnChestOpened(PremiumChestOpeningCompleteEvent e)
    {
        if (IsRequested && CurrentStep == Step.Opening)
            Reveal(0);
    }

    private void Reveal(int index)
    {
        if (index >= _items.Count)
        {
            ShowSummary();
            return;
        }

        (_index, CurrentStep) = (index, Step.Revealing);
        Refresh();
    }

    private void ShowSummary()
    {
        CurrentStep = Step.Summary;
        Refresh();
        SteerCamera(isActive: true, inCenter: false);
    }

    private void SteerCamera(bool isActive, bool inCenter) =>
        GameCore.Instance.EventManager.PushEvent(new Meta_PremiumChestCameraEvent(isActive, inCenter, _chest?.ID));
}
