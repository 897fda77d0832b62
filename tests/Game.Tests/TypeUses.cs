using Mono.Cecil;

namespace Game.Tests;

/// <summary>Which types of the game each of its types names, read from the compiled assembly. Nested types count as their owner.</summary>
public static class TypeUses
{
    public static IReadOnlyList<(Type User, Type Used)> Read()
    {
        var game = typeof(IManager).Assembly;
        using var module = ModuleDefinition.ReadModule(game.Location);
        return
        [
            .. from type in module.GetTypes()
               from named in NamedBy(type).SelectMany(Elements)
               where named.Scope == module
               let user = Outermost(type)
               let used = Outermost(named)
               where user != used && user.Namespace.StartsWith("Embermoor") && used.Namespace.StartsWith("Embermoor")
               group 0 by (User: user.FullName, Used: used.FullName) into use
               select (game.GetType(use.Key.User)!, game.GetType(use.Key.Used)!),
        ];
    }

    private static IEnumerable<TypeReference?> NamedBy(TypeDefinition type) =>
    [
        type.BaseType,
        .. type.Interfaces.Select(face => face.InterfaceType),
        .. type.Fields.Select(field => field.FieldType),
        .. type.Methods.SelectMany(Signature),
        .. type.Methods.Where(method => method.HasBody)
            .SelectMany(method => method.Body.Instructions).SelectMany(code => NamedBy(code.Operand)),
    ];

    private static IEnumerable<TypeReference?> NamedBy(object? operand) => operand switch
    {
        TypeReference type => [type],
        GenericInstanceMethod method => [method.DeclaringType, .. Signature(method), .. method.GenericArguments],
        MethodReference method => [method.DeclaringType, .. Signature(method)],
        FieldReference field => [field.DeclaringType, field.FieldType],
        _ => [],
    };

    private static IEnumerable<TypeReference?> Signature(MethodReference method) =>
        [method.ReturnType, .. method.Parameters.Select(parameter => parameter.ParameterType)];

    private static IEnumerable<TypeReference> Elements(TypeReference? type) => type switch
    {
        null or GenericParameter => [],
        GenericInstanceType generic => [generic.ElementType, .. generic.GenericArguments.SelectMany(Elements)],
        TypeSpecification wrapper => Elements(wrapper.ElementType),
        _ => [type],
    };

    private static TypeReference Outermost(TypeReference type) => type.DeclaringType is { } owner ? Outermost(owner) : type;
}
