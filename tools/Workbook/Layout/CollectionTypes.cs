namespace Workbook.Layout;

/// <summary>Sees through the many types that definitions use for lists and maps.</summary>
internal static class CollectionTypes
{
    /// <summary>Null if it is no collection. A dictionary's elements are its pairs.</summary>
    public static Type? ElementType(this Type type) => type == typeof(string)
        ? null
        : type.GetInterfaces().Prepend(type).FirstOrDefault(face => face.Is(typeof(IEnumerable<>)))?.GenericTypeArguments[0];

    /// <summary>Null if it is no dictionary.</summary>
    public static Type[]? KeyAndValueTypes(this Type type) =>
        type.ElementType() is { } pair && pair.Is(typeof(KeyValuePair<,>)) ? pair.GenericTypeArguments : null;

    /// <summary>For any collection a plain list or dictionary, which becomes the right type on its way through JSON.</summary>
    public static object NewInstance(this Type type) => Activator.CreateInstance(
        type.KeyAndValueTypes() is { } pair ? typeof(OrderedDictionary<,>).MakeGenericType(pair)
        : type.ElementType() is { } element ? typeof(List<>).MakeGenericType(element)
        : type)!;

    private static bool Is(this Type type, Type generic) => type.IsGenericType && type.GetGenericTypeDefinition() == generic;
}
