using Embermoor.UI.Kit;
using Embermoor.UI.Windows;

namespace Harness;

/// <summary>
/// All windows and pop-ups of the game, each known by the class of its component: whatever extends <see cref="BattleWindow"/> or
/// <see cref="PopUpWindow"/>, and whatever else lies beside a <see cref="BackLayer"/> in a template and has something to read.
/// </summary>
public static class WindowCatalog
{
    private static readonly System.Reflection.Assembly Game = typeof(GameCore).Assembly;

    /// <summary>Sorted by name. Needs a running host the first time.</summary>
    public static IReadOnlyList<Type> All => field ??= FindAll();

    /// <summary>Those that are open now.</summary>
    public static IEnumerable<Component> Open =>
        Runtime.Current.Back.Layers.Where(layer => layer.IsShown).Select(WindowOf).OfType<Component>();

    /// <summary>The topmost open layer's window. Null also for a layer that only blocks.</summary>
    public static Component? Top => TopLayer is { } layer ? WindowOf(layer) : null;

    public static BackLayer? TopLayer => Runtime.Current.Back.Top;

    /// <summary>The window whose template has a pop-up of this class in it, if there is one.</summary>
    internal static Type? FindParent(Type popUp) => Roots()
        .Where(root => root.GetAllInChildren<PopUpWindow>(inactiveToo: true).Exists(each => each.GetType() == popUp && each.Object != root))
        .Select(root => root.Components.FirstOrDefault(IsWindow)?.GetType())
        .FirstOrDefault(parent => parent != null);

    internal static IEnumerable<SceneObject> Roots() =>
        Content.Names<Template>().Order(StringComparer.Ordinal).Select(name => Content.Load<Template>(name)!.Root);

    private static Component? WindowOf(BackLayer layer) => layer.Object.Components.FirstOrDefault(each => All.Contains(each.GetType()));

    private static bool IsWindow(Component component) => component is BattleWindow or PopUpWindow;

    private static List<Type> FindAll()
    {
        var layers = Roots().SelectMany(root => root.GetAllInChildren<BackLayer>(inactiveToo: true)).Select(layer => layer.Object).ToList();
        // What also lies beside other windows, such as a backdrop, is no window itself.
        var accessories = layers.Where(layer => layer.Components.Any(IsWindow)).SelectMany(GameTypesOn).ToHashSet();
        var others = layers.Where(layer => !layer.Components.Any(each => IsWindow(each) || each is WindowFrame))
            .Where(layer => layer.GetInChildren<Label>(inactiveToo: true) != null)
            .SelectMany(layer => GameTypesOn(layer).Where(type => !accessories.Contains(type)).Take(1));
        return [.. Game.GetTypes()
            .Where(type => !type.IsAbstract && (type.IsAssignableTo(typeof(BattleWindow)) || type.IsAssignableTo(typeof(PopUpWindow))))
            .Union(others)
            .OrderBy(type => type.Name, StringComparer.Ordinal)];
    }

    private static IEnumerable<Type> GameTypesOn(SceneObject layer) =>
        layer.Components.Select(component => component.GetType()).Where(type => type.Assembly == Game);
}
