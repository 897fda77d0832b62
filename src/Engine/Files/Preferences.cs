using System.Text.Json;

namespace Embermoor.Engine;

/// <summary>Small settings by key, in one file. Written on <see cref="Flush"/>, when the application pauses and when it quits.</summary>
public static class Preferences
{
    private static readonly JsonSerializerOptions Indented = new() { WriteIndented = true };
    private static SortedDictionary<string, object>? _values;
    private static bool _changed;

    private static string FilePath => Path.Combine(Folders.Data, "preferences.json");
    private static SortedDictionary<string, object> Values => _values ??= SafeFile.Read(FilePath, Parse) ?? new(StringComparer.Ordinal);

    public static bool Has(string key) => Values.ContainsKey(key);

    public static int GetInt(string key, int otherwise = 0) => Values.GetValueOrDefault(key) is int number ? number : otherwise;
    public static string GetText(string key, string otherwise = "") => Values.GetValueOrDefault(key) as string ?? otherwise;

    public static void SetInt(string key, int value) => Set(key, value);
    public static void SetText(string key, string value) => Set(key, value);

    public static void Remove(string key) => _changed |= Values.Remove(key);

    public static void Flush()
    {
        if (_changed)
            _changed = !SafeFile.TryWrite(FilePath, JsonSerializer.SerializeToUtf8Bytes(_values, Indented));
    }

    /// <summary>Writes what is new and forgets everything, so that the next host reads its own file.</summary>
    public static void Close()
    {
        Flush();
        _values = null;
        _changed = false;
    }

    private static void Set(string key, object value)
    {
        if (Values.TryGetValue(key, out var old) && old.Equals(value))
            return;

        Values[key] = value;
        _changed = true;
    }

    private static SortedDictionary<string, object> Parse(byte[] bytes)
    {
        var values = new SortedDictionary<string, object>(StringComparer.Ordinal);
        using var document = JsonDocument.Parse(bytes);
        foreach (var entry in document.RootElement.EnumerateObject())
        {
            // One value that nobody here wrote must not cost the others.
            if (entry.Value.ValueKind == JsonValueKind.String)
                values[entry.Name] = entry.Value.GetString()!;
            else if (entry.Value.ValueKind == JsonValueKind.Number && entry.Value.TryGetInt32(out var number))
                values[entry.Name] = number;
        }

        return values;
    }
}
