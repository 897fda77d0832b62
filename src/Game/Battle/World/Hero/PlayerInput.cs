namespace Embermoor.Battle.World.Hero;

/// <summary>Something that can steer the hero, such as the joystick on the screen or the keyboard.</summary>
public interface IPlayerInputSource
{
    bool IsPressed { get; }

    /// <summary>Whether the player is using this source at the moment.</summary>
    bool IsActive { get; }
    float Vertical { get; }
    float Horizontal { get; }

    void Show();
    void Hide();
    void Reset();
}

/// <summary>Reads the source in use: the first one that became active, until it no longer is.</summary>
public sealed class PlayerInput(params IPlayerInputSource[] sources)
{
    private IPlayerInputSource? _activeSource;

    public bool IsPressed => CheckForAnActiveSource()?.IsPressed ?? false;
    public float Vertical => CheckForAnActiveSource()?.Vertical ?? 0;
    public float Horizontal => CheckForAnActiveSource()?.Horizontal ?? 0;

    public void Reset()
    {
        foreach (var source in sources)
            source.Reset();
    }

    public void Show()
    {
        foreach (var source in sources)
            source.Show();
    }

    public void Hide()
    {
        foreach (var source in sources)
            source.Hide();
    }

    private IPlayerInputSource? CheckForAnActiveSource()
    {
        if (_activeSource is { IsActive: true })
            return _activeSource;

        _activeSource = null;
        foreach (var source in sources)
        {
            if (!source.IsActive)
                continue;

            _activeSource = source;
            break;
        }

        return _activeSource;
    }
}
