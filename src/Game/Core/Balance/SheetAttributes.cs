namespace Embermoor.Core.Balance;

// The layout of the designers' workbook. Only tools/Workbook reads these.

/// <summary>
/// Names the page of the workbook, the spreadsheet in which designers edit the definitions, that holds records of this type. Each row is
/// one record.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class SheetPageRefAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>True if each chapter has its own records of this type. The page's first column then names the chapter.</summary>
    public bool PerChapter { get; init; }
}

/// <summary>Column headers for a member whose column has another name than the member. The first is written, any of them is read.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class)]
public sealed class SheetColumnNameAttribute(params string[] names) : Attribute
{
    public IReadOnlyList<string> Names { get; } = names;

    /// <summary>Only for an attribute on a class: the inherited member that the headers belong to.</summary>
    public string? Member { get; init; }
}

/// <summary>The value that the member gets if its cell in the definitions' workbook is blank.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class DefaultIfEmptyAttribute(object defaultValue) : Attribute
{
    public object DefaultValue { get; } = defaultValue;
}

/// <summary>Gives the member a new instance, such as an empty collection, if its cell in the definitions' workbook is blank.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class NewIfEmptyAttribute : Attribute;

/// <summary>Clamps a number from the definitions' workbook to a range. Works only for members of type float.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RangeAttribute(float min, float max) : Attribute
{
    public float Min { get; } = min;
    public float Max { get; } = max;
}
