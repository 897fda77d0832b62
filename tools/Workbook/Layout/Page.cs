using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Workbook.Layout;

/// <summary>A record type as a page: its name, and a column for each member that the game's JSON reader fills.</summary>
public sealed class Page
{
    public const string ChapterHeader = "Chapter";

    private static readonly JsonSerializer Serializer = new()
    {
        MetadataPropertyHandling = MetadataPropertyHandling.Ignore,
        Converters = { new StringEnumConverter() },
    };

    private readonly SheetPageRefAttribute _attribute;

    public Page(Type type)
    {
        Type = type;
        _attribute = type.GetCustomAttribute<SheetPageRefAttribute>() ?? throw new ArgumentException($"{type.Name} has no page");
        Columns =
        [
            .. FilledMembers(type).Select(property => new Column(type, property))
                .OrderByDescending(column => column.Member.Name == nameof(IEntity.ID))
                .ThenBy(column => Depth(column.Member.DeclaringType))
                .ThenBy(column => column.Member is FieldInfo { IsPublic: false }),
        ];
    }

    /// <summary>The game's records, and the tool's own row types.</summary>
    public static IReadOnlyList<Page> All { get; } =
    [
        .. new[] { typeof(IDefinition).Assembly, typeof(Page).Assembly }.SelectMany(assembly => assembly.GetTypes())
            .Where(type => type.IsDefined(typeof(SheetPageRefAttribute))).Select(type => new Page(type)),
    ];

    public Type Type { get; }
    public string TypeName => Type.FullName!;
    public string Name => _attribute.Name;
    public bool PerChapter => _attribute.PerChapter;

    /// <summary>The id first, then the members of base classes before those of derived ones.</summary>
    public IReadOnlyList<Column> Columns { get; }

    /// <summary>Only types that have a page can be named, whatever else a file asks for.</summary>
    public static Page Named(string typeName) =>
        All.FirstOrDefault(page => page.TypeName == typeName) ?? throw new WorkbookException($"{typeName} not found");

    /// <summary>What a document can set: also private members, constructor arguments and collections without a setter.</summary>
    public static IEnumerable<JsonProperty> FilledMembers(Type type)
    {
        var contract = (JsonObjectContract)Serializer.ContractResolver.ResolveContract(type);
        var members = contract.Properties.Where(property => !property.Ignored).ToArray();
        return members.Where(member => member.Writable || IsStoredCollection(member))
            .Union(contract.CreatorParameters.Select(MemberOrSelf));

        JsonProperty MemberOrSelf(JsonProperty argument) =>
            members.FirstOrDefault(member => member.PropertyName == argument.PropertyName) ?? argument;
    }

    /// <param name="row">A record already, or its JSON object.</param>
    public object ToRecord(object row) => row is JToken json ? json.ToObject(Type, Serializer)! : row;

    public JObject ToJson(object record) => ToJson(column => column.GetValue(record));

    public JObject ToJson(Func<Column, object?> valueOf) => new(Columns.Select(
        column => new JProperty(column.Key, valueOf(column) is { } value ? JToken.FromObject(value, Serializer) : null)));

    private static bool IsStoredCollection(JsonProperty property) =>
        Serializer.ContractResolver.ResolveContract(property.PropertyType!) is JsonArrayContract or JsonDictionaryContract
        && property.DeclaringType!.GetField($"<{property.UnderlyingName}>k__BackingField", Column.OwnMembers) != null;

    private static int Depth(Type? type) => type == null ? 0 : 1 + Depth(type.BaseType);
}
