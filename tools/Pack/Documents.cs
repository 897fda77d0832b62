using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pack;

/// <summary>
/// Joins what lies with its features into the documents that the game reads: "texts.en.json" into one table a language;
/// every other JSON file is a key of the definitions, "heroStats.json" of CommonData and "HeroesData.heroStats.json" of HeroesData.
/// </summary>
internal static class Documents
{
    private const string Texts = "texts";
    private const string CommonContainer = "CommonData";

    public static void Join(string content, string target)
    {
        var containers = new SortedDictionary<string, JObject>(StringComparer.Ordinal) { [CommonContainer] = NewContainer(CommonContainer) };
        var tables = new SortedDictionary<string, JObject>(StringComparer.Ordinal);
        foreach (var file in Directory.EnumerateFiles(content, "*.json", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var name = Path.GetFileNameWithoutExtension(file).Split('.');
            if (name is [Texts, var language])
                AddTexts(tables, language, file);
            else if (name is [var key])
                AddKey(containers, CommonContainer, key, file);
            else if (name is [var container, var ownKey])
                AddKey(containers, container, ownKey, file);
            else
                throw new ContentException(file, "the name should be 'key.json', 'Container.key.json' or 'texts.language.json'");
        }

        Write(Path.Combine(target, "definitions.json"), new JObject { ["container"] = new JArray(containers.Values) });
        foreach (var (language, table) in tables)
            Write(Path.Combine(target, $"{Texts}.{language}.json"), table);
    }

    private static void AddKey(SortedDictionary<string, JObject> containers, string container, string key, string file)
    {
        if (!containers.TryGetValue(container, out var keys))
            containers[container] = keys = NewContainer(container);

        if (!keys.TryAdd(key, ReadRows(file)))
            throw new ContentException(file, $"'{key}' of {container} has another file already");
    }

    private static void AddTexts(SortedDictionary<string, JObject> tables, string language, string file)
    {
        if (!tables.TryGetValue(language, out var table))
            tables[language] = table = [];

        foreach (var (key, text) in (JObject)Read(file))
        {
            if (!table.TryAdd(key, text))
                throw new ContentException(file, $"the text '{key}' stands in another file already");
        }
    }

    private static JObject NewContainer(string name) => new() { ["$type"] = name };

    private static JToken ReadRows(string file)
    {
        try
        {
            return Tables.Expand(Read(file));
        }
        catch (FormatException error)
        {
            throw new ContentException(file, error.Message);
        }
    }

    private static JToken Read(string file)
    {
        try
        {
            using var reader = new JsonTextReader(File.OpenText(file)) { DateParseHandling = DateParseHandling.None };
            return JToken.ReadFrom(reader, new JsonLoadSettings { DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error });
        }
        catch (JsonException error)
        {
            throw new ContentException(file, error.Message);
        }
    }

    /// <summary>Leaves an unchanged file alone, so that nothing is copied without need.</summary>
    private static void Write(string path, JObject document)
    {
        var text = document.ToString(Formatting.None);
        if (File.Exists(path) && File.ReadAllText(path) == text)
            return;

        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}

internal sealed class ContentException(string file, string message) : Exception(message)
{
    public string File { get; } = file;
}
