using Newtonsoft.Json;

namespace Workbook;

/// <summary>The records of one page, or one chapter's share of them.</summary>
/// <param name="TypeName">The record type's full name.</param>
/// <param name="Data">Records of that type, or their JSON objects.</param>
/// <param name="Chapter">Null for a page that exists once, and for a chapters' page without rows.</param>
public sealed record DefCollection(
    string TypeName,
    IReadOnlyList<object> Data,
    [property: JsonProperty(NullValueHandling = NullValueHandling.Ignore)] string? Chapter = null);
