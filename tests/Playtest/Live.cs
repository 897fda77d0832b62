using Embermoor.Engine;

namespace Playtest;

/// <summary>Finds components as <see cref="Scenes.FindAll"/> does, but keeps its lists up to date instead of walking the scenes.</summary>
internal static class Live
{
    private static readonly Dictionary<Type, List<Component>> Lists = [];

    /// <summary>Called for each new host.</summary>
    public static void Watch()
    {
        Lists.Clear();
        World.Current.LiveChanged = OnLiveChanged;
    }

    public static IEnumerable<T> All<T>() where T : Component
    {
        if (!Lists.TryGetValue(typeof(T), out var list))
            Lists[typeof(T)] = list = [.. Scenes.FindAll<T>()];
        return list.Where(component => !component.IsPendingDestroy).Cast<T>();
    }

    public static T? First<T>() where T : Component => All<T>().FirstOrDefault();

    private static void OnLiveChanged(Component component)
    {
        for (var type = component.GetType(); type != typeof(Component); type = type.BaseType!)
        {
            if (!Lists.TryGetValue(type, out var list))
                continue;

            if (component.IsLive)
                list.Add(component);
            else
                list.Remove(component);
        }
    }
}
