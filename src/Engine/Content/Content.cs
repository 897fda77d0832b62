namespace Embermoor.Engine;

/// <summary>Loads authored things by file name without the last extension.</summary>
public static class Content
{
    /// <summary>Null when there is none of that name and kind.</summary>
    public static T? Load<T>(string name) where T : class => throw new NotImplementedException();
}
