using System.Numerics;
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
        var examples = Examples();
        var folder = new MarkupFolder(examples);

        Assert.NotEmpty(examples);
        foreach (var file in folder.Files)
            Assert.NotNull(folder.Load<Asset>(file.Name));
        foreach (var template in folder.Files.Where(file => file.Kind == typeof(Template)))
            folder.Load<Template>(template.Name)!.Spawn();
        host.RunFrames(2);
    }

    [Fact]
    public void The_first_things_of_the_manual_work()
    {
        using var host = new HeadlessHost();
        var folder = new MarkupFolder(Examples().Where(example => example.Path.StartsWith("Wisp", StringComparison.Ordinal)).ToArray());
        folder.Load<Template>("WispWindow")!.Spawn(Canvas.Make("Canvas").Object);
        host.RunFrames(1);
        host.Click(Scenes.Find<Button>()!);
        var wisp = Scenes.Find<Wisp>()!;
        host.RunSeconds(1);
        Assert.Equal(90, wisp.Transform.Angles.Y, 0.5f);

        Physics.Pieces.Walker(4, 0, "Player");
        host.RunSeconds(1);
        Assert.False(wisp.Exists());
    }

    [GeneratedRegex("```xml\n<!-- (.*?) -->\n(.*?)```", RegexOptions.Singleline)]
    private static partial Regex Example();

    private static (string Path, string Text)[] Examples()
    {
        var pages = Directory.GetFiles(Path.Combine(Path.GetDirectoryName(Here())!, "../../../docs"), "*.md");
        return pages.SelectMany(page => Example().Matches(File.ReadAllText(page)))
            .Select(example => (example.Groups[1].Value, example.Groups[2].Value)).ToArray();
    }

    private static string Here([CallerFilePath] string path = "") => path;
}

/// <summary>As in the manual.</summary>
public sealed class Wisp : Component, IUpdate, IZoneListener
{
    [Content] private float _speed = 60;

    public void Update() => Transform.Rotation *= Rotations.Yaw(_speed * Time.Delta);

    public void OnZoneEnter(Collider other) =>
        Transform.MoveTo(Transform.Position + new Vector3(0, 8, 0), 0.8).Ease(Ease.QuadIn).OnEnd(Object.Destroy);
}

/// <summary>As in the manual.</summary>
public sealed class WispWindow : Component
{
    [Content(Required = true)] private Button _call = null!;
    [Content(Required = true)] private Template _wisp = null!;

    protected override void OnCreated() => _call.OnClick += () => _wisp.Spawn(new Vector3(4, 0, 0), Quaternion.Identity);
}
