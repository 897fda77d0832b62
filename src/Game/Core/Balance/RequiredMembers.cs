using System.Reflection;
using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Embermoor.Core.Balance;

/// <summary>
/// Makes it an error if a <c>required</c> member is missing or null in the JSON. By default, the serializer ignores that keyword.
/// </summary>
internal sealed class RequiredMembers : DefaultContractResolver
{
    protected override JsonObjectContract CreateObjectContract(Type objectType)
    {
        var contract = base.CreateObjectContract(objectType);
        var required = objectType.GetProperties().Where(property => property.IsDefined(typeof(RequiredMemberAttribute))).ToArray();
        if (required.Length > 0)
            contract.OnDeserializedCallbacks.Add((record, _) => Check(record, required));

        return contract;
    }

    private static void Check(object record, PropertyInfo[] required)
    {
        foreach (var property in required)
        {
            if (property.GetValue(record) == null)
                throw new JsonSerializationException($"{record.GetType().Name} lacks {property.Name}");
        }
    }
}
