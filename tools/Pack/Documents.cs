using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pack;

/// <summary>
/// Joins what lies with its features into the documents that the game reads: "texts.en.json" into one table a language;
/// every other JSON file is a key of the definitions, "heroStats.json" of CommonData and "HeroesData.heroStats.json" of HeroesData.
/// Files of the same key add up, so that a land can have its own rows. What "name.shared.json" holds, any of them can use as "@key".
/// </summary>
internal static class Documents
{
    private const string Texts = "texts";
    private const string Shared = "shared";
    private const string CommonContainer = "CommonData";

    public static void Join(string content, string target)
    {
        var containers =
            new SortedDictionary<string, JObject>(StringComparer.Ordinal) { [CommonContainer] = NewContainer(CommonContainer) };
        var tables = new SortedDictionary<string, JObject>(StringComparer.Ordinal);
        var files = Directory.EnumerateFiles(content, "*.json", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .ToLookup(file => file.EndsWith($".{Shared}.json", StringComparison.Ordinal));
        var shared = new JObject();
        foreach (var file in files[true])
            Merge(shared, Read(file), file);

        foreach (var file in files[false])
        {
            var name = Path.GetFileNameWithoutExtension(file).Split('.');
            if (name is [Texts, var language])
                AddTexts(tables, language, file);
            else if (name is [var key])
                AddKey(containers, CommonContainer, key, file, shared);
            else if (name is [var container, var ownKey])
                AddKey(containers, container, ownKey, file, shared);
            else
                throw new ContentException(file, "the name should be 'key.json', 'Container.key.json' or 'texts.language.json'");
        }

        if (ShopCheck.FindFaults(containers).FirstOrDefault() is ({ } faultyFile, var fault))
            throw new ContentException(faultyFile, fault);

        Write(Path.Combine(target, "definitions.json"), new JObject { ["container"] = new JArray(containers.Values) });
        var written = tables.Select(table => Write(Path.Combine(target, $"{Texts}.{table.Key}.json"), table.Value)).ToArray();
        foreach (var deletedLanguage in Directory.GetFiles(target, $"{Texts}.*.json").Except(written))
            File.Delete(deletedLanguage);
    }

    private static void AddKey(SortedDictionary<string, JObject> containers, string container, string key, string file, JObject shared)
    {
        if (!containers.TryGetValue(container, out var keys))
            containers[container] = keys = NewContainer(container);

        Merge(keys, new JObject { [key] = ReadRows(file, shared) }, file);
    }

    /// <summary>Lists and records grow. No value is ever overwritten, and no id comes twice.</summary>
    private static void Merge(JToken known, JToken more, string file)
    {
        switch (known, more)
        {
            case (JObject record, JObject added):
                foreach (var (name, value) in added)
                {
                    if (!record.TryAdd(name, value))
                        Merge(record[name]!, value!, file);
                }

                break;
            case (JArray rows, JArray added):
                if (Ids(rows).Intersect(Ids(added)).FirstOrDefault() is { } id)
                    throw new ContentException(file, $"'{id}' of '{known.Path}' stands in another file already");

                rows.Merge(added);
                break;
            default:
                throw new ContentException(file, $"'{known.Path}' stands in another file already");
        }

        static IEnumerable<string> Ids(JArray rows) => rows.OfType<JObject>().Select(row => (string?)row["id"]).OfType<string>();
    }

    private static JToken PutIn(JObject shared, JToken token) => token switch
    {
        JObject record => new JObject(record.Properties().Select(property => new JProperty(property.Name, PutIn(shared, property.Value)))),
        JArray list => new JArray(list.Select(entry => PutIn(shared, entry))),
        JValue { Value: string and ['@', .. var name] } =>
            PutIn(shared, shared[name] ?? throw new FormatException($"no shared file has '{name}'")),
        _ => token,
    };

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

    private static JToken ReadRows(string file, JObject shared)
    {
        try
        {
            return Tables.Expand(PutIn(shared, Read(file)));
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
    private static string Write(string path, JObject document)
    {
        var text = document.ToString(Formatting.None);
        if (!File.Exists(path) || File.ReadAllText(path) != text)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
        }

        return path;
    }
}

internal sealed class ContentException(string file, string message) : Exception(message)
{
    public string File { get; } = file;
}
