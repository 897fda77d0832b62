using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Economy.Rewards.Views;

/// <summary>
/// Shows something that has been given already. The buttons come after the prizes; until then a click on the background skips ahead, so
/// that nobody closes it without having seen them.
/// </summary>
public abstract class RevealPopUp : FramedPopUp
{
    [Content(Required = true)] private RewardPanel _rewardPanel = null!;
    [Content(Required = true)] private SceneObject _buttons = null!;
    [Content(Required = true)] private Button _background = null!;

    public bool IsRevealing { get; private set; }
    public RewardPanel RewardPanel => _rewardPanel;

    protected override void OnCreated()
    {
        base.OnCreated();
        _background.OnClick += OnBackgroundClicked;
    }

    protected void BeginReveal() => SetRevealing(true);

    /// <summary>Puts everything into its final state, however far the animation has come.</summary>
    protected virtual void FinishReveal()
    {
        _rewardPanel.Show();
        SetRevealing(false);
    }

    private void SetRevealing(bool isRevealing) =>
        (IsRevealing, WindowFrame.CanClose, _buttons.Active) = (isRevealing, !isRevealing, !isRevealing);

    private void OnBackgroundClicked()
    {
        if (!WindowFrame.IsOpen)
            return;

        if (IsRevealing)
            FinishReveal();
        else
            WindowFrame.PressBack();
    }
}
