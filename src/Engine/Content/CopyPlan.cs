using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Reflection;

namespace Embermoor.Engine;

/// <summary>Compiled delegates that create an instance of a class and copy its content members.</summary>
internal sealed class CopyPlan
{
    private static readonly ConcurrentDictionary<Type, CopyPlan> Known = [];

    private CopyPlan(Type type)
    {
        Make = Expression.Lambda<Func<object>>(Expression.Convert(Expression.New(type), typeof(object))).Compile();
        CopyMembers = Compile(type);
    }

    public Func<object> Make { get; }

    /// <summary>Copies from the first argument to the second.</summary>
    public Action<object, object> CopyMembers { get; }

    /// <summary>On any thread.</summary>
    public static CopyPlan Of(Type type) => Known.GetOrAdd(type, static type => new CopyPlan(type));

    private static Action<object, object> Compile(Type type)
    {
        ParameterExpression from = Expression.Parameter(typeof(object)), to = Expression.Parameter(typeof(object));
        ParameterExpression a = Expression.Variable(type), b = Expression.Variable(type);
        var steps = new List<Expression>
        {
            Expression.Assign(a, Unboxed(from, type)),
            Expression.Assign(b, Unboxed(to, type)),
        };
        foreach (var member in ContentClass.Of(type).Members)
        {
            if (member.CanRead)
                steps.Add(Expression.Assign(Access(b, member.Info), Copied(Access(a, member.Info), member.Type)));
        }

        return Expression.Lambda<Action<object, object>>(Expression.Block([a, b], steps), from, to).Compile();
    }

    private static Expression Unboxed(Expression thing, Type type) => Expression.Convert(thing, type);

    private static MemberExpression Access(Expression owner, MemberInfo member) =>
        member is PropertyInfo property ? Expression.Property(owner, property) : Expression.Field(owner, (FieldInfo)member);

    private static Expression Copied(Expression value, Type type)
    {
        if (type.IsValueType || type == typeof(string) || References.IsReference(type) && !References.IsInTree(type))
            return value;

        if (type == typeof(SceneObject))
            return Expression.Call(typeof(Copier), nameof(Copier.Object), null, value);

        if (typeof(Component).IsAssignableFrom(type))
            return Expression.Convert(Expression.Call(typeof(Copier), nameof(Copier.Component), null, value), type);

        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return Expression.Call(typeof(Copier), nameof(Copier.List), type.GetGenericArguments(), value);

        return Expression.Convert(
            Expression.Call(typeof(Copier), nameof(Copier.Value), null, Expression.Convert(value, typeof(object))), type);
    }
}
