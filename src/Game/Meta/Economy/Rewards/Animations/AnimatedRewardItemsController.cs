using System.Diagnostics.CodeAnalysis;
using Embermoor.Engine;

namespace Embermoor.Meta.Economy.Rewards.Animations;

public interface IAnimatedRewardItem
{
    /// <summary>Creates the animation that draws attention to this item. False if there is nothing to point out at present.</summary>
    bool TryAnimate([NotNullWhen(true)] out Tween? tween);

    void ResetView();
}

/// <summary>Lets the rewards along a progress bar take turns at drawing attention.</summary>
public sealed class AnimatedRewardItemsController : Component
{
    [Content] private float _animationInterval = 0.3f;
    [Content] private float _delayTime = 0.15f;

    private readonly List<IAnimatedRewardItem> _items = [];
    private Tween? _loop;

    public void Add(params IEnumerable<IAnimatedRewardItem> items) => _items.AddRange(items);

    /// <summary>Restarts the loop with those items that have something to point out now.</summary>
    public void UpdateAnimations()
    {
        StopAnimation();
        Sequence? turns = null;
        foreach (var item in _items)
        {
            if (item.TryAnimate(out var tween))
                (turns ??= new Sequence(this)).AppendPause(_animationInterval).Append(tween);
        }

        _loop = turns?.Delay(_delayTime).Loop();
    }

    public void StopAnimation()
    {
        _loop?.Stop();
        _items.ForEach(item => item.ResetView());
    }
}
