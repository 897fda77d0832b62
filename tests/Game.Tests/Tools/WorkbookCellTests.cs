using System.Data;
using Embermoor.Core.Balance;
using Newtonsoft.Json;
using Workbook.Cells;
using Workbook.Export;
using Workbook.Layout;

namespace Game.Tests.Tools;

/// <summary>What designers may write into a cell.</summary>
public class WorkbookCellTests
{
    private static readonly CompositeConverter Cells = CompositeConverter.Default;

    [Theory]
    [InlineData(typeof(float), "1 000,125", "1000.125")]
    [InlineData(typeof(long), "-9007199254740993", "-9007199254740993")]
    [InlineData(typeof(bool), "1", "1")]
    [InlineData(typeof(bool), "2", "0")]
    [InlineData(typeof(string), "1, 5", "1, 5")]
    [InlineData(typeof(int[]), "[1; 2]", "[1;2]")]
    [InlineData(typeof(IReadOnlyList<string>), "[]", "[]")]
    [InlineData(typeof(Dictionary<DayOfWeek, float>), "{Friday:1,5; Monday:2}", "{Friday:1.5;Monday:2}")]
    [InlineData(typeof(IReadOnlyDictionary<string, string>), "{opens:10:00}", "{opens:10:00}")]
    public void A_cell_is_read_by_its_members_type(Type type, string cell, string writtenAgain) =>
        Assert.Equal(writtenAgain, Cells.ToText(Cells.Convert(cell, type), type));

    [Theory]
    [InlineData(typeof(int), "", "expected a whole number, found nothing")]
    [InlineData(typeof(int), "1,000", "expected a whole number")]
    [InlineData(typeof(byte), "256", "from 0 to 255")]
    [InlineData(typeof(float), "NaN", "expected a number")]
    [InlineData(typeof(bool), "TRUE", "expected 1 for yes")]
    [InlineData(typeof(ComparerType), "1", "expected one of And, Or")]
    [InlineData(typeof(ComparerType), "and", "expected one of And, Or")]
    [InlineData(typeof(ComparerType), "And, Or", "expected one of And, Or")]
    [InlineData(typeof(TimeSpan), "4", "expected a time")]
    [InlineData(typeof(int[]), "1;2", "expected a list")]
    [InlineData(typeof(Dictionary<string, int>), "{a:1;b}", "expected pairs")]
    [InlineData(typeof(Dictionary<string, int>), "{a:1;a:2}", "already contains key:a")]
    public void A_bad_cell_says_what_was_expected(Type type, string cell, string message) =>
        Assert.Contains(message, Assert.Throws<FormatException>(() => Cells.Convert(cell, type)).Message);

    [Fact]
    public void A_collection_that_would_come_back_changed_is_not_written()
    {
        object[] collections = [new[] { "a;b" }, new[] { "" }, new Dictionary<string, int> { ["a:b"] = 1 }];

        Assert.All(collections, value => Assert.Throws<FormatException>(() => Cells.ToText(value, value.GetType())));
    }

    [Fact]
    public void Headers_blank_cells_and_ranges_follow_the_attributes()
    {
        var rows = Read<Sample>(
            "|||||||",
            "ID|Grade|_mode|Chance|Loot|Price|ID|Note",
            "a|And|Or|7,5|{x:1}|5 marks|second|",
            "|||||||only a note",
            "b|And||-1||||");

        Assert.Equal(
            [
                """{"_mode":1,"Chance":5.0,"Loot":{"x":1},"Price":"5 marks","ID":"a"}""",
                """{"_mode":0,"Chance":0.0,"Loot":{},"Price":null,"ID":"b"}""",
            ],
            rows.Select(row => JsonConvert.SerializeObject(row)));
        Assert.EndsWith("Int32", Assert.Throws<NotImplementedException>(() => Read<WholeRange>("Count", "7")).Message);
    }

    [Fact]
    public void A_text_is_valid_without_the_ordinal_sign()
    {
        var validator = new CompositeValidator(new LocalizationValidator());

        Assert.True(validator.IsValid("1a"));
        Assert.False(validator.IsValid("1\u00AA"));
    }

    private static IReadOnlyList<object> Read<T>(params string[] rows)
    {
        using var table = new DataTable();
        table.Columns.AddRange([.. rows[0].Split('|').Select(_ => new DataColumn())]);
        foreach (var row in rows)
            table.Rows.Add([.. row.Split('|')]);

        return new PageReader(new Page(typeof(T)), table).Read().Single().Data;
    }

    [SheetPageRef("Sample")]
    private sealed class Sample : Entity
    {
        [JsonProperty, SheetColumnName("Grade"), DefaultIfEmpty(0)]
        private readonly ComparerType _mode = ComparerType.Or;

        [Range(0, 5)] public float Chance { get; init; }
        [NewIfEmpty] public Dictionary<string, int> Loot { get; } = [];
        public string? Price { get; init; }
        [JsonIgnore] public ComparerType Mode => _mode;
    }

    [SheetPageRef("WholeRange")]
    private sealed record WholeRange([property: Range(0, 5)] int Count);
}
