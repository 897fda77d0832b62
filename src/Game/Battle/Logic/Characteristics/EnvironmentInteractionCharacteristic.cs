namespace Embermoor.Battle.Logic.Characteristics;

public enum EnvironmentObjectType { Water, Wall }

/// <summary>The kinds of obstacles that the hero can walk through.</summary>
public sealed class EnvironmentInteractionCharacteristic
{
    private List<EnvironmentObjectType> _ignored = [];
    private List<EnvironmentObjectType> _earlier = [];

    public event Action? OnChanged;

    public IReadOnlyList<EnvironmentObjectType> IgnoredObjects => _ignored;

    public void Ignore(EnvironmentObjectType type) => _ignored.Add(type);

    internal void Reset()
    {
        (_ignored, _earlier) = (_earlier, _ignored);
        _ignored.Clear();
    }

    internal void Settle()
    {
        if (!_ignored.SequenceEqual(_earlier))
            OnChanged?.Invoke();
    }
}
