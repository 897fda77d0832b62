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
    public void Rules_name_no_scene_component()
    {
        var rules = Uses.Select(user => user.Key).Where(IsRule).Except(BoundToTheScene).ToHashSet();
        var waiting = new Queue<Type>(rules);
        var faults = new List<string>();
        while (waiting.TryDequeue(out var rule))
        {
            foreach (var used in Uses[rule])
            {
                if (used.IsAssignableTo(typeof(Component)))
                    faults.Add($"{rule.Name} names {used.Name}");
                else if (!used.IsAssignableTo(typeof(IEvent)) && !BoundToTheScene.Contains(used) && rules.Add(used))
                    waiting.Enqueue(used);
            }
        }

        AssertNone(faults);
    }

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
