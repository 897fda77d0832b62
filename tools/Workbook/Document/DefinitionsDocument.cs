/*
 * Holds the definitions as one JSON tree and gives access to it page by page. The constructor
 * walks the containers and makes a DefinitionKey for each filled member, once per chapter for
 * chapter data. Split asks every key for its rows. Replace lets every key write new entries into
 * the object it belongs to, which is part of the same tree, so Json shows the result at once.
 */
using Embermoor.Battle.Logic.Chapters;
using Embermoor.Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Workbook.Layout;

namespace Workbook.Document;

/// <summary>The definitions as the build packs them, taken apart into the workbook's pages and put together again.</summary>
public sealed class DefinitionsDocument
{
    /// <summary>
    /// Looked up by the "$type" of a container, which is the bare class name, so two definition
    /// classes must not share one.
    /// </summary>
    private static readonly Dictionary<string, Type> Containers = typeof(IDefinition).Assembly.GetTypes()
        .Where(type => type.IsClass && type.IsAssignableTo(typeof(IDefinition))).ToDictionary(type => type.Name);

    public DefinitionsDocument(string text)
    {
        // Json.NET would otherwise turn texts that look like dates into date values, and they
        // could be written back in another form.
        Json = JObject.Load(new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None });
        Keys = [.. Json["container"]!.Cast<JObject>().SelectMany(KeysOfContainer)];
    }

    public JObject Json { get; }
    public IReadOnlyList<DefinitionKey> Keys { get; }
    public IReadOnlyList<string> Chapters => [.. Keys.Select(key => key.Chapter).OfType<string>().Distinct()];

    /// <summary>
    /// Reads the file on each call, so a caller may change its document without affecting
    /// another's.
    /// </summary>
    public static DefinitionsDocument BuiltIn() => new(File.ReadAllText(Path.Combine(Folders.Content, "definitions.json")));

    /// <summary>Every page, also those without rows, in the order of their names.</summary>
    public IEnumerable<DefCollection> Split() => Keys.SelectMany(key => key.Split())
        .Concat(Page.All.Select(page => new DefCollection(page.TypeName, [])))
        .OrderBy(collection => Page.Named(collection.TypeName).Name, StringComparer.OrdinalIgnoreCase);

    /// <summary>What has no page, or none among the collections, stays as it is.</summary>
    public void Replace(IReadOnlyList<DefCollection> collections)
    {
        // Rows of a page that no key uses would get lost without a word, so they are refused
        // before any key is changed. An empty page passes.
        var used = Keys.SelectMany(key => key.Forms).Select(form => form.Page.TypeName).ToHashSet();
        if (collections.FirstOrDefault(rows => rows.Data.Count > 0 && !used.Contains(rows.TypeName)) is { } unused)
            throw new WorkbookException($"page \"{Page.Named(unused.TypeName).Name}\": expected no rows, since the game doesn't use them");

        // A lookup rather than a dictionary, since a page split by chapter brings several
        // collections of one type.
        var byType = collections.ToLookup(collection => collection.TypeName);
        foreach (var key in Keys)
            key.Replace(byType);
    }

    private static IEnumerable<DefinitionKey> KeysOfContainer(JObject container)
    {
        var type = Containers[(string)container["$type"]!];
        if (type != typeof(ChaptersData))
            return KeysOf(container, type, chapter: null);

        // Ordinal order doesn't depend on the file or the culture, but it compares characters, not
        // numbers: "10" comes before "2".
        return container.Find(nameof(ChaptersData.ChapterById))!.Cast<JProperty>().OrderBy(chapter => chapter.Name, StringComparer.Ordinal)
            .SelectMany(chapter => KeysOf((JObject)chapter.Value, typeof(ChapterData), chapter.Name));
    }

    private static IEnumerable<DefinitionKey> KeysOf(JObject owner, Type type, string? chapter) =>
        Page.FilledMembers(type).Select(member => new DefinitionKey(owner, type, member, chapter));
}
