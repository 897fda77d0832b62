using Embermoor.Engine;
using Embermoor.UI.Windows;

namespace Embermoor.Meta.Economy.Rewards.Views;

/// <summary>
/// Base class of the pop-ups that show a reward, which has been granted before. The buttons appear after the prizes; until then a click on
/// the background skips the animation, so that nobody closes the pop-up without having seen the prizes.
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
