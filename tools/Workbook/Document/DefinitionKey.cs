using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;
using Workbook.Layout;

namespace Workbook.Document;

/// <summary>A key of a container or of a chapter: a table, or a single record.</summary>
public sealed class DefinitionKey
{
    private readonly JObject _owner;
    private readonly string _key;
    private readonly bool _isSingle;

    public DefinitionKey(JObject owner, Type ownerType, JsonProperty member, string? chapter)
    {
        var elementType = member.PropertyType!.ElementType();
        (_owner, _key, _isSingle, Chapter) = (owner, member.PropertyName!, elementType == null, chapter);
        Name = $"{ownerType.Name}.{_key}";
        Forms = RowForm.Of(ownerType, _key, elementType ?? member.PropertyType!);
    }

    public string Name { get; }
    public string? Chapter { get; }

    /// <summary>Empty for a key without a page.</summary>
    public IReadOnlyList<RowForm> Forms { get; }

    /// <summary>A single record that the document leaves out is one with all its defaults.</summary>
    private JToken[] Entries => _owner.Find(_key) switch
    {
        JArray entries => [.. entries],
        JObject record => [record],
        _ => _isSingle ? [new JObject()] : [],
    };

    public IEnumerable<DefCollection> Split()
    {
        if (Forms.Count > 0 && Entries.FirstOrDefault(entry => !Forms.Any(form => form.Takes(entry))) is { } stray)
            throw new WorkbookException($"{stray.Path} belongs on none of the pages of {Name}");

        return Forms.Select(form => new DefCollection(form.Page.TypeName, [.. Entries.Where(form.Takes).Select(form.ToRow)], Chapter));
    }

    /// <summary>Entries of a page that isn't among the collections stay.</summary>
    public void Replace(ILookup<string, DefCollection> collections)
    {
        foreach (var form in Forms.Where(form => collections.Contains(form.Page.TypeName)))
        {
            var records = collections[form.Page.TypeName].Where(rows => rows.Chapter == Chapter).SelectMany(rows => rows.Data);
            JToken[] entries = [.. Entries.Where(entry => !form.Takes(entry)), .. records.Select(form.Page.ToJson).Select(form.ToEntry)];
            if (_isSingle && entries.Length != 1)
                throw new WorkbookException($"page \"{form.Page.Name}\": expected one row below the header, found {entries.Length}");

            _owner.Without(_key)[_key] = _isSingle ? entries[0] : new JArray(entries);
        }
    }
}
