using Embermoor.Engine;

namespace Embermoor.Meta.Economy.Rewards.Animations;

/// <summary>Lets icons fly from the middle of the screen to where they are counted, such as a quest's points to their bar.</summary>
public sealed class AddItemsController : Component
{
    [Content(Required = true)] private FlyingIcon _template = null!;
    /// <summary>Where the icons fly to. By default, this object.</summary>
    [Content] private Rectangle? _target = null;
    [Content] private int _maxCount = 10;
    /// <summary>How far from the middle of the screen the icons appear, as a share of the screen's height.</summary>
    [Content] private float _range = 0.05f;

    private readonly List<FlyingIcon> _icons = [];

    /// <summary>
    /// Lets icons fly to the target, one for each unit of the amount up to a limit. Completes when all have landed or were stopped.
    /// Cancelling ends only the wait, not the flight.
    /// </summary>
    public async Task ShowAsync(int amount, CancellationToken token = default)
    {
        var count = Math.Min(amount, _maxCount);
        while (_icons.Count < count)
            _icons.Add(_template.Spawn(Object));

        var end = (_target ?? Rectangle).Position;
        var flights = _icons.Take(count).Select(icon => icon.Show(Screen.Size / 2, _range * Screen.Height, end).Ended).ToList();

        // Awaited one by one: WhenAll would go through the thread pool, and continue in some later frame.
        foreach (var flight in flights)
            await flight.WaitAsync(token);
    }
}
