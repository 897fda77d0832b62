using Embermoor.Engine;
using Embermoor.Meta.Economy.Rewards.Views;

namespace Embermoor.Meta.Economy.Rewards.Chests;

/// <param name="Id">The chest's id in <see cref="ChestLooks"/>.</param>
/// <param name="Price">The current price of another such chest, in gold.</param>
public sealed record OpenedChest(string Id, string NameKey, long Price);

/// <summary>Base class of the pop-ups in which a chest opens and shows its content.</summary>
public abstract class ChestOpenBase : RevealPopUp
{
    private const float StartScale = 0.2f, DelayBetweenPrizes = 0.12f, FlightSeconds = 0.3f;

    [Content(Required = true)] private ChestAnimation _chest = null!;
    [Content(Required = true)] private ChestLooks _looks = null!;

    private RewardItems _reward = RewardItems.Empty;
    private Action? _closeAction;

    protected OpenedChest Chest { get; private set; } = null!;

    /// <param name="reward">The chest's content, which has been granted already.</param>
    /// <param name="closeAction">Called once when the view hides, whatever the reason.</param>
    public void Show(OpenedChest chest, RewardItems reward, Action? closeAction = null)
    {
        HideRequest();
        (Chest, _reward, _closeAction) = (chest, reward, closeAction);
        BeginReveal();
        ShowRequest();
        _chest.SetFrames(_looks.GetFrames(chest.Id));
        _chest.Show(() => RewardPanel.Show(_chest.Transform.Position, StartScale, DelayBetweenPrizes, FlightSeconds, FinishReveal));
    }

    protected override void Refresh()
    {
        WindowFrame.Title = Translate(Chest.NameKey);
        RewardPanel.Set(_reward);
        // A refresh while the pop-up is open, as after a change of language, doesn't play the reveal again.
        if (IsShownNow)
            FinishReveal();
    }

    protected override void FinishReveal()
    {
        _chest.ShowOpen();
        base.FinishReveal();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        var closeAction = _closeAction;
        _closeAction = null;
        closeAction?.Invoke();
    }
}

public sealed class ChestOpenManyView : ChestOpenBase;
