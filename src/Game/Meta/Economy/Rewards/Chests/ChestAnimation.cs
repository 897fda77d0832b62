using System.Numerics;
using Embermoor.Engine;
using Embermoor.Services.Sounds;

namespace Embermoor.Meta.Economy.Rewards.Chests;

/// <summary>The animation of an opening chest: the lock turns while the chest shakes and shrinks, then the door opens.</summary>
public sealed class ChestAnimation : Component
{
    private const double WaitSeconds = 0.5, LockSeconds = 0.5, DoorSeconds = 0.1, ScaleSeconds = 0.4;
    private const float ShrunkScale = 0.75f, ShakeStrength = 10;
    private const int ShakeVibrato = 30;

    [Content] private List<SceneObject> _shine = [];
    [Content(Required = true)] private ChestAnimationByFrame _lockAnim = null!;
    [Content(Required = true)] private ChestAnimationByFrame _doorAnim = null!;

    private Vector2? _restPosition;
    private Tween? _opening;

    public void SetFrames(List<VectorImage> door) => _doorAnim.Frames = door;

    /// <param name="finishCallback">Called when the door is open. Never if the chest is hidden or destroyed before.</param>
    public void Show(Action finishCallback)
    {
        Stop();
        Object.Active = true;
        _shine.ForEach(part => part.Active = false);
        _lockAnim.ResetState();
        _doorAnim.ResetState();

        const double DoorStart = WaitSeconds + LockSeconds;
        _opening = new Sequence(this)
            .Insert(WaitSeconds, _lockAnim.Play(LockSeconds))
            .Join(Transform.ScaleTo(ShrunkScale, ScaleSeconds))
            .Join(Rectangle.Shake(new Vector2(ShakeStrength), LockSeconds, ShakeVibrato))
            .Insert(WaitSeconds, () => AudioController.Instance.PlaySound(UISounds.OpenChest))
            .Insert(DoorStart, _doorAnim.Play(DoorSeconds))
            .Join(Transform.ScaleTo(1, ScaleSeconds).Ease(Ease.ElasticOut))
            .Insert(DoorStart + DoorSeconds / _doorAnim.Frames.Count, LetLightOut)
            .Insert(DoorStart + DoorSeconds, finishCallback);
    }

    /// <summary>Shows the open chest at once. A running animation stops without calling its callback.</summary>
    public void ShowOpen()
    {
        Stop();
        _doorAnim.ShowLastFrame();
        LetLightOut();
    }

    public void Hide() => Object.Active = false;

    protected override void OnDisabled() => Stop();

    private void LetLightOut()
    {
        _lockAnim.Hide();
        _shine.ForEach(part => part.Active = true);
    }

    private void Stop()
    {
        _opening?.Stop();
        (Rectangle.AnchoredPosition, Transform.LocalScale) = (_restPosition ??= Rectangle.AnchoredPosition, Vector3.One);
    }
}
