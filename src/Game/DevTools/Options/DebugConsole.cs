/*
 * Builds a row for each member of DebugOptions that has an OptionAttribute, so a new option needs
 * no change here. The base window calls Build while it has no rows. AddControls then chooses the
 * controls by the kind of member, and they act on the one shared DebugOptions.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using Embermoor.DevTools.Cheats;
using Embermoor.Engine;

namespace Embermoor.DevTools.Options;

/// <summary>The options console: lists <see cref="DebugOptions"/> by category at the side of the screen. The fight is not paused.</summary>
public sealed partial class DebugConsole : CheatWindow
{
    [Content(Required = true)] private ScrollView _list = null!;

    private static DebugOptions Options => DebugOptions.Instance;

    protected override void Build()
    {
        // False sorts before true, so properties come before methods; the token then puts each in
        // a steady order. Grouping keeps that order, and categories follow their first member.
        var categories =
            from member in typeof(DebugOptions).GetMembers().OrderBy(member => (member is MethodInfo, member.MetadataToken))
            let option = member.GetCustomAttribute<OptionAttribute>()
            where option != null
            group (Member: member, option.Step) by option.Category;
        foreach (var category in categories)
        {
            // Only the first row of a category carries its name.
            foreach (var (index, (member, step)) in category.Index())
            {
                // Turns "AddExperience" into "Add experience".
                var title = LaterWord().Replace(member.Name, initial => $" {initial.Value.ToLowerInvariant()}");
                AddControls(AddRow(_list.Content!.Object, title, index == 0 ? category.Key : ""), member, step);
            }
        }
    }

    private static void AddControls(CheatRow row, MemberInfo member, int step)
    {
        switch (member)
        {
            // The method must return nothing and take no arguments, or creating the delegate
            // throws.
            case MethodInfo method:
                row.AddButton("Run", method.CreateDelegate<Action>(Options));
                break;
            // Has to come before the next case, which would match an enum property too.
            case PropertyInfo { PropertyType.IsEnum: true } choice:
                var values = Enum.GetValues(choice.PropertyType).Cast<object>().ToList();
                // Starts at the option's present value and writes each new choice back.
                row.AddDropdown(values, values.IndexOf(choice.GetValue(Options)!), value => choice.SetValue(Options, value));
                break;
            case PropertyInfo number:
                // The property must be an int with a getter and a setter, as the delegates are
                // typed for that.
                var read = number.GetMethod!.CreateDelegate<Func<int>>(Options);
                AddNumber(row, read, number.SetMethod!.CreateDelegate<Action<int>>(Options), step);
                break;
        }
    }

    private static void AddNumber(CheatRow row, Func<int> read, Action<int> write, int step)
    {
        row.AddButton("Set", row.AddInput(() => read()), write);
        // Without a step, the number can only be typed.
        if (step == 0)
            return;

        // Reads the value at the press: with a step of 1, a level of 7 is written as 6.
        row.AddButton($"-{step}", () => write(read() - step));
        row.AddButton($"+{step}", () => write(read() + step));
    }

    /// <summary>
    /// Matches a capital letter that doesn't begin the word.
    /// </summary>
    [GeneratedRegex(@"\B[A-Z]")]
    private static partial Regex LaterWord();
}
