using Embermoor.Core;
using Embermoor.Engine;

namespace Game.Tests;

public sealed class ContentTests
{
    [Fact]
    public void Every_authored_file_can_be_read()
    {
        using var host = new HeadlessHost();
        Assert.Equal("", string.Join('\n', Content.FindMistakes()));
    }

    [Fact]
    public void Every_drawing_can_be_parsed_and_refers_only_to_itself()
    {
        using var host = new HeadlessHost();
        var files = Directory.GetFiles(Folders.Content, "*.svg", SearchOption.AllDirectories);

        Assert.NotEmpty(files);
        Assert.All(files, file => Assert.NotEqual(1, new SvgImage(Path.GetFileName(file), File.ReadAllBytes(file)).Width));
    }

    [Fact]
    public void Every_part_has_all_its_colours()
    {
        using var host = new HeadlessHost();
        foreach (var name in Content.Names<Template>())
        {
            foreach (var part in Content.Load<Template>(name)!.Root.GetAllInChildren<MeshPart>(inactiveToo: true))
            {
                if (part.Mesh is { } mesh)
                    Assert.NotEmpty(mesh.Painted(part.GetInParents<Palette>()?.Colours ?? mesh.Palette).Data.Indices);
            }
        }
    }

    /// <summary>A wide capsule is a ball, and higher than its height says.</summary>
    [Fact]
    public void Shots_pass_over_what_is_low()
    {
        using var host = new HeadlessHost();
        var low = Content.Names<Template>().SelectMany(name => Content.Load<Template>(name)!.Root.GetAllInChildren<CapsuleCollider>(true))
            .Where(stone => stone.Object.Layer == Layers.ObstacleLayer && stone.Height < 0.8f).ToList();

        Assert.NotEmpty(low);
        Assert.All(low, stone => Assert.True(stone.Offset.Y + stone.Height / 2 + stone.Radius < 0.8f, stone.Object.Path));
    }
}
