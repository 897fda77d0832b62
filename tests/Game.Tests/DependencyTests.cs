using Embermoor.Battle.World.Stage;
using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Core.Texts;
using Embermoor.Engine;

namespace Game.Tests;

/// <summary>Holds the layers that docs/architecture.md draws.</summary>
public class DependencyTests
{
    private static readonly ILookup<Type, Type> Uses = TypeUses.Read().ToLookup(use => use.User, use => use.Used);

    /// <summary>The start-up, what hands out definitions, and the classes that every feature adds a part to.</summary>
    private static readonly Type[] Joints =
        [typeof(GameCore), typeof(GameCoreExtensions), typeof(DefsManager), typeof(CommonData), typeof(LocalizationKeys)];

    /// <summary>Managers whose work is to drive the scene.</summary>
    private static readonly Type[] BoundToTheScene = [typeof(GameSceneManager)];

    private static IEnumerable<Type> Rules => Uses.Select(user => user.Key).Where(IsRule).Except(BoundToTheScene);

    [Theory]
    [InlineData("Core Events Resources", "Battle Meta Modes Services UI")]
    [InlineData("UI.Kit UI.Windows", "Battle.Actors Battle.Effects Battle.Pickups Battle.UI Battle.World Modes")]
    [InlineData("Battle.Logic", "Battle.Actors Battle.Effects Battle.Pickups Battle.UI Battle.World UI")]
    [InlineData("Battle Core Events Meta Modes Resources Services UI", "DevTools")]
    public void Lower_layers_name_no_higher_ones(string lower, string higher) => AssertNone(
        from user in Uses
        where IsIn(user.Key, lower) && !Joints.Contains(user.Key)
        from used in user
        where IsIn(used, higher)
        select $"{user.Key.Name} names {used.FullName}");

    /// <summary>Follows managers, states and definitions through everything that they use, up to the event records.</summary>
    [Fact]
    public void Rules_name_no_scene_component() => AssertNone(
        from rule in Follow(Rules)
        from used in Uses[rule]
        where used.IsAssignableTo(typeof(Component))
        select $"{rule.Name} names {used.Name}");

    /// <summary>
    /// In a circle each class uses each other one, if only through others, so none can be understood or changed alone.
    /// A small interface cuts a reference, as ICurrentRun does. Whoever makes the circle smaller lowers the number.
    /// </summary>
    [Fact]
    public void The_largest_circle_of_rules_does_not_grow()
    {
        const int largest = 14;
        var reached = Follow(Rules).ToDictionary(rule => rule, rule => Follow([rule]));
        var circle = reached.Keys.Select(rule => reached[rule].Where(other => reached[other].Contains(rule)).ToList())
            .MaxBy(rules => rules.Count)!;

        Assert.True(circle.Count <= largest, $"{circle.Count} classes: {string.Join(", ", circle.Select(rule => rule.Name).Order())}");
    }

    /// <summary>On a Linux without an OpenSSL that the runtime knows, its first use ends the game without a word.</summary>
    [Fact]
    public void The_game_needs_no_cryptography() => AssertNone(
        from assembly in new[] { typeof(GameCore).Assembly, typeof(Component).Assembly }
        from used in assembly.GetReferencedAssemblies()
        where used.Name == "System.Security.Cryptography"
        select $"{assembly.GetName().Name} uses it");

    private static HashSet<Type> Follow(IEnumerable<Type> types)
    {
        var found = types.ToHashSet();
        var waiting = new Queue<Type>(found);
        while (waiting.TryDequeue(out var type))
        {
            foreach (var used in Uses[type].Where(used => !IsEnd(used) && found.Add(used)))
                waiting.Enqueue(used);
        }

        return found;
    }

    private static bool IsEnd(Type type) =>
        type.IsAssignableTo(typeof(IEvent)) || type.IsAssignableTo(typeof(Component)) || BoundToTheScene.Contains(type);

    private static bool IsRule(Type type) => IsIn(type, "Battle.Logic")
        || type.IsAssignableTo(typeof(IManager)) || type.IsAssignableTo(typeof(IState)) || type.IsAssignableTo(typeof(IDefinition));

    private static bool IsIn(Type type, string areas) =>
        areas.Split(' ').Any(area => $"{type.Namespace}.".StartsWith($"Embermoor.{area}.", StringComparison.Ordinal));

    private static void AssertNone(IEnumerable<string> faults)
    {
        var text = string.Join('\n', faults);
        Assert.True(text.Length == 0, text);
    }
}
