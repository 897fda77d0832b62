using Embermoor.Engine;
using Embermoor.Modes.Festivals.MiniGames;

namespace Embermoor.Modes.Festivals.HideAndSeek;

/// <summary>A hider of the hide-and-seek game.</summary>
public abstract class HideObjectBase : Component
{
    private readonly CancellationTokenSource _removal = new();

    [Content(Required = true)] private HideObjectAnimationController _figure = null!;
    [Content(Required = true)] private SpeechBubble _completeText = null!;

    /// <summary>Seconds for which the hider's speech bubble is shown.</summary>
    [Content] private float _delayBtwAnimationHide = 2.6f;

    public CancellationToken UntilRemoved => _removal.Token;

    protected HideObjectAnimationController Figure => _figure;

    /// <summary>Lets the hider hide. The task completes when he is found.</summary>
    public abstract Task HideAsync();

    public async Task ShowCompleteReaction(string textKey)
    {
        _completeText.Say(textKey);
        _figure.Cheer();
        await Delay(_delayBtwAnimationHide, UntilRemoved);
        _completeText.Clear();
        await _figure.SetDestroy();
    }

    public virtual void Remove()
    {
        _removal.Cancel();
        Object.Destroy();
    }

    protected override void OnDestroyed() => _removal.Cancel();
}
