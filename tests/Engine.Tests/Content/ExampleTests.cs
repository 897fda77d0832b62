using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Embermoor.Engine;

namespace Engine.Tests;

public sealed partial class ExampleTests
{
    [Fact]
    public void The_examples_of_the_manual_can_be_read()
    {
        using var host = new HeadlessHost();
        var manual = File.ReadAllText(Path.Combine(Path.GetDirectoryName(Here())!, "../../../docs/content.md"));
        var examples = Example().Matches(manual).Select(match => (match.Groups[1].Value, match.Groups[2].Value)).ToArray();
        var folder = new MarkupFolder(examples);

        Assert.NotEmpty(examples);
        foreach (var file in folder.Files)
            Assert.NotNull(folder.Load<Asset>(file.Name));
        foreach (var template in folder.Files.Where(file => file.Kind == typeof(Template)))
            folder.Load<Template>(template.Name)!.Spawn();
        host.RunFrames(2);
    }

    [GeneratedRegex("```xml\n<!-- (.*?) -->\n(.*?)```", RegexOptions.Singleline)]
    private static partial Regex Example();

    private static string Here([CallerFilePath] string path = "") => path;
}
