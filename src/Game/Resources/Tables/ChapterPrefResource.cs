using Embermoor.Engine;

namespace Embermoor.Resources.Tables;

/// <summary>Templates by chapter id. If an id is listed twice, the last entry counts.</summary>
public sealed class ChapterPrefResource : Asset
{
    public List<IdToPrefNameData> PrefsData { get; set; } = [];

    public bool TryGetPrefById(string id, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Template? result)
    {
        result = PrefsData.FindLast(line => line.Id == id)?.Pref;
        return result.Exists();
    }

    [Content]
    public sealed class IdToPrefNameData
    {
        public string Id { get; set; } = "";
        public Template? Pref { get; set; }
    }
}
