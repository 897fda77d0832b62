/*
 * Describes how JSON entries of the definitions become rows of a page and return. RowForm.Of picks
 * the forms for a key, with special ones for progression steps, demons, enemies and lucky wheels.
 * DefinitionKey then filters entries with Takes, turns them into rows with ToRow and builds
 * entries from edited rows with ToEntry. JsonKeys does the key lookups for both.
 */
using Embermoor.Battle.Logic.Chapters;
using Embermoor.Battle.Logic.Enemies;
using Embermoor.Battle.Logic.LuckyWheel;
using Embermoor.Battle.Logic.Run;
using Newtonsoft.Json.Linq;
using Workbook.Layout;

namespace Workbook.Document;

/// <summary>How the entries below a key of the definitions stand on a page. Mostly as they are.</summary>
public sealed record RowForm(Page Page)
{
    private const string KindsKey = nameof(EnemyCommonData.Kinds);
    private const string WheelKey = nameof(LuckyWheelItemData.Wheel);

    /// <summary>
    /// Decides which entries belong to this page. When the page is replaced, entries that it
    /// doesn't take are kept.
    /// </summary>
    public Func<JToken, bool> Takes { get; private init; } = _ => true;
    public Func<JToken, JToken> ToRow { get; private init; } = entry => entry;
    /// <summary>
    /// Has to undo ToRow, or a workbook that nobody edited would still change the definitions.
    /// </summary>
    public Func<JObject, JToken> ToEntry { get; private init; } = row => row;

    /// <summary>None for a key without a page, two where its entries are spread over two.</summary>
    public static RowForm[] Of(Type owner, string key, Type entryType) => entryType switch
    {
        _ when owner == typeof(ProgressionData) && key == nameof(ProgressionData.Steps) => [Progression()],
        _ when owner == typeof(ChapterData) && key == nameof(ChapterData.DemonsData) => [Of<DemonData>()],
        _ when entryType == typeof(EnemyCommonData) => [Enemies()],
        _ when entryType == typeof(LuckyWheelItemData) =>
            [Wheel<BossLuckyWheelItemData>(LuckyWheelType.Boss), Wheel<SpecialLuckyWheelItemData>(LuckyWheelType.Special)],
        _ => [.. Page.All.Where(page => page.Type == entryType).Select(page => new RowForm(page))],
    };

    private static RowForm Of<TRow>() => new(Page.Named(typeof(TRow).FullName!));

    /// <summary>
    /// A step is a bare value without a key, but a column needs one: 5 becomes {"Value": 5} and
    /// then 5 again.
    /// </summary>
    private static RowForm Progression() => Of<ProgressionStep>() with
    {
        ToRow = step => new JObject { [nameof(ProgressionStep.Value)] = step },
        ToEntry = row => row[nameof(ProgressionStep.Value)]!,
    };

    /// <summary>
    /// The kinds [A, B] become Kind1 = A and Kind2 = B, and any other count is refused because the
    /// page has just two columns for them. Both directions work on a copy, so the source object
    /// stays unchanged.
    /// </summary>
    private static RowForm Enemies() => Of<EnemyRow>() with
    {
        ToRow = enemy => enemy.Find(KindsKey) is JArray and [var first, var second]
            ? new JObject((JObject)enemy) { [nameof(EnemyRow.Kind1)] = first, [nameof(EnemyRow.Kind2)] = second }
            : throw new WorkbookException($"{enemy.Path}: an enemy needs two kinds"),
        ToEntry = row => new JObject(row) { [KindsKey] = new JArray(row[nameof(EnemyRow.Kind1)]!, row[nameof(EnemyRow.Kind2)]!) }
            .Without(nameof(EnemyRow.Kind1)).Without(nameof(EnemyRow.Kind2)),
    };

    /// <summary>
    /// The rows have no column for the wheel, so the page itself decides it: a row of the boss page
    /// gets "Boss". An entry without a wheel fits neither page, and DefinitionKey.Split refuses it.
    /// </summary>
    private static RowForm Wheel<TRow>(LuckyWheelType wheel) => Of<TRow>() with
    {
        Takes = item => item.Find(WheelKey)?.ToObject<LuckyWheelType>() == wheel,
        ToEntry = row => new JObject(row) { [WheelKey] = wheel.ToString() },
    };
}

/// <summary>Keys count in any case of their letters, as they do for the game's reader.</summary>
internal static class JsonKeys
{
    /// <summary>
    /// The token must be a JSON object, or the cast throws.
    /// </summary>
    public static JToken? Find(this JToken record, string key) => ((JObject)record).GetValue(key, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Changes the record itself and returns it for chaining. Removing a key before setting it
    /// keeps "steps" and "Steps" from standing side by side.
    /// </summary>
    public static JObject Without(this JObject record, string key)
    {
        record.Property(key, StringComparison.OrdinalIgnoreCase)?.Remove();
        return record;
    }
}
