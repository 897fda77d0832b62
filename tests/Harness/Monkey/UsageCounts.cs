namespace Harness.Monkey;

/// <summary>How often each control and place has been used, by its path, so that the monkey gets further than the close button.</summary>
internal sealed class UsageCounts(Random random)
{
    private readonly Dictionary<string, int> _uses = [];

    /// <summary>The least used of a few random ones. It counts as used once more.</summary>
    public T PickRarelyUsed<T>(IReadOnlyList<T> options, int tries) where T : Component
    {
        var picked = Enumerable.Range(0, tries).Select(_ => options[random.Next(options.Count)]).MinBy(UsesOf)!;
        _uses[picked.Object.Path] = UsesOf(picked) + 1;
        return picked;
    }

    private int UsesOf(Component thing) => _uses.GetValueOrDefault(thing.Object.Path);
}
