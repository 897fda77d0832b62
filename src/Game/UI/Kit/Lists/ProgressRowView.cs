using Embermoor.Engine;
using Embermoor.UI.Kit.Counters;

namespace Embermoor.UI.Kit.Lists;

/// <summary>A quest, an achievement or a challenge: running, ready to claim, or claimed.</summary>
public sealed class ProgressRowView : Component
{
    private const float ClaimedAlpha = 0.7f;

    [Content(Required = true)] private Image _tile = null!;
    [Content(Required = true)] private Image _icon = null!;
    [Content(Required = true)] private Label _task = null!;
    [Content(Required = true)] private ProgressBarView _progress = null!;
    [Content(Required = true)] private Image _prizeIcon = null!;
    [Content(Required = true)] private Label _prizeAmount = null!;
    [Content(Required = true)] private Button _claim = null!;
    [Content(Required = true)] private SceneObject _claimedMark = null!;

    private Action? _onClaim;

    public void Show(VectorImage? icon, string task, long current, long goal, bool claimed, Action onClaim)
    {
        var isReady = !claimed && current >= goal;
        (_icon.Picture, _icon.Grey, _task.Text, _onClaim) = (icon, claimed, task, onClaim);
        _progress.Set(Math.Min(current, goal), Math.Max(1, goal));
        _tile.Piece = claimed ? "Tile.Spent" : isReady ? "Tile.Ready" : "Tile";
        _tile.Get<Group>()!.Alpha = claimed ? ClaimedAlpha : 1;
        (_claim.Object.Active, _claimedMark.Active) = (isReady, claimed);
    }

    public void SetPrize(VectorImage? icon, long amount) => (_prizeIcon.Picture, _prizeAmount.Text) = (icon, Amounts.Format(amount));

    protected override void OnCreated() => _claim.OnClick += () => _onClaim?.Invoke();
}
