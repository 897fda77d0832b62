using Embermoor.Engine;

namespace Embermoor.Resources.Tables;

/// <summary>An entry of a table of assets: an id and the asset.</summary>
[Content]
public abstract class ResourceItem<T> where T : class
{
    public string Id { get; set; } = "";
    [Content(Required = true)] public T Item { get; set; } = null!;
}

/// <summary>A table of assets by id.</summary>
public abstract class CommonResources<T, TItem> : Asset where T : ResourceItem<TItem> where TItem : class
{
    private Dictionary<string, TItem>? _itemsById;

    public List<T> Items { get; set; } = [];

    public bool TryGetItemById(string? id, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out TItem? result)
    {
        result = id == null ? null : (_itemsById ??= Index()).GetValueOrDefault(id) ?? FindUnlisted(id);
        if (result == null)
            return false;

        InitResource(id!, result);
        return true;
    }

    protected virtual TItem? FindUnlisted(string id) => null;

    /// <summary>Override this to prepare an asset before it is returned. Called at every successful look-up.</summary>
    protected virtual void InitResource(string id, TItem item) { }

    private Dictionary<string, TItem> Index()
    {
        var index = new Dictionary<string, TItem>(Items.Count);
        foreach (var line in Items)
        {
            if (!index.TryAdd(line.Id, line.Item))
                throw new InvalidDataException($"{Name} lists \"{line.Id}\" twice");
        }

        return index;
    }
}
