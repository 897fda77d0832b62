using System.Reflection;

namespace Bench;

/// <summary>Makes a public static method that returns a double one line of the bench.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class LineAttribute(string name) : Attribute
{
    public string Name => name;

    /// <summary>Class by class, and within a class in the order of its file.</summary>
    public static List<(string Name, Func<double> Measure)> FindAll() =>
    [
        .. from type in typeof(LineAttribute).Assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Public | BindingFlags.Static)
           let line = method.GetCustomAttribute<LineAttribute>()
           where line != null
           orderby type.Name, method.MetadataToken
           select (line.Name, method.CreateDelegate<Func<double>>()),
    ];
}
