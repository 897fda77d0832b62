using Embermoor.Engine;
using Embermoor.Services.Sounds;

namespace Embermoor.UI.Kit.Counters;

/// <summary>Counts down the seconds before something starts, with a clip made for that number of seconds.</summary>
public sealed class AnimationTimer : Component, IUpdate, IClipEvents
{
    [Content(Required = true)] private ClipPlayer _animation = null!;
    [Content(Required = true)] private SceneObject _container = null!;
    [Content] private List<AnimationData> _animationData = [];

    /// <summary>
    /// Shows a countdown. The task completes when it is over. It stands still while the game is paused, and stays visible until <see
    /// cref="ClearTimer"/>.
    /// </summary>
    public async Task AsyncSet(TimeSpan duration, CancellationTokenSource? cancellation = null)
    {
        if (_animationData.Find(data => data.TimerDuration == duration.Seconds) is not { } found)
        {
            Debug.LogError($"No timer animation for duration {duration} sec");
            return;
        }

        _container.Active = true;
        _animation.Clips = _animationData.ConvertAll(data => data.TimerAnimationClip);
        _animation.Play(found.TimerAnimationClip.Name);
        await Frame.Delay(duration.TotalSeconds, Clock.Game, cancellation?.Token ?? UntilDestroyed);
    }

    // Interface clips run on real time, but this one has to stop when the game is paused, like the wait.
    public void Update() => _animation.Speed = Time.Scale;

    public void ClearTimer()
    {
        _animation.Stop();
        _container.Active = false;
    }

    /// <summary>Plays a sound for each of the last seconds. The clips have an event for each.</summary>
    void IClipEvents.OnClipEvent(string name, string text) =>
        AudioController.Instance.PlaySound(name == "LastSecond" ? UISounds.FinalCount : UISounds.RessurectionTimer);

    [Content]
    public sealed class AnimationData
    {
        public int TimerDuration { get; set; }

        [Content(Required = true)]
        public Clip TimerAnimationClip { get; set; } = null!;
    }
}
