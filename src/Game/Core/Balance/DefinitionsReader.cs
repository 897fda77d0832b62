using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Embermoor.Core.Balance;

/// <summary>
/// Reads the JSON document with all definitions. A faulty record is left out and reported, and the rest is read on. Class names in the
/// document can stand only for classes that implement <see cref="IDefinition"/>.
/// </summary>
public static class DefinitionsReader
{
    private static readonly Dictionary<string, Type> Containers = typeof(IDefinition).Assembly.GetTypes()
        .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IDefinition)))
        .ToDictionary(type => type.Name);

    private static readonly RequiredMembers Contracts = new();

    // Errors name the path. Lines of the joined document would help nobody, and cost an object for every value.
    private static readonly JsonLoadSettings Loading = new() { LineInfoHandling = LineInfoHandling.Ignore };

    public static Definitions Read(string text, Action<string>? onError = null)
    {
        onError ??= static message => Debug.LogError(message);
        var elements = Parse(text, onError)?["container"] as JArray ?? [];
        return new Definitions([.. elements.Select(element => ReadContainer(element, onError)).OfType<IDefinition>()]);
    }

    private static JObject? Parse(string text, Action<string> onError)
    {
        try
        {
            return JObject.Parse(text, Loading);
        }
        catch (JsonException error)
        {
            onError($"The definitions can't be read: {error.Message}");
            return null;
        }
    }

    private static IDefinition? ReadContainer(JToken element, Action<string> onError)
    {
        var name = ClassName(element);
        if (!Containers.TryGetValue(name, out var type))
        {
            onError($"{element.Path}: there are no definitions called '{name}'");
            return null;
        }

        SkipNullRows((JObject)element, onError);
        var serializer = new JsonSerializer { ContractResolver = Contracts, MetadataPropertyHandling = MetadataPropertyHandling.Ignore };
        serializer.Error += (_, args) =>
        {
            onError($"{args.ErrorContext.Path}: {args.ErrorContext.Error.Message}");
            args.ErrorContext.Handled = true;
        };
        return (IDefinition?)element.ToObject(type, serializer);
    }

    /// <summary>
    /// Replaces each null row by a comment, which the serializer skips. Removing the row would shift the row numbers in later errors.
    /// </summary>
    internal static void SkipNullRows(JContainer container, Action<string> onError)
    {
        foreach (var row in container.Descendants().Where(token => token is { Type: JTokenType.Null, Parent: JArray }).ToArray())
        {
            onError($"{row.Path}: a row can't be null");
            row.Replace(JValue.CreateComment(""));
        }
    }

    /// <summary>The class name from "$type", without the namespace and the assembly that may surround it.</summary>
    private static string ClassName(JToken element)
    {
        var name = (element as JObject)?["$type"] is JValue { Value: string text } ? text : "";
        return name.Split(',')[0].Split('.')[^1].Trim();
    }
}
