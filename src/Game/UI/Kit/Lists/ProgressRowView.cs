using Embermoor.Engine;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.UI.Kit.Lists;

/// <summary>The row of a quest, an achievement or a challenge, which is running, ready to claim, or claimed.</summary>
public sealed class ProgressRowView : Component
{
    private const float ClaimedAlpha = 0.7f;

    /// <summary>Distance of the reward from the middle of the row, when there is a button or a mark below the reward.</summary>
    private const float PrizeLift = 40.5f;

    [Content(Required = true)] private Image _tile = null!;
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private Label _task = null!;
    [Content(Required = true)] private ProgressBarView _progress = null!;
    [Content(Required = true)] private Image _fill = null!;
    [Content(Required = true)] private Rectangle _prize = null!;
    [Content(Required = true)] private Image _prizeIcon = null!;
    [Content(Required = true)] private Label _prizeAmount = null!;
    [Content(Required = true)] private Button _claim = null!;
    [Content(Required = true)] private SceneObject _claimedMark = null!;

    private Action? _onClaim;

    /// <param name="hasOwnButton">The caller shows another button in the place of Claim.</param>
    public void Show(VectorImage? icon, string task, long current, long goal, bool claimed, Action onClaim, bool hasOwnButton = false)
    {
        var isReady = !claimed && current >= goal;
        (_icon.Picture, _icon.Grey, _task.Text, _onClaim) = (icon, claimed, task, onClaim);
        _progress.Set(Math.Min(current, goal), Math.Max(1, goal));
        _tile.Piece = claimed ? "Tile.Spent" : isReady ? "Tile.Ready" : "Tile";
        _tile.Get<Group>()!.Alpha = claimed ? ClaimedAlpha : 1;
        (_claim.Object.Active, _claimedMark.Active) = (isReady && !hasOwnButton, claimed);
        _fill.Piece = isReady ? "Bar.Health" : "Bar.Experience";
        _prize.AnchoredPosition = _prize.AnchoredPosition with { Y = isReady || claimed || hasOwnButton ? PrizeLift : 0 };
    }

    public void SetPrize(VectorImage? icon, long amount) => (_prizeIcon.Picture, _prizeAmount.Text) = (icon, Amounts.Format(amount));

    protected override void OnCreated() => _claim.OnClick += () => _onClaim?.Invoke();
}
